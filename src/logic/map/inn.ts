import type { Pos } from "../core/pos";
import { type Result, unbuilt } from "../core/result";
import type { Soul } from "../soul/soul";
import type { Habitat } from "./habitat";
import type { MoveFlags } from "./move/step";
import { VendorHabitat } from "./vendor";

/** The inn: bread, a night in its bed, and horses. */
export class InnHabitat extends VendorHabitat {
  /** The frog on the bed was stirred: the bed stays slimy. */
  frogSlime: 0 | 1 = 0;
  /** A night or a horse was paid for on this visit. */
  madePurchase: 0 | 1 = 0;

  override activate(): void {
    unbuilt("InnHabitat.activate");
  }

  override freshLoot(): string {
    return "bread";
  }

  override staleLoot(): string {
    return "bun";
  }

  /** Bread or a bun is on sale. */
  purchaseAvailable(): boolean {
    return unbuilt("InnHabitat.purchaseAvailable");
  }

  override getPosCost(_pos: Pos): number | undefined {
    return unbuilt("InnHabitat.getPosCost");
  }

  override move(_mover: Soul, _posDest: Pos, _flags?: MoveFlags): Result {
    return unbuilt("InnHabitat.move");
  }

  override deactivate(_newMap?: Habitat): void {
    unbuilt("InnHabitat.deactivate");
  }

  override specialMovesAllowed(_pos: Pos): boolean {
    return unbuilt("InnHabitat.specialMovesAllowed");
  }

  override getTileStatus(_pos: Pos): string | undefined {
    return unbuilt("InnHabitat.getTileStatus");
  }

  override tick(): void {
    unbuilt("InnHabitat.tick");
  }
}
