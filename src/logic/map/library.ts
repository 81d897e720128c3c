import type { Pos } from "../core/pos";
import { type Result, unbuilt } from "../core/result";
import type { Item } from "../item/item";
import type { Soul } from "../soul/soul";
import type { Habitat } from "./habitat";
import type { MoveFlags } from "./move/step";
import { VendorHabitat } from "./vendor";

/** The library: its scrolls are free, the way to them is not. */
export class LibraryHabitat extends VendorHabitat {
  /** The librarian guards the passage no more. */
  opened: 0 | 1 = 0;
  /** A robber slipped in and has not yet stepped up to a scroll. */
  unpaid: 0 | 1 = 0;

  override freshLoot(_omit?: string[]): string | undefined {
    return unbuilt("LibraryHabitat.freshLoot");
  }

  override createRegenWait(): number {
    return unbuilt("LibraryHabitat.createRegenWait");
  }

  override fillBuys(_manualRestock?: boolean): Item | undefined {
    return unbuilt("LibraryHabitat.fillBuys");
  }

  override move(_mover: Soul, _posDest: Pos, _flags?: MoveFlags): Result {
    return unbuilt("LibraryHabitat.move");
  }

  override fresh(): boolean {
    return unbuilt("LibraryHabitat.fresh");
  }

  override activate(): void {
    unbuilt("LibraryHabitat.activate");
  }

  override deactivate(_newMap?: Habitat): void {
    unbuilt("LibraryHabitat.deactivate");
  }

  /** Reading and eating the scrolls here angers nobody. */
  override itemUse(_soul: Soul, _item?: Item): void {}
}
