import { Raster } from "../kit/raster";
import { draw } from "../kit/recipe";
import { grass } from "../terrain/grass";

draw("grass", ({ width, state }) => (state === "over" ? new Raster(width).paint(grass) : undefined));
