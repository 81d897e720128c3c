import { origin } from "../core/pos";
import { player, plot } from "../run";
import { Habitat } from "./habitat";

/** The gauntlet: no thread before the quest is over, and then one from anywhere but the way out. */
export class GauntletHabitat extends Habitat {
  override threadBlock(): boolean {
    return !plot.quests.gauntlet?.complete || player.pos.same(origin);
  }
}
