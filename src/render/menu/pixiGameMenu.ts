import type { Container } from "pixi.js";
import { post } from "../../events";
import type { AssetManager } from "../assetManager";
import type { Dimensions } from "../layout";
import type { CurrentStreaks, EndScreenState } from "../screen";

/** The dialogs over the board. None of them is built yet: what asks the player takes the harmless answer itself. */
export class PixiGameMenu {
  constructor(
    readonly dimensions: Dimensions,
    readonly assetManager: AssetManager,
  ) {}

  initializePixi(scene: Container): void {}

  activateRewind(totalCount: number, streaks: CurrentStreaks | null, killDesc: string): void {}
  hideRewind(): void {}
  activateConfirmRewind(rewindType: string): void {}
  hideConfirmRewind(): void {}
  activateConfirmQuit(replayOnly: boolean, score: number): void {
    post("abortQuit");
  }
  abortQuit(): void {}
  activateConfirmDrop(dropItem: string, water: boolean, floorItem?: string, questFloorItem?: boolean): void {
    post("abortDrop");
  }
  abortDrop(): void {}
  activateConfirmDie(): void {}
  activateConfirmFirstPlay(): void {}
  activateEndScreen(state: EndScreenState): void {}

  closeGameMenus(): void {
    this.abortQuit();
    this.abortDrop();
  }

  /** Whether the end screen or one of the two rewind dialogs shows. */
  isGameEndActive(): boolean {
    return false;
  }

  gameMenuOpen(): boolean {
    return false;
  }

  userSignalRelease(): void {}

  handleBackPress(): boolean {
    return false;
  }

  destroy(): void {}
}
