import { both, complete, json, line, list, number, type Read, record, table, text } from "./read";

/** The fields of a game that are needed to replay it. */
const game = { version: text, hero: text, mode: number, seed: number, history: text };
/** A recorded game. If `startTime` is missing, a game that began on 31 October is replayed with the wrong rules. */
export const playedGame = both(complete(game), record({ startTime: number }));
export type PlayedGame = Read<typeof playedGame>;

/** When the medal of each tier was won, in milliseconds since 1970. Absent if it hasn't been won. */
const tiers = { bronze: number, silver: number, gold: number };
const heroMedals = record({ ...tiers, diamond: number, xp: number });
export type MedalDates = Read<typeof heroMedals>;
const streak = { streak: number };
const streakByMode = table(record(streak));
const seen = (value: unknown) => value || undefined;

/** The player's profile, as the server stores it. */
export const userProfile = record({
  /** The game in progress. Its history is "~" before the first move. */
  activeGame: record({
    ...game,
    id: text,
    startTime: number,
    blurCount: number,
    /** When this device received the game from the server, by the device's own clock. */
    told: number,
  }),
  lastGame: record({ ...game, id: text, startTime: number }),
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

/** Statistics for each hero class, item or beast. The key "all" has the totals. */
const counts = table(table(number));
export type Counts = Read<typeof counts>;
export const userHero = record({ heroes: counts });
export const userItem = record({ items: counts });
export const userBeast = record({ beasts: counts });

export const heroDemos = list(playedGame);
/** Up to four high score boards, each as the JSON text of its entries. */
export const highScore = list(text);
/** A game on a high score board. `type` is the name of the board, and may be missing in all games but the first. */
const ranked = record({ type: text, displayName: line, value: number, won: (value) => !!value });
export const highScoreBoard = json(list(both(playedGame, ranked)));
export type RankedGame = NonNullable<Read<typeof highScoreBoard>>[number];
