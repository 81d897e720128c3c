import type { Pos } from "../core/pos";
import type { Plan } from "../plan/plan";
import { log } from "../run";
import { Habitat } from "./habitat";

/** A middle floor of grandma's house. Once all its enemies are gone, the whole floor becomes visible. */
export class MidFloorHabitat extends Habitat {
  /** True once all enemies are gone. It stays true even if new ones appear. */
  peaceful = false;
  /** The centre of the floor. The quest that creates the floor sets it. */
  mapCenter?: Pos;
  /** Kind of floor. If it is "water", the centre is under water at first. */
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
    // Enemies that hide in the water don't stop the centre from rising, unless one of them is in the centre itself.
    if (hostile.every((soul) => soul.getHidden() && !soul.pos.same(this.mapCenter))) this.raiseCenter();
  }

  private raiseCenter(): void {
    const center = this.mapCenter && this.getTile(this.mapCenter);
    if (center?.type !== "water" || this.subtype !== "water") return;
    log.setCutkey("grandma_midfloor_water");
    center.changeType("floor");
  }
}
