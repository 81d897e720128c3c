import type { Pos } from "../../core/pos";
import { unbuilt } from "../../core/result";
import type { Item } from "../../item/item";
import type { Habitat } from "../../map/habitat";
import type { Tile } from "../../world/tile";
import type { Trap } from "../../world/trap";
import type { Hero } from "../hero";
import type { Soul } from "../soul";
import { HeroRecord } from "./record";

/** A snapshot of what the hero sees around it. */
export interface Appearances {
  darkTiles: Tile[];
  lightTiles: Tile[];
  appearSouls: Soul[];
  disappearSouls: Soul[];
  appearTraps: Trap[];
  disappearTraps: Trap[];
}

/** What the hero sees, what the screen must then add or remove, and how conditions take hold of it. */
export abstract class HeroSenses extends HeroRecord {
  override interrupt(this: Hero, _unexpected?: boolean): void {
    unbuilt("HeroSenses.interrupt");
  }
  override unhide(this: Hero, _unhider?: Soul | null): boolean {
    return unbuilt("HeroSenses.unhide");
  }
  override isHero(this: Hero): boolean {
    return unbuilt("HeroSenses.isHero");
  }
  /** The tiles, souls and traps around, as the hero sees them now. */
  trackAppears(this: Hero, _targetPos?: Pos | null, _singlePos?: Pos | null): Appearances | undefined {
    return unbuilt("HeroSenses.trackAppears");
  }
  enactAppears(this: Hero, _before: Appearances | undefined): void {
    unbuilt("HeroSenses.enactAppears");
  }
  override seeFrom(this: Hero, _pos: Pos, _skipFirstSee?: boolean): void {
    unbuilt("HeroSenses.seeFrom");
  }
  override setItem(this: Hero, _item: Item, _itemIndex?: number | null): void {
    unbuilt("HeroSenses.setItem");
  }
  override unsetItem(this: Hero, _item: Item, _destroy?: boolean): 0 | 1 {
    return unbuilt("HeroSenses.unsetItem");
  }
  override rest(this: Hero): 1 | undefined {
    return unbuilt("HeroSenses.rest");
  }
  override canBump(this: Hero, _soul: Soul, _respectFriends?: boolean): 0 | 1 | 2 | undefined {
    return unbuilt("HeroSenses.canBump");
  }
  override malign(this: Hero, _soul: Soul): void {
    unbuilt("HeroSenses.malign");
  }
  override bedSleep(this: Hero, _bonus?: number, _check?: boolean): boolean | undefined {
    return unbuilt("HeroSenses.bedSleep");
  }
  override mount(this: Hero, _steed: Soul): void {
    unbuilt("HeroSenses.mount");
  }
  override enemyCheck(this: Hero, _soul: Soul): boolean {
    return unbuilt("HeroSenses.enemyCheck");
  }
  override setPos(
    this: Hero,
    _posNew: Pos,
    _tile: Tile,
    _map: Habitat,
    _speed?: number,
    _forced?: boolean,
    _noMoveEffects?: boolean,
  ): boolean | undefined {
    return unbuilt("HeroSenses.setPos");
  }
  override poisoned(
    this: Hero,
    _weak?: boolean,
    _external?: boolean,
    _skipAnimation?: boolean,
  ): 1 | undefined {
    return unbuilt("HeroSenses.poisoned");
  }
  override strikeSleep(this: Hero, _skipAnimation?: boolean): 0 | 1 | undefined {
    return unbuilt("HeroSenses.strikeSleep");
  }
  override strikeConfused(this: Hero, _duration?: number, _skipAnimation?: boolean): 0 | 1 | undefined {
    return unbuilt("HeroSenses.strikeConfused");
  }
  override strikeEnraged(this: Hero): 0 | 1 | undefined {
    return unbuilt("HeroSenses.strikeEnraged");
  }
  override strikeHallucinate(this: Hero): 0 | 1 | undefined {
    return unbuilt("HeroSenses.strikeHallucinate");
  }
  override strikeBlind(this: Hero): 0 | 1 | undefined {
    return unbuilt("HeroSenses.strikeBlind");
  }
  override unblind(this: Hero): void {
    unbuilt("HeroSenses.unblind");
  }
  override animalLock(this: Hero): boolean {
    return unbuilt("HeroSenses.animalLock");
  }
  override drink(this: Hero): void {
    unbuilt("HeroSenses.drink");
  }
  override heal(this: Hero, _bonus?: number, _steed?: boolean): void {
    unbuilt("HeroSenses.heal");
  }
  override needWeapon(this: Hero): boolean {
    return unbuilt("HeroSenses.needWeapon");
  }
  override land(this: Hero): void {
    unbuilt("HeroSenses.land");
  }
  override canSee(this: Hero, _soul: Soul): boolean {
    return unbuilt("HeroSenses.canSee");
  }
  override peaceful(this: Hero, _soul: Soul | null | undefined): boolean {
    return unbuilt("HeroSenses.peaceful");
  }
}
