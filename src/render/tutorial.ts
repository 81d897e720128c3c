import { Container } from "pixi.js";
import type { PointerAnchor } from "../data/texts/rows";
import { unbuilt } from "../logic/core/result";
import type { MiniTutorial, SpeechBubble } from "../logic/log/hints";
import type { AssetManager } from "./assetManager";
import type { Dimensions } from "./layout";

/** Hints in small boxes, what souls say, and bouncing pointers. */
export class Tutorial {
  readonly tutorial = new Container();

  constructor(
    readonly assetManager: AssetManager,
    readonly dimensions: Dimensions,
    readonly scene: Container,
  ) {
    scene.addChild(this.tutorial);
  }

  initialize(): void {}

  /** Answers where the hostess goes, in game units from the window's corner. */
  activate(
    mini: MiniTutorial | SpeechBubble,
    hostessWidth?: number,
    hostessHeight?: number,
  ): { x: number; y: number } {
    unbuilt("Tutorial.activate");
  }

  extraPointers(pointers: PointerAnchor[]): void {
    unbuilt("Tutorial.extraPointers");
  }

  bouncePointers(): void {
    unbuilt("Tutorial.bouncePointers");
  }

  onPress(): void {
    unbuilt("Tutorial.onPress");
  }

  userSignalRelease(): void {
    unbuilt("Tutorial.userSignalRelease");
  }

  /** Shows the whole text at once. */
  flash(): void {
    unbuilt("Tutorial.flash");
  }

  isUnread(): boolean {
    return false;
  }

  showingSpeech(): boolean {
    return false;
  }

  showingNonSpeech(): boolean {
    return false;
  }

  unclosedSpeech(): boolean {
    return false;
  }

  isActive(): boolean {
    return false;
  }

  hide(): void {
    unbuilt("Tutorial.hide");
  }

  destroy(): void {
    unbuilt("Tutorial.destroy");
  }
}
