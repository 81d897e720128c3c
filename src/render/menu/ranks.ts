import { type CreatureName, creatures } from "../../data/creatures";
import { type ItemName, type ItemRow, stuff } from "../../data/stuff";
import { itemCategoryDesc, rankDesc } from "../../data/texts/traits/ranks";

/** Loot pools whose things somebody made. */
const madeLoot = new Set(["human", "useless"]);

function rank(level = 0): string {
  return rankDesc[Math.min(level, 11)];
}

/** Whether an item grows or is made; nothing for what has no say in it. */
export function getItemLootDesc(type: ItemName): string | undefined {
  const { fwItem, loot, category }: ItemRow = stuff[type];
  if (fwItem) return "natural";
  if (!loot || category === "scroll") return undefined;
  return loot.some((pool) => !madeLoot.has(pool)) ? "natural" : "man-made";
}

/** Unlike the trait label, this names the thing: an active item is an "item". */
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
