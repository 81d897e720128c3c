import { type CreatureName, creatures } from "../../data/creatures";
import { type ItemName, type ItemRow, stuff } from "../../data/stuff";
import { itemCategoryDesc, rankDesc } from "../../data/texts/traits/ranks";

/** Loot pools of man-made items. */
const madeLoot = new Set(["human", "useless"]);

function rank(level = 0): string {
  return rankDesc[Math.min(level, 11)];
}

/** Returns whether an item is natural or man-made. Undefined for scrolls and items without a loot pool. */
export function getItemLootDesc(type: ItemName): string | undefined {
  const { fwItem, loot, category }: ItemRow = stuff[type];
  if (fwItem) return "natural";
  if (!loot || category === "scroll") return undefined;
  return loot.some((pool) => !madeLoot.has(pool)) ? "natural" : "man-made";
}

/**
 * Returns an item's category as a noun. The category `misc` is called "item" here, although its trait label is
 * "active".
 */
export function getItemCategoryDesc(type: ItemName): string {
  const { category } = stuff[type];
  return category === "misc" ? "item" : (itemCategoryDesc[category] ?? category);
}

export function getItemRankDesc(type: ItemName): string {
  const words = [rank(stuff[type].level), getItemLootDesc(type), getItemCategoryDesc(type)];
  return words.filter(Boolean).join(" ");
}

export function getBeastRankDesc(type: CreatureName): string {
  const { level, human } = creatures[type];
  return `${rank(level)} ${human ? "human" : "beast"}`;
}
