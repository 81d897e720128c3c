import { type Colour, c, dyed, ink, lit, type Ramp, rampOf } from "./palette";
import type { Raster } from "./raster";

const solid = (colour: Colour) => colour >>> 24 > 127;

/**
 * The one dark line around everything that stands on the map. It needs a free pixel on each side, and leaves
 * alone what has its line already.
 */
export function outline(raster: Raster, colour: Colour = ink): Raster {
  const before = raster.copy();
  const full = (x: number, y: number) => solid(before.at(x, y)) && before.at(x, y) !== colour;
  return raster.paint((x, y, old) => {
    if (solid(old)) return old;
    const touches = full(x - 1, y) || full(x + 1, y) || full(x, y - 1) || full(x, y + 1);
    return touches ? colour : old;
  });
}

/**
 * The one light, from the upper left: the right and the lower rim of a part lie in shadow. Call it on each part
 * before they are laid over one another.
 */
export function shaded(part: Raster): Raster {
  const before = part.copy();
  return part.paint((x, y, old) =>
    solid(old) && !(solid(before.at(x + 1, y)) && solid(before.at(x, y + 1))) ? lit(old, -1) : old,
  );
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
