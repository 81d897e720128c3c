import { outline } from "./finish";
import { type Colour, c, ink, type Ramp, white } from "./palette";
import { pixels, Raster } from "./raster";

/** Five letters for each colour ramp, from dark to light. The ramp `grass` has none. */
const letters: [string, Ramp][] = [
  ["01234", "stone"],
  ["56789", "forest"],
  ["abcde", "earth"],
  ["fghij", "gold"],
  ["lmnop", "lime"],
  ["qrstu", "red"],
  ["vwxyz", "blue"],
  ["ABCDE", "purple"],
  ["FGHIJ", "pink"],
  ["KLMNO", "sand"],
  ["PQRST", "teal"],
  ["UVWXY", "skin"],
];

/** The colour of each letter in pictures that are written as text: `c` is brown in normal light, `h` is gold. */
export const pen: Record<string, Colour> = {
  "@": ink,
  "#": white,
  ...Object.fromEntries(letters.flatMap(([row, ramp]) => [...row].map((letter, n) => [letter, c[ramp][n]]))),
};

/** Places a picture in the middle of a cell. */
export function centred(art: Raster, width: number, height = width): Raster {
  return new Raster(width, height).draw(
    art,
    Math.floor((width - art.width) / 2),
    Math.floor((height - art.height) / 2),
  );
}

/** Draws a small thing from text, in the middle of its cell, with an outline. */
export const written = (text: string, width = 16, height = width): Raster =>
  outline(centred(pixels(text, pen), width, height));
