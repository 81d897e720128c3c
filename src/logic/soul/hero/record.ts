import type { Pos } from "../../core/pos";
import { unbuilt } from "../../core/result";
import type { Item, SpellKey } from "../../item/item";
import type { Hero } from "../hero";
import { Soul } from "../soul";

/** What the hero is and what it has done: its counters feed experience, score and the end record. */
export abstract class HeroRecord extends Soul {
  /** Every class that may be shown as some hero. */
  static readonly heroList: readonly string[] = [];
  /** The classes that quests take for spell casters. */
  static readonly magicians: Readonly<Record<string, 1>> = {};
  /** Turns between two looks into the mirror: from `admireMin` to below `admireBase`. */
  static readonly admireBase = 15;
  static readonly admireMin = 8;

  /** 1 "hero", 0 "hero_lady". */
  gender: 0 | 1;
  /** Every item type ever picked up. */
  grabbed: Record<string, true> = {};
  grabbedCategory: Record<string, true> = {};
  /** Quests completed. */
  quests = 0;
  /** The picture handed out since the last `resetImage`. */
  imageLock: string | null = null;
  /** Plays at the next change of picture. */
  imageChangeIcon: string | null = null;
  /** 1 once the special power of this level is spent. */
  prayer: 0 | 1 = 0;
  /** The last world step was one of the hero's extra turns. */
  midTurn: boolean | 0 = 0;
  sins: Record<string, 1> = {};
  /** Tiles left to reveal before the hero notices a hidden item. */
  noticeCount = 0;
  noticeDelta = 0;
  /** The square that a rage will strike next. */
  berserk: Pos | null = null;
  /** A soul that the hero brought out of hiding. */
  startle: Soul | null = null;
  /** Souls the hero swung at since its last turn. */
  attackedSouls: Soul[] = [];
  mirrorAdmire = 0;
  postQuestTick = 0;
  postQuestCount = 0;
  postQuestRestore = 0;
  /** Turns in which the hero saw something new. */
  postQuestExploreOffset = 0;
  postQuestExploreTick = true;
  cauldronItem: Item | null = null;
  win: 0 | 1 = 0;
  deeds: Record<string, number> = {};
  kills: Record<string, number> = {};
  tames: Record<string, number> = {};
  itemPickups: Record<string, number> = {};
  spells: Record<string, number> = {};
  itemUses: Record<string, number> = {};
  purchases: Record<number, number> = {};
  coinsSpent = 0;
  killCount = 0;
  tameCount = 0;
  killedBy = "";
  /** The tame companions now alive. */
  tameList: Soul[] = [];
  itemSeen: Record<string, 1> = {};
  beastSeen: Record<string, 1> = {};
  /** 0 in human shape; in bear form the turns left; 1 in other forms. */
  animalForm = 0;
  bloodthirst = 0;
  storeSpell: SpellKey | null = null;
  sleepTicks = 0;

  /** The level whose one-time events ran last. */
  levelCheck = 0;
  /** No number until the class is set: the plot then answers the play mode's highest level. */
  startXp = Number.NaN;
  lyncanthropyActionCount = 0;
  abacusCount = 0;
  hadWeapon = false;
  xMarksSpotPos: Pos | null = null;
  applyStruggleToState = false;
  fwItemLastGuard: string | null = null;

  constructor(gender?: unknown) {
    super("hero", null);
    this.gender = gender ? 1 : 0;
    (this as unknown as Hero).resetNotice();
  }

  turns(): number {
    return unbuilt("HeroRecord.turns");
  }
  time(_msPassed: number): number {
    return unbuilt("HeroRecord.time");
  }
  override incMoves(this: Hero): void {
    unbuilt("HeroRecord.incMoves");
  }
  override makeKill(this: Hero, _soul: Soul): void {
    unbuilt("HeroRecord.makeKill");
  }
  override getKilled(_killer: Soul): void {
    unbuilt("HeroRecord.getKilled");
  }
  getKillDesc(): string {
    return unbuilt("HeroRecord.getKillDesc");
  }
  override countTame(_soul: Soul, _manual?: boolean): void {
    unbuilt("HeroRecord.countTame");
  }
  override removeTame(_soul: Soul): void {
    unbuilt("HeroRecord.removeTame");
  }
  override countSpellCast(_spell: SpellKey): void {
    unbuilt("HeroRecord.countSpellCast");
  }
  override countItemUse(_item: Item): void {
    unbuilt("HeroRecord.countItemUse");
  }
  override countItemEat(_item: Item): void {
    unbuilt("HeroRecord.countItemEat");
  }
  override countPurchase(_count: number): void {
    unbuilt("HeroRecord.countPurchase");
  }
  override countSpend(_coinCount: number): void {
    unbuilt("HeroRecord.countSpend");
  }
  override countItemPickup(_item: Item): void {
    unbuilt("HeroRecord.countItemPickup");
  }
  /** Counts a deed, then tells the plot (`plot.countXp`), whose experience grows with deeds alone. */
  override deed(_type: string, _inc?: number): void {
    unbuilt("HeroRecord.deed");
  }
  getDeed(_type: string): number {
    return unbuilt("HeroRecord.getDeed");
  }
  override swingAt(_soul: Soul): void {
    unbuilt("HeroRecord.swingAt");
  }
  markItemSeen(_type: string): void {
    unbuilt("HeroRecord.markItemSeen");
  }
  markBeastSeen(_type: string): void {
    unbuilt("HeroRecord.markBeastSeen");
  }
}
