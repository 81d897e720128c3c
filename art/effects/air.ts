import { dithered } from "../kit/noise";
import { type Colour, c } from "../kit/palette";
import type { Raster } from "../kit/raster";

/** The width and height of a spell's pictures in pixels: three squares of the map. */
export const side = 96;
export const middle = side / 2;

/** Returns a number that goes from 0 to 1 between two moments. */
export const during = (time: number, from: number, to: number): number =>
  Math.max(0, Math.min(1, (time - from) / (to - from)));

/** Makes a movement fast at first, then slower. `part` goes from 0 to 1. */
export const settle = (part: number): number => 1 - (1 - part) ** 2.5;

/** Removes pixels from a picture, evenly spread. `amount` is the share that disappears, from 0 to 1. */
export const vanish = (raster: Raster, amount: number): Raster =>
  amount <= 0 ? raster : raster.paint((x, y) => (dithered(x, y, amount) ? 0 : undefined));

/** Draws a round dot. */
export function dot(raster: Raster, x: number, y: number, radius: number, colour: Colour): Raster {
  for (let py = Math.floor(y - radius); py <= y + radius; py++) {
    for (let px = Math.floor(x - radius); px <= x + radius; px++)
      if (Math.hypot(px + 0.5 - x, py + 0.5 - y) <= radius) raster.set(px, py, colour);
  }
  return raster;
}

/** Draws a glint: four rays around a point. */
export function glint(
  raster: Raster,
  x: number,
  y: number,
  size: number,
  colour: Colour = c.gold[4],
): Raster {
  const [px, py] = [Math.round(x), Math.round(y)];
  for (let n = -size; n <= size; n++) raster.set(px + n, py, colour).set(px, py + n, colour);
  if (size > 1) raster.rect(px - 1, py - 1, 3, 3, colour);
  return raster;
}

/** Draws a picture centred on a point. */
export const put = (raster: Raster, other: Raster, x: number, y: number): Raster =>
  raster.draw(other, Math.round(x - other.width / 2), Math.round(y - other.height / 2));
