import { unbuilt } from "../core/result";
import type { Habitat } from "../map/habitat";
import type { HabitatOptions } from "../map/record";
import { Plan } from "./plan";

/** The blacksmith's hut. */
export class BlacksmithPlan extends Plan {
  override preGen = true;

  override init(_options: HabitatOptions = {}): Habitat {
    return unbuilt("BlacksmithPlan.init");
  }
}
Plan.kinds.map_blacksmith = BlacksmithPlan;
