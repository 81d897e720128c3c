import type { CreatureName } from "../../../data/creatures";
import type { ItemName, SpellKey } from "../../../data/stuff";
import { note } from "../../core/console";
import { map_cave } from "../../core/constants";
import type { Pos } from "../../core/pos";
import { aAnDo, ucfirst } from "../../core/words";
import type { Item } from "../../item/item";
import { log, plot } from "../../run";
import { Soul } from "../soul";

/** Stores that a hero can rob before no store lets it in. */
const patience = 3;

/** Counts one more under a key. */
function tally<K extends string | number>(counts: Record<K, number>, key: K): void {
  counts[key] = (counts[key] || 0) + 1;
}

/** Counts under a name of its own and under "all". */
function analyse(counter: string, kind: string | number): void {
  log.analyticInc(counter, kind);
  log.analyticInc(counter, "all");
}

/** What the hero is and what it has done: its counters feed experience, score and the end record. */
export abstract class HeroRecord extends Soul {
  declare type: CreatureName;
  /** Every class that may be shown as some hero. */
  static readonly heroList: readonly string[] = [
    "assassin",
    "barbarian",
    "centaur",
    "cleric",
    "druid",
    "dwarf",
    "elf",
    "fairy",
    "garuda",
    "giant",
    "gnome",
    "halfling",
    "jester",
    "leprechaun",
    "mermaid",
    "monk",
    "naga",
    "orc",
    "paladin",
    "pirate",
    "ranger",
    "samurai",
    "shepherd",
    "sorcerer",
    "thief",
    "thug",
    "tourist",
    "troll",
    "vampire",
    "werewolf",
    "witch",
    "wizard",
    "zombie",
  ];
  /** The classes that quests take for spell casters. */
  static readonly magicians: Readonly<Record<string, 1>> = { wizard: 1, fairy: 1 };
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
  /** The next move stumbles. */
  jesterTrip = false;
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
  fwItemLastGuard: ItemName | null = null;

  abstract resetNotice(): void;

  constructor(gender?: unknown) {
    super("hero", null);
    this.gender = gender ? 1 : 0;
    this.resetNotice();
  }

  /** The turn that is on, from 1. */
  turns(): number {
    return this.getDeed("action") + 1;
  }

  /** Play time in whole seconds. */
  time(msPassed: number): number {
    return Math.floor(msPassed / 1000);
  }

  /** Counts a deed, then tells the plot, whose experience grows with deeds alone. An amount of 0 counts as 1. */
  override deed(type: string, inc?: number): void {
    const times = inc || 1;
    this.deeds[type] = this.getDeed(type) + times;
    plot.countXp(type, times);
  }

  getDeed(type: string): number {
    return this.deeds[type] || 0;
  }

  banned(): boolean {
    return this.getDeed("ban") >= patience;
  }

  override incMoves(): void {
    this.deed("move");
    if (this.map.isOpenMap()) this.deed("open_map_move");
    else if (this.map.isVendor()) this.deed("vendor_move");
    else if (this.map.type === map_cave) this.deed("cave_move");
    else this.deed("other_move");
  }

  override makeKill(soul: Soul): void {
    tally(this.kills, soul.type);
    this.killCount++;
    if (!soul.stat("brainless") && this.stat("bloodthirst") && !this.animalForm) {
      this.bloodthirst = Math.max(this.bloodthirst - 8, -2);
    }
    analyse("kills", soul.type);
    log.achievement("WorthyStrike");
    if (soul.type === "tree") log.achievement("ImALumberjack");
  }

  /** The killer's name takes the place of any reason given before. */
  override getKilled(killer: Soul): void {
    this.killedBy = killer.type;
    analyse("killedBy", killer.type);
    this.killDesc = `${ucfirst(aAnDo(killer.getName()))} got you.`;
  }

  getKillDesc(): string {
    return this.killDesc || "You died.";
  }

  /** Only with `manual` does it count as a taming. */
  override countTame(soul: Soul, manual?: boolean): void {
    if (this.tameList.some((tame) => tame.id === soul.id)) {
      note("already tame", soul.type, soul.id);
      return;
    }
    this.tameList.push(soul);
    if (!manual) return;
    this.tameCount++;
    tally(this.tames, soul.type);
    analyse("tames", soul.type);
    log.achievement("OliveBranch");
  }

  override removeTame(soul: Soul): void {
    const index = this.tameList.findIndex((tame) => tame.id === soul.id);
    if (index >= 0) this.tameList.splice(index, 1);
  }

  override countSpellCast(spell: SpellKey): void {
    tally(this.spells, spell);
    analyse("spell", spell);
    log.achievement("TouchOfMagic");
    this.storeSpell = spell;
  }

  override countItemUse(item: Item): void {
    tally(this.itemUses, item.type);
    analyse("itemUse", item.type);
  }

  override countItemEat(item: Item): void {
    analyse("itemEat", item.type);
    log.achievement("Delicious");
  }

  /** `count` is the price before discounts. */
  override countPurchase(count: number): void {
    tally(this.purchases, count);
    analyse("purchase", count);
    log.achievement("Capital");
  }

  override countSpend(coinCount: number): void {
    this.coinsSpent += coinCount;
    log.analyticInc("coinsSpent");
  }

  override countItemPickup(item: Item): void {
    const { type, id } = item;
    tally(this.itemPickups, type);
    item.identifyType(this.pos, this.map, this);
    this.grabbed[type] = true;
    this.grabbedCategory[String(item.stat("category"))] = true;
    if (!log.onetime(`unique_item_${type}_${id}`)) return;
    analyse("uniqueItemPickup", type);
    if (item.stat("cursed")) log.achievement("BadMoon");
  }

  override swingAt(soul: Soul): void {
    this.attackedSouls.push(soul);
  }

  markItemSeen(type: string): void {
    this.itemSeen[type] = 1;
  }

  markBeastSeen(type: string): void {
    this.beastSeen[type] = 1;
  }
}
