import { cloudy, dithered, speck } from "../kit/noise";
import { c } from "../kit/palette";
import { Raster } from "../kit/raster";
import { draw } from "../kit/recipe";

const side = 64;

/** Long night clouds that drift past the game, thickest away from it, and thin where the band ends. */
function clouds(seed: number): Raster {
  const thickness = (x: number, y: number) => {
    const place = y / side;
    const thick = Math.min(1, place * 5) * (1 - place) * 1.5;
    const cloud = cloudy(x, y * 2, 16, side, seed) * 0.7 + cloudy(x, y * 2, 8, side, seed + 1) * 0.3;
    return (cloud - 0.45) * 2.4 * thick;
  };
  return new Raster(side).paint((x, y) => {
    const thick = thickness(x, y);
    if (thick > 0.3) return thickness(x, y - 2) < 0.3 ? c.blue[1] : c.blue[0];
    if (dithered(x, y, thick * 2.2 - 0.1)) return c.blue[0];
    return speck(x, y, seed) > 0.995 ? c.stone[speck(y, x, seed) > 0.5 ? 2 : 1] : 0;
  });
}

draw("bg_light_fadedown", () => clouds(3));
draw("bg_light_fadeup", () => clouds(9).tumble());
