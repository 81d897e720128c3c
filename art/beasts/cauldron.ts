import { outline } from "../kit/finish";
import { c } from "../kit/palette";
import { Raster } from "../kit/raster";
import { draw } from "../kit/recipe";
import { body } from "./beast";
import { frameOf, limb } from "./motion";

const pot = body(
  `
gggggggggggggggggg
gggggggggggggggggg
.iiiiiiiiiiiiiiii.
.iiiiiiiiiiiiiiii.
iiiiiiiiiiiiiiiiii
iiiiiiiiiiiiiiiiii
iiiiiiiiiiiiiiiiii
.iiiiiiiiiiiiiiii.
..iiiiiiiiiiiiii..
...iiiiiiiiiiii...
..ii..........ii..
..ii..........ii..`,
  { g: c.stone[1], i: c.stone[0] },
);
const sways = [0, 1, 2, 2, 1, 0, -1, -2, -2, -1, 0, 0];
const bubbles = [
  { x: 6, y: 9 },
  { x: 17, y: 8 },
  { x: 15, y: 10 },
];

/** A cauldron full of soup, from which a hand waves. */
draw("cauldron", ({ state }) => {
  const [, frame] = frameOf(state);
  const x = 11 + sways[frame];
  const raster = new Raster(24).oval(3, 7, 18, 5, c.lime[2]).oval(5, 7, 13, 3, c.lime[3]);
  raster.draw(limb([11, 9, (11 + x) >> 1, 6, x, 4], c.sand[3])).rect(x - 1, 4, 4, 2, c.sand[4]);
  for (const finger of [0, 1, 2]) raster.rect(x - 1 + 2 * finger, finger === 1 ? 1 : 2, 1, 3, c.sand[4]);

  bubbles.forEach((bubble, n) => {
    const rise = (frame + n * 4) % 12;
    const size = rise > 3 ? 1 : 2;
    if (rise < 6) raster.rect(bubble.x, bubble.y - (rise >> 1), size, size, c.lime[4]);
  });
  for (let n = 0; n < 4; n++) {
    const flame = (n * 2 + frame) % 3;
    raster.rect(8 + 2 * n, 21 - (flame >> 1), 2, 2 + (flame >> 1), c.gold[flame + 1]);
  }
  return outline(raster.draw(pot, 3, 11));
});
