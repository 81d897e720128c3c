/** A step as [rows, columns]. Steps to the north and west are negative. */
export type Offset = readonly [number, number];

/** Inventory slots that the player can tap. The last two hold the first two spare scrolls. */
export type TapSlot =
  "misc" | "weapon" | "armour" | "accessory" | "scroll" | "coin" | "scroll_stack0" | "scroll_stack1";

export type ActionName =
  "pray" | "special" | "thread" | "misc" | "scroll" | "scroll_stack0" | "scroll_stack1" | "swap" | "rest";

/**
 * Steps by their character in the action history. The history has one character for each accepted input, oldest
 * first.
 */
export const moveMap: Record<string, Offset> = {
  "1": [1, -1],
  "2": [1, 0],
  "3": [1, 1],
  "4": [0, -1],
  "5": [0, 0],
  "6": [0, 1],
  "7": [-1, -1],
  "8": [-1, 0],
  "9": [-1, 1],
};

export const specialMoveMap: Record<string, Offset> = {
  "!": [1, -1],
  "@": [1, 0],
  "#": [1, 1],
  $: [0, -1],
  "%": [0, 0],
  "^": [0, 1],
  "&": [-1, -1],
  "*": [-1, 0],
  "(": [-1, 1],
};

export const tapMap: Record<string, TapSlot> = {
  Q: "misc",
  W: "weapon",
  E: "armour",
  R: "accessory",
  T: "scroll",
  Y: "coin",
};

export const actionMap: Record<string, ActionName> = {
  A: "pray",
  S: "special",
  D: "thread",
  F: "misc",
  G: "scroll",
  H: "scroll_stack0",
  J: "scroll_stack1",
  K: "swap",
  L: "rest",
};
