import type { Pos } from "../core/pos";
import type { Result } from "../core/result";
import { unbuilt } from "../core/result";
import type { Habitat } from "../map/habitat";
import type { Soul } from "../soul/soul";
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
  identifyType(this: Item, _pos: Pos, _map: Habitat, _soul: Soul, _read?: boolean): void {
    unbuilt("ItemUse.identifyType");
  }
  isIdentified(this: Item): boolean {
    return unbuilt("ItemUse.isIdentified");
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
  operational(this: Item, _soul?: Soul | null): boolean {
    return unbuilt("ItemUse.operational");
  }
  /** Whether the soul refuses to pick the type up; dislike adds what it merely dislikes. */
  static isNoPickupFor(_type: string, _soul: Soul, _dislike?: boolean): boolean {
    return unbuilt("ItemUse.isNoPickupFor");
  }
  static canRod(_type: string): boolean {
    return unbuilt("ItemUse.canRod");
  }
}
