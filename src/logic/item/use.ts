import { type ItemRow, stuff } from "../../data/stuff";
import { move_gone_instant, move_instant } from "../core/constants";
import type { Pos } from "../core/pos";
import type { Result } from "../core/result";
import { unbuilt } from "../core/result";
import type { Habitat } from "../map/habitat";
import { log, plot } from "../run";
import type { Hero } from "../soul/hero";
import type { Soul } from "../soul/soul";
import type { Tile } from "../world/tile";
import type { Item } from "./item";
import { ItemPlace } from "./place";
import type { SpellKey } from "./record";

/** How an item is put to work: dropped, eaten, played, read. */
export abstract class ItemUse extends ItemPlace {
  /** The hero taps a held item: it drops it. */
  tap(this: Item, _soul: Soul): Result {
    return unbuilt("ItemUse.tap");
  }
  action(
    this: Item,
    _soul: Soul,
    _map: Habitat,
    _ground?: boolean,
    _holder?: Soul,
    _noAnimate?: boolean,
  ): Result {
    return unbuilt("ItemUse.action");
  }
  canUse(this: Item, _soul: Soul, _usually?: boolean): boolean {
    return unbuilt("ItemUse.canUse");
  }
  dropOnly(this: Item, _soul: Soul): boolean {
    return unbuilt("ItemUse.dropOnly");
  }
  eat(
    this: Item,
    _soul: Soul,
    _map: Habitat,
    _ground?: boolean,
    _holder?: Soul,
    _noAnimate?: boolean,
  ): 1 | 2 {
    return unbuilt("ItemUse.eat");
  }
  scroll(this: Item, _pos: Pos, _map: Habitat, _hideAnimation: unknown, _soul: Soul): 0 | 1 {
    return unbuilt("ItemUse.scroll");
  }
  /** Makes the scroll's type known to the hero. */
  identifyType(this: Item, pos: Pos, map: Habitat, soul: Soul, read?: boolean): void {
    if (!soul.isHero() || this.isIdentified() || (!read && soul.stat("arcane"))) return;
    const alike: Item[] = [];
    for (const tile of soul.tile ? map.getAdjacentTiles(pos, false, 2) : []) {
      const item = tile.getItem();
      if (item?.type === this.type) alike.push(item);
    }
    const show = (speed: number) => {
      for (const item of alike) {
        const at = (item.tile as Tile).pos;
        log.itemMovement(map, item, at, at, speed);
      }
    };
    show(move_gone_instant);
    plot.readScrolls.set(this.type, 1);
    show(move_instant);
  }
  isIdentified(this: Item): boolean {
    if (this.stat("category") !== "scroll" || !this.stat("spell") || this.stat("literary")) return true;
    return plot.readScrolls.has(this.type);
  }
  /** The one way a spell is cast. */
  static castSpell(_pos: Pos, _map: Habitat, _caster: Soul, _spell: SpellKey, _weak?: boolean): void {
    unbuilt("ItemUse.castSpell");
  }
  /** A hidden soul shows itself. */
  static soulUnhide(_soul: Soul, _unhider?: Soul | null): void {
    unbuilt("ItemUse.soulUnhide");
  }
  /** Whether the item works for the soul, its holder when none is given. */
  operational(this: Item, soul: Soul | null = this.soul): boolean {
    const soaked = !!this.stat("keepDry") && this.getTile()?.type === "water";
    if (!soul) return !soaked;
    if (soul.animalLock() || (this.stat("category") === "weapon" && !soul.stat("human"))) return false;
    return !soaked || !soul.damp();
  }
  /** Whether the soul refuses to pick the type up; dislike adds what it merely dislikes. */
  static isNoPickupFor(type: string, soul: Soul, dislike?: boolean): boolean {
    if (type === "sack" && soul.hasItem("sack")) return false;
    const row = stuff[type];
    const { category } = row;
    if (row.noPickup || soul.stat("noPickupCategories")?.[category]) return true;
    if (dislike && soul.stat("dislikeCategories")?.[category] && !(category === "scroll" && row.swat)) {
      return true;
    }
    if (hasAny(row, soul.stat("noPickupStats"))) return true;
    if (!dislike) return false;
    // A hero whom beasts avoid takes food along that it won't eat itself.
    if (soul.isHero() && row.consume && (soul.stat("loner") || soul.stat("hated"))) {
      if (!(soul.constructor as typeof Hero).heroEat(type)) return false;
    }
    return hasAny(row, soul.stat("dislikeStats"));
  }
  static canRod(type: string): boolean {
    const { noPickup, category } = stuff[type];
    return !noPickup && category !== "coin";
  }
}

/** Whether the row has something truthy under one of these names. */
function hasAny(row: ItemRow, names: object | undefined): boolean {
  return !!names && Object.keys(names).some((name) => row[name as keyof ItemRow]);
}
