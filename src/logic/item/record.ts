import type { CreatureName } from "../../data/creatures";
import {
  type ItemCategory,
  type ItemName,
  type ItemStats,
  itemMimics,
  type SpellKey,
  stuff,
} from "../../data/stuff";
import { note } from "../core/console";
import { move_gone_instant, move_instant } from "../core/constants";
import { itemPix } from "../core/pools";
import type { Pos } from "../core/pos";
import { arrayRand } from "../core/random";
import { indexRows } from "../core/rows";
import { aAnDo, ucfirst } from "../core/words";
import type { Habitat } from "../map/habitat";
import { log, player, plot, prng } from "../run";
import type { Soul } from "../soul/soul";
import type { Area } from "../world/area";
import type { CompassPoint } from "../world/compass";
import type { Tile } from "../world/tile";
import type { Item } from "./item";
import { spellMap, spellScrollMap } from "./spellLooks";

export type Category = ItemCategory;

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

const rows = indexRows(stuff);

let nextId = 1;
let splinter = -1;

/** What an item is: its fields, its id, its stats, its names and pictures. */
export abstract class ItemRecord {
  /** Item type to what using it does. Each use is a file that puts itself here. */
  static readonly logic: Partial<Record<ItemName, UseHandler>> = {};
  /** Spell to its effect. Each spell is a file that puts itself here. */
  static readonly cast = {} as Record<SpellKey, SpellEffect>;

  static readonly spellMap = spellMap;
  static readonly spellScrollMap = spellScrollMap;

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

  type: ItemName;
  /** Null for an item that is only made for its picture. */
  map: Habitat;
  /** Values of its own; most items have none. */
  statOverride?: ItemOverrides | null;
  id: number;
  /** Picks the picture variant. */
  imageId: number;
  /** Who holds it. Never set together with `tile`. */
  soul: Soul | null = null;
  tile: Tile | null = null;
  /** Ticks in a row spent melting. */
  melt = 0;
  /** Why and how it shows on the compass. */
  compass: CompassPoint | null = null;
  /** What is inside a sack while nobody holds it. */
  contents: Item[] | null = null;
  /** Turns until a lit bomb goes off. */
  fuse: number | null = null;
  /** The creature it came from. */
  meaty: CreatureName | undefined = undefined;
  /** Warmth an egg still needs. */
  hatchCount: number | undefined = undefined;

  constructor(type: ItemName | null | undefined, map: Habitat | null, itemStats?: ItemOverrides | null) {
    let made = type;
    const mimics = made ? itemMimics[made] : undefined;
    if (made && mimics) made = arrayRand([...mimics, made], false, "item mimic");
    if (!made) note("item without a type");
    this.type = made || "clover";
    this.map = map as Habitat;
    this.statOverride = itemStats;
    this.id = nextId++;
    this.imageId = this.id;
    if (!map) note("item without a map", this.type);
    else if (this.stat("futz")) map.gizmos.futz(this as unknown as Item);
  }

  /** The override that is there, else the row's value. Presence decides, not truth. */
  stat<K extends keyof ItemStats>(key: K): ItemStats[K] | undefined {
    const { statOverride } = this;
    if (statOverride && key in statOverride) return statOverride[key] as ItemStats[K];
    return rows.get(this.type)?.get(key) as ItemStats[K] | undefined;
  }

  same(item: Item | null | undefined): boolean {
    return !!item && item.id === this.id;
  }

  getTile(): Tile | undefined {
    return this.tile ?? this.soul?.tile ?? undefined;
  }

  getImage(): string {
    if (player.hallucinate) return itemPix[(plot.time() + 10 * this.id) % itemPix.length];
    if (this.type === "lit bomb" && this.fuse !== null && this.fuse <= 1) return "bomb_lit_close";
    const images = this.stat("imageArray");
    if (images) return images[this.imageId % images.length];
    const revealed = this.stat("revealImage");
    const image = revealed && this.isIdentified() ? revealed : this.stat("image");
    if (image) return image;
    if (this.type !== "chest") return this.type;
    if (this.map?.isCave() && this.map.caveTileSet() === "hell") return "chest_4";
    const boost = this.stat("boost");
    if (!boost) return this.type;
    return boost <= 2 ? "chest_2" : "chest_3";
  }

  /** Large things are drawn below the souls. */
  getLayer(): "big_item" | "item" {
    return bigItems.has(this.type) ? "big_item" : "item";
  }

  /** Plays its picture. */
  animateEvent(map: Area, pos: Pos, effect: number, sound?: string | null): void {
    log.animateEvent(map, this.getImage(), pos, effect, sound);
  }

  /** Its name within a sentence. */
  say(aAn?: boolean): string {
    if (this.stat("category") !== "coin") return aAn ? aAnDo(this.type) : this.type;
    const amount = this.stat("amount");
    if (amount === 1) return aAn ? "a coin" : "one coin";
    return `${amount} coins`;
  }

  displayName(caps?: boolean): string {
    if (!this.isIdentified()) return `mysterious ${this.categoryName()}`;
    const name = this.stat("display") || this.type;
    return caps ? ucfirst(name) : name;
  }

  /** Whether the hero knows what it is. */
  isIdentified(): boolean {
    if (this.stat("category") !== "scroll" || !this.stat("spell") || this.stat("literary")) return true;
    return plot.readScrolls.has(this.type);
  }

  categoryName(): string {
    const category = this.stat("category") as Category;
    return category === "misc" ? "item" : category;
  }

  /** The row's own value, whatever overrides say. */
  attackStrength(): number {
    return stuff[this.type]?.attack ?? 0;
  }

  getDefaultLevel(randomOnZero?: boolean): number {
    const level = stuff[this.type]?.level;
    if (level) return level;
    return randomOnZero ? 1 + 3 * prng.nextFloat("item default level") : 1;
  }

  /** Whether this item, arriving on a tile, may replace the one that lies there. */
  clobber(item: Item): boolean {
    if (this.stat("quest")) return true;
    if (item.stat("quest")) return false;
    return !!this.stat("noClobber") || !item.stat("noClobber");
  }

  getStatus(): string | undefined {
    const refused = (this.constructor as typeof Item).isNoPickupFor(this.type, player);
    return refused && !this.stat("noPickup") ? "sad" : undefined;
  }

  /** A new item: what remains of this one, or comes of its use. */
  make(type: ItemName, map: Habitat): Item {
    return new (this.constructor as typeof Item)(type, map);
  }

  /** Another item that looks like this one. */
  clone(): Item {
    const copy = this.make(this.type, this.getTile()?.map ?? this.map);
    copy.imageId = this.id;
    return copy;
  }

  /** Becomes another type where it is. */
  changeType(this: Item, newType: ItemName): void {
    if (this.type === newType) return;
    const { tile } = this;
    if (tile) log.itemMovement(tile.map, this, tile.pos, tile.pos, move_gone_instant);
    this.type = newType;
    if (tile) log.itemMovement(tile.map, this, tile.pos, tile.pos, move_instant);
    this.soul?.countItemPickup(this);
  }
}

const bigItems = new Set(["chest", "gravestone", "shuriken"]);
