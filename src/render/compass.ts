import type { Container } from "pixi.js";
import type { Pos } from "../logic/core/pos";
import { unbuilt } from "../logic/core/result";
import type { CompassDisplay } from "../logic/world/compass";
import type { AssetManager } from "./assetManager";
import type { Dimensions } from "./layout";

/** Arrows at the border of the map towards far targets, and rings on near ones. */
export class PixiCompass {
  pause = 0;
  /** 1 until the arrows have come to rest after a pause began. */
  newPause = 0;

  constructor(
    readonly assetManager: AssetManager,
    readonly dimensions: Dimensions,
  ) {}

  initialize(scene: Container): void {}

  /** Replaces all that is shown. */
  updateCompassKey(compassInput: CompassDisplay, posFrom: Pos): void {
    unbuilt("PixiCompass.updateCompassKey");
  }

  /** Removes the rings, and unless `interiorOnly` the arrows too. */
  clear(interiorOnly?: boolean): void {
    unbuilt("PixiCompass.clear");
  }

  /** Keeps the rings over their cells while the map moves. */
  moveInterior(x: number, y: number): void {
    unbuilt("PixiCompass.moveInterior");
  }

  bounceCompasses(): void {
    unbuilt("PixiCompass.bounceCompasses");
  }

  pauseUp(): void {
    this.pause++;
    this.newPause = 1;
  }

  pauseDown(): void {
    this.pause--;
  }

  resetPause(): void {
    this.pause = 0;
  }

  destroy(): void {
    unbuilt("PixiCompass.destroy");
  }
}
