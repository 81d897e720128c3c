import { unbuilt } from "../core/result";
import { Habitat } from "./habitat";

/** Somebody's hut: walking in is a sin, once for each door. */
export class HutHabitat extends Habitat {
  override activate(): void {
    unbuilt("HutHabitat.activate");
  }
}
