/*
 * Builds the fish in layers: tail, back fin, trunk and lower fin, with one outline round them all
 * at the end. The frame number becomes a single angle, and both the swing of the tail and the
 * height of the fish follow from it. At rest that angle is 0.
 */
import { outline } from "../kit/finish";
import { c } from "../kit/palette";
import { Raster } from "../kit/raster";
import { draw } from "../kit/recipe";
import { body, type Tones } from "./beast";
import { frameOf } from "./motion";

const tones: Tones = { b: c.gold[2], l: c.gold[4], s: c.gold[3], t: c.gold[1] };
const trunk = body(
  `
....bbbbbbb.....
..bbbbbsbbbbb...
.bbbbsbbbbbbbb..
bbbsbbbsbbbexbb.
bbbbbsbbbbbexbbb
bbbsbbbsbbbbbbbb
.bbbbsbbbblllll.
..bbbbllllllll..
....llllllll....`,
  tones,
);
const tail = body(
  `
tt...
tttt.
ttttt
.tttt
..ttt
.tttt
ttttt
tttt.
tt...`,
  tones,
);

/** The fish beats its tail twice, while it sinks a little and rises again. */
draw("fish", ({ state }) => {
  const [motion, frame] = frameOf(state);
  // At frame 1 the angle is about 0.97, which gives a `swing` of 2 and a `top` of 7; at frame 6
  // `top` is 9.
  const phase = motion ? (frame * 4 * Math.PI) / 13 : 0;
  const swing = Math.round(2 * Math.sin(phase));
  const top = 8 - (motion ? Math.round(Math.cos(phase / 2)) : 0);
  // Reads `raster`, which is declared further down, so it must not be called before that
  // declaration has run.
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
    Math.abs(swing) > 1 ? tail.crop(1, 0, 4, 9) : tail,
    Math.abs(swing) > 1 ? 4 : 3,
    top + (swing >> 1),
  );
  fin(17, 1, 14 - swing, -4, 9, -3, 10, 1);
  raster.draw(trunk, 6, top);
  fin(15, 6, 12, 6, 10, 11 - Math.abs(swing), 13, 10);
  return outline(raster);
});
