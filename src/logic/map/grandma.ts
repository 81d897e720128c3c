import { unbuilt } from "../core/result";
import { Habitat } from "./habitat";

/** The ground floor of grandma's house: no thread before the quest is over. */
export class GrandmaHabitat extends Habitat {
  override threadBlock(): boolean {
    return unbuilt("GrandmaHabitat.threadBlock");
  }
}
