import { outline } from "./finish";
import { type Colour, c, ink, type Ramp, white } from "./palette";
import { pixels, Raster } from "./raster";

/** Five letters a ramp, from dark to light. Grass has none. */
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

/** A letter for each colour, for pictures that are written out: `c` is earth in plain light, `h` gold. */
export const pen: Record<string, Colour> = {
  "@": ink,
  "#": white,
  ...Object.fromEntries(letters.flatMap(([row, ramp]) => [...row].map((letter, n) => [letter, c[ramp][n]]))),
};

/** A written picture in the middle of a cell. */
export function centred(art: Raster, width: number, height = width): Raster {
  return new Raster(width, height).draw(
    art,
    Math.floor((width - art.width) / 2),
    Math.floor((height - art.height) / 2),
  );
}

/** A small thing written out with the pen, in the middle of its cell, with its outline. */
export const written = (text: string, width = 16, height = width): Raster =>
  outline(centred(pixels(text, pen), width, height));
