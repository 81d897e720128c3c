import type { Pos } from "../core/pos";
import { unbuilt } from "../core/result";
import type { Item } from "../item/item";
import type { Habitat } from "./habitat";
import { VendorHabitat } from "./vendor";

/** The shop: three priced slots, filled by level. */
export class ShopHabitat extends VendorHabitat {
  /** Item types offered since their level's last reset. */
  itemsMade: Record<string, 0 | 1> = {};

  override fillBuys(_manualRestock?: boolean): Item | undefined {
    return unbuilt("ShopHabitat.fillBuys");
  }

  /** An item type for a slot, some levels below the current one. */
  lootLevel(_reduceLevel: number): string {
    return unbuilt("ShopHabitat.lootLevel");
  }

  override deactivate(_newMap?: Habitat): void {
    unbuilt("ShopHabitat.deactivate");
  }

  override getTileStatus(_pos: Pos): string | undefined {
    return unbuilt("ShopHabitat.getTileStatus");
  }
}
