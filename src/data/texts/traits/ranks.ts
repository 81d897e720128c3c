/** The words for item categories that have one of their own. */
export const itemCategoryDesc: Record<string, string> = {
  misc: "active",
  accessory: "tool",
  armour: "armor",
};

/** The level of a beast or item to its rank. */
export const rankDesc: Record<number, string> = {
  0: "special",
  1: "early game",
  2: "early game",
  3: "early game",
  4: "mid game",
  5: "mid game",
  6: "mid game",
  7: "late game",
  8: "late game",
  9: "end game",
  10: "end game",
  11: "legendary",
};
