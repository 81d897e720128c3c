import { origin } from "../core/pos";
import { log, plot } from "../run";
import { Habitat } from "./habitat";

/** The potion maker's shack. It disappears once the quest is over. */
export class PotionHabitat extends Habitat {
  override threadBlock(): boolean {
    return true;
  }

  /**
   * At the right point of the quest, the witch speaks as soon as the hero enters. Doesn't call the base method,
   * because this doesn't count as a visit.
   */
  override activate(): void {
    const quest = plot.quests.potion;
    const brewer = this.choir.findNpc("potion");
    if (quest?.state === 1 && brewer) quest.npcHit(this, origin, brewer);
  }

  override deactivate(): void {
    if (plot.quests.potion?.complete && log.onetime("potion_hut_gone_scene")) {
      log.minorCutkey("potion_shack_gone");
    }
  }
}
