import { unbuilt } from "../core/result";
import { Habitat } from "./habitat";

/** The gauntlet: no thread before the quest is over. */
export class GauntletHabitat extends Habitat {
  override threadBlock(): boolean {
    return unbuilt("GauntletHabitat.threadBlock");
  }
}
