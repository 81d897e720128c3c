import { type Colour, c, dyed, ink, lit, type Ramp, rampOf } from "./palette";
import type { Raster } from "./raster";

const solid = (colour: Colour) => colour >>> 24 > 127;

/**
 * Draws the dark outline of a thing. It needs a free pixel on each side. Pixels that already have the outline's colour
 * get no second outline.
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
 * Shades a part as if the light came from the upper left: its right and lower edges get darker. Call it for each part
 * before you combine the parts.
 */
export function shaded(part: Raster): Raster {
  const before = part.copy();
  return part.paint((x, y, old) =>
    solid(old) && !(solid(before.at(x + 1, y)) && solid(before.at(x, y + 1))) ? lit(old, -1) : old,
  );
}

/** Replaces the colours of a picture, shade by shade: `dye(cat, { gold: "stone" })` makes a yellow cat grey. */
export function dye(raster: Raster, ramps: Partial<Record<Ramp, Ramp>>, steps = 0): Raster {
  return raster.paint((_x, _y, old) => {
    const ramp = ramps[rampOf(old) as Ramp];
    return ramp && dyed(old, ramp, steps);
  });
}

/** Turns a picture into a grey silhouette. The catalogue shows it for things that the player hasn't found yet. */
export function silhouette(raster: Raster): Raster {
  const before = raster.copy();
  const edge = (x: number, y: number) =>
    !before.at(x - 1, y) || !before.at(x + 1, y) || !before.at(x, y - 1) || !before.at(x, y + 1);
  return raster.paint((x, y, old) => (old ? (edge(x, y) ? c.stone[3] : c.stone[0]) : old));
}
