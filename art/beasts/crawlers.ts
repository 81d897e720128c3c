import { outline } from "../kit/finish";
import { c, ink, lit } from "../kit/palette";
import { Raster } from "../kit/raster";
import { draw } from "../kit/recipe";
import { body, type Tones, twice } from "./beast";
import { frameOf, limb } from "./motion";

// The small ones that move: snake, scorpions and rat.

const snake: Tones = { h: c.lime[2], b: c.lime[2], a: c.lime[2], s: c.gold[3], l: c.lime[4] };
const coils = `
..hhhhh............
.hhhhhhh...........
hhhehhhh...........
hhhehhhh...........
hhhhhhhh...........
.lllhhhh...........
....lhhh..bbbb.....
....lhhhbbbsbbsb...
....lhhbbsbbsbbsb..
...aaaaaaaaaaaaaa..
..aasaasaasaasaasa.
.aaaaaaaaaaaaaaaaaa
.llllllllllllllllll
..lllllllllllllll..`;
const rattle = [0, 1, 2, 1, 0, -1, -2, -1];
const flick = [1, 2, 3, 3, 2, 3, 3, 2, 3, 3, 2, 1];

draw(["snake", "unanimated_snake"], ({ state }) => {
  const [motion, frame] = frameOf(state);
  const sway = motion === "wag_tail" ? rattle[frame] : 0;
  const tail = limb([17, 18, 19, 16, 19 + (sway >> 1), 13, 19 + sway, 11], snake.b, snake.s);
  const raster = outline(tail.draw(body(coils, snake), 4, 9));
  if (motion !== "flick_tongue") return raster;

  const reach = flick[frame];
  const fork = reach === 3 ? 1 : 0;
  raster.rect(4 - reach + fork, 13, reach - fork, 1, c.red[2]);
  return fork ? raster.set(1, 12, c.red[2]).set(1, 14, c.red[2]) : raster;
});

const claws = [
  // Wide open, half and shut.
  `
.aa..a....
aaa..aa...
aaa..aa...
aaaaaaa...`,
  `
.aa.a.....
aaa.aa....
aaa.aa....
aaaaaa....`,
  `
..aaa.....
.aaaaa....
aaaaaa....
aaaaaa....`,
];
const scorpion = `
..aaa.....
...aaa.hhh
l...aahhhh
.ll..hhxhh
...lhhhehh
ll..hhhhhh
..ll.bbbbb
ll...kkkkk
..lll.bbbb
.l....kkkk
l......bbb`;
const snaps = [1, 2, 0, 1, 2, 1];
const jabs = [0, 1, 2, 2, 1, 0];

for (const [name, shade] of Object.entries({ scorpion: c.earth[3], red_scorpion: c.red[2] })) {
  const tones: Tones = { a: shade, h: shade, b: shade, k: lit(shade, -1), l: ink };
  const fronts = claws.map((claw) => outline(new Raster(24).draw(body(twice(claw + scorpion), tones), 2, 7)));
  draw([name, `unanimated_${name}`], ({ state }) => {
    const [motion, frame] = frameOf(state);
    const jab = motion ? jabs[frame] : 0;
    const [x, y] = [8 - (jab >> 1), 2 + jab];
    const tail = outline(limb([11, 12, 14, 8, 14, 4, 12, 2 + (jab >> 1), x, y], shade, ink));
    const sting = tail.set(x, y + 1, c.gold[4]).rect(x, y + 2, 1, 2, ink);
    return sting.draw(fronts[motion ? snaps[frame] : 0]);
  });
}

const rat: Tones = { h: c.stone[2], b: c.stone[2], i: c.pink[3], f: c.pink[3], s: c.stone[4] };
const ratHead = body(
  `
...hh..hh
..hiihhii
..hiihhii
.hhhhhhhh
hhhehhhh.
hhhehhhh.
fhhhhhh..
.sshhh...`,
  rat,
);
const ratBody = body(
  `
...bbbb..
.bbbbbbb.
bbbbbbbbb
bbbbbbbbb
.bbsssbbb
.ff...fff`,
  rat,
);
const lifts = [1, 2, 2, 1, 2, 1, 2, 2, 1, 1, 0];

draw(["rat", "unanimated_rat"], ({ state }) => {
  const [motion, frame] = frameOf(state);
  const lift = motion ? lifts[frame] : 0;
  const tail = limb([14, 20, 17, 21, 19, 19, 18, 17], c.pink[2]);
  return outline(tail.draw(ratBody, 8, 17).draw(ratHead, 4, 14 - lift));
});
