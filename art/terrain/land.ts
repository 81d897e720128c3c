import { between, type Colour, c } from "../kit/palette";
import { Raster } from "../kit/raster";
import { overgrow, type Side, sides, wash } from "./edges";
import { grounds } from "./ground";
import {
  barrel,
  birch,
  boulders,
  bush,
  cactus,
  fir,
  horns,
  lily,
  mound,
  oak,
  peak,
  pool,
  reeds,
} from "./plants";

/** A picture that stands on the land. `x` and `foot` are the position of its lowest line's middle. */
type Standing = [picture: Raster, x: number, foot: number];

export interface Land {
  ground: keyof typeof grounds;
  /** Pictures that lie flat on the ground. */
  pools?: Standing[];
  /** Things that stand in the tile, whatever its neighbours are. */
  things: Standing[];
  /**
   * Things on the border between two tiles of the same type. Each tile draws one half. The positions are relative to
   * the northern or western tile.
   */
  shared?: Partial<Record<"S" | "E", Standing[]>>;
  /** Things near a side of the tile, drawn if another type of land, except grass, begins there. */
  rim?: Partial<Record<Side, Standing[]>>;
}

export const lands: Record<string, Land> = {
  grass: { ground: "grass", things: [] },
  forest: {
    ground: "grass",
    things: [
      [oak, 9, 18],
      [birch, 24, 14],
      [oak, 21, 27],
      [bush, 8, 26],
    ],
    shared: { E: [[fir, 33, 22]], S: [[birch, 8, 37]] },
  },
  hill: {
    ground: "grass",
    things: [
      [mound(20, 12), 11, 14],
      [mound(24, 15), 19, 28],
    ],
    shared: { E: [[mound(18, 11), 32, 17]], S: [[mound(16, 10), 8, 37]] },
  },
  mountain: {
    ground: "rock",
    things: [
      [peak(16, 14, 4), 24, 16],
      [peak(24, 25, 8, -1), 13, 28],
    ],
    shared: { E: [[peak(14, 14, 3), 32, 27]], S: [[peak(12, 10, 0), 22, 36]] },
  },
  swamp: {
    ground: "mud",
    pools: [
      [
        pool(20, 11, [
          [0, 2, 12, 7],
          [7, 0, 13, 8],
          [5, 5, 9, 6],
        ]),
        12,
        16,
      ],
      [
        pool(13, 8, [
          [0, 1, 9, 6],
          [5, 0, 8, 8],
        ]),
        22,
        28,
      ],
      [lily, 16, 11],
      [lily, 10, 13],
    ],
    things: [
      [reeds, 21, 12],
      [reeds, 10, 27],
    ],
    shared: { E: [[reeds, 32, 20]], S: [[bush, 15, 34]] },
  },
  desert: {
    ground: "sand",
    things: [],
    rim: {
      N: [[cactus, 23, 17]],
      E: [[boulders, 25, 28]],
      S: [[horns, 10, 28]],
      W: [[barrel, 8, 16]],
    },
  },
};

/** The grounds that meet at borders. Each one is drawn over those that come later in this list. */
const overgrows = ["grass", "sand", "rock", "mud"];

const rims: Record<string, Colour> = {
  grass: between(c.grass[1], c.grass[2]),
  sand: c.sand[2],
  rock: c.stone[2],
};

const shores: Record<string, Colour[]> = {
  grass: [c.grass[1]],
  sand: [c.sand[2], between(c.sand[2], c.sand[3])],
  rock: [c.stone[1]],
  mud: [c.forest[1]],
};

/** The shores at the southern edge of a tile. They are small cliffs, because the player sees them from the front. */
const banks: Record<string, Colour[]> = {
  grass: [between(c.earth[2], c.grass[0]), between(c.earth[3], c.grass[1]), c.grass[2]],
  rock: [c.stone[0], c.stone[1], c.stone[3]],
};

const shadow = (ground: Colour) => between(ground, between(ground, c.forest[1]));

/** Draws a tile of the open map with its borders. `neighbours` are the lands at its sides. */
export function tile(
  type: string,
  neighbours: Partial<Record<Side, string>>,
  frame = 0,
  { ground, things, pools = [], shared = {}, rim = {} }: Land = lands[type],
): Raster {
  const raster = new Raster(32).paint(grounds[ground]);
  for (const side of sides) {
    const other = neighbours[side];
    if (other === "water") {
      const bank = side === "S" ? (banks[ground] ?? shores[ground]) : shores[ground];
      wash(raster, side, bank, frame);
    }
    const near = lands[other ?? ""]?.ground;
    if (near && overgrows.indexOf(near) < overgrows.indexOf(ground))
      overgrow(raster, side, grounds[near], rims[near]);
  }
  const lay = (picture: Raster, x: number, foot: number) =>
    raster.draw(picture, x - (picture.width >> 1), foot - picture.height);
  for (const one of pools) lay(...one);
  const standing = [...things];
  for (const side of sides) {
    const other = neighbours[side] ?? type;
    // Don't draw things at the rim next to grass. Unexplored neighbours also count as grass, and the things could
    // vanish when the player explores them.
    if (lands[other] && other !== "grass" && other !== type) standing.push(...(rim[side] ?? []));
  }
  const across = (own: Side, from: "S" | "E", dx: number, dy: number) => {
    if (neighbours[own] !== type) return;
    for (const [picture, x, foot] of shared[from] ?? []) standing.push([picture, x - dx, foot - dy]);
  };
  across("S", "S", 0, 0);
  across("N", "S", 0, 32);
  across("E", "E", 0, 0);
  across("W", "E", 32, 0);
  standing.sort((a, b) => a[2] - b[2]);
  for (const [picture, x, foot] of standing) {
    const wide = picture.width * 0.45;
    raster.paint((px, py, old) => {
      const [dx, dy] = [(px + 0.5 - x - 2) / wide, (py + 0.5 - foot + 1) / (wide * 0.45)];
      return dx * dx + dy * dy < 1 ? shadow(old) : old;
    });
  }
  for (const one of standing) lay(...one);
  return raster;
}

/**
 * Returns true if a pixel belongs to this side's quarter of the tile's middle. Neighbours at other sides never change
 * that quarter.
 */
const heart = (side: Side, x: number, y: number) => {
  const [dx, dy] = [x - 15.5, y - 15.5];
  if (Math.max(Math.abs(dx), Math.abs(dy)) > 4 || Math.abs(dx) === Math.abs(dy)) return false;
  return side === (Math.abs(dx) > Math.abs(dy) ? (dx > 0 ? "E" : "W") : dy > 0 ? "S" : "N");
};

/**
 * Draws the part of a tile that depends on one of its sides. The north piece lies below the others and shows the
 * whole tile. Each other piece holds only what its neighbour changes and a bit of the middle, so that none is empty.
 */
export function piece(type: string, side: Side, neighbour: string, frame = 0): Raster {
  const shown = tile(type, { [side]: neighbour }, frame);
  if (side === "N") return shown;
  const plain = tile(type, {});
  return shown.paint((x, y, colour) => (colour === plain.at(x, y) && !heart(side, x, y) ? 0 : colour));
}
