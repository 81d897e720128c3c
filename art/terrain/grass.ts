import { cloudy } from "../kit/noise";
import { type Colour, c } from "../kit/palette";

/** Blades and their shadow: small ones everywhere, a full tuft here and there. */
const blades = ["l.", "dl"];
const tuft = ["l..l", ".l.l", ".dld", "..d."];
const shades: Record<string, Colour> = { l: c.grass[4], d: c.grass[2] };

const growth: [shape: string[], x: number, y: number][] = [
  [tuft, 4, 5],
  [tuft, 20, 18],
  [blades, 15, 3],
  [blades, 26, 8],
  [blades, 10, 14],
  [blades, 3, 22],
  [blades, 13, 27],
  [blades, 28, 27],
];

/** The ground that most things stand on: calm, so that they stand out. It repeats after 32 pixels. */
export function grass(x: number, y: number): Colour {
  for (const [shape, left, top] of growth) {
    const shade = shades[shape[y - top]?.[x - left]];
    if (shade) return shade;
  }
  // Soft hollows, drawn in strokes two pixels wide like everything that grows.
  const hollow = cloudy(x & ~1, y, 8, 32, 5);
  return hollow > 0.72 && (x + 2 * y) % 4 < 2 ? c.grass[2] : c.grass[3];
}
