import { Container } from "pixi.js";
import { unbuilt } from "../logic/core/result";
import type { AssetManager } from "./assetManager";
import type { Dimensions } from "./layout";

/** One soap bubble with its beast. Its owner gives it more fields. */
export class Bubble extends Container {}

/** Soap bubbles with beasts in them, which drift through the margin of tall screens. */
export class Bubbles {
  readonly bubbles = new Container();
  pause = 0;

  constructor(
    readonly assetManager: AssetManager,
    readonly dimensions: Dimensions,
    readonly scene: Container,
  ) {
    scene.addChild(this.bubbles);
  }

  setBeastPool(beastPool: string[]): void {
    unbuilt("Bubbles.setBeastPool");
  }

  startBubbles(): void {
    unbuilt("Bubbles.startBubbles");
  }

  startTimers(): void {
    unbuilt("Bubbles.startTimers");
  }

  clearTimers(): void {
    unbuilt("Bubbles.clearTimers");
  }

  show(): void {
    unbuilt("Bubbles.show");
  }

  hide(): void {
    unbuilt("Bubbles.hide");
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

  removeBubbles(): void {
    unbuilt("Bubbles.removeBubbles");
  }

  removeBubble(bubble: Bubble): void {
    unbuilt("Bubbles.removeBubble");
  }

  addBubble(): void {
    unbuilt("Bubbles.addBubble");
  }

  gapGrabBag(): boolean {
    unbuilt("Bubbles.gapGrabBag");
  }

  animateBubbles(): void {
    unbuilt("Bubbles.animateBubbles");
  }

  animateBubble(bubble: Bubble): void {
    unbuilt("Bubbles.animateBubble");
  }

  animatePoppedBubble(bubble: Bubble): void {
    unbuilt("Bubbles.animatePoppedBubble");
  }

  animateStates(): void {
    unbuilt("Bubbles.animateStates");
  }

  animateState(bubble: Bubble): void {
    unbuilt("Bubbles.animateState");
  }

  onPopBubble(bubble: Bubble): void {
    unbuilt("Bubbles.onPopBubble");
  }

  destroy(): void {
    unbuilt("Bubbles.destroy");
  }
}
