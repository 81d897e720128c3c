import { type Colour, c, ink, lit, white } from "../kit/palette";
import { Raster } from "../kit/raster";

/** Draws stairs that go down into the dark. `shades` are the four colours of the frame, from dark to light. */
export function stairsDown(shades: Colour[]): Raster {
  const [deep, dark, face, light] = shades;
  const raster = new Raster(32)
    .rect(3, 4, 26, 25, dark)
    .rect(3, 4, 25, 24, light)
    .rect(4, 5, 24, 23, face)
    .rect(6, 7, 20, 20, dark)
    .rect(7, 8, 18, 19, ink);
  for (const [n, tread] of [light, face, dark, deep].entries()) {
    const [x, y] = [7 + n * 2, 23 - n * 4];
    raster.rect(x, y, 32 - 2 * x, 3, tread).rect(31 - x, y, 1, 3, ink);
    raster.rect(x, y + 2, 32 - 2 * x, 1, lit(tread, -1));
  }
  return raster;
}

/** Draws stairs that go up into the daylight. */
export function stairsUp(shades: Colour[]): Raster {
  const [deep, dark, face, light] = shades;
  const raster = new Raster(32)
    .rect(9, 2, 14, 8, c.blue[3])
    .rect(10, 3, 12, 7, c.blue[4])
    .rect(12, 4, 8, 6, white);
  for (let n = 5; n >= 0; n--) {
    const x = 3 + n;
    const y = 25 - n * 4;
    raster.rect(x, y, 32 - 2 * x, 5, n % 2 ? dark : deep).rect(x, y, 32 - 2 * x, 2, n > 2 ? light : face);
    raster.rect(x, y, 1, 5, light).rect(31 - x, y, 1, 5, deep);
  }
  return raster;
}
