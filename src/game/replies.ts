import { creatures } from "../data/creatures";
import { stuff } from "../data/stuff";
import { isChances, isHeroClass } from "../logic/engine/start";
import { heroDemos, highScore, userBeast, userHero, userItem, userProfile } from "../platform/account";
import { complete, flag, list, number, type Read, type Reader, record, table, text } from "../platform/read";

/* What this version doesn't know can't be shown: a class, a beast or an item of another is absent. */

const heroClass: Reader<string> = (value) => (isHeroClass(value) ? value : undefined);
const byHero: Reader<Record<string, number>> = (value) => {
  const found = table(number)(value);
  return found && Object.fromEntries(Object.entries(found).filter(([type]) => isHeroClass(type)));
};
const playMode: Reader<number> = (value) => {
  const mode = number(value);
  return mode !== undefined && [0, 1, 2, 3, 4, 5].includes(mode) ? mode : undefined;
};
const beastOrItem = (value: unknown) => (value === "beast" || value === "item" ? value : undefined);
const anyMedal = complete({ type: beastOrItem, thing: text, level: number });
const medal: typeof anyMedal = (value) => {
  const found = anyMedal(value);
  return found && Object.hasOwn(found.type === "beast" ? creatures : stuff, found.thing) ? found : undefined;
};
/** A win streak's length, and the xp that it has earned. */
const won: Reader<[length: number, xp: number]> = (value) => {
  const [length, xp] = list(number)(value) ?? [];
  return length === undefined || xp === undefined ? undefined : [length, xp];
};

/** All that any answer of the server may carry. Nothing of it is trusted to be there. */
export const serverReply = record({
  /* The account, as far as it has changed. */
  userProfile,
  userHero,
  userItem,
  userBeast,
  heroDemos,
  highScore,
  /** The server's clock, in milliseconds. */
  serverTime: number,
  /** The client version that the server serves. */
  version: text,

  /* A sign-in. */
  token: text,
  userId: text,
  newUser: flag,

  /* A game's start, with its number list. */
  prng: (value: unknown) => (isChances(value) ? value : undefined),

  /* A game's end. */
  newHeroes: byHero,
  newMedal: medal,
  streaks: record({ streak: won, hero: won, difficulty: won, heroDifficulty: won }),
  hero: heroClass,
  mode: playMode,
  xp: number,
  xpAwards: byHero,
  duration: number,

  /* A refusal. */
  canRecover: flag,
  msg: text,
  /** The client version that a failed game's end asks for. */
  global_version: text,
});
export type ServerReply = Read<typeof serverReply>;
export type LoginReply = ServerReply & { token: string; userId: string };
