import { log, player, plot } from "../run";
import { Habitat } from "./habitat";

/** The top floor of grandma's house, where the grandson waits. */
export class TopFloorHabitat extends Habitat {
  override threadBlock(): boolean {
    return true;
  }

  /**
   * The grandson warns a hero who can't get through the locked door downstairs. Doesn't call the base method, so
   * quests don't notice that the hero leaves.
   */
  override deactivate(): void {
    const { grandma } = plot.quests;
    if (grandma?.grandsonKey || player.hasItem("key") || player.stat("mine", true)) return;
    // `onetime` uses up the warning here, even if the door turns out to be open.
    if ((player.stat("size") ?? 0) >= 3 || !log.onetime("grandmaKeyWarn")) return;
    const door = grandma?.getDoorTile();
    if (door && door.type !== "closed_door") return;
    this.choir.findNpc("grandson")?.saySaykey("grandma_keywarn");
  }
}
