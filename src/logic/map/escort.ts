import { unbuilt } from "../core/result";
import { Habitat } from "./habitat";

/** The castle of the escort quest. */
export class EscortHabitat extends Habitat {
  /** The charge has taken her walk of victory. */
  victoryShown = false;

  override threadBlock(): boolean {
    return true;
  }

  override activate(): void {
    unbuilt("EscortHabitat.activate");
  }

  override tick(): void {
    unbuilt("EscortHabitat.tick");
  }
}
