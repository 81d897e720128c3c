import type { ItemName } from "../../data/stuff";
import { itemCategoryDesc } from "../../data/texts/traits/ranks";
import { beastTraits, heroTraits, itemTraits as traitsOf } from "../core/traits";
import { Item } from "../item/item";
import { player } from "../run";

/**
 * Kinds of sin, each with a number N. If a blessed hero does such a deed, it counts as a sin with a chance of 1
 * in N.
 */
export const sins: Record<string, number> = {
  mushroom: 3,
  preach: 3,
  flesh: 3,
  hut: 3,
  store: 3,
  cave: 3,
  mount: 3,
  bed: 3,
  door: 3,
  instrument: 1,
  innocent: 1,
  elixer: 1,
  charge: 1,
  steal: 1,
  destroy: 1,
};

/** Returns the labels of an item type for the current hero. */
export function itemTraits(type: ItemName): string[] {
  return traitsOf(type, !!player && Item.isNoPickupFor(type, player));
}

/** Values that the page makes global, so that they can be used in the browser's console. */
export const consoleHelpers = { itemCategoryDesc, heroTraits, beastTraits, itemTraits };
