import { outline } from "../kit/finish";
import { between, type Colour, c, ink, lit, white } from "../kit/palette";
import { pixels, Raster } from "../kit/raster";
import { signpost } from "./buildings";
import { flame, glow } from "./fire";
import type { Ground } from "./ground";
import { door, gate } from "./masonry";
import { foliage, type Lobe } from "./plants";
import { type Growth, strewn } from "./scatter";
import { stairsDown, stairsUp } from "./stairs";

export type Interior = "inner" | "inn" | "bowels" | "cave" | "fungal" | "hell";

/** The look of one kind of indoor map. */
interface IndoorLook {
  /** The colour of the floor, and of the light and dark marks on it. */
  floor: Colour;
  light: Colour;
  dark: Colour;
  growth: Growth[];
  /** The decorations on the floors `floor_alt_1` to `floor_alt_3`, one for each. */
  finds: Raster[];
  /** The colours of the rocks, from dark to light. */
  rocks: Colour[];
  /** The colours between the rocks: next to a rock, and in the middle of a gap. */
  gap: [rim: Colour, middle: Colour];
  /** Draws a wall that isn't made of rocks. */
  built?: () => Raster;
  /** The decorations on the walls `wall_alt_1` to `wall_alt_3`, one for each. */
  grown: Raster[];
  /** Four colours for stairs and door frames, from dark to light. */
  frame: Colour[];
  blanket: Colour;
  wood: Colour;
}

const marks = {
  crack: ["d...", ".dd.", "...d"],
  dent: [".ddd.", "d...."],
  grit: ["l", "d"],
  slab: [".lll.", "ll..d", "..dd."],
  wave: [".ll...", "l..ll.", ".....l"],
};
const strewing: Growth[] = [
  ["crack", 4, 5],
  ["grit", 18, 3],
  ["slab", 24, 9],
  ["dent", 11, 14],
  ["grit", 2, 19],
  ["slab", 7, 24],
  ["crack", 21, 22],
  ["grit", 28, 28],
];

const bones = pixels("w...ww\n.www.w\nww..w.", { w: c.sand[4] });
const pebbles = pixels(".ll..\nlmmd.\n.dd.l", { l: c.stone[3], m: c.stone[2], d: c.stone[1] });
const shroom = (cap: Colour, dot: Colour) =>
  pixels(".ccc.\ncdccD\nDcDDD\n..s..\n..s..", { c: cap, D: lit(cap, -1), d: dot, s: c.sand[4] });
const ember = pixels("..g.\n.gGr\nrgr.", { g: c.gold[2], G: c.gold[4], r: c.red[2] });
const gem = (colour: Colour) =>
  pixels(".l..\nlmd.\nlmdd\n.md.", { l: lit(colour, 2), m: colour, d: lit(colour, -1) });
const skull = pixels(".www.\nwwwww\nwkwkw\n.www.\n.w.w.", { w: c.sand[4], k: ink });
const vine = pixels("l..l.\nll.lm\n.l.m.\n.m.mm\n..m..\n..m.m\n...m.", { l: c.grass[2], m: c.forest[3] });

/**
 * Returns a function that draws a wall of cut stones with a light top and a dark foot. The stones continue in the
 * next tile, so that a long wall looks like one piece.
 */
function built(tones: Colour[], light: Colour, dark: Colour, joint: Colour) {
  const order = [1, 0, 2, 1, 0, 2, 1, 0];
  return () =>
    new Raster(32).paint((x, y) => {
      if (y < 6)
        return y === 5 ? dark : y === 0 || x === 0 ? lit(light, 1) : (x & 15) === 15 ? tones[1] : light;
      if (y > 29) return joint;
      const row = y >> 3;
      const along = (x + (row % 2) * 8) & 31;
      const [left, top] = [along & 15, y & 7];
      if (top === 7 || left === 15) return joint;
      if (top === 6 || left === 14) return dark;
      if (top === 0 || left === 0) return light;
      return tones[order[row * 2 + (along >> 4)]];
    });
}

/** Draws the soft folds of the bowels. They continue in the neighbouring tiles. */
const folds = () =>
  new Raster(32).paint((x, y) => {
    const turn = (Math.PI * 2 * x) / 32;
    const along = y + 2.6 * Math.sin(turn) + 1.5 * Math.sin(2 * turn + 1 + (y * Math.PI) / 16);
    const part = (((along % 8) + 8) % 8) / 8;
    if (part < 0.13) return c.red[0];
    if (part < 0.26) return c.pink[1];
    if (part < 0.42) return (x + Math.floor(along / 8) * 11) % 16 < 5 ? c.pink[4] : c.pink[3];
    if (part < 0.7) return between(c.pink[2], c.red[3]);
    return part < 0.87 ? c.pink[1] : between(c.pink[0], c.red[1]);
  });

const halfTimbered = () =>
  new Raster(32).paint((x, y) => {
    if (y < 4 || y > 27)
      return y === 3 || y === 31 ? c.earth[0] : y === 0 || y === 28 ? c.earth[2] : c.earth[1];
    if (x < 3 || x > 28) return x === 2 || x === 31 ? c.earth[0] : c.earth[1];
    return y < 6 ? c.sand[2] : c.sand[3];
  });

export const moods: Record<Interior, IndoorLook> = {
  inner: {
    floor: between(c.sand[1], c.stone[2]),
    light: between(c.sand[2], between(c.sand[1], c.stone[2])),
    dark: between(c.sand[0], between(c.sand[1], c.stone[2])),
    growth: strewing,
    finds: [pebbles, bones, vine.crop(0, 0, 5, 4)],
    rocks: [],
    gap: [ink, ink],
    built: built(
      [c.stone[2], between(c.stone[2], c.stone[3]), between(c.stone[1], c.stone[2])],
      c.stone[3],
      c.stone[1],
      c.stone[0],
    ),
    grown: [vine, skull, gem(c.teal[2])],
    frame: c.stone.slice(0, 4),
    blanket: c.blue[2],
    wood: c.earth[2],
  },
  inn: {
    floor: c.earth[3],
    light: c.earth[3],
    dark: between(c.earth[2], c.earth[3]),
    growth: [],
    finds: [],
    rocks: [],
    gap: [ink, ink],
    built: halfTimbered,
    grown: [],
    frame: c.earth.slice(0, 4),
    blanket: c.red[2],
    wood: c.earth[2],
  },
  bowels: {
    floor: between(c.pink[0], c.skin[0]),
    light: between(c.pink[1], between(c.pink[0], c.skin[0])),
    dark: between(c.pink[0], between(c.pink[0], c.skin[0])),
    growth: strewing.map(([, x, y]) => ["wave", x, y]),
    finds: [],
    rocks: [
      c.pink[0],
      c.red[1],
      between(c.red[2], c.pink[1]),
      between(c.pink[2], c.red[2]),
      c.pink[2],
      c.pink[3],
    ],
    gap: [ink, ink],
    built: folds,
    grown: [],
    frame: [c.red[0], c.pink[0], c.pink[1], c.pink[3]],
    blanket: c.teal[2],
    wood: c.skin[0],
  },
  cave: {
    floor: between(c.earth[2], c.stone[1]),
    light: between(c.earth[3], between(c.earth[2], c.stone[1])),
    dark: between(c.earth[1], c.stone[0]),
    growth: strewing,
    finds: [pebbles, bones, shroom(c.red[2], white)],
    rocks: [
      c.stone[0],
      between(c.stone[0], c.earth[1]),
      c.stone[1],
      between(c.stone[1], c.stone[2]),
      c.stone[2],
      c.stone[3],
    ],
    gap: [between(c.earth[0], ink), c.earth[0]],
    grown: [gem(c.blue[2]), vine, gem(c.gold[2])],
    frame: c.stone.slice(0, 4),
    blanket: c.lime[1],
    wood: c.earth[2],
  },
  fungal: {
    floor: between(c.purple[0], c.stone[1]),
    light: between(c.teal[2], between(c.purple[0], c.stone[1])),
    dark: between(c.purple[0], between(c.purple[0], c.stone[1])),
    growth: strewing,
    finds: [shroom(c.teal[3], white), shroom(c.pink[2], c.pink[4]), shroom(c.purple[3], white)],
    rocks: [
      c.purple[0],
      between(c.purple[0], c.blue[0]),
      between(c.purple[1], c.teal[0]),
      c.purple[1],
      between(c.purple[2], c.teal[1]),
      c.purple[3],
    ],
    gap: [c.purple[0], c.teal[1]],
    grown: [shroom(c.teal[3], white), shroom(c.lime[3], white), shroom(c.pink[3], white)],
    frame: [c.purple[0], c.purple[1], between(c.purple[2], c.teal[2]), c.teal[3]],
    blanket: c.purple[2],
    wood: c.teal[1],
  },
  hell: {
    floor: between(c.red[0], c.earth[1]),
    light: between(c.red[1], between(c.red[0], c.earth[1])),
    dark: between(c.red[0], c.earth[0]),
    growth: strewing,
    finds: [ember, bones, skull],
    rocks: [
      c.earth[0],
      c.earth[0],
      between(c.earth[0], c.stone[0]),
      between(c.earth[1], c.stone[0]),
      between(c.earth[1], c.stone[1]),
      c.stone[2],
    ],
    gap: [c.red[1], c.gold[2]],
    grown: [ember, skull, ember.flip()],
    frame: [c.earth[0], c.red[0], c.red[1], c.red[3]],
    blanket: c.purple[1],
    wood: c.earth[1],
  },
};

function floorOf(set: Interior): Ground {
  const { floor, light, dark, growth } = moods[set];
  if (set === "inn") return boards;
  return strewn(() => floor, marks, growth, { l: light, d: dark });
}

/** A floor of long boards with a few nails. */
export const boards: Ground = (x, y) => {
  const row = (y & 31) >> 3;
  const joint = (x + [0, 18, 9, 25][row]) & 31;
  const gap = between(c.earth[2], c.earth[3]);
  if ((y & 7) === 7 || joint === 0) return gap;
  if ((joint === 2 || joint === 30) && (y & 7) === 3) return c.earth[2];
  return between(c.earth[3], between(c.earth[3], c.earth[4]));
};

/** Four arrangements of rocks that fill a tile. */
const heaps: Lobe[][] = [
  [
    [8, 8, 8.4],
    [24, 7, 8.4],
    [16, 16, 7],
    [7, 24, 8],
    [24.5, 23.5, 8.6],
  ],
  [
    [16, 7.5, 9],
    [6, 14, 6.5],
    [26, 14, 6.6],
    [11, 24, 8.4],
    [25.5, 25, 7],
  ],
  [
    [6.5, 7, 7],
    [20, 9, 10],
    [26, 22, 6.5],
    [8, 22, 8.5],
    [19, 26, 6.4],
  ],
  [
    [25, 7, 7.4],
    [11, 10, 10.4],
    [25, 19, 7.4],
    [7, 25.5, 6.8],
    [18, 25.5, 7],
  ],
];

/** Position of the decoration on each of the three variants of a wall or floor. */
type Spots = [left: number, top: number][];
const onWall: Spots = [
  [10, 8],
  [17, 6],
  [6, 15],
];
const onFloor: Spots = [
  [6, 20],
  [21, 7],
  [18, 21],
];

/** Fills the gaps between the rocks. */
function filled(heap: Raster, [rim, middle]: IndoorLook["gap"]): Raster {
  const open = (x: number, y: number) => !heap.inside(x, y) || !heap.at(x, y);
  const inner = (x: number, y: number) =>
    open(x - 1, y) && open(x + 1, y) && open(x, y - 1) && open(x, y + 1);
  return new Raster(32).paint((x, y) => heap.at(x, y) || (inner(x, y) ? middle : rim));
}

/** Draws a wall. `alternate` is 0 for the plain wall, or 1 to 3 for its variants. */
export function wall(set: Interior, alternate = 0): Raster {
  const { rocks, gap, built, grown } = moods[set];
  const raster = built ? built() : filled(foliage(32, 32, heaps[alternate], rocks), gap);
  const thing = alternate && grown[alternate - 1];
  return thing ? raster.draw(outline(new Raster(12).draw(thing, 3, 3)), ...onWall[alternate - 1]) : raster;
}

export function floor(set: Interior, alternate = 0): Raster {
  const raster = new Raster(32).paint(floorOf(set));
  const thing = alternate && moods[set].finds[alternate - 1];
  return thing ? raster.draw(thing, ...onFloor[alternate - 1]) : raster;
}

/** A bed, seen from above. */
export const bed = (blanket: Colour, wood: Colour): Raster =>
  outline(
    new Raster(32)
      .rect(7, 2, 18, 28, lit(wood, -1))
      .rect(7, 2, 18, 4, wood)
      .rect(7, 2, 18, 1, lit(wood, 1))
      .rect(8, 6, 16, 20, c.stone[4])
      .rect(10, 7, 12, 5, white)
      .rect(10, 11, 12, 1, c.stone[3])
      .rect(8, 14, 16, 12, blanket)
      .rect(8, 14, 16, 2, lit(blanket, 1))
      .rect(22, 16, 2, 10, lit(blanket, -1))
      .rect(7, 26, 18, 4, wood)
      .rect(7, 26, 18, 1, lit(wood, 1)),
  );

const covers = [
  c.red[2],
  c.blue[2],
  c.gold[2],
  c.forest[3],
  c.purple[2],
  c.red[1],
  c.teal[2],
  c.sand[3],
  c.blue[1],
];

/** Draws a shelf with three rows of books. */
export function shelf(wood: Colour): Raster {
  const raster = new Raster(32).rect(2, 1, 28, 29, lit(wood, -1)).rect(2, 1, 28, 2, lit(wood, 1));
  for (let row = 0; row < 3; row++) {
    const top = 4 + row * 9;
    raster.rect(4, top, 24, 7, c.earth[0]).rect(3, top + 7, 26, 1, wood);
    for (let x = 4, n = row * 4; x < 27; n++) {
      const thick = 2 + ((n * 7) % 3 === 0 ? 1 : 0);
      const tall = 5 + ((n * 5) % 3 === 0 ? 0 : 1);
      const cover = covers[(n * 4 + row) % covers.length];
      if ((n + row) % 7 !== 6) {
        raster.rect(x, top + 7 - tall, Math.min(thick, 28 - x), tall, cover);
        raster.rect(x, top + 7 - tall, 1, tall, lit(cover, 1));
      }
      x += thick;
    }
  }
  return outline(raster);
}

function torch(set: Interior, frame?: number): Raster {
  const raster = wall(set);
  const lantern = new Raster(32)
    .rect(14, 17, 4, 2, c.stone[2])
    .rect(15, 19, 2, 7, c.earth[2])
    .rect(16, 19, 1, 7, c.earth[1]);
  if (frame === undefined) return raster.draw(outline(lantern.rect(14, 15, 4, 2, c.stone[0])));
  glow(raster, 16, 12, frame ? 15 : 14);
  return raster.draw(outline(lantern)).draw(flame(9, 13, frame * 2 + 1), 12, 5);
}

const stone = (set: Interior) => moods[set].frame;

/** Functions that draw floors, walls and furniture in the look of the given indoor map. */
export const fixtures: Record<string, (set: Interior) => Raster> = {
  floor: (set) => floor(set),
  wall: (set) => wall(set),
  bed: (set) => floor(set).draw(bed(moods[set].blanket, moods[set].wood)),
  closed_door: (set) => {
    const [deep, dark, face, light] = stone(set);
    return wall(set)
      .draw(gate(24, 29, deep), 4, 3)
      .draw(gate(22, 28, light), 5, 4)
      .draw(gate(20, 27, face), 6, 5)
      .draw(gate(18, 25, dark), 7, 7)
      .draw(
        gate(16, 24, moods[set].wood).paint((x, y, old) =>
          !old ? 0 : x % 4 === 3 ? lit(old, -1) : y === 8 || y === 17 ? c.stone[1] : old,
        ),
        8,
        8,
      )
      .rect(19, 19, 3, 3, c.gold[3])
      .rect(20, 20, 1, 2, ink);
  },
  open_door: (set) => {
    const [deep, , face, light] = stone(set);
    return wall(set)
      .draw(gate(24, 29, deep), 4, 3)
      .draw(gate(22, 28, light), 5, 4)
      .draw(gate(20, 27, face), 6, 5)
      .draw(gate(16, 24), 8, 8)
      .draw(
        new Raster(16, 8).paint((x, y) => (x < 2 + y || x > 13 - y ? 0 : moods[set].dark)),
        8,
        24,
      )
      .draw(door(4, 22, moods[set].wood, false), 8, 10);
  },
  sign: (set) => floor(set).draw(outline(signpost.copy())),
  stairs_up: (set) => floor(set).draw(outline(stairsUp(stone(set)))),
  stairs_down: (set) => floor(set).draw(outline(stairsDown(stone(set)))),
  bookshelf: (set) => floor(set).draw(shelf(moods[set].wood)),
  window: (set) => {
    const [deep, dark, , light] = stone(set);
    const view = new Raster(16, 16).paint((x, y) => {
      if (x === 7 || x === 8 || y === 8) return dark;
      return x + y < 12 ? c.blue[4] : x + y < 15 ? white : c.blue[3];
    });
    return wall(set)
      .rect(5, 5, 22, 22, deep)
      .rect(6, 6, 20, 20, light)
      .rect(7, 7, 19, 19, dark)
      .draw(view, 8, 8);
  },
  rubble: (set) => {
    const { rocks, frame } = moods[set];
    const shades = rocks.length ? rocks : [frame[0], frame[1], frame[2], frame[2], frame[3]];
    const heap = (...lobes: Lobe[]) => outline(foliage(32, 32, lobes, shades));
    return floor(set)
      .draw(heap([10, 11, 5], [22, 9, 4]))
      .draw(heap([16, 15, 6.5]))
      .draw(heap([7, 21, 5], [25, 19, 5]))
      .draw(heap([15, 24, 5.5], [24, 26, 4]));
  },
  unlit_torch: (set) => torch(set),
};

export const litTorch = (set: Interior, frame: number): Raster => torch(set, frame);
