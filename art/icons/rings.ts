import { c, ink, type Ramp, white } from "../kit/palette";
import { Raster } from "../kit/raster";
import { draw } from "../kit/recipe";

const side = 20;

/**
 * Draws the disc behind an action's icon. `glint` is the position of a ray of light that moves over the rim, from the
 * upper left to the lower right.
 */
function ring(ramp: Ramp, glint?: number): Raster {
  const shades = c[ramp];
  return new Raster(side).paint((x, y) => {
    const [dx, dy] = [x - 9.5, y - 9.5];
    const away = Math.hypot(dx, dy);
    if (away > 10) return 0;
    if (away > 9) return ink;
    const across = dx + dy;
    if (away > 7.2) {
      if (glint !== undefined && Math.abs(across - (glint * 3.2 - 17.6)) < 3) return white;
      return across < -7 ? shades[4] : across < 4 ? shades[3] : shades[2];
    }
    if (away > 6.4) return shades[1];
    return shades[across < -3 ? 1 : 0];
  });
}

for (const ramp of ["grey", "blue", "gold", "green"] as const) {
  draw(`${ramp}_ring`, ({ state }) =>
    ring(
      ramp === "grey" ? "stone" : ramp === "green" ? "lime" : ramp,
      state.startsWith("glimmer") ? Number(state.slice(8)) : undefined,
    ),
  );
}
