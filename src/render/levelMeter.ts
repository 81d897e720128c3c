import type { Container } from "pixi.js";
import { unbuilt } from "../logic/core/result";
import type { AssetManager } from "./assetManager";
import type { Dimensions } from "./layout";

/** The hero's level over its bar of experience, and the button of the world map. */
export class PixiLevelMeter {
  constructor(
    readonly assetManager: AssetManager,
    readonly dimensions: Dimensions,
  ) {}

  initialize(scene: Container): void {}

  /** Without values the meter is hidden. */
  updateLevelMeter(completion?: number, level?: number): void {
    unbuilt("PixiLevelMeter.updateLevelMeter");
  }

  getTextX(level: number): number {
    unbuilt("PixiLevelMeter.getTextX");
  }

  onTapThing(thing: "levelmeter" | "globe"): void {
    unbuilt("PixiLevelMeter.onTapThing");
  }

  onReleaseThing(thing: "levelmeter" | "globe"): void {
    unbuilt("PixiLevelMeter.onReleaseThing");
  }

  destroy(): void {
    unbuilt("PixiLevelMeter.destroy");
  }
}
