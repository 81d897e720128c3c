import type { Pos } from "../core/pos";
import { unbuilt } from "../core/result";
import type { Habitat } from "../map/habitat";
import type { HabitatOptions } from "../map/record";
import { Plan } from "./plan";

/** The bedroom in which story mode begins. */
export class Story1Plan extends Plan {
  override preGen = true;
  override preSee = true;

  override init(_options: HabitatOptions = {}): Habitat {
    return unbuilt("Story1Plan.init");
  }
}
Plan.kinds.map_story1 = Story1Plan;

/** The inn below the bedroom. */
export class Story2Plan extends Plan {
  override preGen = true;
  override preSee = true;
  override buySlots = 1;
  override storeSlots = 2;
  override buy: Pos[] = [];
  override store: Pos[] = [];
  override horses: Pos[] = [];

  override init(_options: HabitatOptions = {}): Habitat {
    return unbuilt("Story2Plan.init");
  }
}
Plan.kinds.map_story2 = Story2Plan;
