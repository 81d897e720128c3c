import { randomInt } from "node:crypto";
import { getTypeList, getUnlockCount, heroMedalCount, winsMedals } from "../src/award/medals";
import { questXp, type StreakKind, streakLengths, xpOnWin } from "../src/award/streaks";
import { creatures } from "../src/data/creatures";
import { herosub } from "../src/data/herosub";
import { stuff } from "../src/data/stuff";
import type { ServerReply } from "../src/game/replies";
import type { EndRecord } from "../src/logic/soul/hero";
import type { Counts } from "../src/platform/account";
import type { Account, Profile } from "./accounts";

/**
 * Gives the awards for a finished game: medals, heroes, streaks and experience. The formulas are in src/award/,
 * because the game's menus use them too.
 */

export interface FinishedGame {
  hero: string;
  mode: number;
  duration: number;
  record: EndRecord;
}

type Rewards = Pick<ServerReply, "newMedal" | "newHeroes" | "streaks" | "xp" | "xpAwards">;

/** The counters in the game's analytics that are used here. */
interface Counters {
  eat?: number;
  caveQuestWin?: number;
  questEnd?: { all?: { win?: number } };
  explore?: { all?: number };
  endItem?: { win?: Record<string, number>; loss?: Record<string, number> };
}

/** Returns the row for this key. Adds an empty one if the table has none. */
function row<Row extends object>(table: Record<string, Row>, key: string | number): Row {
  table[key] ??= {} as Row;
  return table[key];
}

/** True if games of this difficulty count for streaks, experience and records. Easy games don't. */
const isRanked = (mode: number) => mode >= 2;

export function award(account: Account, game: FinishedGame): Rewards {
  const { profile } = account;
  const { hero, mode, record } = game;
  const counters = record.analytic as Counters;
  const quests = (counters.questEnd?.all?.win ?? 0) + (counters.caveQuestWin ?? 0);
  countGame(account, game, counters, quests);
  const newHeroes: Record<string, number> = {};
  const rewards: Rewards = { newMedal: winMedal(profile, record), newHeroes, xp: 0 };
  if (!record.won) loseStreaks(profile, hero, mode);
  else if (isRanked(mode)) {
    const { streaks, xp } = extendStreaks(profile, hero, mode);
    rewards.streaks = streaks;
    rewards.xp = xp + questXp(quests, mode);
    rewards.xpAwards = shareXp(profile, hero, rewards.xp);
    for (const type of Object.keys(rewards.xpAwards)) levelUp(profile, type, newHeroes);
  }
  unlockHeroes(account, newHeroes);
  return rewards;
}

// Statistics of the account.

function count(counts: Counts, type: string, added: Record<string, number>): void {
  for (const sums of [row(counts, type), row(counts, "all")]) {
    for (const [name, amount] of Object.entries(added)) sums[name] = (sums[name] ?? 0) + amount;
  }
}

function countGame(account: Account, game: FinishedGame, counters: Counters, questsCompleted: number): void {
  const { heroes, items, beasts, profile } = account;
  const { hero, mode, duration, record } = game;
  const { won, turns } = record;
  const result = { plays: 1, wins: won, losses: 1 - won, questsCompleted, actions: turns, time: duration };
  count(heroes, hero, result);
  if (isRanked(mode)) keepRecords(heroes, game, counters);

  for (const [type, kills] of Object.entries(record.killList)) count(beasts, type, { kills });
  for (const [type, tames] of Object.entries(record.tameList)) count(beasts, type, { tames });
  if (Object.hasOwn(creatures, record.killer)) count(beasts, record.killer, { deaths: 1 });

  for (const [type, uses] of Object.entries(record.itemUses)) count(items, type, { uses });
  for (const type of Object.keys(record.itemPickups)) count(items, type, { uniquePickups: 1 });
  const { [won ? "win" : "loss"]: { all, ...held } = {} } = counters.endItem ?? {};
  for (const type of Object.keys(held)) count(items, type, { [won ? "holdWins" : "holdDeaths"]: 1 });

  for (const roster of ["beasts", "items"] as const) {
    for (const type of record.seen[roster]) row(profile.medals[roster], type).seen = 1;
  }
}

function keepRecords(heroes: Counts, { hero, duration, record }: FinishedGame, counters: Counters): void {
  const sum = (amounts: Record<string, number>) => Object.values(amounts).reduce((all, one) => all + one, 0);
  const highest = {
    score_high: record.score,
    eat_high: counters.eat ?? 0,
    read_high: sum(record.spells),
    kills_high: record.kills,
    tames_high: sum(record.tameList),
    explore_high: counters.explore?.all ?? 0,
  };
  const lowest = record.won ? { time_win_low: duration, actions_win_low: record.turns } : {};
  for (const best of [heroes[hero], heroes.all]) {
    for (const [name, value] of Object.entries(highest)) best[name] = Math.max(best[name] ?? 0, value);
    for (const [name, value] of Object.entries(lowest)) best[name] = Math.min(best[name] ?? value, value);
  }
}

// Medals for beasts and items, and newly unlocked heroes.

const tiers = ["gold", "silver", "bronze"] as const;
const tables: Record<"beast" | "item", Record<string, { level?: number }>> = {
  beast: creatures,
  item: stuff,
};

/**
 * Gives at most one medal per game: the best tier that the account is missing and, within that tier, the beast or
 * item of the highest level.
 */
function winMedal({ medals }: Profile, { awards, killList, killer, won }: EndRecord) {
  const [bronze, silver, gold] = awards;
  const killed = Object.keys(killList);
  const earned = {
    gold: { beast: won ? killed : [], item: gold },
    silver: { beast: [killer], item: silver },
    bronze: { beast: killed, item: bronze },
  };
  const rosters = [
    { type: "beast", held: medals.beasts },
    { type: "item", held: medals.items },
  ] as const;
  for (const tier of tiers) {
    const [best] = rosters
      .flatMap(({ type, held }) => {
        const lacking = earned[tier][type].filter((thing) => winsMedals(type, thing) && !held[thing]?.[tier]);
        return lacking.map((thing) => ({ type, thing, held, rank: tables[type][thing].level ?? 0 }));
      })
      .sort((one, other) => other.rank - one.rank);
    if (!best) continue;
    const { type, thing, held } = best;
    row(held, thing)[tier] = Date.now();
    return { type, thing, level: 3 - tiers.indexOf(tier) };
  }
  return undefined;
}

/**
 * Unlocks each hero whose condition is met: it gets its first medal, and those that its experience has already
 * earned. Then checks again, because one hero can unlock another.
 */
export function unlockHeroes({ profile, ...counts }: Account, opened: Record<string, number> = {}): void {
  const { hero: held } = profile.medals;
  const closed = getTypeList("hero").filter((hero) => !held[hero]?.bronze);
  const open = closed.filter((hero) => {
    const needed = herosub[hero].unlock?.count;
    return needed && getUnlockCount(hero, { profile, ...counts }) >= needed;
  });
  for (const hero of open) {
    row(held, hero).bronze = Date.now();
    opened[hero] = 1;
    levelUp(profile, hero, opened);
  }
  if (open.length) unlockHeroes({ profile, ...counts }, opened);
}

// Streaks, and the experience that they bring.

function streakRecords({ streaks }: Profile, hero: string, mode: number) {
  streaks.hero ??= {};
  streaks.difficulty ??= {};
  const mine = row(streaks.hero, hero);
  mine.difficulty ??= {};
  return {
    streak: streaks,
    hero: mine,
    difficulty: row(streaks.difficulty, mode),
    heroDifficulty: row(mine.difficulty, mode),
  } satisfies Record<StreakKind, { streak?: number }>;
}

function extendStreaks(profile: Profile, hero: string, mode: number) {
  const earned = xpOnWin(profile.streaks, hero, mode);
  const before = streakLengths(profile.streaks, hero, mode);
  const streaks: Partial<Record<StreakKind, [length: number, xp: number]>> = {};
  for (const [name, record] of Object.entries(streakRecords(profile, hero, mode))) {
    const kind = name as StreakKind;
    record.streak = before[kind] + 1;
    streaks[kind] = [record.streak, earned[kind]];
  }
  return { streaks, xp: earned.total };
}

/** Resets the streaks after a lost game, and when the player abandons a game by starting another. */
export function loseStreaks(profile: Profile, hero: string, mode: number): void {
  if (!isRanked(mode)) return;
  for (const record of Object.values(streakRecords(profile, hero, mode))) record.streak = 0;
}

/**
 * Shares out the experience of a won game: half to the hero that won, the rest to at most two other heroes. If all
 * heroes have their diamond medal, the account keeps the experience.
 */
function shareXp({ medals, currency }: Profile, winner: string, xp: number): Record<string, number> {
  if (getTypeList("hero").every((hero) => medals.hero[hero]?.diamond)) {
    currency.xp += xp;
    return {};
  }
  const open = Object.keys(medals.hero).filter((hero) => medals.hero[hero].bronze);
  const others = open.filter((hero) => hero !== winner && !medals.hero[hero].diamond);
  const sharing = [winner];
  while (sharing.length < 3 && others.length) sharing.push(...others.splice(randomInt(others.length), 1));
  const awards: Record<string, number> = {};
  let left = xp;
  for (const hero of sharing) {
    awards[hero] = hero === sharing.at(-1) ? left : Math.ceil(left / 2);
    left -= awards[hero];
    const held = row(medals.hero, hero);
    held.xp = (held.xp ?? 0) + awards[hero];
  }
  return awards;
}

/**
 * Turns experience into silver, gold and diamond medals. A hero without its bronze medal keeps its experience for
 * later.
 */
function levelUp({ medals }: Profile, hero: string, levels: Record<string, number>): void {
  const held = medals.hero[hero];
  if (!held.bronze) return;
  const needed = herosub[hero].medalLevels;
  for (const tier of ["silver", "gold", "diamond"] as const) {
    if (held[tier] || !needed || (held.xp ?? 0) < needed[tier]) continue;
    held[tier] = Date.now();
    levels[hero] = heroMedalCount(hero, held);
  }
}
