import { between, type Colour, c } from "../kit/palette";
import { grass } from "./grass";
import { strewn } from "./scatter";

export type Ground = (x: number, y: number) => Colour;

const wave = (part: number) => Math.sin(part * Math.PI * 2);

/** Sand with ripples. Each ripple has a light line and a dark one. */
const ripples: Ground = (x, y) => {
  const across = y + 1.6 * wave(x / 32) + 1.1 * wave((2 * x + y) / 32 + 0.3);
  const ripple = ((Math.round(across) % 8) + 8) % 8;
  const broken = wave((x + 5 * Math.floor(across / 8)) / 16 + 0.2) > 0.35;
  if (ripple === 0 && !broken) return between(c.sand[2], c.sand[3]);
  if (ripple === 7 && !broken) return between(c.sand[3], c.sand[4]);
  return c.sand[3];
};

export const sand = strewn(
  ripples,
  { pebble: ["lm", ".d"], shell: ["ll", "dl"] },
  [
    ["pebble", 7, 11],
    ["pebble", 25, 20],
    ["shell", 18, 3],
  ],
  { l: c.sand[4], m: c.sand[2], d: c.sand[1] },
);

export const rock = strewn(
  () => between(c.stone[2], c.stone[3]),
  {
    crack: ["dd..", "..dd", "...d"],
    slab: [".lll..", "lmmmd.", ".ddd.."],
    grit: ["ld"],
  },
  [
    ["crack", 3, 5],
    ["slab", 15, 3],
    ["grit", 27, 9],
    ["slab", 24, 17],
    ["crack", 11, 19],
    ["grit", 5, 25],
    ["slab", 13, 28],
    ["grit", 19, 13],
  ],
  { l: c.stone[3], m: between(c.stone[2], c.stone[3]), d: c.stone[2] },
);

/** Mud with moss. */
export const mud = strewn(
  () => between(c.forest[3], c.lime[1]),
  {
    moss: [".ll.", "llll", ".dd."],
    dent: ["dddd", ".dd."],
    blade: ["l", "l", "d"],
  },
  [
    ["moss", 4, 4],
    ["dent", 19, 8],
    ["blade", 27, 3],
    ["moss", 24, 23],
    ["dent", 6, 21],
    ["blade", 14, 15],
    ["blade", 1, 28],
    ["moss", 14, 29],
  ],
  { l: between(c.lime[1], c.grass[2]), d: between(c.forest[2], c.lime[1]) },
);

/**
 * The colours of light, medium and dark water: its surface, its quiet waves, its bright waves, and the dark spots
 * below.
 */
const depths = {
  light: [
    between(c.blue[2], c.blue[3]),
    c.blue[3],
    c.blue[4],
    between(c.blue[2], between(c.blue[2], c.blue[3])),
  ],
  mid: [c.blue[2], between(c.blue[2], c.blue[3]), c.blue[3], between(c.blue[1], c.blue[2])],
  dark: [between(c.blue[1], c.teal[0]), c.blue[1], c.blue[2], between(c.blue[0], c.teal[0])],
} as const;
export type Depth = keyof typeof depths;

/** The three frames of each kind of wave. */
const swell = {
  wave0: ["......", ".qqq..", "......"],
  wave1: ["..qq....", "qq..qq..", "......q."],
  wave2: ["..bbq.....", "qq...qqq..", "........q."],
  deep0: [".uuuu.", "......"],
  deep1: [".uuuuu", "uuu..."],
  deep2: ["..uuuu", ".uuuu."],
};
const waves: [kind: "wave" | "deep", x: number, y: number, turn: number][] = [
  ["wave", 3, 4, 0],
  ["wave", 19, 9, 2],
  ["wave", 7, 17, 2],
  ["wave", 23, 22, 0],
  ["wave", 11, 27, 1],
  ["deep", 13, 2, 1],
  ["deep", 27, 14, 0],
  ["deep", 1, 24, 2],
  ["deep", 14, 20, 0],
];

/** Returns one of the three frames of water. The game shows them forwards, then backwards. */
export function water(depth: Depth, frame: number): Ground {
  const [surface, quiet, bright, under] = depths[depth];
  return strewn(
    () => surface,
    swell,
    waves.map(([kind, x, y, turn]) => {
      const step = turn === 2 ? 2 - frame : turn === 1 ? (frame === 1 ? 2 : 1) : frame;
      return [`${kind}${step}`, x, y];
    }),
    { q: quiet, b: bright, u: under },
  );
}

export const grounds = { grass, sand, rock, mud };
