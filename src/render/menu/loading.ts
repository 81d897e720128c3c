import type { Container } from "pixi.js";
import type { AssetManager } from "../assetManager";
import type { Dimensions } from "../layout";
import { openScreens } from "../openScreens";
import { Screen } from "./screen";

/** A panel to wait under, over the board or the whole window. */
export class Loading extends Screen {
  constructor(
    assetManager: AssetManager,
    readonly dimensions: Dimensions,
    scene: Container,
  ) {
    const { MULTIPLIER, SCENE_WIDTH, WINDOW_WIDTH } = dimensions;
    super(assetManager, scene, MULTIPLIER, WINDOW_WIDTH, SCENE_WIDTH);
  }

  activateLoading(text?: string, large?: boolean, minShowTime?: boolean): void {}

  protected initialize(): void {}

  /** Under it the player may still leave. */
  protected override open(): void {
    super.open();
    openScreens.delete(this);
  }
}
