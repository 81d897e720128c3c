import { type Colour, c, lit } from "../kit/palette";
import type { Part, Weapon } from "./person";

export const shortHair = (h: Colour): Part => ({
  on: "head",
  above: 1,
  tones: { h, l: lit(h, 1) },
  south: `
...hhhhhhh..
.hhllhhhhhh.
hhllhhllhhhh
hhhhhhhhhhhh
hhhhh.hhhhhh
hh.......hhh
h..........h`,
  north: `
...hhhhhhh..
.hhllhhhhhh.
hhllhhllhhhh
hhhhhhhhhhhh
hhhhhhhhhhhh
hhhhhhhhhhhh
hhhhhhhhhhhh
.hhhhhhhhhh.
..hh.hhh.h..`,
  east: `
...hhhhhhh..
.hhhhhllhhh.
hhhhhllhhhh.
hhhhhhhhhhhh
hhhhhhhhh.h.
hhhhhh......
hhhhh.......
.hhh........`,
});

export const tunic = (t: Colour, b: Colour): Part => ({
  on: "body",
  tones: { t, b, g: c.gold[3] },
  south: `
.tttttt.
tttttttt
tttttttt
tttttttt
bbbggbbb
tttttttt`,
  north: `
.tttttt.
tttttttt
tttttttt
tttttttt
bbbbbbbb
tttttttt`,
  east: `
.tttt.
tttttt
tttttt
tttttt
bbbbbg
tttttt`,
});

export const shortSword: Weapon = {
  tones: { m: c.stone[4], g: c.gold[3], h: c.earth[2] },
  shape: `
.m.
.m.
.m.
.m.
.m.
.m.
ggg
.h.`,
};
