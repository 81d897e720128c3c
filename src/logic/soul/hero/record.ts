import type { CreatureName } from "../../../data/creatures";
import type { ItemName, SpellKey } from "../../../data/stuff";
import { logToConsole } from "../../core/console";
import { map_cave } from "../../core/constants";
import type { Pos } from "../../core/pos";
import { aAnDo, ucfirst } from "../../core/words";
import type { Item } from "../../item/item";
import { log, plot } from "../../run";
import { Soul } from "../soul";

/** Number of stores that a hero can rob before others refuse to let it in. */
const robberiesUntilBan = 3;

/** Adds 1 to the count of a key. */
function tally<K extends string | number>(counts: Record<K, number>, key: K): void {
  counts[key] = (counts[key] || 0) + 1;
}

/** Counts an event in the game's statistics, both under its own name and under "all". */
function countStatistic(counter: string, kind: string | number): void {
  log.analyticInc(counter, kind);
  log.analyticInc(counter, "all");
}

/**
 * The hero's state and what it has done. The hero's experience, its score and the record of the finished game are
 * based on the counters here.
 */
export abstract class HeroRecord extends Soul {
  declare type: CreatureName;
  /** Classes that a hallucinating hero can seem to have. */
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
  /** Classes that count as spell casters in the grandma quest. */
  static readonly magicians: Readonly<Record<string, 1>> = { wizard: 1, fairy: 1 };
  /** A hero with a mirror admires itself after at least `admireMin` and fewer than `admireBase` turns. */
  static readonly admireBase = 15;
  static readonly admireMin = 8;

  /** The hero's picture as a human: 1 for "hero", 0 for "hero_lady". */
  gender: 0 | 1;
  /** Types of the items that the hero has ever held, except coins. */
  grabbed: Record<string, true> = {};
  grabbedCategory: Record<string, true> = {};
  /** Number of quests won. */
  quests = 0;
  /** The picture that the hero keeps until `resetImage` is called. */
  imageLock: string | null = null;
  /** Icon to show when the hero's picture next changes. */
  imageChangeIcon: string | null = null;
  /** 1 while the special power of the hero's class is used up. */
  prayer: 0 | 1 = 0;
  /** Whether the hero will stumble if its next action is a step. */
  jesterTrip = false;
  /** Whether the last turn was one of the hero's extra turns, in which nobody else acts. */
  midTurn: boolean | 0 = 0;
  sins: Record<string, 1> = {};
  /** Number of tiles that must still be revealed before the hero may find a hidden item. */
  noticeCount = 0;
  noticeDelta = 0;
  /** The square that the hero attacks next because of its `fury`. */
  berserk: Pos | null = null;
  /** A soul that the hero has just brought out of hiding. */
  startle: Soul | null = null;
  /** Targets of the hero's blows since its last turn. */
  attackedSouls: Soul[] = [];
  mirrorAdmire = 0;
  postQuestTick = 0;
  postQuestCount = 0;
  postQuestRestore = 0;
  /**
   * Number of turns that the hero has spent exploring since its last quest ended. These turns don't count as idle.
   */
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
  /** The hero's living companions, usually without its steed. */
  tameList: Soul[] = [];
  itemSeen: Record<string, 1> = {};
  beastSeen: Record<string, 1> = {};
  /** 0 in human shape and 1 in an animal form. For a bear, the number of turns left in that form. */
  animalForm = 0;
  bloodthirst = 0;
  storeSpell: SpellKey | null = null;
  sleepTicks = 0;

  /** The last level whose one-time events have run. */
  levelCheck = 0;
  /** The hero's experience at the start of the game. NaN until the hero's class is set. */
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

  /** Returns the number of the current turn, starting at 1. */
  turns(): number {
    return this.getDeed("action") + 1;
  }

  /** Converts play time from milliseconds to whole seconds. */
  time(msPassed: number): number {
    return Math.floor(msPassed / 1000);
  }

  /**
   * Counts a deed and tells the plot, which calculates the hero's experience from its deeds. An `inc` of 0 counts as
   * 1.
   */
  override deed(type: string, inc?: number): void {
    const times = inc || 1;
    this.deeds[type] = this.getDeed(type) + times;
    plot.countXp(type, times);
  }

  getDeed(type: string): number {
    return this.deeds[type] || 0;
  }

  banned(): boolean {
    return this.getDeed("ban") >= robberiesUntilBan;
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
    countStatistic("kills", soul.type);
    log.achievement("WorthyStrike");
    if (soul.type === "tree") log.achievement("ImALumberjack");
  }

  /** Notes who killed the hero. This replaces any cause of death that was given before. */
  override getKilled(killer: Soul): void {
    this.killedBy = killer.type;
    countStatistic("killedBy", killer.type);
    this.killDesc = `${ucfirst(aAnDo(killer.getName()))} got you.`;
  }

  getKillDesc(): string {
    return this.killDesc || "You died.";
  }

  /** Adds a companion. With `manual`, this also counts as a taming. */
  override countTame(soul: Soul, manual?: boolean): void {
    if (this.tameList.some((tame) => tame.id === soul.id)) {
      logToConsole("already tame", soul.type, soul.id);
      return;
    }
    this.tameList.push(soul);
    if (!manual) return;
    this.tameCount++;
    tally(this.tames, soul.type);
    countStatistic("tames", soul.type);
    log.achievement("OliveBranch");
  }

  override removeTame(soul: Soul): void {
    const index = this.tameList.findIndex((tame) => tame.id === soul.id);
    if (index >= 0) this.tameList.splice(index, 1);
  }

  override countSpellCast(spell: SpellKey): void {
    tally(this.spells, spell);
    countStatistic("spell", spell);
    log.achievement("TouchOfMagic");
    this.storeSpell = spell;
  }

  override countItemUse(item: Item): void {
    tally(this.itemUses, item.type);
    countStatistic("itemUse", item.type);
  }

  override countItemEat(item: Item): void {
    countStatistic("itemEat", item.type);
    log.achievement("Delicious");
  }

  /** `count` is the price before discounts. */
  override countPurchase(count: number): void {
    tally(this.purchases, count);
    countStatistic("purchase", count);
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
    countStatistic("uniqueItemPickup", type);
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
