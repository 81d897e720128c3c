import { atlas } from "../assets";

/**
 * Positions of the two portraits in a cutscene, in pixels of a picture that is as wide as a tile. One is the hero,
 * seen from behind. The other is the creature that speaks or is spoken to, and stands beside the hero's head.
 */

export const listenerCorner: [x: number, y: number] = [-4, 9];

/**
 * Returns the position of the creature that speaks. It depends on the creature, so that its face can be seen well.
 */
export function speakerCorner(asset: string): [x: number, y: number] {
  const width = atlas[asset]?.imageWidth ?? 0;
  if (width >= 32) return [7, 2];
  if (width < 24) return [16, 3];
  const [dx, dy] = atlas[asset].faceOffset ?? [0, 0];
  return [12 - 3 * dx, 2 * dy];
}

/** Top of the text box. */
export const textTop = 21;
/** Vertical offset of the ground. */
export const groundTop = -2;
