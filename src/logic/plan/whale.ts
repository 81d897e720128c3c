import { unbuilt } from "../core/result";
import type { Habitat } from "../map/habitat";
import type { HabitatOptions } from "../map/record";
import { MazePlan } from "./maze";
import { Plan } from "./plan";

/** The inside of the whale. */
export class WhalePlan extends MazePlan {
  override preGen = true;

  override init(_options: HabitatOptions = {}): Habitat {
    return unbuilt("WhalePlan.init");
  }
}
Plan.kinds.map_whale = WhalePlan;
