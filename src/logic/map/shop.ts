import { type ItemName, stuff } from "../../data/stuff";
import { keys } from "../core/helpers";
import type { Pos } from "../core/pos";
import { arrayRand } from "../core/random";
import { Item } from "../item/item";
import { player, plot } from "../run";
import type { Habitat } from "./habitat";
import { VendorHabitat } from "./vendor";

/**
 * The shop. It has three slots for goods. An item type comes back only after all others of its level have been
 * offered.
 */
export class ShopHabitat extends VendorHabitat {
  /**
   * Item types that the shop has already offered. The types of a level are reset once all of them have been offered.
   */
  itemsMade: Record<string, 0 | 1> = {};

  /**
   * Picks random goods for a slot. Usually, the cheapest slot gets items three levels below the current one, the most
   * expensive slot one level below.
   */
  protected override chooseGoods(slot: number): ItemName {
    const type = this.lootLevel(this.plan.buySlots - slot);
    this.itemsMade[type] = 1;
    return type;
  }

  /**
   * Picks a random item type that is `reduceLevel` levels below the current level. If that level has too few types, a
   * lower one may be used.
   */
  lootLevel(reduceLevel: number): ItemName {
    const level = reduceLevel ? Math.max(1, plot.level() - reduceLevel) : plot.level();
    const ofLevel = keys(stuff).filter((type) => {
      const row = stuff[type];
      return row.category !== "coin" && !row.special && !row.cursed && row.level === level;
    });
    if (!ofLevel.length) return level === 1 ? "coin1" : this.lootLevel(reduceLevel + 1);

    let types = ofLevel.filter((type) => !this.itemsMade[type]);
    if (!types.length) {
      for (const type of ofLevel) this.itemsMade[type] = 0;
      if (ofLevel.length === 1 && level > 1) return this.lootLevel(reduceLevel + 1);
      types = ofLevel;
    }
    return arrayRand(types.sort(), false, "shop loot");
  }

  override deactivate(newMap?: Habitat): void {
    if (!this.currentBuys.length && player.coins) player.commitSin("store");
    super.deactivate(newMap);
  }

  /** Returns the icon above an item. For goods, it is usually the price. */
  override getTileStatus(pos: Pos): string | undefined {
    const item = this.getTile(pos)?.getItem();
    if (player.stat("terrifying") || !this.getVendor() || !item) return undefined;
    if (Item.isNoPickupFor(item.type, player) || plot.getActiveQuest() === "tax") return "sad";
    const cost = this.getPosCost(pos);
    return cost ? this.priceIcon(cost) : undefined;
  }
}
