import { Container } from "pixi.js";
import { unbuilt } from "../logic/core/result";
import type { AssetManager } from "./assetManager";
import type { Dimensions } from "./layout";

/** Two drifting bands in the margins above and below the game frame. */
export class Edgebar {
  readonly bands = new Container();
  pause = 0;

  constructor(
    readonly assetManager: AssetManager,
    readonly dimensions: Dimensions,
    readonly scene: Container,
  ) {
    scene.addChild(this.bands);
  }

  startTimers(): void {
    unbuilt("Edgebar.startTimers");
  }

  clearTimers(): void {
    unbuilt("Edgebar.clearTimers");
  }

  removeEdgebar(): void {
    unbuilt("Edgebar.removeEdgebar");
  }

  show(): void {
    unbuilt("Edgebar.show");
  }

  hide(): void {
    unbuilt("Edgebar.hide");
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
    unbuilt("Edgebar.destroy");
  }
}
