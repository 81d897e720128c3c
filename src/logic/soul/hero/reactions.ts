import type { Pos } from "../../core/pos";
import { unbuilt } from "../../core/result";
import type { Item } from "../../item/item";
import type { Tile } from "../../world/tile";
import type { Hero } from "../hero";
import type { Soul } from "../soul";
import { HeroForms } from "./forms";

/** The price after all changes (-1 when an item paid), whether it was paid, and the picture of the price. */
export type Payment = [cost: number, success: boolean, paymentImage: string | undefined];

/** Fear, flight, rage, food, payment and finds. */
export abstract class HeroReactions extends HeroForms {
  resetNotice(this: Hero): void {
    unbuilt("HeroReactions.resetNotice");
  }
  noticeItem(this: Hero, _tile: Tile): void {
    unbuilt("HeroReactions.noticeItem");
  }
  fwItem(this: Hero, _terrain: string, _level: number): string | undefined {
    return unbuilt("HeroReactions.fwItem");
  }
  flee(this: Hero, _fleePos: Pos, _useSteed?: boolean): Pos | undefined {
    return unbuilt("HeroReactions.flee");
  }
  override afraid(this: Hero): Soul | undefined {
    return unbuilt("HeroReactions.afraid");
  }
  waterCount(this: Hero): number {
    return unbuilt("HeroReactions.waterCount");
  }
  override fury(this: Hero, _alreadyBerserk?: boolean): 1 | undefined {
    return unbuilt("HeroReactions.fury");
  }
  berserkPos(this: Hero, _systematic?: boolean, _mad?: boolean): Pos | null {
    return unbuilt("HeroReactions.berserkPos");
  }
  resolveFury(this: Hero): Pos | undefined {
    return unbuilt("HeroReactions.resolveFury");
  }
  berserkTarget(this: Hero, _soul: Soul, _now?: boolean, _mad?: boolean): 1 | undefined {
    return unbuilt("HeroReactions.berserkTarget");
  }
  override feedThem(this: Hero, _soul: Soul): Item | undefined {
    return unbuilt("HeroReactions.feedThem");
  }
  override canEat(this: Hero, _item: Item): boolean {
    return unbuilt("HeroReactions.canEat");
  }
  static heroEat(_type: string): boolean {
    return unbuilt("HeroReactions.heroEat");
  }
  spendMod(
    this: Hero,
    _cost: number,
    _commit?: boolean,
    _posAnim?: Pos | null,
    _showShake?: boolean,
  ): Payment {
    return unbuilt("HeroReactions.spendMod");
  }
  override tileSteal(this: Hero, _tile: Tile): Item | undefined {
    return unbuilt("HeroReactions.tileSteal");
  }
}
