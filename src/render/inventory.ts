import type { Container } from "pixi.js";
import { unbuilt } from "../logic/core/result";
import type { InventoryView, Slot } from "../logic/log/hud";
import type { AssetManager } from "./assetManager";
import type { Dimensions } from "./layout";

/** The six slots below the map, and the carousel of actions at their end. */
export class PixiInventory {
  /** Above 0 the carousel rests. */
  pause = 0;

  constructor(
    readonly assetManager: AssetManager,
    readonly dimensions: Dimensions,
  ) {}

  initialize(scene: Container): void {}

  setInventory(
    itemsInOrder: InventoryView["items"],
    backlights: InventoryView["backlights"],
    highlights?: InventoryView["highlights"],
    icons?: string[],
  ): void {
    unbuilt("PixiInventory.setInventory");
  }

  /** One tick of the carousel. */
  updateLevelMeterIcon(): void {
    unbuilt("PixiInventory.updateLevelMeterIcon");
  }

  getIconState(icon: string): string | undefined {
    unbuilt("PixiInventory.getIconState");
  }

  clearActionMenu(): void {
    unbuilt("PixiInventory.clearActionMenu");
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

  onTapThing(category: Slot | "actionMenu"): void {
    unbuilt("PixiInventory.onTapThing");
  }

  onReleaseThing(category: Slot | "actionMenu"): void {
    unbuilt("PixiInventory.onReleaseThing");
  }

  destroy(): void {
    unbuilt("PixiInventory.destroy");
  }
}
