import type { Pos } from "../core/pos";
import { unbuilt } from "../core/result";
import type { Plan } from "../plan/plan";
import { Habitat } from "./habitat";

/** A middle floor of grandma's house: it calms down once its beasts are dealt with. */
export class MidFloorHabitat extends Habitat {
  /** No hostile soul is left. Never reset. */
  peaceful = false;
  /** Set by the quest that makes the floor. */
  mapCenter?: Pos;
  /** "water": the centre starts as water. */
  subtype?: string;

  constructor(plan?: Plan, depth?: number) {
    super(plan);
    this.depth = depth;
  }

  override threadBlock(): boolean {
    return true;
  }

  override isSafe(): boolean {
    return unbuilt("MidFloorHabitat.isSafe");
  }

  override tick(): void {
    unbuilt("MidFloorHabitat.tick");
  }
}
