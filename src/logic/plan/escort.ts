import { unbuilt } from "../core/result";
import type { Habitat } from "../map/habitat";
import type { HabitatOptions } from "../map/record";
import { Plan } from "./plan";

/** The prince's castle, perhaps with a secret room. */
export class EscortPlan extends Plan {
  override preGen = true;

  override init(_options: HabitatOptions = {}): Habitat {
    return unbuilt("EscortPlan.init");
  }
}
Plan.kinds.map_escort = EscortPlan;
