import type { CreatureName } from "../../data/creatures";
import {
  type ItemCategory,
  type ItemName,
  type ItemStats,
  itemMimics,
  type SpellKey,
  stuff,
} from "../../data/stuff";
import { logToConsole } from "../core/console";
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

/** Stats of a single item that replace those of its type. null, 0 and false switch a stat off. */
export type ItemOverrides = { [K in keyof ItemStats]?: ItemStats[K] | null | false | 0 };

/**
 * The effect of using an item of some type. Without `commit` the function changes nothing, and returns something
 * truthy if the item can be used now. With `commit` it uses the item and returns a result.
 */
export type UseHandler = (this: Item, pos: Pos, map: Habitat, user: Soul, commit?: boolean) => unknown;

/**
 * The effect of a spell. A `weak` spell does less, and `jesterGood` is the lucky version that only a jester can cast.
 */
export type SpellEffect = (
  pos: Pos,
  map: Habitat,
  caster: Soul,
  weak?: boolean,
  jesterGood?: boolean,
) => void;

/** Icon, sounds and animation of a spell. */
export interface SpellLook {
  icon: string;
  sound: string;
  big?: { animation: string; move: number; sound: string };
}

const rows = indexRows(stuff);

let nextId = 1;
let splinter = -1;

/** The data of one item: its stats, names and pictures. */
export abstract class ItemRecord {
  /** Functions that use an item, by item type. Each file in `use/` adds its own. */
  static readonly logic: Partial<Record<ItemName, UseHandler>> = {};
  /** Effects of the spells. Each file in `spell/` adds its own. */
  static readonly cast = {} as Record<SpellKey, SpellEffect>;

  static readonly spellMap = spellMap;
  static readonly spellScrollMap = spellScrollMap;

  /** Id of the next item. It starts at 1 in every game. */
  static get uniqueID(): number {
    return nextId;
  }

  static set uniqueID(value: number) {
    nextId = value;
  }

  /** Index of the last result of `getSplinter`, or -1 before the first call. */
  static get splinter(): number {
    return splinter;
  }

  static set splinter(value: number) {
    splinter = value;
  }

  type: ItemName;
  map: Habitat;
  /** Stats that differ from those of the item's type. Most items have none. */
  statOverride?: ItemOverrides | null;
  id: number;
  /** Number that selects one of several pictures for the same type. */
  imageId: number;
  /** The soul that holds the item. Never set together with `tile`. */
  soul: Soul | null = null;
  tile: Tile | null = null;
  /** Number of turns in a row that the item has been melting. */
  melt = 0;
  /** The item's point on the compass, or null if it has none. */
  compass: CompassPoint | null = null;
  /** The items inside a sack that nobody holds. */
  contents: Item[] | null = null;
  /** Number of turns until a lit bomb explodes. */
  fuse: number | null = null;
  /** Type of the creature from which this egg, meat or similar item came. */
  meaty: CreatureName | undefined = undefined;
  /** Number of turns for which an egg must still be kept warm. */
  hatchCount: number | undefined = undefined;

  constructor(type: ItemName | null | undefined, map: Habitat | null, itemStats?: ItemOverrides | null) {
    let made = type;
    const mimics = made ? itemMimics[made] : undefined;
    if (made && mimics) made = arrayRand([...mimics, made], false, "item mimic");
    if (!made) logToConsole("item without a type");
    this.type = made || "clover";
    this.map = map as Habitat;
    this.statOverride = itemStats;
    this.id = nextId++;
    this.imageId = this.id;
    if (!map) logToConsole("item without a map", this.type);
    else if (this.stat("futz")) map.gizmos.futz(this as unknown as Item);
  }

  /**
   * Returns the item's own value of a stat, or that of its type. The item's own value takes precedence even if it is
   * null or 0.
   */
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

  /** Returns the layer in which the item is drawn. Large items are drawn below the souls. */
  getLayer(): "big_item" | "item" {
    return bigItems.has(this.type) ? "big_item" : "item";
  }

  /** Shows the item's picture with an animation. */
  animateEvent(map: Area, pos: Pos, effect: number, sound?: string | null): void {
    log.animateEvent(map, this.getImage(), pos, effect, sound);
  }

  /** Returns the item's name as it appears within a sentence. */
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

  /** Whether the hero knows what type of item this is. */
  isIdentified(): boolean {
    if (this.stat("category") !== "scroll" || !this.stat("spell") || this.stat("literary")) return true;
    return plot.readScrolls.has(this.type);
  }

  categoryName(): string {
    const category = this.stat("category") as Category;
    return category === "misc" ? "item" : category;
  }

  /** Returns the attack strength of the item's type, without overrides. */
  attackStrength(): number {
    return stuff[this.type]?.attack ?? 0;
  }

  getDefaultLevel(randomOnZero?: boolean): number {
    const level = stuff[this.type]?.level;
    if (level) return level;
    return randomOnZero ? 1 + 3 * prng.nextFloat("item default level") : 1;
  }

  /** Whether this item replaces the other item when it lands on the same tile. */
  clobber(item: Item): boolean {
    if (this.stat("quest")) return true;
    if (item.stat("quest")) return false;
    return !!this.stat("noClobber") || !item.stat("noClobber");
  }

  getStatus(): string | undefined {
    const refused = (this.constructor as typeof Item).isNoPickupFor(this.type, player);
    return refused && !this.stat("noPickup") ? "sad" : undefined;
  }

  /** Creates a new item, for example what is left after this one has been eaten. */
  make(type: ItemName, map: Habitat): Item {
    return new (this.constructor as typeof Item)(type, map);
  }

  /** Creates another item of the same type that looks like this one. */
  clone(): Item {
    const copy = this.make(this.type, this.getTile()?.map ?? this.map);
    copy.imageId = this.id;
    return copy;
  }

  /** Changes the item's type. The item stays where it is. */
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
