/** The top left pixel of one picture in its sheet. */
export interface AtlasCell {
  x: number;
  y: number;
}

/** One named sprite: all its looks share a sheet and a cell size. */
export interface AtlasEntry {
  imageURL: string;
  imageWidth: number;
  imageHeight: number;
  /** Shown when no state is named, or one that the entry lacks. */
  defaultState: string;
  /** A cell, or the names of the cells that play in turn. */
  states: Record<string, AtlasCell | string[]>;
  type?: string;
  /** All views of the sprite show the same frame at the same time. */
  synchronizeAnimation?: boolean;
  faceOffset?: [dx: number, dy: number];
}

/** Every sprite by name. */
export const atlas: Record<string, AtlasEntry> = {};
