import type { Pos } from "../core/pos";
import { unbuilt } from "../core/result";
import type { Plan } from "../plan/plan";
import type { Soul } from "../soul/soul";
import { Habitat } from "./habitat";

/** An underground map: depth, darkness, floods and cave-ins. */
export class CaveHabitat extends Habitat {
  /** 0 dry; 2 or more a flood that is coming, one less each turn; 1 it spreads every turn. */
  flood = 0;
  /** Cave-ins so far. The fourth kills. */
  rockfalls = 0;

  constructor(plan?: Plan, depth?: number, aquatic?: number, dark?: number) {
    super(plan);
    this.depth = depth;
    this.aquaticAbove = aquatic;
    this.dark = dark;
  }

  override activate(): void {
    unbuilt("CaveHabitat.activate");
  }

  override tick(): void {
    unbuilt("CaveHabitat.tick");
  }

  override caveIn(
    _soul: Soul | null | undefined,
    _smashDesc: string,
    _omitRockFalls?: boolean,
    _overrideBgChar?: string,
  ): 1 | undefined {
    return unbuilt("CaveHabitat.caveIn");
  }

  override caveInNear(): number {
    return unbuilt("CaveHabitat.caveInNear");
  }

  override outsideOriginalScope(_pos: Pos): boolean {
    return unbuilt("CaveHabitat.outsideOriginalScope");
  }
}
