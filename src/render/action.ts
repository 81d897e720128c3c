import type { Container } from "pixi.js";
import { unbuilt } from "../logic/core/result";
import type { ActionEntry, PickupView } from "../logic/log/hud";
import type { AssetManager } from "./assetManager";
import type { Dimensions } from "./layout";

/** The held item that taking the floor item would cost. */
export interface DropView {
  icon: string;
  category: string;
  back?: string | null;
}

/** The ring of actions around the hero. */
export class Action {
  /** Most action icons; behind them stand the pickup and the drop slot. */
  static readonly maxActions = 11;
  static readonly additionalItemIcons = 2;
  /** What the icon between hero and pickup slot reports as its index. */
  static readonly swapIndex = 666;

  constructor(
    readonly assetManager: AssetManager,
    readonly dimensions: Dimensions,
  ) {}

  initialize(scene: Container): void {}

  activateAction(
    actions: ActionEntry[],
    pickup?: PickupView | null,
    drop?: DropView | null,
    target?: string | null,
  ): void {
    unbuilt("Action.activateAction");
  }

  hide(): void {
    unbuilt("Action.hide");
  }

  isActive(): boolean {
    return false;
  }

  onActionTap(index: number): void {
    unbuilt("Action.onActionTap");
  }

  onActionRelease(index: number): void {
    unbuilt("Action.onActionRelease");
  }

  onBackTap(): void {
    unbuilt("Action.onBackTap");
  }

  onBackRelease(): void {
    unbuilt("Action.onBackRelease");
  }

  animateGlimmer(): void {
    unbuilt("Action.animateGlimmer");
  }

  destroy(): void {
    unbuilt("Action.destroy");
  }
}
