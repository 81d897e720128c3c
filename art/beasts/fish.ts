import { outline } from "../kit/finish";
import { c } from "../kit/palette";
import { Raster } from "../kit/raster";
import { draw } from "../kit/recipe";
import { body, type Tones } from "./beast";
import { frameOf } from "./motion";

const tones: Tones = { b: c.gold[2], l: c.gold[4], s: c.gold[3], t: c.gold[1] };
const trunk = body(
  `
.....bbbbbbb....
...bbbbbsbbbbb..
..bbbbbbbbsbbbb.
.bbxebbbsbbbsbbb
bbbxebbbbbsbbbbb
bbbbbbbbsbbbsbbb
.lllllbbbbsbbbb.
..llllllllbbbb..
....llllllll....`,
  tones,
);
const tail = body(
  `
...tt
.tttt
ttttt
tttt.
ttt..
tttt.
ttttt
.tttt
...tt`,
  tones,
);

/** Two strokes of the tail; each lifts it a little. */
draw("fish", ({ state }) => {
  const [motion, frame] = frameOf(state);
  const phase = motion ? (frame * 4 * Math.PI) / 13 : 0;
  const swing = Math.round(2 * Math.sin(phase));
  const top = 8 - (motion ? Math.round(Math.cos(phase / 2)) : 0);
  const fin = (...[x1, y1, x2, y2, x3, y3, x4, y4]: number[]) =>
    raster.shape(
      [
        [x1, top + y1],
        [x2, top + y2],
        [x3, top + y3],
        [x4, top + y4],
      ],
      tones.t,
    );

  const raster = new Raster(24).draw(
    Math.abs(swing) > 1 ? tail.crop(0, 0, 4, 9) : tail,
    16,
    top + (swing >> 1),
  );
  fin(7, 1, 10 + swing, -4, 15, -3, 14, 1);
  raster.draw(trunk, 2, top);
  fin(9, 6, 12, 6, 14, 11 - Math.abs(swing), 11, 10);
  return outline(raster);
});
