import type { StreakRecord } from "../render/screen";

/** A game as the server or the device hands it over to be played again. */
export interface GameRecord {
  version: string;
  mode: number | string;
  hero: string;
  seed: number | string;
  history: string;
}

/** The account's game in progress on the server. Its history is "~" when it is empty. */
export interface ActiveGame extends Omit<GameRecord, "history"> {
  id: string;
  startTime: number;
  history?: string;
  blurCount?: number;
}

export interface Settings {
  gender?: number | string;
  colourIndex?: number | string;
  soundOff?: string;
  musicOff?: string;
}

/** When each tier was earned, in milliseconds; absent until then. */
export interface Medals {
  bronze?: number;
  silver?: number;
  gold?: number;
  diamond?: number;
  xp?: number;
  seen?: unknown;
}

export interface UserProfile {
  activeGame?: ActiveGame | null;
  lastGame?: (GameRecord & { id: string }) | null;
  settings?: Settings;
  medals?: Record<"hero" | "beasts" | "items", Record<string, Medals>>;
  streaks?: StreakRecord;
  currency?: { xp?: number };
}

export interface UserHero {
  heroes?: Record<string, { plays?: number; wins?: number } & Record<string, number>>;
}

/** What any answer of the server may carry. */
export interface ServerReply {
  serverTime?: number;
  version?: string;
  userProfile?: UserProfile;
  userHero?: UserHero;
  userItem?: unknown;
  userBeast?: unknown;
  heroDemos?: GameRecord[];
  highScore?: unknown;
}

export interface LoginReply extends ServerReply {
  token: string;
  userId: string;
  newUser?: boolean;
}
