import { type Colour, c, lit } from "../kit/palette";
import type { Part } from "./person";

// Masks, glasses and unusual features of a face.

/** A mask around the eyes. */
export const mask = (t: Colour): Part => ({
  on: "head",
  above: -4,
  tones: { t },
  south: `
tt........tt
tttttttttttt
tttwttttwttt
.ttwttttwtt.`,
  north: `
............
tttttttttttt
......tt....
.....t..t...`,
  east: `
............
ttttttttttt.
ttttttttwtt.
t...ttttwtt.`,
});

/** A scarf over mouth and nose. */
export const scarf = (t: Colour): Part => ({
  on: "head",
  above: -7,
  tones: { t },
  south: `
tttttttttttt
.tttttttttt.
..tttTTttt..
...tttttt...`,
  north: "",
  east: `
.tttttttttt.
.ttttttttttt
..tttttttt..
...tttttt...`,
});

export const patch = (t: Colour): Part => ({
  on: "head",
  above: -4,
  tones: { t },
  south: `
.........ttt
......tttt..
......ttt...
......ttt...`,
  north: "",
  east: `
ttttttttt...
.......ttt..
.......ttt..
.......tt...`,
});

export const glasses = (r: Colour): Part => ({
  on: "head",
  above: -4,
  tones: { r },
  south: `
..rrr..rrr..
.rwerrrrewr.
.rwer..rewr.
..rr....rr..`,
  north: "",
  east: `
.......rrr..
rrrrrrrewrr.
......rewr..
.......rr...`,
});

/** Sunglasses. */
export const shades = (g: Colour): Part => ({
  on: "head",
  above: -5,
  tones: { g, l: lit(g, 2) },
  south: `
gglgggglgggg
.glgg..lggg.
..gg....gg..`,
  north: "",
  east: `
ggggggglggg.
.......lggg.
........gg..`,
});

/** Pointed ears that stick out to the sides. */
export const pointedEars = (s: Colour): Part => ({
  on: "head",
  above: -2,
  tones: { s, d: lit(s, -1) },
  south: `
s................s
.ss............sd.
..ssd........dsd..
...s..........s...`,
  north: `
s................s
.ss............sd.
..sss........ssd..`,
  east: `
....s.............
....ss............
.....sss..........
.....sdss.........
......sss.........`,
});

export const fangs: Part = {
  on: "head",
  above: -7,
  tones: { m: c.red[1] },
  south: `
...mmmmmm...
....w..w....`,
  north: "",
  east: `
.......mmm..
........w...`,
};

/** A long, crooked nose. */
export const nose = (s: Colour): Part => ({
  on: "head",
  above: -5,
  tones: { s, d: lit(s, -1) },
  south: `
......
...d..
..sdd.`,
  north: "",
  east: `
..............ss
..............sss
...............ss`,
});

/** A zombie's face: one eye is too large, and one tooth is loose. */
export const wounds: Part = {
  on: "head",
  above: -5,
  tones: { k: c.lime[0], y: c.gold[4] },
  south: `
.......yyy..
.......yey..
.......yyy..
............
...kkkkk....
....w.......`,
  north: "",
  east: `
.......yyy..
.......yey..
.......yyy..
............
........kkk.`,
};

/** Heavy eyebrows, and the marks on a monk's forehead. */
export const vow: Part = {
  on: "head",
  tones: { b: c.earth[1], d: c.skin[1] },
  south: `
....d..d....
....d..d....
............
..bbb..bbb..`,
  north: "",
  east: `
........d...
........d...
............
.......bbb..`,
};
