import type { CreatureName } from "../../../data/creatures";
import { type HeroName, herosub } from "../../../data/herosub";
import type { StatKey } from "../../../data/stats";
import { type ItemName, stuff } from "../../../data/stuff";
import { globals } from "../../../globals";
import { colour_purple } from "../../core/constants";
import { filter, getCirclePosArray, keys } from "../../core/helpers";
import { origin, type Pos } from "../../core/pos";
import { arrayRand } from "../../core/random";
import { Item } from "../../item/item";
import type { Habitat } from "../../map/habitat";
import { log, plot } from "../../run";
import { Beast } from "../beast";
import { HeroReactions } from "./reactions";

/** The data that is saved about a finished game. */
export interface EndRecord {
  turns: number;
  score: number;
  won: 0 | 1;
  level: number;
  kills: number;
  killer: string;
  killList: Record<string, number>;
  awards: [bronze: ItemName[], silver: ItemName[], gold: ItemName[]];
  conducts: Record<string, boolean>;
  tameList: Record<string, number>;
  itemPickups: Record<string, number>;
  spells: Record<string, number>;
  itemUses: Record<string, number>;
  purchases: Record<number, number>;
  coinsSpent: number;
  analytic: Record<string, unknown>;
  seen: { beasts: string[]; items: string[] };
}

/** Stats of a beast that is the hero's companion from the start. */
const companionStats = { familiar: true, tracker: true, forgetful: false } as const;

const familiars: CreatureName[] = ["cat", "frog", "rat", "bird", "lizard", "rabbit", "bat"];

/** Sets up the hero's class at the start of a game, and creates the record of the game at its end. */
export abstract class HeroSetup extends HeroReactions {
  /**
   * Sets the hero's class: first the stats and belongings, in the order of the class's table row, then the special
   * start that some classes have.
   */
  override setSubtype(subtype: HeroName | undefined, map: Habitat): void {
    this.subtype = subtype || "human";
    const row = herosub[this.subtype];
    this.resetStatOverride();
    this.resetItems();
    const { startItems, startCoins } = row;
    for (const [key, value] of Object.entries(row)) {
      if (key === "startItems") for (const type of startItems ?? []) this.setItem(new Item(type, map));
      else if (key === "startCoins") this.coins = startCoins ?? 0;
      else this.setStatOverride(key as StatKey, value);
    }
    if (startedOnHalloween()) this.setStatOverride("evilTiles", true);
    const familiar = this.specialStart(map);
    if (familiar) this.placeFamiliar(familiar, map);
    this.hp = this.stat("hpMax") ?? 0;
    this.levelCheck = globals.global_playmode + (this.stat("experienced") ? 4 : 0);
    this.startXp = this.levelCheck > 1 ? Math.ceil(plot.getLevelProgression()[this.levelCheck - 2]) : 0;
  }

  /** Applies the special start of some classes. Returns the familiar that the hero brings along, if any. */
  private specialStart(map: Habitat): Beast | undefined {
    switch (this.subtype) {
      case "wizard":
        return new Beast(arrayRand(familiars, false, "familiar"), map);
      case "witch":
        return new Beast("cat", map, { imageId: 1 });
      case "shepherd":
        return new Beast("goat", map);
      case "pirate": {
        const parrot = new Beast("parrot", map);
        this.xMarksSpotPos = buryTreasure(map);
        return parrot;
      }
      case "werewolf":
        this.startWolf(map);
        break;
      case "sorcerer":
        this.storeSpell = "fire";
    }
    return undefined;
  }

  private startWolf(map: Habitat): void {
    if (globals.global_playmode % 2) {
      this.setItem(new Item("dagger", map));
      return;
    }
    this.toAnimal("wolf");
    this.animalForm = 1;
    map.getTile(origin)?.addItem(new Item("dagger", map));
  }

  /** Puts a familiar next to the hero's start, if there is a free square on which the familiar can live. */
  private placeFamiliar(familiar: Beast, map: Habitat): void {
    familiar.setStatOverrides(companionStats);
    const free = map
      .getAdjacentTiles(origin)
      .filter((tile) => !tile.getSoul() && !familiar.deadly(tile.type));
    if (!free.length) return;
    const tiles = filter(free, (tile) => familiar.passable(tile), true);
    const tile = arrayRand(tiles, false, "familiar tile");
    map.spawnSoul(tile.pos, familiar, true);
    familiar.tame(this, true);
  }

  setSteed(map: Habitat): void {
    const type = this.stat("startSteed");
    if (!type) return;
    const steed = new Beast(type, map, { statOverride: { ...companionStats, asleep: false } });
    steed.tame(this, true);
    this.mount(steed);
  }

  /** Returns the record of the game so far. Each call also counts the game in the statistics. */
  getData(score: number): EndRecord {
    const subtype = this.subtype as string;
    const outcome = this.win ? "win" : "loss";
    for (const counter of [outcome, "play"]) {
      log.analyticInc(counter, subtype);
      log.analyticInc(counter, "all");
    }
    log.analyticIncBy("score", score);
    log.analyticIncBy("turns", this.turns());
    for (const type of this.allItemsList()) {
      log.analyticInc("endItem", outcome, type);
      log.analyticInc("endItem", outcome, "all");
    }
    log.analyticInc("activeQuestEnd", plot.getActiveQuest() || "none");
    return {
      turns: this.turns(),
      score,
      won: this.win ? 1 : 0,
      level: plot.level(),
      kills: this.killCount,
      killer: this.killedBy,
      killList: this.kills,
      awards: this.orderedAwards(!!this.win),
      conducts: this.conducts(),
      tameList: this.tames,
      itemPickups: this.itemPickups,
      spells: this.spells,
      itemUses: this.itemUses,
      purchases: this.purchases,
      coinsSpent: this.coinsSpent,
      analytic: log.analytics,
      seen: { beasts: Object.keys(this.beastSeen), items: Object.keys(this.itemSeen) },
    };
  }

  /**
   * Lists the voluntary restrictions that the hero has kept, or with `invert` those that it has broken. Each name has
   * a space before it.
   */
  conductsString(invert?: boolean): string {
    return Object.entries(this.conducts())
      .filter(([, kept]) => kept !== !!invert)
      .map(([name]) => ` ${name}`)
      .join("");
  }

  conductsPercent(): number {
    const conducts = Object.values(this.conducts());
    return conducts.length ? conducts.filter(Boolean).length / conducts.length : 0;
  }

  /**
   * Returns for each voluntary restriction, such as never reading a scroll, whether the hero has kept it. Empty once
   * the game is over.
   */
  conducts(): Record<string, boolean> {
    if (this.hp <= 0) return {};
    return {
      vegan: !this.getDeed("nonVegan"),
      fasting: !this.getDeed("consume"),
      illiterate: !this.getDeed("scroll"),
      nudist: !this.grabbedCategory.armour,
      luddite: !this.grabbedCategory.accessory,
    };
  }

  /** Whether the hero can earn an award with this item type. */
  scoreItem(type: ItemName): boolean {
    return !!stuff[type].level && !stuff[type].noAward;
  }

  /**
   * Returns the item types that earn awards. Each type that the hero ever picked up earns bronze. Each type that it
   * holds at the end earns gold after a win, otherwise silver.
   */
  orderedAwards(win?: boolean): [bronze: ItemName[], silver: ItemName[], gold: ItemName[]] {
    const level = (type: ItemName) => stuff[type].level as number;
    const types = keys(stuff)
      .filter((type) => this.scoreItem(type))
      .sort()
      .sort((one, other) => level(one) - level(other));
    const held = types.filter((type) => this.hasItem(type));
    return [types.filter((type) => this.grabbed[type]), win ? [] : held, win ? held : []];
  }
}

/**
 * Whether the game began on 31 October (UTC). Only the start counts, so that a game doesn't change at midnight or
 * when it is resumed later.
 */
function startedOnHalloween(): boolean {
  const start = globals.global_starttime;
  if (!start) return false;
  const date = new Date(start);
  return date.getUTCMonth() === 9 && date.getUTCDate() === 31;
}

/** Hides a chest 11 to 12 squares from the start and marks it on the compass. */
function buryTreasure(map: Habitat): Pos {
  const pos = arrayRand(getCirclePosArray(origin, 12, 11), false, "pirate treasure");
  map.plan.addDesc(pos, { tile: "desert", item: "chest", itemStats: { boost: 3, xMarksSpot: true } });
  const point = {
    colour: colour_purple,
    pos,
    class: "pirate",
    title: "X marks the spot",
    icon: "chest_3",
  };
  map.compass.addPoint("x marks the spot", point, "pirate_treasure");
  map.planPos(pos);
  return pos;
}
