import type { Pos } from "../core/pos";
import { unbuilt } from "../core/result";
import type { Habitat } from "../map/habitat";
import type { HabitatOptions } from "../map/record";
import { MazePlan } from "./maze";
import { Plan } from "./plan";

/** The long dark tunnel of the moria quest. */
export class MoriaPlan extends MazePlan {
  override preGen = true;
  /** The exit, the places where it might be, and the places where hunters appear. */
  declare exitPos: Pos;
  declare possibleExitPos: Pos[];
  declare wolfSpawnPos: Pos[];

  override init(_options: HabitatOptions = {}): Habitat {
    return unbuilt("MoriaPlan.init");
  }
}
Plan.kinds.map_moria = MoriaPlan;
