import { Container, type Graphics, Sprite } from "pixi.js";
import { askHelp, post } from "../events";
import { clientAudio } from "../logic/core/sound";
import type { ActionEntry, PickupView } from "../logic/log/hud";
import {
  ACTION_centerPos,
  ACTION_dropPos,
  ACTION_iconPos,
  ACTION_iconPosAlt,
  type Corner,
} from "./actionPositions";
import type { AssetManager } from "./assetManager";
import { clickable, Hold } from "./hold";
import { COMPASS_BORDER_WIDTH, DIVIDER, type Dimensions, HUD_HEIGHT } from "./layout";
import { shade } from "./shade";

/** The held item that the hero would have to drop to take the item on the ground. */
export interface DropView {
  icon: string;
  category: string;
  back?: string | null;
}

/** Size of one unit of the action ring, in game units. */
const ringScale = 1.5;
const iconWidth = 32;
const backingWidth = 40;
const glimmerTick = 50;
/** Number of ticks from the start of one glimmer to the start of the next. */
const glimmerCycle = 80;
/** Number of steps in a glimmer. */
const glimmerLength = 11;
const glimmering = new Set(["gold_ring", "green_ring"]);

/** The ring of action buttons around the hero, an item or a creature. */
export class Action {
  /** The largest number of action icons. The pickup slot and the drop slot have the next two indexes. */
  static readonly maxActions = 11;
  static readonly additionalItemIcons = 2;
  /** Index of the icon between the hero and the pickup slot. */
  static readonly swapIndex = 666;
  private static readonly pickupIndex = Action.maxActions;
  private static readonly dropIndex = Action.maxActions + 1;

  private actions: ActionEntry[] = [];
  private pickup?: PickupView | null;
  private drop?: DropView | null;
  private target?: string | null;
  private active = false;

  private readonly actionCanvas: Graphics;
  private readonly action = new Container({ visible: false, scale: ringScale });
  private readonly centerIcon: Sprite;
  private readonly actionIconBacks: Sprite[] = [];
  private readonly actionIcons: Sprite[] = [];
  private animateBacks: [back: Sprite, ring: string][] = [];
  private animateStep = 0;
  private glimmerTimer?: ReturnType<typeof setInterval>;
  private readonly holdEvent = new Hold();

  constructor(
    readonly assetManager: AssetManager,
    readonly dimensions: Dimensions,
  ) {
    this.actionCanvas = shade(0.65);
    this.centerIcon = this.makeSprite(Action.swapIndex);
    for (let index = 0; index < Action.maxActions + Action.additionalItemIcons; index++) {
      this.actionIconBacks.push(this.makeSprite(index));
      this.actionIcons.push(this.makeSprite(index));
    }
  }

  private makeSprite(index: number): Sprite {
    const sprite = new Sprite();
    clickable(sprite);
    sprite.on("pointerdown", () => this.onActionTap(index));
    sprite.on("pointerup", () => this.onActionRelease(index));
    return sprite;
  }

  initialize(scene: Container): void {
    const { WIDTH_OFFSET, HEIGHT_OFFSET } = this.dimensions;
    const { action, actionCanvas, centerIcon } = this;
    actionCanvas.visible = false;
    actionCanvas.eventMode = "static";
    actionCanvas.on("pointerup", () => this.onBackRelease());
    action.addChild(centerIcon, ...this.actionIconBacks, ...this.actionIcons);
    action.position.set(
      WIDTH_OFFSET + COMPASS_BORDER_WIDTH + 9,
      HEIGHT_OFFSET + HUD_HEIGHT + DIVIDER + COMPASS_BORDER_WIDTH - 20,
    );
    scene.addChild(actionCanvas, action);
  }

  activateAction(
    actions: ActionEntry[],
    pickup?: PickupView | null,
    drop?: DropView | null,
    target?: string | null,
  ): void {
    clientAudio.playSound("next");
    this.active = this.action.visible = this.actionCanvas.visible = true;
    this.actions = actions;
    this.pickup = pickup;
    this.drop = drop;
    this.target = target;
    this.animateBacks = [];
    this.animateStep = -20;
    for (const sprite of [this.centerIcon, ...this.actionIcons, ...this.actionIconBacks]) {
      sprite.visible = false;
    }

    const corners = (pickup ? ACTION_iconPosAlt : ACTION_iconPos)[
      Math.min(actions.length, Action.maxActions)
    ];
    const pointers = corners.flatMap(([x, y], index) => {
      const { icon, back } = actions[index];
      this.fillSlot(index, [x, y], icon, back || "grey_ring");
      // At the start of the story, the controller shows a pointer below the stairs icon.
      const below = { orient: 1, x: ringScale * (x + 16), y: ringScale * (y + 48) };
      return icon === "exitStairs" ? [below] : [];
    });
    post("pointersEvent", { pointers });

    if (pickup) {
      const { icon, nopickup, back = "green_ring" } = pickup;
      this.fillSlot(Action.pickupIndex, ACTION_centerPos, icon, back);
      this.showCenter(nopickup ? "sad" : "take_action");
    }
    if (drop) {
      const { icon, back = "blue_ring" } = drop;
      this.fillSlot(Action.dropIndex, ACTION_dropPos, icon, back);
      this.showCenter("take_action");
    }
    clearInterval(this.glimmerTimer);
    this.glimmerTimer = setInterval(() => this.animateGlimmer(), glimmerTick);
  }

  private fillSlot(index: number, [x, y]: Corner, icon: string, back?: string | null): void {
    this.draw(this.actionIcons[index], icon, [x, y], iconWidth);
    if (!back) return;
    const backing = this.actionIconBacks[index];
    this.draw(backing, back, [x - 4, y - 4], backingWidth);
    if (glimmering.has(back)) this.animateBacks.push([backing, back]);
  }

  private showCenter(icon: string): void {
    this.draw(this.centerIcon, icon, [ACTION_centerPos[0] + 1, ACTION_centerPos[1] - 40], iconWidth);
  }

  private draw(sprite: Sprite, asset: string, [x, y]: Corner, side: number): void {
    sprite.visible = true;
    sprite.texture = this.assetManager.getTexture(asset);
    sprite.setSize(side);
    sprite.position.set(x, y);
  }

  hide(): void {
    this.active = this.action.visible = this.actionCanvas.visible = false;
    this.animateBacks = [];
    clearInterval(this.glimmerTimer);
    this.holdEvent.cancel();
  }

  isActive(): boolean {
    return this.active;
  }

  onActionTap(index: number): void {
    if (!this.active) return;
    this.holdEvent.cancel();
    this.holdEvent.press(() => this.hold(index));
  }

  /**
   * Asks for help about an icon that the player holds down. If taking the item means dropping another one, the icon
   * in the middle explains the exchange.
   */
  private hold(index: number): void {
    const { drop, pickup, target } = this;
    if (index === Action.swapIndex && drop) {
      askHelp({ cutkey: pickup?.nopickup ? "nopickup" : "help_swap_category_items" });
    } else if (index === Action.dropIndex) {
      post("takeAction_hold", { action: drop?.category });
    } else if (index >= Action.pickupIndex) {
      post("takeAction_hold", { action: "pickup", target });
    } else {
      const entry = this.actions[index];
      post("takeAction_hold", { action: entry.action, target: entry.target || target });
    }
  }

  /**
   * Runs the action of an icon that was tapped. If both the ring and the icon have a target, the ring's target is
   * used. In `hold` it is the other way round.
   */
  onActionRelease(index: number): void {
    if (!this.active) return;
    this.holdEvent.cancel();
    const entry: ActionEntry | undefined = this.actions[index];
    const onFloorItem = index === Action.pickupIndex || index === Action.swapIndex;
    if (onFloorItem && this.pickup?.nopickup) {
      askHelp({ cutkey: "nopickup" });
      return;
    }
    const target = this.target || entry?.target;
    // Close the ring first, because the action may open another ring.
    post("closeAction");
    post("takeAction", { action: index >= Action.pickupIndex ? "pickup" : entry?.action, target });
  }

  onBackRelease(): void {
    if (this.active) post("closeAction");
  }

  /**
   * Shows the next state of the glimmering buttons. The last step has no picture of its own, so it shows the buttons
   * at rest.
   */
  animateGlimmer(): void {
    if (!this.animateBacks.length) return;
    this.animateStep = (this.animateStep + 1) % glimmerCycle;
    if (this.animateStep < 1 || this.animateStep > glimmerLength) return;
    for (const [back, ring] of this.animateBacks) {
      back.texture = this.assetManager.getTexture(ring, `glimmer_${this.animateStep}`);
    }
  }

  destroy(): void {
    this.hide();
    this.action.destroy({ children: true });
    this.actionCanvas.destroy();
  }
}
