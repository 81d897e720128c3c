import type { Pos } from "../core/pos";
import { unbuilt } from "../core/result";
import type { Item } from "../item/item";
import type { Habitat } from "../map/habitat";
import type { Soul } from "../soul/soul";
import type { Trap } from "../world/trap";
import type { Log } from "./log";
import { LogRecord } from "./record";
import type { HealthUpdate, SoulStatus } from "./status";

/** One change that the player should see. */
export interface RenderDelta {
  name?: string | null;
  /** Layer: "soul", "soulprop_low", "soulprop_high", "item", "big_item", "trap", "effects", "decoration", "terrain_N", ... */
  type?: string | null;
  newPos?: Pos;
  oldPos?: Pos;
  /** Where the hero stood as the event was logged. */
  playerPos: Pos;
  /** A movement code: which motion, and how long. */
  speed: number;
  state?: string | null;
  moveState?: string | null;
  /** Tells objects of one name on one square apart. */
  unique: number | string;
  alpha?: number | null;
  framerate?: number | null;
  sizeMult?: number;
  sound?: string | null;
  frameloop?: boolean;
  hpStart?: number | null;
  hpEnd?: number | null;
  mapId?: number;
}

export interface RenderEvent {
  delta: RenderDelta;
  /** Absent in pauses, null when the hero's status did not change. */
  healthUpdate?: HealthUpdate | SoulStatus | null;
}

type Maybe<T> = T | null | undefined;

/** The queue of render events, and everything that writes into it. */
export abstract class LogEvents extends LogRecord {
  /** The core writer: drops what happens on another map or out of the hero's view. */
  movement(
    this: Log,
    map: Habitat,
    name: Maybe<string>,
    type: Maybe<string>,
    posOld: Maybe<Pos>,
    posNew: Pos,
    speed: number,
    alpha?: Maybe<number>,
    sound?: Maybe<string>,
    state?: Maybe<string>,
    moveState?: Maybe<string>,
    uniqueID?: Maybe<number | string>,
    framerate?: Maybe<number>,
    sizeMult?: Maybe<number>,
    ignorePosition?: boolean,
    hpStart?: Maybe<number>,
    hpEnd?: Maybe<number>,
  ): void {
    unbuilt("Log.movement");
  }

  /** Whether one of the two squares has been seen. */
  tilesVisible(this: Log, map: Habitat, pos1: Maybe<Pos>, pos2: Maybe<Pos>): boolean {
    return unbuilt("Log.tilesVisible");
  }

  soulMovement(
    this: Log,
    map: Habitat,
    soul: Soul,
    posOld: Maybe<Pos>,
    posNew: Pos,
    speed: number,
    alpha?: Maybe<number>,
    sound?: Maybe<string>,
    hpStart?: Maybe<number>,
    hpEnd?: Maybe<number>,
    facePos?: Maybe<Pos>,
  ): void {
    unbuilt("Log.soulMovement");
  }

  /** The same, also on squares that were never seen. */
  soulMovementForce(
    this: Log,
    map: Habitat,
    soul: Soul,
    posOld: Maybe<Pos>,
    posNew: Pos,
    speed: number,
    alpha?: Maybe<number>,
    sound?: Maybe<string>,
    hpStart?: Maybe<number>,
    hpEnd?: Maybe<number>,
    facePos?: Maybe<Pos>,
  ): void {
    unbuilt("Log.soulMovementForce");
  }

  soulMovementInternal(
    this: Log,
    map: Habitat,
    soul: Soul,
    posOld: Maybe<Pos>,
    posNew: Pos,
    speed: number,
    alpha?: Maybe<number>,
    sound?: Maybe<string>,
    hpStart?: Maybe<number>,
    hpEnd?: Maybe<number>,
    facePos?: Maybe<Pos>,
  ): void {
    unbuilt("Log.soulMovementInternal");
  }

  itemMovement(
    this: Log,
    map: Habitat,
    item: Item,
    posOld: Maybe<Pos>,
    posNew: Pos,
    speed: number,
    alpha?: Maybe<number>,
    sound?: Maybe<string>,
  ): void {
    unbuilt("Log.itemMovement");
  }

  itemMovementForce(
    this: Log,
    map: Habitat,
    item: Item,
    posOld: Maybe<Pos>,
    posNew: Pos,
    speed: number,
    alpha?: Maybe<number>,
    sound?: Maybe<string>,
  ): void {
    unbuilt("Log.itemMovementForce");
  }

  trapMovement(
    this: Log,
    map: Habitat,
    trap: Trap,
    posOld: Maybe<Pos>,
    posNew: Pos,
    speed: number,
    alpha?: Maybe<number>,
    sound?: Maybe<string>,
  ): void {
    unbuilt("Log.trapMovement");
  }

  effect(
    this: Log,
    map: Habitat,
    effect: string,
    posOld: Maybe<Pos>,
    posNew: Pos,
    speed: number,
    sound?: Maybe<string>,
    sizeMult?: Maybe<number>,
    ignorePosition?: boolean,
    state?: Maybe<string>,
    moveState?: Maybe<string>,
    alpha?: Maybe<number>,
    unique?: Maybe<number | string>,
  ): void {
    unbuilt("Log.effect");
  }

  /** A one-shot effect: it appears, plays and vanishes. */
  animateEvent(
    this: Log,
    map: Habitat,
    image: string,
    pos: Pos,
    effect: number,
    sound?: Maybe<string>,
    sizeMult?: Maybe<number>,
    ignorePosition?: boolean,
    state?: Maybe<string>,
    moveState?: Maybe<string>,
  ): void {
    unbuilt("Log.animateEvent");
  }

  /** Refreshes a soul's state; without a soul, only carries the hero's status. */
  noop(this: Log, soul?: Maybe<Soul>): void {
    unbuilt("Log.noop");
  }

  /** Turns a soul to face a square, with a brief pause unless quick. */
  soulFacePos(this: Log, soul: Soul, pos: Pos, quick?: boolean): void {
    unbuilt("Log.soulFacePos");
  }

  animatedDelay(this: Log, brief?: boolean): void {
    unbuilt("Log.animatedDelay");
  }

  /** Shows another status than the hero's for the moment. */
  customStatusNoop(this: Log, healthUpdate?: Maybe<SoulStatus>): void {
    unbuilt("Log.customStatusNoop");
  }

  healthUpdateFromSoul(this: Log, soul: Soul): SoulStatus {
    return unbuilt("Log.healthUpdateFromSoul");
  }

  event(this: Log, delta: RenderDelta): void {
    unbuilt("Log.event");
  }

  /** Whether terrain is drawn whole, not in quarters that blend into their neighbours. */
  singlesTileset(this: Log): boolean {
    return unbuilt("Log.singlesTileset");
  }

  /** The queued events, oldest first; with reset a new queue is started. */
  getEvents(this: Log, reset?: boolean): RenderEvent[] {
    return unbuilt("Log.getEvents");
  }

  resetEvents(this: Log): void {
    unbuilt("Log.resetEvents");
  }
}
