import type { Colour } from "../kit/palette";
import { Raster } from "../kit/raster";

export type Side = "N" | "E" | "S" | "W";

/** The side of a tile that a pixel belongs to: its diagonals part it into four quarters. */
export function sideOf(x: number, y: number): Side {
  if (x > y) return x + y < 31 ? "N" : "E";
  return x + y < 31 ? "W" : "S";
}

/**
 * On the open map a tile is drawn from four pieces, one over another, so each shows its own quarter and
 * nothing else.
 */
export const quarter = (side: Side, ground: (x: number, y: number) => Colour): Raster =>
  new Raster(32).paint((x, y) => (sideOf(x, y) === side ? ground(x, y) : 0));
