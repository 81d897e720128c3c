/**
 * Returns a pseudo-random number that is at least 0 and less than 1. It depends only on the place and the seed, so
 * every build draws the same picture.
 */
export function randomAt(x: number, y: number, seed = 0): number {
  let hash = Math.imul(x, 0x27d4eb2d) ^ Math.imul(y, 0x165667b1) ^ Math.imul(seed + 1, 0x9e3779b1);
  hash = Math.imul(hash ^ (hash >>> 15), 0x85ebca6b);
  hash = Math.imul(hash ^ (hash >>> 13), 0xc2b2ae35);
  return ((hash ^ (hash >>> 16)) >>> 0) / 2 ** 32;
}

const smooth = (t: number) => t * t * (3 - 2 * t);

/**
 * Smooth noise from 0 to 1, in patches that are `cell` pixels wide. It repeats after `period` pixels (a multiple of
 * `cell`), so that tiles join without a seam.
 */
export function smoothNoise(x: number, y: number, cell: number, period = 32, seed = 0): number {
  const count = period / cell;
  const wrap = (n: number) => ((n % count) + count) % count;
  const [column, row] = [Math.floor(x / cell), Math.floor(y / cell)];
  const [u, v] = [smooth(x / cell - column), smooth(y / cell - row)];
  const corner = (dx: number, dy: number) => randomAt(wrap(column + dx), wrap(row + dy), seed);
  const top = corner(0, 0) * (1 - u) + corner(1, 0) * u;
  const bottom = corner(0, 1) * (1 - u) + corner(1, 1) * u;
  return top * (1 - v) + bottom * v;
}

const order = [0, 8, 2, 10, 12, 4, 14, 6, 3, 11, 1, 9, 15, 7, 13, 5];

/**
 * Mixes two colours in a fixed pattern: returns true if this pixel gets the second colour. `amount` is the second
 * colour's share, from 0 to 1.
 */
export const dithered = (x: number, y: number, amount: number): boolean =>
  amount > (order[(y & 3) * 4 + (x & 3)] + 0.5) / 16;
