import { enterInSin } from "./entrance";
import { Habitat } from "./habitat";

/** A hut that belongs to somebody. Entering it is a sin, but only the first time. */
export class HutHabitat extends Habitat {
  override activate(): void {
    enterInSin(this, "hut");
    super.activate();
  }
}
