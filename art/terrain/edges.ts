import { type Colour, c, glass } from "../kit/palette";
import type { Raster } from "../kit/raster";
import { type Ground, water } from "./ground";

export type Side = "N" | "E" | "S" | "W";
export const sides: Side[] = ["N", "E", "S", "W"];

/**
 * How far the neighbour comes in along a side. It ends as it began, so that it runs on in the next tile.
 * A tile doesn't know its diagonal neighbours: with much less at the ends than between them, a single tile would have
 * horns, with more, an inner corner a notch.
 */
const reach = {
  along: "11111112222233332222111122221111",
  down: "11111122223332222111112222211111",
};

/** Where a pixel lies, seen from a side: along it, and away from it. */
function from(side: Side, x: number, y: number): [along: number, away: number] {
  if (side === "N") return [x, y];
  if (side === "S") return [x, 31 - y];
  return [y, side === "W" ? x : 31 - x];
}

/**
 * How far it is to a corner that no other side is laid over: north, east, south and west lie upon each other in this
 * order. There a side can't know whether it runs on in the next tile, or lies on another neighbour.
 */
const toOpenCorner: Record<Side, (along: number) => number> = {
  N: () => 32,
  E: (along) => along,
  S: (along) => 31 - along,
  W: (along) => Math.min(along, 31 - along),
};

/** Half seen, it is neither a gap in what runs on, nor a stub that sticks out. */
const faint = (colour: Colour): Colour => glass(colour, 0.5);

/** Asks for the colour of each pixel by how far it lies behind the neighbour's line, and from an open corner. */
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

/** The land of a neighbour grows over a side of a tile, up to a rim. */
export const overgrow = (tile: Raster, side: Side, ground: Ground, rim: Colour): Raster =>
  edge(tile, side, (inwards, free, x, y) => {
    if (inwards < 0) return free ? ground(x, y) : faint(ground(x, y));
    return inwards === 0 && free > 1 ? rim : undefined;
  });

/** A lake washes over a side of a tile, up to the bank. From frame to frame its foam ebbs away by a pixel. */
export function wash(tile: Raster, side: Side, bank: Colour[], frame: number): Raster {
  const lake = water("light", frame);
  return edge(tile, side, (inwards, free, x, y) => {
    if (inwards === -frame && free) return c.blue[4];
    if (inwards <= 0) return lake(x, y);
    const rim = bank[inwards - 1];
    // In the south it is so high that one would see a gap.
    if (rim && side === "S") return free ? rim : faint(rim);
    return inwards < free ? rim : undefined;
  });
}
