import type { Colour } from "../kit/palette";

/** A small shape on the ground: its name, and the position of its top left pixel. */
export type Growth = [shape: string, x: number, y: number];

/**
 * Returns a ground with small shapes on it. It repeats after 32 pixels, and a shape that crosses an edge continues at
 * the opposite edge.
 */
export function strewn(
  base: (x: number, y: number) => Colour,
  shapes: Record<string, string[]>,
  growth: Growth[],
  shades: Record<string, Colour>,
): (x: number, y: number) => Colour {
  const laid = new Map<number, Colour>();
  for (const [shape, left, top] of growth) {
    shapes[shape].forEach((line, dy) => {
      [...line].forEach((letter, dx) => {
        if (shades[letter]) laid.set(((top + dy) & 31) * 32 + ((left + dx) & 31), shades[letter]);
      });
    });
  }
  return (x, y) => laid.get((y & 31) * 32 + (x & 31)) ?? base(x, y);
}
