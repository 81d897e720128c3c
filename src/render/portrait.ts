import { atlas } from "../assets";

/*
 * A scene shows two portraits, measured in sheet pixels of a picture as wide as a tile: the hero from behind, and
 * beside the hero's head the one who speaks or is spoken of.
 */

export const listenerCorner: [x: number, y: number] = [-4, 9];

/** Each creature stands where its face looks best. */
export function speakerCorner(asset: string): [x: number, y: number] {
  const width = atlas[asset]?.imageWidth ?? 0;
  if (width >= 32) return [7, 2];
  if (width < 24) return [16, 3];
  const [dx, dy] = atlas[asset].faceOffset ?? [0, 0];
  return [12 - 3 * dx, 2 * dy];
}

/** Where the text box begins, and by how much the ground is raised. */
export const textTop = 21;
export const groundTop = -2;
