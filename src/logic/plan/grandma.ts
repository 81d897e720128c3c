import { unbuilt } from "../core/result";
import type { Habitat } from "../map/habitat";
import type { HabitatOptions } from "../map/record";
import { Plan } from "./plan";

/** Grandma's house, ground floor. */
export class GrandmaPlan extends Plan {
  override preGen = true;

  override init(_options: HabitatOptions = {}): Habitat {
    return unbuilt("GrandmaPlan.init");
  }
}
Plan.kinds.map_grandma = GrandmaPlan;

/** A floor of grandma's tower. The quest writes its descriptors before the map is made. */
export class MidFloorPlan extends Plan {
  override preGen = true;

  constructor(readonly depth?: number) {
    super();
  }

  override init(_options: HabitatOptions = {}): Habitat {
    return unbuilt("MidFloorPlan.init");
  }
}
Plan.kinds.map_midfloor = MidFloorPlan;

/** The grandson's room at the top. */
export class TopFloorPlan extends Plan {
  override preGen = true;

  override init(_options: HabitatOptions = {}): Habitat {
    return unbuilt("TopFloorPlan.init");
  }
}
Plan.kinds.map_topfloor = TopFloorPlan;
