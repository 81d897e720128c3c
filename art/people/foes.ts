import { type Colour, c, ink, lit } from "../kit/palette";
import { draw } from "../kit/recipe";
import * as body from "./bodies";
import * as wear from "./clothes";
import * as face from "./faces";
import * as gear from "./gear";
import * as hair from "./hair";
import * as hat from "./hats";
import * as held from "./held";
import { type Held, type Look, type Part, person } from "./person";

const musket: Held = {
  hold: "staff",
  grip: 3,
  tones: { m: c.stone[2], h: c.earth[2] },
  shape: `
m.
m.
m.
m.
m.
m.
hm
hh
h.
h.
hh
hh`,
};

const pistol: Held = {
  hold: "thrust",
  tones: { m: c.stone[2], h: c.earth[2] },
  shape: `
.m.
.m.
.m.
.mm
hh.`,
};

/** A cat in its owner's arms. */
const lapCat: Held = {
  hold: "offer",
  tones: { k: c.stone[0], g: c.gold[4] },
  shape: `
k...k.
kkkkk.
gkkgkk
kkkkkk
.kkkkk
.kk.kk`,
};

/** Snakes instead of hair. */
const vipers = (t: Colour): Part => ({
  on: "head",
  above: 4,
  tones: { t, l: lit(t, 1), y: c.gold[4] },
  south: `
.....lyl....lyl.....
..ll..tt....tt..ll..
.lyl...tt..tt...lyl.
..tt..tttttttt..tt..
..ttttttllttlltttt..
ll..ttlttttttttt..ll
yltttttttttttttttttl
.ttttttt......ttttt.
..ttttt........tttt.
..ttt............tt.
lttt............tttl
ytt..............tty
.tt..............tt.`,
});

const visage = (eye: Colour, mouth: Colour, shape: string): Part => ({
  on: "head",
  tones: { y: eye, m: mouth },
  south: `
..ssssssss..
.ssssssssss.
ssssssssssss
ssssssssssss
ssyyssssyyss
ssyessssyess
ssssssssssss
${shape}`,
});

const leather = c.earth[1];
const archer = (hairdo: Part, tunic: Colour, feather: Colour): Look => ({
  skin: c.skin[3],
  sleeves: c.sand[3],
  trousers: c.earth[2],
  boots: leather,
  parts: [gear.quiver, wear.tunic(tunic, leather), hairdo, hat.featherCap(tunic, feather)],
  weapon: held.bow,
});
const cavalier = (hairdo: Part[], coat: Colour): Look => ({
  skin: c.skin[3],
  sleeves: coat,
  trousers: c.sand[2],
  boots: c.earth[1],
  parts: [
    wear.armour(c.stone[3], coat, c.gold[3]),
    gear.cape(lit(coat, -1)),
    ...hairdo,
    hat.knightHelmet(c.stone[3], coat),
  ],
  weapon: held.lance,
});
const shooter = (hairdo: Part[], coat: Colour): Look => ({
  skin: c.skin[3],
  sleeves: coat,
  trousers: c.stone[4],
  boots: ink,
  parts: [wear.coat(coat, c.stone[4]), ...hairdo, hat.tricorn(c.stone[0], c.gold[3])],
  weapon: musket,
  other: pistol,
});
const robber = (hairdo: Part): Look => ({
  skin: c.skin[3],
  sleeves: c.stone[4],
  trousers: c.stone[0],
  boots: ink,
  parts: [
    wear.striped(c.stone[4], c.stone[0], c.stone[1]),
    hairdo,
    face.mask(ink),
    hat.cap(c.stone[1], c.stone[0]),
  ],
  weapon: held.dagger,
});
const sage = (robe: Colour, parts: Part[]): Look => ({
  skin: c.skin[3],
  sleeves: robe,
  trousers: c.earth[0],
  legs: 3,
  parts: [wear.robe(robe, c.gold[3]), ...parts],
  weapon: held.book,
});
const neanderthal = (hairdo: Part[]): Look => ({
  skin: c.skin[2],
  trousers: c.skin[2],
  parts: [wear.tunic(c.earth[3], c.earth[1]), ...hairdo],
  weapon: held.club,
});
const villager = (skin: Colour, shirt: Colour, hairdo: Part): Look => ({
  skin,
  sleeves: shirt,
  trousers: c.blue[1],
  boots: c.earth[1],
  parts: [wear.tunic(shirt, leather), hairdo],
});

/** People who fight, and other figures. They are drawn only from the front. */
const foes: Record<string, Look> = {
  archer: archer(hair.shortHair(c.earth[2]), c.forest[3], c.red[2]),
  archer_lady: archer(hair.ponytail(c.gold[1], c.forest[2]), c.teal[1], c.gold[3]),
  cavalier: cavalier([hair.moustache(c.earth[1])], c.red[2]),
  cavalier_lady: cavalier([hair.longHair(c.gold[3])], c.blue[2]),
  shooter: shooter([hair.shortHair(c.earth[1]), hair.goatee(c.earth[1])], c.blue[2]),
  shooter_lady: shooter([hair.braids(c.red[2], c.gold[3])], c.purple[1]),
  robber: robber(hair.shortHair(c.earth[0])),
  robber_lady: robber(hair.longHair(c.red[1])),
  sage: sage(c.blue[1], [hair.tonsure(c.stone[4]), hair.longBeard(c.stone[4])]),
  sage_lady: sage(c.purple[2], [hair.longHair(c.stone[3]), hat.tiara(c.gold[3], c.teal[2])]),
  neanderthal: neanderthal([hair.mess(c.earth[1]), hair.goatee(c.earth[1])]),
  neanderthal_lady: neanderthal([hair.curls(c.earth[1])]),
  cat_lady: {
    skin: c.skin[3],
    sleeves: c.pink[2],
    trousers: c.pink[0],
    parts: [wear.dress(c.pink[2], c.pink[1]), hair.bun(c.stone[3]), face.glasses(c.stone[0])],
    weapon: lapCat,
  },
  goblin: {
    skin: c.lime[2],
    trousers: c.earth[1],
    legs: 2,
    face: visage(
      c.gold[4],
      c.red[0],
      `
.swmmmmmmws.
..swmmmmws..`.trim(),
    ),
    parts: [wear.vest(c.earth[2], c.earth[0]), face.pointedEars(c.lime[2]), hair.mohawk(c.red[1])],
    weapon: held.dagger,
  },
  medusa: {
    skin: c.lime[4],
    face: visage(
      c.gold[3],
      c.red[2],
      `
.ssssmmssss.
..ssssssss..`.trim(),
    ),
    parts: [body.snake(c.forest[3], c.gold[3], c.purple[2]), vipers(c.forest[3])],
  },
  human: villager(c.skin[3], c.red[2], hair.shortHair(c.gold[2])),
  human_2: villager(c.skin[0], c.gold[3], hair.curls(c.earth[0])),
};
for (const [name, look] of Object.entries(foes)) {
  const recipe = person(look);
  draw(name, (cell) => recipe({ ...cell, state: "still" }));
}

const mystic = person({
  skin: c.skin[1],
  sleeves: c.gold[2],
  trousers: c.gold[1],
  legs: 1,
  parts: [
    hat.halo(c.gold[4]),
    wear.monkRobe(c.gold[2], c.red[2]),
    gear.beads,
    hair.longBeard(c.stone[3]),
    hat.turban(c.stone[4], c.teal[2]),
  ],
});
const hovers: Record<string, string> = { idle: "still", fly_up: "fly1", fly_down: "fly2" };
draw("mystic", (cell) => mystic({ ...cell, state: hovers[cell.state] }));
