import { unbuilt } from "../core/result";
import { Habitat } from "./habitat";

/** The top floor of grandma's house, where the grandson waits. */
export class TopFloorHabitat extends Habitat {
  override threadBlock(): boolean {
    return true;
  }

  override deactivate(_newMap?: Habitat): void {
    unbuilt("TopFloorHabitat.deactivate");
  }
}
