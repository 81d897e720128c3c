import { Container } from "pixi.js";
import { unbuilt } from "../logic/core/result";
import type { AssetManager } from "./assetManager";
import type { Dimensions } from "./layout";

/** Score, moves and time in the margin below the game frame. */
export class Infobar {
  readonly bar = new Container();
  pause = 0;

  constructor(
    readonly assetManager: AssetManager,
    readonly dimensions: Dimensions,
    readonly scene: Container,
  ) {
    scene.addChild(this.bar);
  }

  /** None in story mode, which has no clock. */
  setStartTime(startTime?: number | null): void {
    unbuilt("Infobar.setStartTime");
  }

  /** Slot 0 the score, 1 the moves or the story's text, 2 the time in milliseconds. */
  setInfo(index: number, value: number | string): void {
    unbuilt("Infobar.setInfo");
  }

  getDisplayText(index: number, value: number | string): string {
    unbuilt("Infobar.getDisplayText");
  }

  getXPos(index: number, textWidth: number): number {
    unbuilt("Infobar.getXPos");
  }

  show(): void {
    unbuilt("Infobar.show");
  }

  hide(): void {
    unbuilt("Infobar.hide");
  }

  pauseUp(): void {
    this.pause++;
  }

  pauseDown(): void {
    this.pause--;
  }

  resetPause(): void {
    this.pause = 0;
  }

  destroy(): void {
    unbuilt("Infobar.destroy");
  }
}
