import type { Pos } from "../core/pos";
import { unbuilt } from "../core/result";
import type { Habitat } from "../map/habitat";
import type { Item } from "./item";
import { ItemUse } from "./use";

/** Lighting a bomb, putting it out, and the blast. */
export abstract class ItemBombs extends ItemUse {
  igniteBomb(this: Item, _pos: Pos, _map: Habitat, _fuse?: number): 1 | undefined {
    return unbuilt("ItemBombs.igniteBomb");
  }
  extinguishBomb(this: Item, _pos: Pos, _map: Habitat): void {
    unbuilt("ItemBombs.extinguishBomb");
  }
  /** One tick of a lit bomb. */
  litBomb(this: Item, _map: Habitat): void {
    unbuilt("ItemBombs.litBomb");
  }
  getSplinter(this: Item): "" | "club" | "staff" {
    return unbuilt("ItemBombs.getSplinter");
  }
  /** Hatches an egg. */
  hatch(this: Item): void {
    unbuilt("ItemBombs.hatch");
  }
  /** Whether this dig turns up a coin. */
  static digGold(): boolean {
    return unbuilt("ItemBombs.digGold");
  }
}
