import type { Container } from "pixi.js";
import { post } from "../../events";
import type { AssetManager } from "../assetManager";
import type { Dimensions } from "../layout";
import type { CurrentStreaks, EndScreenState } from "../screen";
import { ConfirmDie, ConfirmDrop, ConfirmFirstPlay, ConfirmQuit } from "./confirm";
import { EndScreen } from "./end/endScreen";
import { ConfirmRewind, Rewind } from "./rewind";

/** The dialogs over the board: the way from the controller to each of them. */
export class PixiGameMenu {
  private rewind!: Rewind;
  private confirmRewind!: ConfirmRewind;
  private endScreen!: EndScreen;
  private confirmQuit!: ConfirmQuit;
  private confirmDrop!: ConfirmDrop;
  private confirmDie!: ConfirmDie;
  private confirmFirstPlay!: ConfirmFirstPlay;

  constructor(
    readonly dimensions: Dimensions,
    readonly assetManager: AssetManager,
  ) {}

  /** What is built later lies above what is built earlier. */
  initializePixi(scene: Container): void {
    const parts = [this.assetManager, this.dimensions, scene] as const;
    this.rewind = new Rewind(...parts);
    this.confirmRewind = new ConfirmRewind(...parts);
    this.endScreen = new EndScreen(...parts);
    this.confirmQuit = new ConfirmQuit(...parts);
    this.confirmDrop = new ConfirmDrop(...parts);
    this.confirmDie = new ConfirmDie(...parts);
    this.confirmFirstPlay = new ConfirmFirstPlay(...parts);
  }

  activateRewind(totalCount: number, streaks: CurrentStreaks | null, killDesc: string): void {
    this.rewind.activateRewind(totalCount, streaks, killDesc);
  }

  hideRewind(): void {
    this.rewind.hide();
  }

  activateConfirmRewind(rewindType: string): void {
    this.confirmRewind.activateConfirmRewind(rewindType);
  }

  hideConfirmRewind(): void {
    this.confirmRewind.hide();
  }

  activateConfirmQuit(replayOnly: boolean, score: number): void {
    this.confirmQuit.activateConfirmQuit(replayOnly, score);
  }

  abortQuit(): void {
    this.confirmQuit.hide();
  }

  activateConfirmDrop(dropItem: string, water: boolean, floorItem?: string, questFloorItem?: boolean): void {
    this.confirmDrop.activateConfirmDrop(dropItem, water, floorItem, questFloorItem);
  }

  abortDrop(): void {
    this.confirmDrop.hide();
  }

  activateConfirmDie(): void {
    this.confirmDie.activateConfirmDie();
  }

  activateConfirmFirstPlay(): void {
    this.confirmFirstPlay.activateConfirmFirstPlay();
  }

  activateEndScreen(state: EndScreenState): void {
    this.endScreen.activateEndScreen(state);
  }

  closeGameMenus(): void {
    this.abortQuit();
    this.abortDrop();
  }

  /** Whether the end screen or one of the two rewind dialogs shows. */
  isGameEndActive(): boolean {
    return [this.endScreen, this.rewind, this.confirmRewind].some((dialog) => dialog.isActive());
  }

  gameMenuOpen(): boolean {
    const { confirmRewind, confirmDrop, rewind, confirmQuit } = this;
    return [confirmRewind, confirmDrop, rewind, confirmQuit].some((dialog) => dialog.isActive());
  }

  /** The dialogs hear no keys but the back key. */
  userSignalRelease(): void {}

  /** Each dialog has one answer that the back key gives. The end screen takes the key and stays. */
  handleBackPress(): boolean {
    const answers: [dialog: { isActive(): boolean }, answer: () => void][] = [
      [this.confirmQuit, () => post("abortQuit")],
      [this.confirmRewind, () => this.confirmRewind.pressCancel()],
      [this.confirmDrop, () => this.confirmDrop.pressCancel()],
      [this.confirmDie, () => this.confirmDie.pressQuit()],
      [this.rewind, () => this.rewind.pressContinue()],
      [this.confirmFirstPlay, () => this.confirmFirstPlay.pressPlay()],
      [this.endScreen, () => {}],
    ];
    const open = answers.find(([dialog]) => dialog.isActive());
    open?.[1]();
    return !!open;
  }

  /** The dialogs go with the scene. */
  destroy(): void {}
}
