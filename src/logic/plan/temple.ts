import { unbuilt } from "../core/result";
import type { Habitat } from "../map/habitat";
import type { HabitatOptions } from "../map/record";
import { Plan } from "./plan";

/** The room before the temple, with a chest that tempts. */
export class AnteroomPlan extends Plan {
  override preGen = true;

  override init(_options: HabitatOptions = {}): Habitat {
    return unbuilt("AnteroomPlan.init");
  }
}
Plan.kinds.map_anteroom = AnteroomPlan;

/** The goddess's temple. */
export class TemplePlan extends Plan {
  override preGen = true;

  override init(_options: HabitatOptions = {}): Habitat {
    return unbuilt("TemplePlan.init");
  }
}
Plan.kinds.map_temple = TemplePlan;
