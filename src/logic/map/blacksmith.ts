import { unbuilt } from "../core/result";
import { Habitat } from "./habitat";

/** The blacksmith's forge. */
export class BlacksmithHabitat extends Habitat {
  override threadBlock(): boolean {
    return true;
  }

  override activate(): void {
    unbuilt("BlacksmithHabitat.activate");
  }
}
