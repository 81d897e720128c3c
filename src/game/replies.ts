import { creatures } from "../data/creatures";
import { stuff } from "../data/stuff";
import { isChances, isHeroClass } from "../logic/engine/start";
import { heroDemos, highScore, userBeast, userHero, userItem, userProfile } from "../platform/account";
import { complete, flag, list, number, type Read, type Reader, record, table, text } from "../platform/read";

/* Heroes, creatures and items that this version doesn't know can't be shown, so they are left out. */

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
/** The length of a win streak, and the experience points that it has earned. */
const won: Reader<[length: number, xp: number]> = (value) => {
  const [length, xp] = list(number)(value) ?? [];
  return length === undefined || xp === undefined ? undefined : [length, xp];
};

/** Reads any reply from the server. Each field may be missing, and a field of the wrong type counts as missing. */
export const serverReply = record({
  userProfile,
  userHero,
  userItem,
  userBeast,
  heroDemos,
  highScore,
  /** The server's time, in ms. */
  serverTime: number,
  /** The client version that the server supports. */
  version: text,

  /* Only in replies to a sign-in. */
  token: text,
  userId: text,
  newUser: flag,

  /* The random numbers of a new game. */
  prng: (value: unknown) => (isChances(value) ? value : undefined),

  /* Only in replies to the end of a game. */
  newHeroes: byHero,
  newMedal: medal,
  streaks: record({ streak: won, hero: won, difficulty: won, heroDifficulty: won }),
  hero: heroClass,
  mode: playMode,
  xp: number,
  xpAwards: byHero,
  duration: number,

  /* Only in replies to refused requests. */
  canRecover: flag,
  msg: text,
  /** The client version that the server expects. Sent if the end of a game was refused because of its version. */
  global_version: text,
});
export type ServerReply = Read<typeof serverReply>;
export type LoginReply = ServerReply & { token: string; userId: string };
