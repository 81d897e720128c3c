import type { Container } from "pixi.js";
import type { Roster } from "../../events";
import type { AssetManager } from "../assetManager";
import type { MenuDimensions } from "../layout";
import type { Demos, MedalProgress, PlayerGuide, StreakRecord } from "../screen";

/** The full-screen menus. None of them is built yet: each call is taken and shows nothing. */
export class PixiMenu {
  constructor(
    readonly dimensions: MenuDimensions,
    readonly assetManager: AssetManager,
  ) {}

  initializePixi(scene: Container): void {}

  activateWelcome(heroImage: string, canTap: Demos, online: boolean, firstShow: boolean): void {}
  resetWelcomeDemoTimer(disable?: boolean): void {}
  welcomeActive(): boolean {
    return false;
  }
  activateStart(heroImage: string, nonStoryActive: boolean, firstTutorial: boolean): void {}
  activateStartStreak(heroImage: string, streaks: StreakRecord | undefined): void {}
  activateStartStory(): void {}
  activateShowpick(roster: Roster, pick: string, page: number, canTap: Demos): void {}
  activateHeroes(typeList: string[]): void {}
  activateItems(typeList: string[]): void {}
  activateBeasts(typeList: string[]): void {}
  activateOptions(): void {}
  activateOptions2(): void {}
  activateShowRecords(): void {}
  activateShowStats(): void {}
  activateShowStatus(medalProgress: MedalProgress): void {}
  activateShowLeaderboards(): void {}
  activateNestedInfo(info: PlayerGuide): void {}
  activateResume(unseeded: boolean, story: boolean): void {}
  hideDemoStarters(): void {}
  /** Whether a menu lies over the board that must keep taps from it. */
  clogged(): boolean {
    return false;
  }
  userSignalRelease(): void {}
  handleBackPress(): boolean {
    return false;
  }
  destroy(): void {}
}
