import { origin } from "../core/pos";
import { plot } from "../run";
import { Habitat } from "./habitat";

/** The blacksmith's forge. He speaks first. */
export class BlacksmithHabitat extends Habitat {
  override threadBlock(): boolean {
    return true;
  }

  /** The smith begins to talk at the door. To the plot this is no visit. */
  override activate(): void {
    const quest = plot.quests.blacksmith;
    const smith = this.choir.findNpc("blacksmith");
    if (quest?.state === 2 && smith) quest.npcHit(this, origin, smith);
  }
}
