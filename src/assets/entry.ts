/** The top left pixel of one picture in its sheet. */
export interface AtlasCell {
  x: number;
  y: number;
}

export type AtlasStates = Record<string, AtlasCell | string[]>;

/** One named sprite: all its looks share a sheet and a cell size. */
export interface AtlasEntry {
  imageURL: string;
  imageWidth: number;
  imageHeight: number;
  /** Shown when no state is named, or one that the entry lacks. */
  defaultState: string;
  /** A cell, or the names of the cells that play in turn. */
  states: AtlasStates;
  type?: string;
  /** All views of the sprite show the same frame at the same time. */
  synchronizeAnimation?: boolean;
  /** Moves the portrait of a creature to where its face looks best. */
  faceOffset?: [dx: number, dy: number];
}

export type Atlas = Record<string, AtlasEntry>;

/** Makes the entries of one sheet that share a cell size. */
export const sprites =
  (sheet: string, imageWidth: number, imageHeight: number, type?: string) =>
  (states: AtlasStates, defaultState = "idle"): AtlasEntry => ({
    imageURL: `assets/${sheet}.png`,
    imageWidth,
    imageHeight,
    defaultState,
    states,
    ...(type && { type }),
  });

/** The cells of a grid; with a gap, that many pixels lie around each of them. */
export const grid =
  (width: number, height = width, gap = 0) =>
  (column: number, row: number): AtlasCell => ({
    x: gap + column * (width + gap),
    y: gap + row * (height + gap),
  });

/** "f1", "f2" and so on, from the first number to the last. */
export const numbered = (stem: string, first: number, last: number): string[] =>
  Array.from({ length: last - first + 1 }, (_, n) => `${stem}${first + n}`);

/** One state a name, each in the cell that its place in the list gives. */
export const cells = (names: string[], at: (index: number) => AtlasCell): Record<string, AtlasCell> =>
  Object.fromEntries(names.map((name, index) => [name, at(index)]));

export const shift = ({ x, y }: AtlasCell, dx: number, dy = 0): AtlasCell => ({ x: x + dx, y: y + dy });
