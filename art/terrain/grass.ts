import { type Colour, c } from "../kit/palette";

/** What grows where: a tuft, single blades, and the shadow of a hollow. Light tips, dark roots. */
const shapes = {
  tuft: ["l..l", ".l.l", ".dld", "..d."],
  blades: ["l.", "dl"],
  hollow: [".dd.", "d..d"],
};
const shades: Record<string, Colour> = { l: c.grass[4], d: c.grass[2] };

const growth: [shape: keyof typeof shapes, x: number, y: number][] = [
  ["tuft", 5, 6],
  ["tuft", 21, 19],
  ["blades", 17, 3],
  ["blades", 27, 9],
  ["blades", 11, 15],
  ["blades", 3, 23],
  ["blades", 14, 27],
  ["hollow", 22, 6],
  ["hollow", 3, 15],
  ["hollow", 26, 27],
  ["hollow", 12, 21],
];

/** The ground that most things stand on: calm, so that they stand out. It repeats after 32 pixels. */
export function grass(x: number, y: number): Colour {
  for (const [shape, left, top] of growth) {
    const shade = shades[shapes[shape][y - top]?.[x - left]];
    if (shade) return shade;
  }
  return c.grass[3];
}
