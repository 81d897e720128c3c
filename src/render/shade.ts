import { Graphics } from "pixi.js";

/** A distance that is larger than any window, in pixels or units. */
export const far = 20_000;

/** Returns a coloured area that covers the whole window, regardless of its container's position. */
export function shade(alpha: number, color = 0x000000): Graphics {
  return new Graphics().rect(-far, -far, 2 * far, 2 * far).fill({ color, alpha });
}
