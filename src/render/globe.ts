import { Container, type FederatedPointerEvent } from "pixi.js";
import { unbuilt } from "../logic/core/result";
import type { WorldMapRecord } from "../logic/log/views";
import type { AssetManager } from "./assetManager";
import type { Dimensions } from "./layout";

/** The map of all that the hero has seen. */
export class Globe {
  readonly globe = new Container();

  constructor(
    readonly assetManager: AssetManager,
    readonly dimensions: Dimensions,
    readonly scene: Container,
  ) {
    scene.addChild(this.globe);
  }

  initialize(): void {}

  activateGlobe(worldMapData: WorldMapRecord, recenter: boolean, recenterIcon: string): void {
    unbuilt("Globe.activateGlobe");
  }

  hide(): void {
    unbuilt("Globe.hide");
  }

  isActive(): boolean {
    return false;
  }

  changeMapBoxOffset(xDelta: number, yDelta: number): void {
    unbuilt("Globe.changeMapBoxOffset");
  }

  movement(event: FederatedPointerEvent): void {
    unbuilt("Globe.movement");
  }

  mouseDown(): void {
    unbuilt("Globe.mouseDown");
  }

  mouseUp(): void {
    unbuilt("Globe.mouseUp");
  }

  setLatch(): void {
    unbuilt("Globe.setLatch");
  }

  unsetLatch(): void {
    unbuilt("Globe.unsetLatch");
  }

  pressContinue(): void {
    unbuilt("Globe.pressContinue");
  }

  getScale(): number {
    unbuilt("Globe.getScale");
  }

  getCompassWidth(): number {
    unbuilt("Globe.getCompassWidth");
  }

  destroy(): void {
    unbuilt("Globe.destroy");
  }
}
