/** Names that the player sees for some item categories. The other categories appear under their own names. */
export const itemCategoryDesc: Record<string, string> = {
  misc: "active",
  accessory: "tool",
  armour: "armor",
};

/** Rank that the player sees for each level of a beast or item. */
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
