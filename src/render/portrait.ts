import { atlas } from "../assets";

/**
 * Position of the hero's portrait in a cutscene, which shows the hero from behind. All values in this file are in
 * pixels of a picture that is as wide as a tile.
 */
export const listenerCorner: [x: number, y: number] = [-4, 9];

/**
 * Returns the position of the other portrait, beside the hero's head. It depends on the picture, so that a creature's
 * face can be seen well.
 */
export function speakerCorner(asset: string): [x: number, y: number] {
  const width = atlas[asset]?.imageWidth ?? 0;
  if (width >= 32) return [7, 2];
  if (width < 24) return [16, 3];
  const [dx, dy] = atlas[asset].faceOffset ?? [0, 0];
  return [12 - 3 * dx, 2 * dy];
}

/** Top of a cutscene's text box. */
export const textTop = 21;
/** Vertical offset of the ground in a cutscene. */
export const groundTop = -2;
