import type { Pos } from "../core/pos";
import { unbuilt } from "../core/result";
import type { Habitat } from "../map/habitat";
import type { HabitatOptions } from "../map/record";
import { Plan } from "./plan";

/** An inn: bed, bread, horses for sale, side rooms and perhaps an animal scene. */
export class InnPlan extends Plan {
  override preGen = true;
  override buySlots = 1;
  override storeSlots = 2;
  override buy: Pos[] = [];
  override store: Pos[] = [];
  override horses: Pos[] = [];

  override init(_options: HabitatOptions = {}): Habitat {
    return unbuilt("InnPlan.init");
  }
}
Plan.kinds.map_inn = InnPlan;
