import { origin } from "../core/pos";
import { player, plot } from "../run";
import { Habitat } from "./habitat";

/** The hall of the gauntlet quest. The escape thread works only after the quest is over, and never on the exit. */
export class GauntletHabitat extends Habitat {
  override threadBlock(): boolean {
    return !plot.quests.gauntlet?.complete || player.pos.same(origin);
  }
}
