import type { SoulStats } from "../../../data/stats";
import type { Pos } from "../../core/pos";
import { unbuilt } from "../../core/result";
import type { Habitat } from "../../map/habitat";
import type { Beast } from "../beast";
import type { SoulDescriptor, StatKey } from "../record";
import { Soul } from "../soul";

/** A soul last seen leaving a square next to the beast. */
export interface Spot {
  oldPos: Pos;
  soul: Soul;
  /** Turns it stays remembered beyond the current one. */
  persist: number;
}

/** A flight out of fear. */
export interface Flight {
  /** The square fled from. */
  at: Pos;
  /** The feared square. */
  from: Pos;
}

/** A beast's fields, its turn, and what it remembers. */
export abstract class BeastRecord extends Soul {
  spot: Spot | null = null;
  flee: Flight | null = null;
  /** Position in the offspring pattern, or countdown of the delay. */
  spawnPattern = -1;
  spawnCount = 0;
  /** Alternates for a slow beast. */
  slowBeast: 0 | 1 = 0;

  constructor(type: string, map: Habitat, descriptor?: SoulDescriptor | null) {
    super(type, map, descriptor);
    this.begin();
  }

  /** Awareness and what it carries from birth. */
  private begin(): void {
    unbuilt("BeastRecord.begin");
  }

  override stat<K extends StatKey>(
    this: Soul,
    _key: K,
    _includeItems?: boolean,
    _activeItemsOnly?: boolean,
  ): SoulStats[K] | undefined {
    return unbuilt("BeastRecord.stat");
  }

  /** True on the skipped half of a slow beast's turns. */
  slowBeastCheck(this: Beast): boolean {
    return unbuilt("BeastRecord.slowBeastCheck");
  }

  /** What `aware` becomes when it notices the hero. */
  override awareness(this: Beast): number {
    return unbuilt("BeastRecord.awareness");
  }

  override tick(this: Beast, _rider?: Soul): boolean | undefined {
    return unbuilt("BeastRecord.tick");
  }

  override setSpot(this: Beast, _pos: Pos, _soul: Soul, _persist?: number): void {
    unbuilt("BeastRecord.setSpot");
  }
}
