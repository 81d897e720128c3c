import { c, glass, lit, white } from "../kit/palette";
import { Raster } from "../kit/raster";

/** The block of ice around a frozen soul. */
export const ice = (): Raster =>
  new Raster(32).paint((x, y) => {
    const corner = Math.min(x, 31 - x) + Math.min(y, 31 - y);
    if (corner < 4 || x < 1 || y < 1 || x > 30 || y > 30) return 0;
    if (corner < 5 || x < 2 || y < 2 || x > 29 || y > 29) return x + y < 34 ? white : c.blue[3];
    const streak = (x + y) % 19;
    if (streak < 2 || streak === 4) return glass(white, 0.75);
    return glass(lit(c.blue[3], x + y < 26 ? 1 : 0), 0.5);
  });
