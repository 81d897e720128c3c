import type { StreakRecord } from "../../platform/account";
import { Menu } from "./screen";

/** What a win of the coming game is worth. */
export class StartStreak extends Menu {
  activateStartStreak(heroImage: string, streaks: StreakRecord | undefined): void {}

  protected initialize(): void {}

  override pressBack(): void {
    this.leave("back", "activateStart");
  }
}
