import { Container, Graphics, Text } from "pixi.js";
import { infobarStoryPopup, infoSlotPopups } from "../data/texts/popups";
import { post } from "../events";
import { globals } from "../globals";
import { colour_black, colour_white } from "../logic/core/constants";
import type { AssetManager } from "./assetManager";
import { clickable } from "./hold";
import { DIVIDER, type Dimensions, margins, TOTAL_HEIGHT, TOTAL_WIDTH } from "./layout";
import { pixelFont } from "./menu/kit";
import { Pausable } from "./pause";
import { repeat } from "./rhythm";

type Value = number | string;

/** Smallest margin that has room for the bar, in game units. */
const minMargin = 85;
const clockTick = 1000;
const sliderTick = 50;
/** How far a new value moves in one tick, in window pixels. */
const rollStep = 4;

/** One of the three values in the bar. A new value slides in from above and pushes the old one out. */
interface Readout {
  info: Text;
  infoTransition: Text;
  shown?: Value;
  desired?: Value;
}

/** Shows score, moves and time in the margin below the game. All sizes are in window pixels. */
export class Infobar extends Pausable {
  readonly bar = new Container({ visible: false });
  private readonly slots: Readout[];
  /** Mask that shows only one line of text, so that the values slide into and out of sight. */
  private readonly infoMask = new Graphics();
  private startTime?: number | null;
  private timers: (() => void)[] = [];

  constructor(
    readonly assetManager: AssetManager,
    readonly dimensions: Dimensions,
    readonly scene: Container,
  ) {
    super();
    const { WIDTH_OFFSET, HEIGHT_OFFSET, MULTIPLIER } = dimensions;
    this.bar.position.set(
      WIDTH_OFFSET * MULTIPLIER,
      (HEIGHT_OFFSET + TOTAL_HEIGHT + DIVIDER) * MULTIPLIER - (globals.global_web ? 3 * DIVIDER : 0),
    );
    this.slots = infoSlotPopups.map((_, index) => ({
      info: this.makeText(index, () => true),
      infoTransition: this.makeText(index, () => !this.pause),
    }));
    this.bar.addChild(this.infoMask);
    this.bar.mask = this.infoMask;
    scene.addChild(this.bar);
  }

  get active(): boolean {
    return margins(this.dimensions).above >= minMargin;
  }

  private makeText(index: number, open: () => boolean): Text {
    const { MULTIPLIER } = this.dimensions;
    const text = new Text({
      visible: false,
      style: {
        fontFamily: pixelFont,
        fontWeight: "bold",
        fontSize: 22 * MULTIPLIER,
        letterSpacing: 2 * MULTIPLIER,
        fill: colour_black,
        stroke: { color: colour_white, width: 2 * MULTIPLIER },
      },
    });
    clickable(text);
    text.on("pointerup", (event) => {
      if (!open()) return;
      event.stopPropagation();
      post("showPopup", globals.global_storymode ? infobarStoryPopup : infoSlotPopups[index]);
    });
    this.bar.addChild(text);
    return text;
  }

  /** Sets the start of the game's clock. Without a time, the clock doesn't run. */
  setStartTime(startTime?: number | null): void {
    this.startTime = startTime;
  }

  /**
   * Sets one of the three values: 0 for the score, 1 for the number of moves (or a text in story mode), 2 for the
   * current time (or the game's duration, if the clock has no start) in milliseconds.
   */
  setInfo(index: number, value: Value): void {
    const slot = this.slots[index];
    slot.desired = value;
    if (slot.shown === undefined) this.check();
  }

  getDisplayText(index: number, value: Value): string {
    if (index < 2) return `${value}`;
    const seconds = Math.max(0, Math.floor((Number(value) - (this.startTime ?? 0)) / 1000));
    if (seconds < 600) return `${Math.floor(seconds / 60)}:${`${seconds % 60}`.padStart(2, "0")}`;
    if (seconds < 3600) return `${Math.floor(seconds / 60)}m`;
    if (seconds < 86400) return `${Math.floor(seconds / 3600)}h`;
    return seconds < 172800 ? "A day" : "Days";
  }

  getXPos(index: number, textWidth: number): number {
    const { MULTIPLIER } = this.dimensions;
    if (index === 1) return (TOTAL_WIDTH * MULTIPLIER - textWidth) / 2;
    return (index ? 240 : 20) * MULTIPLIER;
  }

  /**
   * Shows the first values immediately, and makes changed values slide in. If a value changes during its slide, the
   * newest value appears at the end of the slide.
   */
  private check(): void {
    if (!this.active) return;
    this.slots.forEach((slot, index) => {
      const { shown, desired, infoTransition } = slot;
      if (desired === undefined) return;
      if (shown === undefined) {
        this.settle(slot, index);
      } else if (
        !infoTransition.visible &&
        this.getDisplayText(index, shown) !== this.getDisplayText(index, desired)
      ) {
        this.write(infoTransition, index, desired);
        infoTransition.y -= infoTransition.height;
      }
    });
  }

  /** Shows the newest value at its final position. */
  private settle(slot: Readout, index: number): void {
    const { info, infoTransition, desired } = slot;
    if (desired === undefined) return;
    infoTransition.visible = false;
    slot.shown = desired;
    this.write(info, index, desired);
    const width = TOTAL_WIDTH * this.dimensions.MULTIPLIER;
    this.infoMask
      .clear()
      .rect(-width, info.y, 3 * width, info.height)
      .fill(0xffffff);
  }

  private write(text: Text, index: number, value: Value): void {
    text.text = this.getDisplayText(index, value);
    text.position.set(this.getXPos(index, text.width), this.restingY(text));
    text.visible = true;
  }

  /** Returns the vertical position at which a text is centred in the margin. */
  private restingY(text: Text): number {
    return (margins(this.dimensions).above * this.dimensions.MULTIPLIER - text.height) / 2;
  }

  private slide(): void {
    if (this.pause) return;
    this.slots.forEach((slot, index) => {
      const { info, infoTransition } = slot;
      if (!infoTransition.visible) return;
      info.y += rollStep;
      infoTransition.y += rollStep;
      if (infoTransition.y >= this.restingY(infoTransition)) this.settle(slot, index);
    });
    this.check();
  }

  /** Updates the time, but only every five seconds. */
  private updateTime(): void {
    if (this.pause || this.startTime == null) return;
    const now = Date.now();
    if (Math.floor((now - this.startTime) / 1000) % 5 === 0) this.setInfo(2, now);
  }

  show(): void {
    this.bar.visible = true;
    this.pause = 0;
    this.clearTimers();
    this.timers = [repeat(clockTick, () => this.updateTime()), repeat(sliderTick, () => this.slide())];
  }

  /** Hides the bar and forgets its values, so that the next values are shown without sliding. */
  hide(): void {
    this.bar.visible = false;
    this.pause = 0;
    this.clearTimers();
    for (const slot of this.slots) slot.desired = undefined;
    this.fit();
  }

  /** Shows the values again after the window's size has changed. */
  fit(): void {
    for (const slot of this.slots) {
      slot.shown = undefined;
      slot.info.visible = slot.infoTransition.visible = false;
    }
    this.check();
  }

  private clearTimers(): void {
    for (const end of this.timers.splice(0)) end();
  }

  destroy(): void {
    this.clearTimers();
    this.bar.destroy({ children: true });
  }
}
