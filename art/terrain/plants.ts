import { randomAt } from "../kit/noise";
import { between, type Colour, c } from "../kit/palette";
import { pixels, Raster } from "../kit/raster";

export type Lobe = [x: number, y: number, radius: number];

/**
 * Draws round lobes of leaves or rocks, each in front of the one before. Each lobe and the whole picture are lit from
 * the upper left. `shades` go from dark to light.
 */
export function foliage(width: number, height: number, lobes: Lobe[], shades: Colour[]): Raster {
  const last = shades.length - 1;
  return new Raster(width, height).paint((x, y) => {
    for (const [cx, cy, radius] of lobes.toReversed()) {
      const [dx, dy] = [(x + 0.5 - cx) / radius, (y + 0.5 - cy) / radius];
      if (dx * dx + dy * dy > 1) continue;
      const own = -(0.8 * dx + dy);
      const whole = 1 - (0.7 * x) / width - (1.3 * y) / height;
      const leaf = randomAt(x >> 1, y, 3) > 0.78 ? 0.45 : 0;
      const light = 0.62 * own + 0.9 * whole + leaf;
      return shades[Math.max(0, Math.min(last, Math.floor((light + 1) * 0.5 * shades.length)))];
    }
    return 0;
  });
}

const leaves = [c.forest[1], c.forest[2], c.forest[3], c.forest[3], c.forest[4]];
const trunk = (raster: Raster, x: number, y: number) =>
  raster.rect(x, y, 1, 3, c.earth[2]).rect(x + 1, y, 2, 3, c.earth[1]);

/** A broad tree. */
export const oak = trunk(new Raster(18, 20), 8, 17).draw(
  foliage(
    18,
    20,
    [
      [9, 13, 5.2],
      [13.5, 11, 4.4],
      [4.5, 11.5, 4.3],
      [12, 6, 4.8],
      [6, 5.8, 5],
      [9, 9, 4],
    ],
    leaves,
  ),
);

/** A tree that is smaller and lighter than the oak. */
export const birch = trunk(new Raster(13, 15), 5, 12).draw(
  foliage(
    13,
    15,
    [
      [8.5, 8.6, 4.2],
      [4.2, 8.2, 4],
      [6.5, 4.6, 4.5],
    ],
    [c.forest[2], c.forest[3], c.forest[4], c.forest[4], c.grass[4]],
  ),
);

export const fir = pixels(
  `
......l......
.....lmd.....
.....lmd.....
....llmdd....
...lllmddd...
.....lmd.....
....llmdd....
...lllmmdd...
..llllmmddd..
....llmdd....
...lllmmdd...
..lllmmmddd..
.llllmmmdddd.
...llmmmddd..
..lllmmmdddd.
.lllmmmmddddd
..mmmmmddddd.
.....tTT.....
.....tTT.....`,
  { l: c.forest[3], m: c.forest[2], d: c.forest[1], t: c.earth[2], T: c.earth[1] },
);

export const bush = foliage(
  10,
  7,
  [
    [6.8, 4, 3],
    [3.2, 3.6, 3.2],
  ],
  leaves,
);

export const reeds = pixels(
  `
..b....b.
.lb..l.b.
.lb..l.bl
.l.l.ll.l
.dlld.ld.
..dd.dd..`,
  { b: c.earth[1], l: c.lime[2], d: c.lime[1] },
);

/** Draws a round green hill without an outline. Its foot blends into the grass around it. */
export function mound(width: number, height: number): Raster {
  const shades = [
    c.grass[1],
    c.grass[2],
    between(c.grass[2], c.grass[3]),
    c.grass[3],
    between(c.grass[3], c.grass[4]),
    c.grass[4],
  ];
  return new Raster(width, height).paint((x, y) => {
    const u = (2 * (x + 0.5)) / width - 1;
    const v = (y + 0.5) / height;
    const crown = 1 - Math.sqrt(1 - u * u);
    if (v < crown * 0.92 || v > 1 - 0.3 * Math.abs(u) ** 3) return 0;
    const [dx, dy] = [u + 0.38, v - 0.3];
    const light = 5.4 - 3.1 * Math.hypot(dx * (dx > 0 ? 1.05 : 0.8), dy * 1.5);
    const fade = Math.max(0, (v - 0.6) / 0.4) * (u < 0.35 ? 1 : 0.2);
    const rim = v - crown < 1.6 / height && u > -0.1 ? 1 : 0;
    return shades[Math.max(1, Math.min(5, Math.round(light * (1 - fade) + 3 * fade) - rim))];
  });
}

/** Draws a mountain with a light side, a dark side and snow on top. `crook` moves its peak to the right. */
export function peak(width: number, height: number, snow: number, crook = 0): Raster {
  const middle = width / 2 + crook;
  const jag = [0, 0, 1, 1, 0, -1, 0, 1, 0, 0, -1, 0, 1, 0, 0, 1];
  return new Raster(width, height).paint((x, y) => {
    const part = (y + 1) / height;
    const left = middle * (1 - part) + jag[(y + 3) & 15] * 0.6;
    const right = middle + (width - middle) * part + jag[(y + 7) & 15] * 0.6;
    if (x + 0.5 < left || x + 0.5 > right) return 0;
    if (y > height - 1 - [0, 1, 0, 2, 1, 0, 0, 1][x & 7] - 2.4 * Math.abs((2 * x) / width - 1) ** 2) return 0;
    const ridge = middle + jag[y & 15] + (y > height * 0.5 ? 1 : 0) + 1.6 * Math.sin(y / 3.1);
    const cap = snow + [0, 2, 1, 3, 1, 0, 2, 3, 1][x % 9];
    if (x < ridge) {
      if (y < cap) return x + 1 > ridge ? c.stone[4] : y < snow * 0.6 ? 0xffffffff : c.stone[4];
      const streak = (x * 2 + y) % 11 < 2 && y > cap + 2;
      return streak ? c.stone[2] : c.stone[3];
    }
    if (y < cap - 1) return c.stone[3];
    const streak = (x * 2 - y + 60) % 13 < 2 && y > cap + 1;
    return streak || x + 1.5 > right ? c.stone[1] : between(c.stone[1], c.stone[2]);
  });
}

/** Draws a pool made of overlapping ovals. The numbers are the left edge, top edge, width and height of each oval. */
export function pool(width: number, height: number, ovals: [number, number, number, number][]): Raster {
  const raster = new Raster(width, height);
  const fill = (dx: number, dy: number, less: number, colour: Colour) => {
    for (const [x, y, w, h] of ovals) raster.oval(x + dx, y + dy, w - less, h - less, colour);
  };
  fill(0, 0, 0, c.forest[1]);
  fill(1, 1, 1, between(c.teal[1], c.forest[2]));
  fill(2, 2, 3, between(c.teal[1], c.teal[2]));
  return raster;
}

export const lily = pixels(".ll.p\nlllm.\n.mm..", { l: c.lime[2], m: c.lime[1], p: c.pink[3] });

export const cactus = pixels(
  `
...lm...
..llmd..
l.llmd..
l.llmdm.
lmllmdmd
.lllmdmd
..llmmd.
..llmd..
..llmd..
..mmmd..`,
  { l: c.lime[2], m: c.lime[1], d: c.lime[0] },
);

/** The skull of a horned animal in the desert. */
export const horns = pixels(
  `
w.......w
ww.....wd
.wwwwwwd.
..wkwkd..
..wwwwd..
...wwd...
...wwd...`,
  { w: c.stone[4], d: c.stone[3], k: c.earth[1] },
);
/** A round cactus with flowers. */
export const barrel = pixels(
  `
..pP...
.lpmd..
llmlmd.
lmlmdmd
lmlmdmd
.mlmdd.`,
  { p: c.pink[3], P: c.pink[2], l: c.lime[2], m: c.lime[1], d: c.lime[0] },
);
export const boulders = pixels(
  `
...lll.....
..lllmm....
.lllmmmd...
.llmmmmd.l.
lmmmmmddlmd
mmmmddddmmd`,
  { l: c.sand[2], m: c.sand[1], d: c.sand[0] },
);
