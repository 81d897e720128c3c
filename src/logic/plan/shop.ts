import type { Pos } from "../core/pos";
import { unbuilt } from "../core/result";
import type { Habitat } from "../map/habitat";
import type { HabitatOptions } from "../map/record";
import { Plan } from "./plan";

/** A shop with three goods and a storeroom. */
export class ShopPlan extends Plan {
  override preGen = true;
  override buySlots = 3;
  override storeSlots = 3;
  override buy: Pos[] = [];
  override store: Pos[] = [];

  override init(_options: HabitatOptions = {}): Habitat {
    return unbuilt("ShopPlan.init");
  }
}
Plan.kinds.map_shop = ShopPlan;
