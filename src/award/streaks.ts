import { herosub } from "../data/herosub";
import type { StreakRecord } from "../platform/account";

/* This file uses the stored values of experience. Players see them multiplied by ten. */

/**
 * The four winning streaks: in all games, in games with this hero, in games in this play mode, and in games with this
 * hero in this mode.
 */
export type StreakKind = "streak" | "hero" | "difficulty" | "heroDifficulty";
export type StreakXp = Record<StreakKind | "total", number>;

/** Returns the factor by which the play mode increases the experience for the streaks in this mode. */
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

/** Returns the bonus for the win that makes a streak exactly 3, 10 or 100 games long. */
export function getStreakLevelBonusXp(length: number): number {
  return levelBonus[length] ?? 0;
}

/** Returns the current lengths of the four streaks. Missing records count as 0. */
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

/**
 * Returns the experience that a win would earn now, for each streak and in total. The new win counts towards each
 * streak.
 */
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

/** Returns the experience for the quests of a game. At most three quests count, and harder play modes give more. */
export function questXp(quests: number, mode: number): number {
  return 3 * Math.min(quests, 3) + mode - 2;
}
