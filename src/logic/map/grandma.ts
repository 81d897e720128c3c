import { origin } from "../core/pos";
import { player, plot } from "../run";
import { Habitat } from "./habitat";

/** The ground floor of grandma's house. The escape thread works here only after the quest is over. */
export class GrandmaHabitat extends Habitat {
  override threadBlock(): boolean {
    return !plot.quests.grandma?.complete || player.pos.same(origin);
  }
}
