import { origin } from "../core/pos";
import { log, plot } from "../run";
import { Habitat } from "./habitat";

/** The potion maker's shack, which is gone once its quest is done. */
export class PotionHabitat extends Habitat {
  override threadBlock(): boolean {
    return true;
  }

  /** The witch begins to talk at the door. To the plot this is no visit, nor its end. */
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
