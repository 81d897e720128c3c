import { c, ink } from "../kit/palette";
import { draw } from "../kit/recipe";
import * as body from "./bodies";
import * as wear from "./clothes";
import * as face from "./faces";
import * as gear from "./gear";
import * as hair from "./hair";
import * as hat from "./hats";
import * as head from "./heads";
import * as held from "./held";
import { type Look, person } from "./person";

const leather = c.earth[1];

/** People with a profession or a title, and a few others. */
const known: Record<string, Look> = {
  shopkeeper: {
    skin: c.skin[2],
    sleeves: c.red[2],
    trousers: c.stone[1],
    boots: ink,
    parts: [wear.overalls(c.stone[1], c.red[2]), hair.mess(c.red[2]), face.glasses(c.stone[1])],
    weapon: held.cog,
  },
  shopkeeper2: {
    skin: c.skin[3],
    sleeves: c.stone[4],
    trousers: c.earth[1],
    boots: c.earth[0],
    parts: [
      wear.tunic(c.forest[3], leather),
      wear.apron(c.stone[4]),
      hair.tonsure(c.earth[2]),
      hair.moustache(c.earth[2]),
    ],
  },
  innkeeper: {
    skin: c.skin[3],
    sleeves: c.red[2],
    trousers: c.earth[0],
    parts: [wear.dress(c.red[2], c.red[1]), wear.apron(c.sand[4]), hair.bun(c.earth[2])],
    weapon: held.mug,
  },
  librarian: {
    skin: c.skin[3],
    sleeves: c.purple[2],
    trousers: c.earth[0],
    parts: [wear.dress(c.purple[2], c.gold[3]), hair.bun(c.gold[1]), face.glasses(c.gold[2])],
    weapon: held.book,
  },
  fishmonger: {
    skin: c.skin[2],
    sleeves: c.stone[4],
    trousers: c.blue[1],
    boots: c.gold[2],
    parts: [
      wear.overalls(c.blue[1], c.stone[4]),
      hair.shortHair(c.stone[3]),
      hair.whiskers(c.stone[3]),
      hat.brimmedHat(c.gold[3], c.gold[2]),
    ],
    weapon: held.fish,
  },
  young_boy: {
    skin: c.skin[3],
    sleeves: c.red[2],
    trousers: c.blue[1],
    boots: c.stone[4],
    legs: 2,
    parts: [
      wear.striped(c.red[2], c.stone[4], c.earth[1]),
      hair.shortHair(c.gold[2]),
      hat.cap(c.blue[2], c.blue[1]),
    ],
  },
  blacksmith: {
    skin: c.skin[2],
    trousers: c.stone[0],
    boots: ink,
    parts: [
      wear.vest(c.stone[1], c.earth[0]),
      wear.apron(c.earth[2]),
      hair.tonsure(c.stone[0]),
      hair.whiskers(c.stone[0]),
    ],
    weapon: held.hammer,
  },
  grand_witch: {
    skin: c.skin[3],
    sleeves: c.stone[0],
    trousers: ink,
    legs: 3,
    parts: [
      wear.dress(c.stone[0], c.lime[3]),
      hair.longHair(c.stone[3]),
      face.nose(c.skin[3]),
      hat.pointedHat(c.stone[0], c.lime[2], c.gold[3]),
    ],
    weapon: held.ladle,
  },
  king: {
    skin: c.skin[3],
    sleeves: c.red[2],
    trousers: c.stone[4],
    boots: c.earth[1],
    parts: [
      wear.coat(c.red[2], c.stone[4]),
      gear.cape(c.red[1]),
      hair.shortHair(c.stone[3]),
      hair.whiskers(c.stone[3]),
      hat.crown(c.gold[3], c.blue[2]),
    ],
    weapon: held.sceptre,
  },
  queen: {
    skin: c.skin[2],
    sleeves: c.purple[2],
    trousers: c.earth[0],
    parts: [
      wear.robe(c.purple[2], c.stone[4]),
      gear.cape(c.purple[1]),
      hair.longHair(c.earth[0]),
      hat.crown(c.gold[3], c.red[2]),
    ],
  },
  mayor: {
    skin: c.skin[2],
    sleeves: c.blue[1],
    trousers: c.stone[1],
    boots: ink,
    legs: 3,
    parts: [
      wear.coat(c.blue[1], c.stone[4]),
      gear.chain,
      hair.shortHair(c.stone[2]),
      hair.moustache(c.stone[2]),
      hat.topHat(c.stone[0], c.red[2]),
    ],
    weapon: held.cane,
  },
  prince: {
    skin: c.skin[3],
    sleeves: c.stone[4],
    trousers: c.stone[4],
    boots: c.earth[1],
    parts: [
      wear.tunic(c.purple[2], c.gold[3]),
      gear.cape(c.teal[1]),
      hair.shortHair(c.gold[3]),
      hat.crown(c.gold[3], c.red[2]),
    ],
  },
  princess: {
    skin: c.skin[4],
    sleeves: c.pink[3],
    trousers: c.pink[1],
    parts: [wear.dress(c.pink[2], c.gold[3]), hair.longHair(c.gold[3]), hat.tiara(c.gold[3], c.blue[2])],
  },
  grandma: {
    skin: c.skin[3],
    sleeves: c.purple[3],
    trousers: c.earth[0],
    legs: 2,
    parts: [
      wear.dress(c.purple[2], c.purple[1]),
      wear.apron(c.stone[4]),
      hair.bun(c.stone[3]),
      face.glasses(c.stone[1]),
    ],
    weapon: held.cane,
  },
  farmer: {
    skin: c.skin[2],
    sleeves: c.red[2],
    trousers: c.blue[2],
    boots: c.earth[0],
    parts: [
      wear.overalls(c.blue[2], c.red[2]),
      hair.shortHair(c.earth[2]),
      hat.brimmedHat(c.sand[3], c.red[2]),
    ],
    weapon: held.pitchfork,
  },
  gatekeeper: {
    skin: c.skin[3],
    sleeves: c.stone[3],
    trousers: c.stone[2],
    boots: c.stone[1],
    parts: [
      wear.dress(c.purple[2], c.gold[3]),
      wear.breastplate(c.stone[3]),
      hair.braid(c.red[2], c.gold[3]),
      hat.visoredHelmet(c.stone[3], c.purple[2]),
    ],
    weapon: held.key,
  },
  guan_yin: {
    skin: c.skin[4],
    sleeves: c.stone[4],
    trousers: c.stone[3],
    parts: [
      hat.halo(c.gold[3]),
      gear.ribbons(c.teal[3]),
      wear.robe(c.stone[4], c.teal[3]),
      hair.longHair(c.stone[0]),
      hat.tiara(c.gold[3], c.red[2]),
    ],
    other: held.vase,
  },
};

/** Strangers whom the hero meets in quests. */
const strangers: Record<string, Look> = {
  npc_male_1: {
    skin: c.skin[3],
    sleeves: c.sand[4],
    trousers: c.earth[1],
    boots: c.earth[0],
    parts: [wear.tunic(c.lime[1], leather), hair.shortHair(c.earth[3]), hair.moustache(c.earth[3])],
  },
  npc_male_2: {
    skin: c.skin[1],
    sleeves: c.gold[2],
    trousers: c.stone[1],
    boots: c.earth[0],
    parts: [wear.tunic(c.gold[2], c.red[1]), hair.curls(c.earth[0]), hair.goatee(c.earth[0])],
  },
  npc_female_1: {
    skin: c.skin[2],
    sleeves: c.teal[1],
    trousers: c.earth[0],
    parts: [wear.dress(c.teal[1], c.gold[2]), hair.ponytail(c.stone[0], c.gold[3])],
  },
  npc_female_2: {
    skin: c.skin[1],
    sleeves: c.sand[4],
    trousers: c.earth[0],
    parts: [wear.dress(c.gold[2], c.red[1]), hair.curls(c.earth[0]), hat.kerchief(c.teal[2], c.teal[3])],
  },
  bunny_girl: {
    skin: c.skin[3],
    sleeves: c.pink[3],
    trousers: c.skin[3],
    boots: c.stone[4],
    legs: 3,
    parts: [wear.dress(c.pink[3], c.pink[2]), hair.longHair(c.earth[3]), hat.bunnyEars(c.stone[4])],
    weapon: held.carrot,
  },
  black_wizard: {
    skin: c.skin[2],
    sleeves: c.stone[0],
    trousers: ink,
    legs: 2,
    parts: [
      wear.robe(c.stone[0], c.red[2]),
      hair.shortHair(c.stone[1]),
      hair.longBeard(c.stone[1]),
      hat.pointedHat(c.stone[0], c.red[2], c.gold[3]),
    ],
    weapon: held.staff(c.red[2]),
  },
  north_pirate: {
    skin: c.skin[3],
    sleeves: c.blue[1],
    trousers: c.stone[3],
    boots: ink,
    parts: [
      wear.coat(c.blue[1], c.stone[4]),
      hair.shortHair(c.stone[4]),
      hair.whiskers(c.stone[4]),
      hat.tricorn(c.blue[1], c.stone[4]),
    ],
    weapon: held.cutlass,
  },
  black_pirate: {
    skin: c.skin[2],
    sleeves: c.stone[4],
    trousers: c.stone[0],
    boots: ink,
    parts: [
      wear.vest(c.stone[0], c.red[2]),
      hair.longHair(c.stone[0]),
      hair.goatee(c.stone[0]),
      hat.kerchief(c.red[2], c.red[3]),
    ],
    weapon: held.cutlass,
  },
  jester_3: {
    skin: c.skin[3],
    sleeves: c.teal[2],
    trousers: c.red[2],
    boots: c.teal[1],
    parts: [wear.motley(c.teal[2], c.red[2]), hat.jesterCap(c.teal[2], c.red[2])],
  },
  grey_humanoid: {
    skin: c.stone[3],
    sleeves: c.teal[1],
    trousers: c.teal[1],
    legs: 3,
    face: head.stranger(c.stone[3]),
    parts: [wear.tunic(c.teal[1], c.teal[3])],
  },
  tourist_lady: {
    skin: c.skin[2],
    trousers: c.skin[2],
    boots: c.pink[2],
    parts: [
      wear.dress(c.gold[3], c.pink[2]),
      gear.camera,
      hair.longHair(c.earth[2]),
      face.shades(c.stone[0]),
      hat.brimmedHat(c.sand[4], c.pink[2]),
    ],
  },
  dwarf_girl: {
    skin: c.skin[3],
    sleeves: c.red[1],
    trousers: c.earth[0],
    legs: 2,
    parts: [wear.dress(c.red[1], c.gold[3]), hair.braids(c.gold[1], c.teal[2]), hat.minerHelmet(c.stone[2])],
    weapon: held.hammer,
  },
  goth_lady: {
    skin: c.stone[4],
    sleeves: c.stone[0],
    trousers: ink,
    parts: [wear.dress(c.purple[0], c.red[2]), hair.longHair(c.stone[0]), hat.tiara(c.stone[3], c.purple[2])],
  },
  red_naga: {
    skin: c.gold[3],
    parts: [
      head.cobraHood(c.red[1], c.gold[3]),
      body.snake(c.red[1], c.gold[3], c.gold[2]),
      hat.tiara(c.gold[3], c.teal[2]),
    ],
  },
  sand_ranger: {
    skin: c.skin[1],
    sleeves: c.sand[3],
    trousers: c.sand[1],
    boots: c.earth[1],
    parts: [
      wear.tunic(c.sand[3], c.red[1]),
      gear.cape(c.sand[1]),
      face.scarf(c.sand[3]),
      hat.turban(c.sand[3], c.red[2]),
    ],
    weapon: held.spear,
  },
};

/** Figures that replace some strangers if the hero has `evilTiles`. */
const spooks: Record<string, Look> = {
  ghost: { skin: c.stone[4], parts: [body.shroud(c.stone[4])] },
  imp: {
    skin: c.red[2],
    trousers: c.red[1],
    legs: 2,
    parts: [wear.vest(c.stone[0], c.earth[0]), gear.batWings(c.red[1]), face.fangs, hat.horns(c.sand[4])],
    weapon: held.pitchfork,
  },
  skeleton: {
    skin: c.sand[4],
    arms: 1,
    face: head.skull,
    parts: [body.skeleton(c.sand[4])],
  },
  plague_doctor: {
    skin: c.earth[1],
    sleeves: c.stone[0],
    trousers: ink,
    legs: 3,
    face: head.plagueMask,
    parts: [wear.robe(c.stone[0], c.stone[1]), hat.brimmedHat(c.stone[0], c.red[1])],
    weapon: held.cane,
  },
  azure_armour: {
    skin: c.blue[2],
    sleeves: c.blue[3],
    trousers: c.blue[2],
    boots: c.blue[1],
    face: head.greatHelm(c.blue[3], c.gold[4]),
    parts: [wear.armour(c.blue[3], c.blue[1], c.gold[3]), gear.cape(c.blue[0])],
    weapon: held.shortSword,
  },
  pumpkin_head: {
    skin: c.earth[3],
    sleeves: c.stone[0],
    trousers: c.earth[1],
    boots: ink,
    face: head.pumpkin,
    parts: [wear.coat(c.stone[0], c.gold[2]), gear.cape(c.purple[0])],
  },
};

for (const [name, look] of Object.entries({ ...known, ...strangers, ...spooks })) draw(name, person(look));
