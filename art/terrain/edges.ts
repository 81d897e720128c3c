import { type Colour, c, glass } from "../kit/palette";
import type { Raster } from "../kit/raster";
import { type Ground, water } from "./ground";

export type Side = "N" | "E" | "S" | "W";
export const sides: Side[] = ["N", "E", "S", "W"];

/**
 * How many pixels the neighbouring land reaches into a tile, for each pixel along the side. The first and the last
 * number are equal, so that the border continues in the next tile. The numbers at the ends must not differ much from
 * the others. Otherwise the corners get horns or notches, because a tile doesn't know its diagonal neighbours.
 */
const reach = {
  along: "11111112222233332222111122221111",
  down: "11111122223332222111112222211111",
};

/** Returns a pixel's position along a side, and its distance from that side. */
function from(side: Side, x: number, y: number): [along: number, away: number] {
  if (side === "N") return [x, y];
  if (side === "S") return [x, 31 - y];
  return [y, side === "W" ? x : 31 - x];
}

/**
 * Returns the distance to the nearest open corner of a side. Sides are drawn in the order north, east, south, west,
 * and a corner is open if no later side covers it. At an open corner, a side can't know whether its border continues
 * in the next tile.
 */
const toOpenCorner: Record<Side, (along: number) => number> = {
  N: () => 32,
  E: (along) => along,
  S: (along) => 31 - along,
  W: (along) => Math.min(along, 31 - along),
};

/**
 * Makes a colour half transparent. At an open corner (see `toOpenCorner`), this looks right whether or not the border
 * continues in the next tile.
 */
const faint = (colour: Colour): Colour => glass(colour, 0.5);

/**
 * Recolours a tile at one side. `colour` gets each pixel's distance from the border (negative on the neighbour's
 * side) and from the nearest open corner.
 */
function edge(
  tile: Raster,
  side: Side,
  colour: (inwards: number, free: number, x: number, y: number) => Colour | undefined,
): Raster {
  const line = side === "N" || side === "S" ? reach.along : reach.down;
  return tile.paint((x, y) => {
    const [along, away] = from(side, x, y);
    return colour(away - Number(line[along]), toOpenCorner[side](along), x, y);
  });
}

/** Draws the neighbour's land over one side of a tile, up to a rim. */
export const overgrow = (tile: Raster, side: Side, ground: Ground, rim: Colour): Raster =>
  edge(tile, side, (inwards, free, x, y) => {
    if (inwards < 0) return free ? ground(x, y) : faint(ground(x, y));
    return inwards === 0 && free > 1 ? rim : undefined;
  });

/**
 * Draws a lake over one side of a tile, up to the bank. Its foam moves one pixel away from the bank in each frame.
 */
export function wash(tile: Raster, side: Side, bank: Colour[], frame: number): Raster {
  const lake = water("light", frame);
  return edge(tile, side, (inwards, free, x, y) => {
    if (inwards === -frame && free) return c.blue[4];
    if (inwards <= 0) return lake(x, y);
    const rim = bank[inwards - 1];
    // Draw the southern bank up to the open corner. Unlike the other banks, it is so high that a gap would be
    // visible.
    if (rim && side === "S") return free ? rim : faint(rim);
    return inwards < free ? rim : undefined;
  });
}
