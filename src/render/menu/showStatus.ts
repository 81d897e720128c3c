import type { MedalProgress } from "../screen";
import { Menu } from "./screen";

/** The player's progress: a castle that grows with the medals. */
export class ShowStatus extends Menu {
  activateShowStatus(medalProgress: MedalProgress): void {}

  protected initialize(): void {}

  override pressBack(): void {
    this.leave("back", "activateWelcome");
  }
}
