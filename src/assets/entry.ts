/** The top left pixel of one picture on its sheet. */
export interface AtlasCell {
  x: number;
  y: number;
}

export type AtlasStates = Record<string, AtlasCell | string[]>;

/** One named sprite. All its pictures have the same size and lie on the same sheet. */
export interface AtlasEntry {
  imageURL: string;
  imageWidth: number;
  imageHeight: number;
  /** The state that is shown if none is named, or if the sprite doesn't have the named one. */
  defaultState: string;
  /** Each state is either one picture or an animation: a list of the states that it shows in turn. */
  states: AtlasStates;
  type?: string;
  /** True if all copies of the sprite on the screen must show the same frame at the same time. */
  synchronizeAnimation?: boolean;
  /**
   * Moves the creature's portrait in cutscenes, so that its face is easy to see. 1 moves it 3 pixels to the left
   * (`dx`) or 2 pixels down (`dy`).
   */
  faceOffset?: [dx: number, dy: number];
}

export type Atlas = Record<string, AtlasEntry>;

/** Returns a function that creates sprites of the given size on the given sheet. */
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

/** Returns a function that finds a cell in a grid. With a `gap`, each cell has that many free pixels around it. */
export const grid =
  (width: number, height = width, gap = 0) =>
  (column: number, row: number): AtlasCell => ({
    x: gap + column * (width + gap),
    y: gap + row * (height + gap),
  });

/** Returns a list of names such as "f1", "f2" and "f3". */
export const numbered = (stem: string, first: number, last: number): string[] =>
  Array.from({ length: last - first + 1 }, (_, n) => `${stem}${first + n}`);

/** Creates one state for each name. `at` returns the cell for a name's position in the list. */
export const cells = (names: string[], at: (index: number) => AtlasCell): Record<string, AtlasCell> =>
  Object.fromEntries(names.map((name, index) => [name, at(index)]));

export const shift = ({ x, y }: AtlasCell, dx: number, dy = 0): AtlasCell => ({ x: x + dx, y: y + dy });
