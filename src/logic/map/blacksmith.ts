import { origin } from "../core/pos";
import { plot } from "../run";
import { Habitat } from "./habitat";

/** The blacksmith's forge. */
export class BlacksmithHabitat extends Habitat {
  override threadBlock(): boolean {
    return true;
  }

  /**
   * At the right point of the quest, the smith speaks as soon as the hero enters. Doesn't call the base method,
   * because this doesn't count as a visit.
   */
  override activate(): void {
    const quest = plot.quests.blacksmith;
    const smith = this.choir.findNpc("blacksmith");
    if (quest?.state === 2 && smith) quest.npcHit(this, origin, smith);
  }
}
