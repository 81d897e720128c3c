import type { Pos } from "../core/pos";
import type { Plan } from "../plan/plan";
import { log } from "../run";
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

  override tick(): void {
    super.tick();
    if (this.peaceful) return;
    const hostile = this.choir.findSouls().filter((soul) => !soul.stat("tame") && soul.stat("aggressive"));
    if (!hostile.length) {
      this.seeArea();
      this.peaceful = true;
    }
    // What lurks in the water around the centre doesn't keep it from rising.
    if (hostile.every((soul) => soul.getHidden() && !soul.pos.same(this.mapCenter))) this.raiseCenter();
  }

  private raiseCenter(): void {
    const center = this.mapCenter && this.getTile(this.mapCenter);
    if (center?.type !== "water" || this.subtype !== "water") return;
    log.setCutkey("grandma_midfloor_water");
    center.changeType("floor");
  }
}
