/*
 * Registers recipes for the outdoor tiles: lands, buildings, floor, wall, shack, water and the
 * dark. A land in the state "evil" is drawn from the table of dead lands and then recoloured; in
 * other states it is drawn with its own kind on each side. Buildings, floor and wall first ask for
 * an indoor fixture that fits the state. If there is none, they use a picture on grass, which
 * keeps its colours only in the state "over".
 */
import { outline } from "../kit/finish";
import { between, type Colour, c, ink } from "../kit/palette";
import { pixels, Raster } from "../kit/raster";
import { draw } from "../kit/recipe";
import { buildings, shack } from "./buildings";
import { sides } from "./edges";
import { type Depth, grounds, water } from "./ground";
import { fixtures, type Interior, moods } from "./interiors";
import { type Land, lands, tile } from "./land";
import { stones } from "./masonry";

/**
 * Makes a new raster on each call, because `draw` and `paint` change the raster they are called
 * on. A shared meadow would collect the pictures of earlier recipes.
 */
const meadow = () => new Raster(32).paint(grounds.grass);
const alike = (type: string) => Object.fromEntries(sides.map((side) => [side, type]));

/**
 * The slabs don't overlap, and even with the shadow row beneath them they stay within columns 1 to
 * 30 and rows 2 to 30. The first one ends at row 10 and has its shadow in row 11, just above the
 * slab that starts at row 12.
 */
const flags: [x: number, y: number, width: number, height: number][] = [
  [2, 3, 9, 8],
  [12, 2, 11, 6],
  [24, 4, 6, 9],
  [12, 9, 11, 9],
  [1, 12, 10, 10],
  [24, 14, 7, 7],
  [12, 19, 8, 10],
  [3, 23, 8, 6],
  [21, 22, 9, 8],
];

/** Draws old paving stones with grass between them. */
function patch(): Raster {
  const raster = meadow();
  const [face, shine, shadow] = [between(c.stone[2], c.sand[2]), between(c.stone[3], c.sand[3]), c.grass[1]];
  for (const [n, [x, y, width, height]] of flags.entries()) {
    // The face is one pixel smaller than the slab, so a darker edge remains on the right and at
    // the bottom. Slabs 0, 3 and 6 get the lighter face.
    const slab = new Raster(width, height)
      .rect(0, 0, width, height, between(c.stone[1], c.sand[1]))
      .rect(0, 0, width - 1, height - 1, n % 3 ? face : between(face, shine))
      .rect(0, 0, width - 1, 1, shine);
    for (const [cx, cy] of [
      [0, 0],
      [width - 1, 0],
      [0, height - 1],
      [width - 1, height - 1],
    ])
      slab.set(cx, cy, 0);
    // The shadow is a pixel shorter at both ends to match the corners cut off above.
    raster.rect(x + 1, y + height, width - 2, 1, shadow).draw(slab, x, y);
  }
  return raster;
}

/**
 * The outline is made while the wall stands alone on an empty raster; the meadow goes beneath it
 * afterwards.
 */
const fence = () =>
  meadow().draw(
    outline(new Raster(32).draw(stones(32, 26, "stone", 3, 5, 8), 0, 4).rect(0, 4, 32, 2, c.stone[4])),
  );

const bareTree = pixels(
  `
.b....b...b...
..b..bb..b..b.
b..b.b..bb.b..
.b.bbb.bb.bb..
..bb.bbb.bb...
.b.bb.bbbb..b.
b...bbbbb..bb.
.bb..bbb.bb...
...bbbbbbb....
.....bbD......
.....bbD......
.....bbD......
.....bbD......
....bbbDD.....`,
  { b: c.earth[1], D: c.earth[0] },
);
const thorns = pixels("b...b..b\n.b.b.bb.\n..bbbb..\n.b.bb.b.", { b: c.earth[1] });

/** A crescent of ash that the wind has left. */
const drift = (width: number, height: number): Raster =>
  new Raster(width, height).paint((x, y) => {
    // `u` runs from -1 to 1 across the drift and `v` from 0 to 1 down it, both at pixel centres.
    // The upper edge sinks towards the ends while the thickness shrinks from 0.62 to about 0.12,
    // so the division never meets zero. In the middle column of a drift of 19 by 7, `deep` is
    // 0.12, 0.35, 0.58 and 0.81 in rows 0 to 3, then passes 1 and the drift ends.
    const [u, v] = [(2 * x + 1) / width - 1, (y + 0.5) / height];
    const crest = 0.85 * u * u;
    const deep = (v - crest) / (0.62 - 0.5 * u * u);
    if (deep < 0 || deep > 1) return 0;
    return deep < 0.25 ? c.sand[4] : deep < 0.6 ? c.sand[2] : c.sand[1];
  });
const ribs = pixels("w..w.w..\n.w.w.w.w\nwwwwwwww\n.w.w.w..", { w: c.sand[4] });

/**
 * The lands of the evil map. They all have the same ground and no borders, and nothing reaches into the next tile.
 */
const dead: Record<string, Land> = {
  ...lands,
  forest: {
    ground: "grass",
    things: [
      [bareTree, 8, 16],
      [bareTree.flip(), 23, 19],
      [bareTree, 13, 30],
      [thorns, 26, 29],
    ],
  },
  desert: {
    ground: "grass",
    pools: [
      [drift(19, 7), 11, 11],
      [drift(15, 6), 23, 19],
      [drift(17, 7), 11, 28],
    ],
    things: [[ribs, 24, 29]],
  },
  mountain: { ...lands.mountain, ground: "grass" },
  swamp: { ...lands.swamp, ground: "grass" },
};

/**
 * Must stay in order from dark to light, because `cursed` uses the brightness of a colour as a
 * position in this list.
 */
const bad = [ink, c.purple[0], between(c.purple[0], c.stone[1]), c.stone[2], between(c.stone[3], c.pink[4])];

/** Recolours a picture for the evil map. Bright gold, as in lit windows, keeps its colour. */
function cursed(raster: Raster): Raster {
  // Pictures repeat few colours, so each one is worked out once per call.
  const shades = new Map<Colour, Colour>();
  return raster.paint((_x, _y, old) => {
    if (!old || old === ink || old === c.gold[3] || old === c.gold[4]) return old;
    const known = shades.get(old);
    if (known) return known;
    const [r, g, b] = [16, 8, 0].map((bits) => (old >>> bits) & 255);
    // The brightness becomes a position from 0 to 3.44 in the five shades. A grey of 128 gives
    // about 1.73: step 1, with 73 percent of the next shade. The limit on `step` keeps `step + 1`
    // inside the list.
    const light = ((0.3 * r + 0.59 * g + 0.11 * b) / 255) * 0.86 * (bad.length - 1);
    const step = Math.min(bad.length - 2, Math.floor(light));
    const part = light - step;
    const mixed = [16, 8, 0].reduce((sum, bits, n) => {
      // The two weights add up to 0.92, so a channel stays below 256 and can't spill into its
      // neighbour when the bits are joined.
      const tone = ((bad[step] >>> bits) & 255) * (1 - part) + ((bad[step + 1] >>> bits) & 255) * part;
      return sum | (Math.round(tone * 0.76 + [r, g, b][n] * 0.16) << bits);
    }, 0);
    // Bit operations give signed numbers. The final shift makes the colour unsigned again, like
    // the constants it may be compared with.
    const colour = (0xff000000 | mixed) >>> 0;
    shades.set(old, colour);
    return colour;
  });
}

/**
 * Returns a land with the things of its northern rim in every tile. Otherwise, the picture of the desert would be
 * empty.
 */
const withRimThings = (type: string): Land => {
  // Taking `rim` out leaves it off the result, and the new array keeps the shared entry in `lands`
  // unchanged.
  const { things, rim = {}, ...land } = lands[type];
  return { ...land, things: [...things, ...(rim.N ?? [])] };
};

// `dead` starts as a copy of `lands`, so it has an entry for each type here.
for (const type of Object.keys(lands))
  draw(type, ({ state }) =>
    state === "evil"
      ? cursed(tile(type, {}, 0, dead[type]))
      : tile(type, alike(type), 0, withRimThings(type)),
  );

const ghostly = (state: string, picture: Raster) => (state === "over" ? picture : cursed(picture));
/**
 * Gives undefined for a state outside `moods` and for a name without a fixture, so that callers
 * can fall back with `??`.
 */
const inside = (name: string, state: string) =>
  state in moods ? fixtures[name]?.(state as Interior) : undefined;

for (const [type, raster] of Object.entries(buildings))
  draw(type, ({ state }) => inside(type, state) ?? ghostly(state, meadow().draw(raster)));

draw("floor", ({ state }) => inside("floor", state) ?? ghostly(state, patch()));
draw("wall", ({ state }) => inside("wall", state) ?? ghostly(state, fence()));
// Only the grass is recoloured. The copy protects the shared shack, because `outline` changes its
// raster.
draw("shack", () => cursed(meadow()).draw(outline(shack.copy())));

// Frames count from 1 in the state but from 0 in `water`: "light_1" becomes depth "light" and
// frame 0.
draw("water", ({ state }) => {
  const [depth, frame] = state.split("_");
  return new Raster(32).paint(water(depth as Depth, Number(frame) - 1));
});

/** Unexplored land: darkness with faint clouds. */
draw("dark", () =>
  new Raster(32).paint((x, y) => {
    // With this factor 32 pixels make a full turn, so the clouds continue without a seam in the
    // next tile.
    const turn = Math.PI / 16;
    const cloud = Math.sin(x * turn + 2 * Math.sin(y * turn)) + Math.sin(2 * y * turn + Math.sin(x * turn));
    return cloud > 0.9 ? between(ink, between(ink, c.purple[0])) : ink;
  }),
);
draw("darker", () => new Raster(32).paint(() => ink));
