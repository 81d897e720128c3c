import { unbuilt } from "../core/result";
import type { Habitat } from "../map/habitat";
import type { HabitatOptions } from "../map/record";
import { MazePlan } from "./maze";
import { Plan } from "./plan";

/** The vermin's building, with a water tank at its side. */
export class RatsPlan extends MazePlan {
  override preGen = true;

  override init(_options: HabitatOptions = {}): Habitat {
    return unbuilt("RatsPlan.init");
  }
}
Plan.kinds.map_rats = RatsPlan;
