import { map_farwander } from "../core/constants";
import type { Pos } from "../core/pos";
import { clientAudio, player, plot } from "../run";
import type { Habitat } from "./habitat";
import { InnHabitat } from "./inn";

/** The inn of story mode: never refilled, and without a bed. */
export class Story2Habitat extends InnHabitat {
  override threadBlock(): boolean {
    return true;
  }

  override tappedOut(): boolean {
    return true;
  }

  override goodsToStorage(): boolean {
    return false;
  }

  /** What the innkeeper has to say is the story's. */
  protected override restock(): undefined {}

  /** Visits in the story are not counted. */
  override activate(): void {
    clientAudio.playMusic("shopmusic");
  }

  override deactivate(newMap?: Habitat): void {
    if (newMap?.type === map_farwander && (plot.quests.story?.state ?? 0) > 10.4) {
      clientAudio.playMusic("gamemusic");
    }
    super.deactivate(newMap);
  }

  override getTileStatus(pos: Pos): string | undefined {
    const price = this.priceAt(pos);
    return typeof price === "number" ? player.spendMod(price)[2] : price;
  }
}
