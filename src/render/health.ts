import { Container, type Sprite } from "pixi.js";
import type { CutsceneRow } from "../data/texts/rows";
import { unbuilt } from "../logic/core/result";
import type { HealthUpdate, SoulStatus } from "../logic/log/status";
import type { AssetManager } from "./assetManager";
import type { Dimensions } from "./layout";

/** The row of hearts, strengths and ailments above the map. */
export class PixiHealth {
  readonly healthBar = new Container();
  readonly heartHalves: Sprite[] = [];

  constructor(
    readonly assetManager: AssetManager,
    readonly dimensions: Dimensions,
  ) {}

  initialize(scene: Container): void {
    scene.addChild(this.healthBar);
  }

  /** Without a record the bar is empty. `compress` is for the bar's own second and third try. */
  setHealth(healthUpdate?: Partial<HealthUpdate> | SoulStatus | null, compress = 0): void {
    unbuilt("PixiHealth.setHealth");
  }

  flashHearts(): void {
    unbuilt("PixiHealth.flashHearts");
  }

  stopFlash(): void {
    unbuilt("PixiHealth.stopFlash");
  }

  onTapThing(icon: number): void {
    unbuilt("PixiHealth.onTapThing");
  }

  onReleaseThing(icon: number): void {
    unbuilt("PixiHealth.onReleaseThing");
  }

  getCutscene(icon: number): CutsceneRow | undefined {
    unbuilt("PixiHealth.getCutscene");
  }

  destroy(): void {
    unbuilt("PixiHealth.destroy");
  }
}
