import { heroDemos, highScore, userBeast, userHero, userItem, userProfile } from "../platform/account";
import { flag, list, number, type Read, record, table, text } from "../platform/read";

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
  prng: list(number),

  /* A game's end. */
  newHeroes: table(number),
  newMedal: record({ type: text, thing: text, level: number }),
  streaks: table(list(number)),
  hero: text,
  mode: number,
  xp: number,
  xpAwards: table(number),
  duration: number,

  /* A refusal. */
  canRecover: flag,
  msg: text,
  /** The client version that a failed game's end asks for. */
  global_version: text,
});
export type ServerReply = Read<typeof serverReply>;
export type LoginReply = ServerReply & { token: string; userId: string };
