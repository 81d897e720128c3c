import type { Container } from "pixi.js";
import { unbuilt } from "../logic/core/result";
import type { CutsceneRecord } from "../logic/log/cutscenes";
import type { AssetManager } from "./assetManager";
import type { Dimensions } from "./layout";

/** The panel in which scenes are told, with portraits, thoughts and typed text. */
export class Cutscene {
  constructor(
    readonly assetManager: AssetManager,
    readonly dimensions: Dimensions,
  ) {}

  /** Adds the click catcher, the backdrop and the panel, in this order. */
  initialize(scene: Container): void {}

  /** Prepares the panel, which shows with the next `show`. */
  activateCutscene(state: CutsceneRecord, dim: boolean): void {
    unbuilt("Cutscene.activateCutscene");
  }

  show(): void {
    unbuilt("Cutscene.show");
  }

  /** One step of the typing, with the seconds since the last frame. */
  animateScenes(delta: number): void {
    unbuilt("Cutscene.animateScenes");
  }

  isActive(): boolean {
    return false;
  }

  closeCutscene(): void {
    unbuilt("Cutscene.closeCutscene");
  }

  userSignalPress(): void {
    unbuilt("Cutscene.userSignalPress");
  }

  userSignalRelease(): void {
    unbuilt("Cutscene.userSignalRelease");
  }

  destroy(): void {
    unbuilt("Cutscene.destroy");
  }
}
