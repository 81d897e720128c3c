import { type CreatureName, type CreatureRow, creatures } from "../../data/creatures";
import { type ItemName, stuff } from "../../data/stuff";
import type { TerrainName } from "../../data/terrain";
import { type TrapName, trapdata } from "../../data/trapdata";
import { globals } from "../../globals";
import { aquaticSoul } from "../core/habits";
import { keys } from "../core/helpers";
import { arrayRand, arrayRandExternal, pickWeighted } from "../core/random";
import { player } from "../run";
import type { Soul } from "../soul/soul";
import { PlotRecord } from "./record";

/** The experience at which levels 2 to 10 begin. Written out: engines differ in the last digit of a power. */
const levelProgression = [
  17.78279410038923, 100.59467437463483, 202.47553259633546, 316.2277660168379, 438.9642888000735,
  569.0494112124553, 705.4106321501379, 847.2827235054779, 994.0884109588134,
] as const;

/** The highest level of each play mode. */
const maxLevels = [3, 3, 8, 9, 10, 10];

/** What a deed is worth, apart from the moves that depend on the hero's fears. */
const deedWeights: Readonly<Record<string, number>> = {
  lifetime: 1,
  other_move: 1,
  portal: 3,
  rest: 3,
  restock: 6,
  escape: 6,
  halfHeartRest: 4,
  heartRest: 10,
  instrument: 15,
  newspaper: 10,
  mirror: 5,
  sleeps: -15,
};

/** Every ordinary creature that any level may offer, by name. */
const wild = keys(creatures)
  .filter((type) => creatures[type].level && !creatures[type].special)
  .sort();

/** Creatures of up to a level, by name; of every level when it is 0 or absent. */
export function baseRandomBeasts(level?: number): CreatureName[] {
  return wild.filter((type) => !level || (creatures[type].level as number) <= level);
}

/** Where a creature can live: in water only, on land only, in both. */
type Home = "water" | "land" | "both";

/** Which creatures may come. */
export interface BeastFilters {
  homes: readonly Home[];
  /** Levels above the run's. */
  mod?: number;
  statRequired?: keyof CreatureRow;
  statAvoid?: keyof CreatureRow;
  lowest?: number;
  aggressive?: boolean;
  oviparous?: boolean;
  /** None that only stand there. */
  active?: boolean;
  omit?: readonly CreatureName[];
}

type Group<Name extends string> = Record<Name, { level?: number }>;
const ranks = new Map<object, Map<string | undefined, string[]>>();

/** The rows of a rules table that have a level, and the feature when one is asked for, by name. */
function ranked<Name extends string>(group: Group<Name>, feature?: string): Name[] {
  const known = ranks.get(group) ?? new Map<string | undefined, string[]>();
  ranks.set(group, known);
  const names =
    known.get(feature) ??
    keys(group)
      .filter((name) => group[name].level && (!feature || (group[name] as Record<string, unknown>)[feature]))
      .sort();
  known.set(feature, names);
  return names as Name[];
}

/** How far the run has come, and the picks that depend on it. */
export abstract class PlotLevel extends PlotRecord {
  baseRandomBeasts(level?: number): CreatureName[] {
    return baseRandomBeasts(level);
  }

  /** Experience so far. It is no number until the hero's class is set. */
  getXp(): number {
    return globals.DEBUGXP || this.maxXp + player.startXp;
  }

  /** Adds a deed of the hero's as it is done, so that no mere look changes the game. */
  countXp(deed: string, times: number): void {
    this.deedXp += (deedWeights[deed] ?? 0) * times;
    const lightFear = player.stat("lightFear");
    let xp = this.deedXp + player.getDeed("open_map_move") * (lightFear ? 6 : 3);
    if (!lightFear) xp += player.getDeed("cave_move") * (player.stat("caveFear") ? 3 : 1);
    if (xp > this.maxXp) this.maxXp = xp;
  }

  /** The level that nearly everything is measured by. A clock takes one off it, down to 0. */
  level(boost?: number, noClock?: boolean): number {
    if (globals.DEBUGLEVEL) return globals.DEBUGLEVEL;
    const xp = this.getXp();
    // Without a class the experience is no number, and below no threshold.
    const next = levelProgression.findIndex((threshold) => xp < threshold);
    let level = next < 0 ? levelProgression.length + 1 : next + 1;
    if (boost) level = Math.floor(level + boost);
    if (!noClock && player.hasItem("clock")) level -= 1;
    return Math.min(level, this.getMaxLevel());
  }

  getMaxLevel(): number {
    return maxLevels[globals.global_playmode];
  }

  getLevelProgression(): readonly number[] {
    return levelProgression;
  }

  /** The terrain of the era that is on. */
  terrainBoostInternal(): TerrainName | undefined {
    if (player.stat("waterWorld")) return "water";
    if (globals.global_playmode <= 1) return undefined;
    const level = this.level();
    const letter = this.quests.letter && !this.quests.letter.complete;
    const eras = [...this.eras].filter(
      ([terrain, era]) =>
        era.level <= level && (era.reveals > 0 || era.entries > 0) && !(letter && terrain === "water"),
    );
    eras.sort(([, one], [, other]) => one.level - other.level);
    return eras[0]?.[0];
  }

  /** The hero steps onto terrain, or has some revealed by chance: its era draws nearer to its end. */
  enterType(soul: Soul, tileType: TerrainName): void {
    this.spendEra(soul, tileType, "entries");
  }

  revealType(soul: Soul | null | undefined, tileType: TerrainName): void {
    this.spendEra(soul, tileType, "reveals");
  }

  private spendEra(soul: Soul | null | undefined, terrain: TerrainName, budget: "entries" | "reveals"): void {
    const era = soul?.isHero() && this.eras.get(terrain);
    if (era && era[budget] > 0 && this.level() >= era.level) era[budget] -= 1;
  }

  /** A row of a rules table within the level, of those with the feature when one is asked for. */
  getCategory<Name extends string>(group: Group<Name>, feature?: string): Name | null {
    const level = this.level();
    const names = ranked(group, feature).filter((name) => (group[name].level as number) <= level);
    return names.length ? arrayRand(names, false, "plot.getCategory") : null;
  }

  getHuman(): CreatureName | null {
    return this.getCategory(creatures, "human");
  }

  getDomestic(): CreatureName | null {
    return this.getCategory(creatures, "domestic");
  }

  getItem(): ItemName | null {
    return this.getCategory(stuff);
  }

  /** The creatures near the run's level that pass the filters, by name. Level + `mod` of 0 has no cap. */
  randomBeastArray(wanted: BeastFilters): CreatureName[] {
    const { homes, mod = 0, statRequired, statAvoid, lowest = 0, omit } = wanted;
    return baseRandomBeasts(this.level() + mod).filter((type) => {
      const row = creatures[type];
      if (omit?.includes(type)) return false;
      if (statRequired && !row[statRequired]) return false;
      if (statAvoid && row[statAvoid]) return false;
      if ((row.level as number) < lowest) return false;
      if (wanted.aggressive && !row.aggressive) return false;
      if (wanted.oviparous && !row.loot?.egg) return false;
      if (wanted.active && (row.inert || row.immobile || row.brainless)) return false;
      if (aquaticSoul(type, true)) return homes.includes("water");
      return homes.includes(aquaticSoul(type) ? "both" : "land");
    });
  }

  randomBeast(wanted: BeastFilters): CreatureName | null {
    return arrayRand(this.randomBeastArray(wanted), false, "randomBeast");
  }

  levelTrap(level: number, omitTypes: readonly TrapName[] = []): TrapName | undefined {
    const weights: Partial<Record<TrapName, number>> = {};
    for (const type of keys(trapdata)) {
      if (!omitTypes.includes(type)) weights[type] = trapdata[type].levelWeight[level] ?? 0;
    }
    return pickWeighted(weights);
  }

  /**
   * A number below `number`, drawn without replacement from the bag `name`, which is filled again when
   * empty. `external` is for what is only seen or heard.
   */
  grabBag(name: string, number: number, external?: boolean): number {
    let bag = this.grabBagMemory.get(name);
    if (!bag?.length) {
      bag = Array.from({ length: number }, (_, value) => value);
      this.grabBagMemory.set(name, bag);
    }
    const value = external ? arrayRandExternal(bag, true) : arrayRand(bag, true, `plot.grabBag:${name}`);
    return value as number;
  }

  /** Whether a jester's spell turns out better, or worse, than read. */
  jesterSpell(): [good: boolean, bad: boolean] {
    return [!!player.stat("jester") && this.grabBag("jesterSpell", 2) === 1, false];
  }
}
