import { both, complete, json, line, list, number, type Read, record, table, text } from "./read";

/** A game that can be played again. */
const game = { version: text, hero: text, mode: number, seed: number, history: text };
export const playedGame = complete(game);
export type PlayedGame = Read<typeof playedGame>;

/** When each tier was earned, in milliseconds; absent until then. */
const tiers = { bronze: number, silver: number, gold: number };
const heroMedals = record({ ...tiers, diamond: number, xp: number });
export type MedalDates = Read<typeof heroMedals>;
const streak = { streak: number };
const streakByMode = table(record(streak));
const seen = (value: unknown) => value || undefined;

/** What the server keeps of a player. */
export const userProfile = record({
  /** The game in progress. Its history is "~" when it is empty. */
  activeGame: record({
    ...game,
    ...{ id: text, startTime: number, blurCount: number },
    /** When this was told, by the device's clock. */
    told: number,
  }),
  lastGame: record({ ...game, id: text }),
  settings: record({ gender: number, colourIndex: number, soundOff: text, musicOff: text }),
  medals: record({
    hero: table(heroMedals),
    beasts: table(record({ ...tiers, seen })),
    items: table(record({ ...tiers, seen })),
  }),
  streaks: record({
    ...streak,
    hero: table(record({ ...streak, difficulty: streakByMode })),
    difficulty: streakByMode,
  }),
  currency: record({ xp: number }),
});
export type UserProfile = Read<typeof userProfile>;
export type ActiveGame = NonNullable<UserProfile["activeGame"]>;
export type StreakRecord = NonNullable<UserProfile["streaks"]>;

/** Counts by "all" and by type. */
const counts = table(table(number));
export type Counts = Read<typeof counts>;
export const userHero = record({ heroes: counts });
export const userItem = record({ items: counts });
export const userBeast = record({ beasts: counts });

export const heroDemos = list(playedGame);
/** Up to four boards, each the JSON text of its entries. */
export const highScore = list(text);
/** A game that made it onto a board. Only the first has to tell which board that is. */
const ranked = record({ type: text, displayName: line, value: number, won: (value) => !!value });
export const highScoreBoard = json(list(both(playedGame, ranked)));
export type RankedGame = NonNullable<Read<typeof highScoreBoard>>[number];
