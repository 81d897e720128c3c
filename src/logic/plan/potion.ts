import { unbuilt } from "../core/result";
import type { Habitat } from "../map/habitat";
import type { HabitatOptions } from "../map/record";
import { Plan } from "./plan";

/** The witch's shack. */
export class PotionPlan extends Plan {
  override preGen = true;

  override init(_options: HabitatOptions = {}): Habitat {
    return unbuilt("PotionPlan.init");
  }
}
Plan.kinds.map_potion = PotionPlan;
