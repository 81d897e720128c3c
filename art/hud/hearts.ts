import { outline } from "../kit/finish";
import { c, white } from "../kit/palette";
import { pen } from "../kit/pen";
import { pixels, Raster } from "../kit/raster";
import { draw } from "../kit/recipe";

const heart = `
ss.ss.
sttssr
stsssr
sssssr
.sssr.
..sr..`;
const [left, right] = [3, 6];

/**
 * Draws a heart that a creature loses: it flashes and turns grey. Only the columns after `to`, up to `from`, turn
 * grey. Those on the left stay red, and those on the right are already grey.
 */
function fading(from: number, to: number) {
  return ({ state, width, height }: { state: string; width: number; height: number }) => {
    const frame = Number(state.slice(-1));
    const cell = new Raster(width, height).draw(pixels(heart, pen), 1, 5);
    return outline(
      cell.paint((x, y, old) => {
        if (!old) return 0;
        if (x > from) return c.stone[0];
        if (x <= to) return frame === 2 ? c.red[4] : old;
        if (frame === 1) return old;
        if (frame === 2) return white;
        return y - 5 < (frame - 2) * 1.6 || frame === 6 ? c.stone[0] : c.red[frame > 4 ? 1 : 2];
      }),
    );
  };
}
draw("fade_heart", fading(right, 0));
draw("fade_half_heart", fading(left, 0));
/** This animation ends with its fifth frame, so the right half must be grey by then. */
draw("fade_heart_half", (cell) =>
  fading(right, left)(cell.state === "heart05" ? { ...cell, state: "heart06" } : cell),
);
