import { type Colour, c, lit } from "../kit/palette";
import type { Part } from "./person";

// Worn over the face, or grown on it.

/** Over the eyes of those who would rather not be known. */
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

/** Over mouth and nose. */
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

/** Dark panes. */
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

/** They stick out to the sides. */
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

/** A long crooked one. */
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

/** Undone by a grave: one eye too large, and a loose tooth. */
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

/** Heavy brows, and the marks of a vow. */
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
