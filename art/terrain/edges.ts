import type { Colour } from "../kit/palette";
import type { Raster } from "../kit/raster";
import type { Ground } from "./ground";

export type Side = "N" | "E" | "S" | "W";
export const sides: Side[] = ["N", "E", "S", "W"];

/**
 * How far the neighbour comes in along a side. It ends as it began, so that it runs on in the next tile.
 * A tile doesn't know its diagonal neighbours: with much less at the ends than between them, a single tile would have
 * horns, with more, an inner corner a notch.
 */
const reach = {
  along: "22211112222233322221111222111122",
  down: "22211122223332222111112222211122",
};

/** Where a pixel lies, seen from a side: along it, and away from it. */
function from(side: Side, x: number, y: number): [along: number, away: number] {
  if (side === "N") return [x, y];
  if (side === "S") return [x, 31 - y];
  return [y, side === "W" ? x : 31 - x];
}

/**
 * Lays the ground of a neighbour over a side of a tile. Between the two lie the rims, from the neighbour inwards. They
 * run into a corner only where the next side is laid over them: north, east, south and west lie upon each other in
 * this order. The first rim may have ebbed away from the others by some pixels.
 */
export function border(tile: Raster, side: Side, ground: Ground, rims: Colour[], ebb = 0): Raster {
  const line = side === "N" || side === "S" ? reach.along : reach.down;
  return tile.paint((x, y) => {
    const [along, away] = from(side, x, y);
    const inwards = away - Number(line[along]);
    const rimmed = side === "N" || ((side === "S" || along > 1) && (side === "E" || along < 30));
    if (rimmed && inwards === -ebb) return rims[0];
    if (inwards <= 0) return ground(x, y);
    return rimmed ? rims[inwards] : undefined;
  });
}
