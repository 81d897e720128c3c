import { outline } from "../kit/finish";
import { c } from "../kit/palette";
import { Raster } from "../kit/raster";
import { draw } from "../kit/recipe";
import { burning, flame, shine } from "./fire";

/** Draws a lamp on a wall. Without `frame` the lamp isn't lit. */
function lamp(frame?: number): Raster {
  const raster = new Raster(32);
  const iron = new Raster(32)
    .rect(15, 9, 2, 2, c.stone[1])
    .rect(12, 11, 8, 2, c.stone[1])
    .rect(12, 11, 4, 1, c.stone[2])
    .rect(12, 13, 8, 8, frame === undefined ? c.blue[0] : c.gold[1])
    .rect(12, 21, 8, 2, c.stone[1])
    .rect(13, 14, 1, 4, frame === undefined ? c.blue[2] : c.gold[2]);
  if (frame !== undefined) raster.draw(shine(frame % 2 ? 14 : 13), frame % 2 ? 2 : 3, frame % 2 ? 3 : 4);
  raster.draw(outline(iron));
  return frame === undefined ? raster : raster.draw(flame(6, 8, frame, ["gold", "gold"]), 13, 13);
}

draw("pretty_lit_lamp", ({ state }) => lamp(burning(state)));
draw("pretty_unlit_lamp", () => lamp());
