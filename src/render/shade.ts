import { Graphics } from "pixi.js";

/** Further than any window reaches, in pixels or units. */
export const far = 20_000;

/** Covers the whole window, from a container that begins somewhere in it. */
export function shade(alpha: number, color = 0x000000): Graphics {
  return new Graphics().rect(-far, -far, 2 * far, 2 * far).fill({ color, alpha });
}
