// This folder holds what players earn with their games: medals, new hero classes and win streaks. The server uses it to
// award them, and the page to show them.
import { creatures } from "../data/creatures";
import { type HeroUnlock, herosub } from "../data/herosub";
import { stuff } from "../data/stuff";
import type { Roster } from "../events";
import { hasKey, rowOf } from "../logic/core/names";
import type { Counts, MedalDates, UserProfile } from "../platform/account";

/**
 * Stored records of one player: the profile, and statistics for each hero class, item and beast. The key "all" has
 * the totals.
 */
export interface Records {
  profile?: UserProfile;
  heroes?: Counts;
  items?: Counts;
  beasts?: Counts;
}

/**
 * Number of medals that a player has for items or for beasts. `all` is the number of types with at least one medal.
 */
export interface MedalTally {
  bronze: number;
  silver: number;
  gold: number;
  all: number;
}

/** Returns the hero classes, items or beasts that can earn medals, in table order. */
export function getTypeList(roster: Roster): string[] {
  const [table, earns] = {
    hero: [herosub, earnsHeroMedal] as const,
    item: [stuff, earnsItemMedal] as const,
    beast: [creatures, earnsBeastMedal] as const,
  }[roster];
  return Object.keys(table).filter(earns);
}

/*
 * Records can contain types that this version of the game doesn't have, so these functions check the tables first.
 */
const earnsHeroMedal = (type: string) => hasKey(herosub, type) && !herosub[type].special;
const earnsItemMedal = (type: string) => hasKey(stuff, type) && !stuff[type].noPickup && !stuff[type].noAward;
const earnsBeastMedal = (type: string) =>
  hasKey(creatures, type) && !creatures[type].special && !creatures[type].inert;

/**
 * Whether players can win medals for this type in normal games. For an item without a level, only the first game on a
 * device can give a medal.
 */
export function winsMedals(roster: Roster, type: string): boolean {
  return getTypeList(roster).includes(type) && (roster !== "item" || !!rowOf(stuff, type)?.level);
}

/**
 * Returns a comparison function that sorts beasts or items by level, highest first. If the levels are equal or one is
 * missing, it sorts by name.
 */
export function byLevelThenName(table: Record<string, { level?: number }>) {
  const level = (type: string) => table[type]?.level ?? 0;
  return (one: string, other: string): number => {
    const apart = level(one) && level(other) ? level(other) - level(one) : 0;
    return apart || (one < other ? -1 : 1);
  };
}

/** Returns how many medals a hero class has. The human always has the bronze medal. */
export function heroMedalCount(hero: string, { bronze, silver, gold, diamond }: MedalDates): number {
  return [bronze || hero === "human", silver, gold, diamond].filter(Boolean).length;
}

/**
 * Adds up what a player has won, done and seen with items and beasts. All totals are 0 if the profile, the items or
 * the beasts are missing.
 */
export function accountTotals({ profile, items, beasts }: Records) {
  const totals = {
    itemMedals: { bronze: 0, silver: 0, gold: 0, all: 0 },
    beastMedals: { bronze: 0, silver: 0, gold: 0, all: 0 },
    itemUses: 0,
    scrollUses: 0,
    kills: 0,
    humanKills: 0,
    tames: 0,
    aquaticTames: 0,
    itemSeen: new Set<string>(),
    beastSeen: new Set<string>(),
  };
  if (!profile || !items || !beasts) return totals;
  tally(profile.medals?.items, earnsItemMedal, totals.itemMedals, totals.itemSeen);
  tally(profile.medals?.beasts, earnsBeastMedal, totals.beastMedals, totals.beastSeen);
  for (const [type, { uses = 0 }] of Object.entries(items)) {
    if (!hasKey(stuff, type)) continue;
    totals.itemUses += uses;
    if (stuff[type].category === "scroll") totals.scrollUses += uses;
  }
  for (const [type, { kills = 0, tames = 0, deaths = 0 }] of Object.entries(beasts)) {
    if (!hasKey(creatures, type)) continue;
    const { human, traverse } = creatures[type];
    totals.kills += kills;
    if (human) totals.humanKills += kills;
    totals.tames += tames;
    if (traverse?.affinity?.water) totals.aquaticTames += tames;
    if (kills || tames || deaths) totals.beastSeen.add(type);
  }
  return totals;
}

export type AccountTotals = ReturnType<typeof accountTotals>;

function tally(
  medals: Record<string, MedalDates & { seen?: unknown }> = {},
  earns: (type: string) => boolean,
  counts: MedalTally,
  met: Set<string>,
): void {
  for (const [type, held] of Object.entries(medals)) {
    if (!earns(type)) continue;
    const won = (["bronze", "silver", "gold"] as const).filter((tier) => held[tier]);
    for (const tier of won) counts[tier]++;
    if (won.length) counts.all++;
    if (won.length || held.seen) met.add(type);
  }
}

/**
 * Number of medals that a hero class needs to count for an unlock rule. The medals can be of any kind, so a bronze
 * and a gold medal together count as silver.
 */
const medalsFor = { bronze: 1, silver: 2, gold: 3, diamond: 4 };
const playerCounts: Partial<Record<NonNullable<HeroUnlock["type"]>, string>> = {
  losses: "losses",
  wins: "wins",
  plays: "plays",
  action: "actions",
  time: "time",
  quest: "questsCompleted",
};

/**
 * Returns the progress towards unlocking a hero class. The class is unlocked when this number reaches the rule's
 * `count`.
 */
export function getUnlockCount(hero: string, records: Records, totals = accountTotals(records)): number {
  const rule = herosub[hero]?.unlock;
  if (!records.heroes || !rule?.count) return 0;
  return Math.min(unlockProgress(rule, records, totals), rule.count);
}

function unlockProgress(rule: HeroUnlock, { profile, heroes }: Records, totals: AccountTotals): number {
  const { area, type, medal, special } = rule;
  switch (`${area} ${type}`) {
    case "hero medal": {
      if (!medal) return 0;
      const held = Object.entries(profile?.medals?.hero ?? {}).filter(([hero]) => earnsHeroMedal(hero));
      return held.filter(([hero, medals]) => heroMedalCount(hero, medals) >= medalsFor[medal]).length;
    }
    case "item medal":
      return medal === "diamond" ? 0 : totals.itemMedals[medal ?? "all"];
    case "beast medal":
      return medal === "diamond" ? 0 : totals.beastMedals[medal ?? "all"];
    case "item use":
      return special === "scroll" ? totals.scrollUses : totals.itemUses;
    case "beast kill":
      return special === "human" ? totals.humanKills : totals.kills;
    case "beast tame":
      return special === "aquatic" ? totals.aquaticTames : totals.tames;
    default:
      return (area === "hero" && type && heroes?.all?.[playerCounts[type] ?? ""]) || 0;
  }
}
