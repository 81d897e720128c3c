import { between, type Colour, c } from "../kit/palette";
import { type Growth, strewn } from "./scatter";

/** The small shapes on the grass: tufts, blades, clover and shadows. */
const shapes = {
  tuft: ["l..l", ".l.l", ".dld", "..d."],
  blades: ["l.", "dl"],
  clover: [".l.", "lll", ".d."],
  hollow: [".dd.", "d..d"],
};

const growth: Growth[] = [
  ["tuft", 5, 6],
  ["tuft", 21, 19],
  ["blades", 17, 3],
  ["blades", 27, 9],
  ["blades", 11, 15],
  ["blades", 2, 24],
  ["blades", 14, 27],
  ["clover", 24, 29],
  ["hollow", 22, 6],
  ["hollow", 3, 15],
  ["hollow", 30, 25],
  ["hollow", 12, 21],
];

/** The grass below most things. Its low contrast makes the things stand out. It repeats after 32 pixels. */
export const grass: (x: number, y: number) => Colour = strewn(() => c.grass[3], shapes, growth, {
  l: between(c.grass[3], c.grass[4]),
  d: between(c.grass[2], c.grass[3]),
});
