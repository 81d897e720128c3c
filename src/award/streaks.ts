import { herosub } from "../data/herosub";
import type { StreakRecord } from "../platform/account";

/* Experience is counted in stored units here. The player reads ten times as much. */

/** The four streaks that each win makes longer. */
export type StreakKind = "streak" | "hero" | "difficulty" | "heroDifficulty";
export type StreakXp = Record<StreakKind | "total", number>;

/** By play mode. */
export function getDifficultyMultiplier(mode: number): number {
  return mode === 5 ? 5 : Math.max(1, mode - 1);
}

export function getStreakLengthXp(length: number): number {
  return length >= 10 ? 3 : length >= 3 ? 2 : 1;
}

export function getHeroDifficultyXp(hero: string): number {
  const { difficulty = 0 } = herosub[hero] ?? {};
  return difficulty >= 10 ? 3 : difficulty >= 5 ? 2 : 1;
}

const levelBonus: Record<number, number> = { 3: 3, 10: 10, 100: 100 };

/** Only the win that reaches one of these lengths earns it. */
export function getStreakLevelBonusXp(length: number): number {
  return levelBonus[length] ?? 0;
}

/** The streaks' lengths before a game; what the record lacks is 0. */
export function streakLengths(
  streaks: StreakRecord | undefined,
  hero: string,
  mode: number,
): Record<StreakKind, number> {
  const mine = streaks?.hero?.[hero];
  return {
    streak: streaks?.streak ?? 0,
    hero: mine?.streak ?? 0,
    difficulty: streaks?.difficulty?.[mode]?.streak ?? 0,
    heroDifficulty: mine?.difficulty?.[mode]?.streak ?? 0,
  };
}

/** What a win now earns, for each streak as it is after that win. */
export function xpOnWin(streaks: StreakRecord | undefined, hero: string, playmode: number): StreakXp {
  const mode = Math.max(1, playmode);
  const multiplier = getDifficultyMultiplier(mode);
  const heroXp = getHeroDifficultyXp(hero);
  const before = streakLengths(streaks, hero, mode);
  const earn = (kind: StreakKind, byHero: number, times: number) => {
    const length = before[kind] + 1;
    return (getStreakLengthXp(length) + byHero) * times + getStreakLevelBonusXp(length);
  };
  const xp = {
    streak: earn("streak", 0, 1),
    hero: earn("hero", heroXp, 1),
    difficulty: earn("difficulty", 0, multiplier),
    heroDifficulty: earn("heroDifficulty", heroXp, multiplier),
  };
  return { ...xp, total: xp.streak + xp.hero + xp.difficulty + xp.heroDifficulty };
}

/** What a game's quests earn; the first three count. */
export function questXp(quests: number, mode: number): number {
  return 3 * Math.min(quests, 3) + mode - 2;
}
