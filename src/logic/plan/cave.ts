import { unbuilt } from "../core/result";
import type { Habitat } from "../map/habitat";
import type { HabitatOptions } from "../map/record";
import { MazePlan } from "./maze";
import { Plan } from "./plan";

/** One level of a cave. */
export class CavePlan extends MazePlan {
  override preGen = true;

  override init(_options: HabitatOptions = {}): Habitat {
    return unbuilt("CavePlan.init");
  }
}
Plan.kinds.map_cave = CavePlan;
