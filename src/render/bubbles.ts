import { Container, Sprite } from "pixi.js";
import { atlas } from "../assets";
import { creatures } from "../data/creatures";
import { note } from "../logic/core/console";
import { rowOf } from "../logic/core/names";
import { arrayRandExternal } from "../logic/core/random";
import type { AssetManager } from "./assetManager";
import { clickable } from "./hold";
import { type Dimensions, margins, TOTAL_HEIGHT, TOTAL_WIDTH } from "./layout";
import { Pausable } from "./pause";
import { repeat } from "./rhythm";

const spawnTick = 22500;
const moveTick = 50;
const frameTick = 100;
/** Ticks of movement, less one, for which one more bubble may come. */
const allowancePeriod = 450;
/** The lowest margin, in game units, that gets bubbles. */
const lowestMargin = 85;
/** A bubble and its beast, in game units. */
const bubbleSide = 76;
const beastSide = 48;

type Kind = "1" | "2" | "rb";

/** One soap bubble with its beast. */
export class Bubble extends Container {
  readonly back = new Sprite();
  readonly beast = new Sprite();
  readonly front = new Sprite();
  /** Where it floats. It is shown there a little later. */
  readonly at = { x: 0, y: 0 };
  xCounter = 0;
  bobCounter = 0;
  /** How deep it has sunk. After the pop it counts ticks. */
  yCounter = 0;
  /** 1 sinking, -1 rising. After the pop the ticks of the fall or flight. */
  yDive = 0;
  /** The frame of the shimmer. */
  bubbleCounter = Math.floor(Math.random() * 5);
  bubbleStateIndex = 0;
  /** 1 while the beast hangs in the air, 2 when it falls or flies. */
  popped: 0 | 1 | 2 = 0;

  constructor(
    readonly kind: Kind,
    readonly image: string,
    /** The beast's frames; none for a popped one that can't fly. */
    public bubbleStates: string[] | undefined,
  ) {
    super();
    this.addChild(this.back, this.beast, this.front);
  }
}

/** Soap bubbles with beasts in them, which drift through the margin of tall screens. Chance here is never the game's. */
export class Bubbles extends Pausable {
  readonly bubbles = new Container<Bubble>({ visible: false });
  private beastPool?: string[];
  /** How many bubbles may still come. Only time in which bubbles move earns one. */
  private spawnAllowance = 0;
  private animationCounter?: number;
  /** Those afloat after the last movement. */
  private bubbleCount = 0;
  private grabBag: number[] = [];
  private lastRB = true;
  private lastDull = 0;
  private lastBubbleType?: string;
  private timers: (() => void)[] = [];

  constructor(
    readonly assetManager: AssetManager,
    readonly dimensions: Dimensions,
    readonly scene: Container,
  ) {
    super();
    scene.addChild(this.bubbles);
  }

  private get margin(): number {
    return margins(this.dimensions).above;
  }

  get active(): boolean {
    return this.margin >= lowestMargin;
  }

  /** Top of the band in which they float, in window pixels. */
  private get yBase(): number {
    return (this.margin >= 100 ? 5 : 2) * this.dimensions.MULTIPLIER;
  }

  setBeastPool(beastPool: string[]): void {
    this.beastPool = beastPool;
  }

  startBubbles(): void {
    note("bubble timers start", Date.now());
    this.clearTimers();
    this.addBubble();
    const unpaused = (milliseconds: number, tick: (stroke: number) => void) =>
      repeat(milliseconds, (stroke) => {
        if (!this.pause) tick(stroke);
      });
    this.timers = [
      unpaused(spawnTick, () => this.spawn()),
      unpaused(moveTick, (stroke) => this.move(stroke % 2 === 0)),
      unpaused(frameTick, () => this.animateStates()),
    ];
  }

  private spawn(): void {
    if (!this.spawnAllowance) return;
    this.spawnAllowance--;
    // The bag is drawn from in every case.
    if (this.gapGrabBag() || this.bubbleCount <= 1) this.addBubble();
  }

  private move(shimmering: boolean): void {
    if (this.animationCounter === undefined || this.animationCounter >= allowancePeriod) {
      this.animationCounter = 1;
      this.spawnAllowance++;
    }
    this.animationCounter++;
    this.animateBubbles(shimmering);
  }

  clearTimers(): void {
    for (const end of this.timers.splice(0)) end();
  }

  show(): void {
    this.bubbles.visible = true;
    this.pause = 0;
  }

  /** The bubbles wait, and go on from where they are. */
  hide(): void {
    this.bubbles.visible = false;
    this.pause++;
  }

  removeBubbles(): void {
    this.clearTimers();
    for (const bubble of [...this.bubbles.children]) this.removeBubble(bubble);
  }

  /** Those afloat are gone, and others come where the window has room for them now. */
  fit(): void {
    const { WINDOW_LEFT, WINDOW_TOP } = this.dimensions;
    this.bubbles.position.set(WINDOW_LEFT, WINDOW_TOP);
    for (const bubble of [...this.bubbles.children]) this.removeBubble(bubble);
    if (this.bubbles.visible) this.addBubble();
  }

  removeBubble(bubble: Bubble): void {
    bubble.destroy({ children: true });
  }

  addBubble(): void {
    if (!this.active) return;
    const { MULTIPLIER } = this.dimensions;
    const [image, states] = this.chooseBeast();
    const bubble = new Bubble(this.chooseKind(), image, states);
    const { back, beast, front } = bubble;
    for (const film of [back, front]) {
      film.width = film.height = bubbleSide * MULTIPLIER;
      film.position.set(-bubbleSide * MULTIPLIER, this.yBase);
    }
    beast.width = beast.height = beastSide * MULTIPLIER;
    const inset = (bubbleSide - beastSide) / 2;
    beast.position.set((inset - bubbleSide) * MULTIPLIER, this.yBase + inset * MULTIPLIER);
    this.showFilm(bubble, 0);
    beast.texture = this.assetManager.getTexture(image, states[0]);
    clickable(back);
    back.on("pointerdown", () => this.onPopBubble(bubble));
    back.on("pointerup", () => this.onPopBubble(bubble));
    this.bubbles.addChild(bubble);
  }

  /** A beast's picture and what it does, with three tries not to show the same one twice running. */
  private chooseBeast(): [image: string, states: string[]] {
    let image = "cat";
    let states = ["idle"];
    for (let tries = 0; tries < 3; tries++) {
      const type = arrayRandExternal(this.beastPool ?? []) ?? "cat";
      const row = rowOf(creatures, type);
      image = row?.image ?? arrayRandExternal(row?.imageArray ?? []) ?? type;
      states = ["idle"];
      let title = image;
      if (row?.animations && Math.random() > 0.3) {
        const animation = arrayRandExternal(row.animations);
        const frames = atlas[image]?.states[`${animation}`];
        if (Array.isArray(frames)) states = frames;
        title = `${image}_${animation}`;
      }
      if (title === this.lastBubbleType) continue;
      this.lastBubbleType = title;
      break;
    }
    return [image, states];
  }

  /** One in ten is a rainbow one, never two running. Plain ones come five of a kind. */
  private chooseKind(): Kind {
    const plain = Math.random() > 0.1 || this.lastRB;
    this.lastRB = !plain;
    if (!plain) return "rb";
    return this.lastDull++ % 10 >= 5 ? "1" : "2";
  }

  /** Yes for four of every six draws. */
  gapGrabBag(): boolean {
    if (!this.grabBag.length) this.grabBag = [1, 2, 3, 4, 5, 6];
    return arrayRandExternal(this.grabBag, true)! >= 3;
  }

  /** What floats calmly is moved with its shimmer, so that one drawing does for both. */
  animateBubbles(shimmering = true): void {
    this.bubbleCount = 0;
    for (const bubble of [...this.bubbles.children]) {
      if (bubble.popped) this.animatePoppedBubble(bubble);
      else this.animateBubble(bubble);
      if (!bubble.destroyed && !bubble.popped && (shimmering || bubble.yDive))
        bubble.position.copyFrom(bubble.at);
    }
  }

  /** Drifts to the right, bobs, and now and then sinks or rises. */
  animateBubble(bubble: Bubble): void {
    const { MULTIPLIER } = this.dimensions;
    if (bubble.xCounter++ > 10) {
      bubble.xCounter = 0;
      bubble.at.x += 2 * MULTIPLIER;
      if (bubble.at.x > (TOTAL_WIDTH + bubbleSide) * MULTIPLIER) {
        this.removeBubble(bubble);
        return;
      }
    }
    bubble.at.y = this.yBase + bubble.yCounter + 4 * Math.floor(Math.sin(bubble.bobCounter) * MULTIPLIER);
    if (bubble.yDive) {
      const floor = (this.margin - bubbleSide - 16) * MULTIPLIER - this.yBase;
      if (bubble.yCounter <= 0 || bubble.yCounter >= floor) bubble.yDive = 0;
    } else {
      bubble.bobCounter += 0.1;
      if (bubble.bobCounter > 2 * Math.PI) bubble.bobCounter = 0;
      if (Math.random() <= 0.005) bubble.yDive = bubble.yCounter ? -1 : 1;
    }
    bubble.yCounter += bubble.yDive * 2 * MULTIPLIER;
    this.bubbleCount++;
  }

  /** The beast hangs in the air for a moment. Then it flies off, if it can. */
  animatePoppedBubble(bubble: Bubble): void {
    const { margin } = this;
    const { MULTIPLIER } = this.dimensions;
    if (bubble.popped === 1) {
      if (++bubble.yCounter <= 12) return;
      bubble.yCounter = bubble.yDive = 0;
      bubble.popped = 2;
    }
    bubble.yDive++;
    if (!bubble.bubbleStates) {
      bubble.y += bubble.yDive * MULTIPLIER;
      if (bubble.y > (TOTAL_HEIGHT + 2 * margin) * MULTIPLIER) this.removeBubble(bubble);
      return;
    }
    if (++bubble.yCounter % 3 === 0) this.showBeast(bubble, ++bubble.bubbleStateIndex % 2);
    bubble.x += 3 * MULTIPLIER;
    // A swoop that slows, then a climb that grows faster.
    const climb = bubble.yDive - 30;
    bubble.y -= Math.sign(climb) * Math.sqrt(Math.abs(climb)) * 2 * MULTIPLIER;
    if (bubble.y < (-24 - 2 * margin) * MULTIPLIER) this.removeBubble(bubble);
  }

  animateStates(): void {
    for (const bubble of this.bubbles.children) this.animateState(bubble);
  }

  animateState(bubble: Bubble): void {
    if (bubble.popped) return;
    this.showFilm(bubble, bubble.bubbleCounter++ % 5);
    const frames = bubble.bubbleStates?.length ?? 0;
    if (frames <= 1) return;
    bubble.bubbleStateIndex = (bubble.bubbleStateIndex + 1) % frames;
    this.showBeast(bubble, bubble.bubbleStateIndex);
  }

  private showFilm({ kind, back, front }: Bubble, frame: number): void {
    back.texture = this.assetManager.getTexture(`bubble_${kind}_back`, `f${frame}`);
    front.texture = this.assetManager.getTexture(`bubble_${kind}_front`, `f${frame}`);
  }

  private showBeast({ beast, image, bubbleStates }: Bubble, frame: number): void {
    beast.texture = this.assetManager.getTexture(image, bubbleStates?.[frame]);
  }

  onPopBubble(bubble: Bubble): void {
    if (this.pause) return;
    bubble.back.visible = bubble.front.visible = false;
    bubble.yCounter = bubble.yDive = bubble.bubbleStateIndex = 0;
    bubble.popped = 1;
    const flying = atlas[bubble.image]?.states.flying;
    bubble.bubbleStates = Array.isArray(flying) ? flying : undefined;
  }

  destroy(): void {
    this.clearTimers();
    this.bubbles.destroy({ children: true });
  }
}
