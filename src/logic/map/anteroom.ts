import { unbuilt } from "../core/result";
import { Habitat } from "./habitat";

/** The room before the temple. */
export class AnteroomHabitat extends Habitat {
  override threadBlock(): boolean {
    return true;
  }

  override deactivate(_newMap?: Habitat): void {
    unbuilt("AnteroomHabitat.deactivate");
  }
}
