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

/** What a blow does to a heart: its blood flashes and drains, as far as the half that stays. */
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
/** Its fifth frame is the last that is played, so the right half is gone by then. */
draw("fade_heart_half", (cell) =>
  fading(right, left)(cell.state === "heart05" ? { ...cell, state: "heart06" } : cell),
);
