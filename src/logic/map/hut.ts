import { enterInSin } from "./entrance";
import { Habitat } from "./habitat";

/** Somebody's hut: walking in is a sin, once for each door. */
export class HutHabitat extends Habitat {
  override activate(): void {
    enterInSin(this, "hut");
    super.activate();
  }
}
