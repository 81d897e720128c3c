import { unbuilt } from "../core/result";
import type { Habitat } from "../map/habitat";
import type { HabitatOptions } from "../map/record";
import { MazePlan } from "./maze";
import { Plan } from "./plan";

/** The labyrinth, its monster and its treasure or princess. */
export class LabyrinthPlan extends MazePlan {
  override preGen = true;

  override init(_options: HabitatOptions = {}): Habitat {
    return unbuilt("LabyrinthPlan.init");
  }
}
Plan.kinds.map_labyrinth = LabyrinthPlan;
