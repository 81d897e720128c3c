import { type Colour, c, dyed, ink, lit, type Ramp, rampOf } from "./palette";
import type { Raster } from "./raster";

const solid = (colour: Colour) => colour >>> 24 > 127;

/** The one dark line around everything that stands on the map. It needs a free pixel on each side. */
export function outline(raster: Raster, colour: Colour = ink): Raster {
  const before = raster.copy();
  const full = (x: number, y: number) => solid(before.at(x, y));
  return raster.paint((x, y, old) => {
    if (solid(old)) return old;
    const touches = full(x - 1, y) || full(x + 1, y) || full(x, y - 1) || full(x, y + 1);
    return touches ? colour : old;
  });
}

/**
 * The one light, from the upper left: a flat part turns round when its right and lower rim lie in shadow, and
 * its upper left corner catches the light. Call it on each part before they are laid over one another.
 */
export function rounded(part: Raster, gleam = true): Raster {
  const before = part.copy();
  return part.paint((x, y, old) => {
    if (!old) return old;
    if (!before.at(x + 1, y) || !before.at(x, y + 1)) return lit(old, -1);
    return gleam && !before.at(x - 1, y - 1) && !before.at(x - 1, y + 1) !== !before.at(x + 1, y - 1)
      ? lit(old, 1)
      : old;
  });
}

/** Changes ramps, shade by shade: `dye(cat, { gold: "stone" })` is a grey one. */
export function dye(raster: Raster, ramps: Partial<Record<Ramp, Ramp>>, steps = 0): Raster {
  return raster.paint((_x, _y, old) => {
    const ramp = ramps[rampOf(old) as Ramp];
    return ramp && dyed(old, ramp, steps);
  });
}

/** What the catalogue shows of something never met: its shape alone. */
export function silhouette(raster: Raster): Raster {
  const before = raster.copy();
  const edge = (x: number, y: number) =>
    !before.at(x - 1, y) || !before.at(x + 1, y) || !before.at(x, y - 1) || !before.at(x, y + 1);
  return raster.paint((x, y, old) => (old ? (edge(x, y) ? c.stone[3] : c.stone[0]) : old));
}
