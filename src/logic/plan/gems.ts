import type { Pos } from "../core/pos";
import { unbuilt } from "../core/result";
import type { Habitat } from "../map/habitat";
import type { HabitatOptions } from "../map/record";
import { MazePlan } from "./maze";
import { Plan } from "./plan";

/** The dark cave of the gems quest; its entrance room becomes the origin. */
export class GemsPlan extends MazePlan {
  override preGen = true;
  /** The entrance room's door, which the escape thread leads to. */
  declare doorPos: Pos;
  declare giftPosList: Pos[];
  declare gemCount: number;

  override init(_options: HabitatOptions = {}): Habitat {
    return unbuilt("GemsPlan.init");
  }
}
Plan.kinds.map_gems = GemsPlan;
