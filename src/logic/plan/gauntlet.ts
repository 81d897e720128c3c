import { unbuilt } from "../core/result";
import type { Habitat } from "../map/habitat";
import type { HabitatOptions } from "../map/record";
import { Plan } from "./plan";

/** The hall where two sides of fighters hate each other. */
export class GauntletPlan extends Plan {
  override preGen = true;
  override preSee = true;

  override init(_options: HabitatOptions = {}): Habitat {
    return unbuilt("GauntletPlan.init");
  }
}
Plan.kinds.map_gauntlet = GauntletPlan;
