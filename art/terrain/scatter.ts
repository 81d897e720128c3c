import type { Colour } from "../kit/palette";

/** A small shape on the ground: its lines, a letter a pixel, and the place of its top left pixel. */
export type Growth = [shape: string, x: number, y: number];

/**
 * Ground with small things strewn over it, which repeats after 32 pixels: what lies over one side comes in again
 * at the other.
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
