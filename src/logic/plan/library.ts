import { unbuilt } from "../core/result";
import type { Habitat } from "../map/habitat";
import type { HabitatOptions } from "../map/record";
import { Plan } from "./plan";

/** A library with two shelves of scrolls and a prize room. */
export class LibraryPlan extends Plan {
  override preGen = true;

  override init(_options: HabitatOptions = {}): Habitat {
    return unbuilt("LibraryPlan.init");
  }
}
Plan.kinds.map_library = LibraryPlan;
