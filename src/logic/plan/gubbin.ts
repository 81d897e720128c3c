import { unbuilt } from "../core/result";
import type { Habitat } from "../map/habitat";
import type { HabitatOptions } from "../map/record";
import { MazePlan } from "./maze";
import { Plan } from "./plan";

/** The maze inside the gubbin castle. */
export class GubbinPlan extends MazePlan {
  override preGen = true;

  override init(_options: HabitatOptions = {}): Habitat {
    return unbuilt("GubbinPlan.init");
  }
}
Plan.kinds.map_gubbin = GubbinPlan;
