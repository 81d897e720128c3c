import { log, player, plot } from "../run";
import { Habitat } from "./habitat";

/** The top floor of grandma's house, where the grandson waits. */
export class TopFloorHabitat extends Habitat {
  override threadBlock(): boolean {
    return true;
  }

  /** He calls after a hero who has no way through the locked door below. The plot is not told of the leaving. */
  override deactivate(): void {
    const { grandma } = plot.quests;
    if (grandma?.grandsonKey || player.hasItem("key") || player.stat("mine", true)) return;
    // The flag is spent even when the door turns out to be open.
    if ((player.stat("size") ?? 0) >= 3 || !log.onetime("grandmaKeyWarn")) return;
    const door = grandma?.getDoorTile();
    if (door && door.type !== "closed_door") return;
    this.choir.findNpc("grandson")?.saySaykey("grandma_keywarn");
  }
}
