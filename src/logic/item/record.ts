import { type ItemCategory, type ItemRow, type ItemStats, itemMimics, stuff } from "../../data/stuff";
import { note } from "../core/console";
import type { Pos } from "../core/pos";
import { arrayRand } from "../core/random";
import { unbuilt } from "../core/result";
import type { Habitat } from "../map/habitat";
import type { Soul } from "../soul/soul";
import type { Tile } from "../world/tile";
import type { Item } from "./item";

export type Category = ItemCategory;

export type SpellKey =
  | "wind"
  | "water"
  | "fire"
  | "heal"
  | "confuse"
  | "nature"
  | "ice"
  | "time"
  | "sleep"
  | "love"
  | "newspaper"
  | "rock"
  | "death"
  | "protect"
  | "home";

/** What one item holds in place of its row's values; null, 0 and false switch a stat off. */
export type ItemOverrides = { [K in keyof ItemStats]?: ItemStats[K] | null | false | 0 };

/**
 * What using an item of some type does. Without `commit` it only probes: it changes nothing and
 * answers something truthy when the use would succeed now. With it, it acts and answers a result.
 */
export type UseHandler = (this: Item, pos: Pos, map: Habitat, user: Soul, commit?: boolean) => unknown;

export type SpellEffect = (
  pos: Pos,
  map: Habitat,
  caster: Soul,
  weak?: boolean,
  jesterGood?: boolean,
) => void;

/** How a spell shows and sounds when it is cast. */
export interface SpellLook {
  icon: string;
  sound: string;
  big?: { animation: string; move: number; sound: string };
}

/** Why and how an item shows on the compass. */
export interface CompassMark {
  colour: string;
  class: string;
  [field: string]: unknown;
}

let nextId = 1;
let splinter = -1;

/** What an item is: its fields, its id, its stats, its names and pictures. */
export abstract class ItemRecord {
  /** Item type to what using it does. Each use is a file that puts itself here. */
  static readonly logic: Record<string, UseHandler> = {};
  /** Spell to its effect. Each spell is a file that puts itself here. */
  static readonly cast = {} as Record<SpellKey, SpellEffect>;

  /** The next item's id; 1 at the start of every game. */
  static get uniqueID(): number {
    return nextId;
  }

  static set uniqueID(value: number) {
    nextId = value;
  }

  /** Where the rotation of splinters stands; -1 before the first. */
  static get splinter(): number {
    return splinter;
  }

  static set splinter(value: number) {
    splinter = value;
  }

  type: string;
  /** Null for an item that is only made for its picture. */
  map: Habitat;
  statOverride: ItemOverrides;
  id: number;
  /** Picks the picture variant. */
  imageId: number;
  /** Who holds it. Never set together with `tile`. */
  soul: Soul | null = null;
  tile: Tile | null = null;
  /** Ticks in a row spent melting. */
  melt = 0;
  compass: CompassMark | null = null;
  /** What is inside a sack while nobody holds it. */
  contents: Item[] | null = null;
  /** Turns until a lit bomb goes off. */
  fuse: number | null = null;
  /** The creature it came from. */
  meaty: string | undefined = undefined;
  /** Warmth an egg still needs. */
  hatchCount: number | undefined = undefined;

  constructor(type: string | null | undefined, map: Habitat | null, itemStats?: ItemOverrides | null) {
    let made = type;
    const mimics = made ? itemMimics[made] : undefined;
    if (made && mimics) made = arrayRand([...mimics, made], false, "item mimic");
    if (!made) note("item without a type");
    this.type = made || "clover";
    this.map = map as Habitat;
    this.statOverride = itemStats || {};
    this.id = nextId++;
    this.imageId = this.id;
    if (!map) note("item without a map", this.type);
    else if (this.stat("futz")) map.gizmos.futz(this as unknown as Item);
  }

  /** The override that is there, else the row's value. Presence decides, not truth. */
  stat<K extends keyof ItemStats>(key: K): ItemStats[K] | undefined {
    if (key in this.statOverride) return this.statOverride[key] as ItemStats[K];
    return (stuff[this.type] as (ItemRow & Partial<ItemStats>) | undefined)?.[key];
  }

  same(item: Item | null | undefined): boolean {
    return !!item && item.id === this.id;
  }

  getTile(): Tile | undefined {
    return this.tile ?? this.soul?.tile ?? undefined;
  }

  getImage(): string {
    return unbuilt("Item.getImage");
  }

  getLayer(): "big_item" | "item" {
    return unbuilt("Item.getLayer");
  }

  /** Plays its picture. */
  animateEvent(_map: Habitat, _pos: Pos, _effect: number, _sound?: string | null): void {
    unbuilt("Item.animateEvent");
  }

  say(_aAn?: boolean): string {
    return unbuilt("Item.say");
  }

  displayName(_caps?: boolean): string {
    return unbuilt("Item.displayName");
  }

  categoryName(): string {
    return unbuilt("Item.categoryName");
  }

  attackStrength(): number {
    return unbuilt("Item.attackStrength");
  }

  getDefaultLevel(_randomOnZero?: boolean): number {
    return unbuilt("Item.getDefaultLevel");
  }

  /** Whether this item, arriving on a tile, may replace the one that lies there. */
  clobber(_item: Item): boolean {
    return unbuilt("Item.clobber");
  }

  getStatus(): string | undefined {
    return unbuilt("Item.getStatus");
  }

  clone(): Item {
    return unbuilt("Item.clone");
  }

  /** Becomes another type where it is. */
  changeType(_newType: string): void {
    unbuilt("Item.changeType");
  }
}
