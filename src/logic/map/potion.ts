import { unbuilt } from "../core/result";
import { Habitat } from "./habitat";

/** The potion maker's shack. */
export class PotionHabitat extends Habitat {
  override threadBlock(): boolean {
    return true;
  }

  override activate(): void {
    unbuilt("PotionHabitat.activate");
  }

  override deactivate(_newMap?: Habitat): void {
    unbuilt("PotionHabitat.deactivate");
  }
}
