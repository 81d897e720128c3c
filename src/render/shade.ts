import { Graphics } from "pixi.js";
import type { Dimensions } from "./layout";

/** Black over the whole window, from a container that begins somewhere in it. */
export function shade({ WINDOW_WIDTH, WINDOW_HEIGHT }: Dimensions, alpha: number): Graphics {
  return new Graphics()
    .rect(-WINDOW_WIDTH, -WINDOW_HEIGHT, 3 * WINDOW_WIDTH, 3 * WINDOW_HEIGHT)
    .fill({ color: 0x000000, alpha });
}
