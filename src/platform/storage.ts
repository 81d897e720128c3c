import { globals } from "../globals";
import { heroDemos, highScore, playedGame, userBeast, userHero, userItem, userProfile } from "./account";
import { json, list, number, type Read, type Reader, table, text } from "./read";
import { type KeyValueStore, memoryStore, pageStore } from "./store";

/**
 * Keys of the saved game. A new game replaces the values of all of them. Without `storageVersion` there is no saved
 * game.
 */
export const savedGame = [
  "storageVersion",
  "storageActiveGameId",
  "storagePick",
  "storagePlaymode",
  "storageStorymode",
  "storageSeed",
  "storageNumbers",
  "storageHistory",
  "storageStartTime",
  "storageBlurCount",
  /** Time from which the player counts as away when the game is resumed, by the device's clock. */
  "storagePlayed",
  "storageTutorial",
  "storageUnseeded",
  "storageOnetutHash",
  /** Id of the account for which the server started the game. */
  "storageOwner",
  /**
   * Short texts that stand for histories, separated by spaces. The first one stands for the history that the server
   * has, as far as this device knows. The others stand for all histories that this device has sent to the server, and
   * for the one that it has received from there.
   */
  "storageSent",
  /** The old history, if moves were taken back and the server doesn't know that yet. */
  "storageRewound",
  /**
   * "won" as soon as the game is won, or "lost" when a lost game is sent. The saved game is kept until the server has
   * recorded it.
   */
  "storageEnded",
  /** The history with which a story starts again: the moves before the hero first left the inn. */
  "outsideActionHistory",
] as const;
export type SavedGame = { [Key in (typeof savedGame)[number]]?: unknown };

/** Keys that belong to the account. They are removed when the player signs out. */
export const accountKeys = [
  "jwtToken",
  "userId",
  "userProfile",
  "userHero",
  "userItem",
  "userBeast",
  "tutorial",
  "replaySeed",
  "replayHistory",
  "serverVersion",
  "lastCheckIn",
] as const;

/** Keys of the medal that is won in the first game on this device. */
export const firstMedal = ["tutorialBeast", "tutorialItem", "tutorialLevel"] as const;

/** All keys under which the page stores data on the device. */
export type StorageKey =
  | (typeof savedGame)[number]
  | (typeof accountKeys)[number]
  | (typeof firstMedal)[number]
  | "gender"
  | "storageWaiting"
  | "heroDemos"
  | "highScore"
  | "serverTime"
  | "timer"
  | "explicitLogout"
  | "lastGoogleAuth"
  | "web_login"
  | "browser"
  | "colourIndex"
  | "soundOff"
  | "musicOff"
  | "storageMenuPick"
  | "windowWidth"
  | "windowHeight"
  | "oneTimePopups"
  | "versionNews"
  | "clientVersion"
  | "cachedSeen"
  | "wonLastGame"
  | "bestLocalWin"
  | "global_web_onetime_popup"
  | "lastGame"
  | "startGameTag"
  | "lastPick"
  | "lastRandomHero"
  | "autoDemoMode";

/** The keys that hold JSON, with the function that reads each of them. */
const records = {
  userProfile,
  userHero,
  userItem,
  userBeast,
  heroDemos,
  highScore,
  lastGame: playedGame,
  storageNumbers: list((value) => value as string | number) as Reader<readonly (string | number)[]>,
  storageOnetutHash: table((value) => value === true || undefined),
  storageWaiting: list(table(text)) as Reader<SavedGame[]>,
  cachedSeen: table(number),
  oneTimePopups: table(number),
};
type Records = typeof records;

/** Returns the whole number at the start of a stored text, or `otherwise` if there is none. */
export function wholeNumber(stored: string | undefined, otherwise: number): number {
  const number = Number.parseInt(stored ?? "", 10);
  return Number.isNaN(number) ? otherwise : number;
}

/**
 * Reads and writes the texts that the game stores on the device. A flag is set if its text isn't empty, so "0" counts
 * as set.
 */
export class DeviceStorage {
  constructor(private readonly store: KeyValueStore = pageStore()) {}

  get(key: StorageKey): string | undefined {
    return this.store.getItem(key) ?? undefined;
  }

  set(key: StorageKey, value: unknown): void {
    this.store.setItem(key, String(value));
  }

  remove(key: StorageKey): void {
    this.store.removeItem(key);
  }

  /**
   * Disconnects every `DeviceStorage` of this page from the browser's store. Called when the page is left. If the
   * browser shows this page again, the page must not overwrite what a newer page has saved.
   */
  disconnect(): void {
    Object.assign(this.store, memoryStore());
  }

  /** Returns a stored record, or undefined if it is missing or damaged. */
  getJson<Key extends keyof Records>(key: Key): Read<Records[Key]> | undefined {
    return json<unknown>(records[key])(this.get(key)) as Read<Records[Key]> | undefined;
  }

  setJson<Key extends keyof Records>(key: Key, value: Read<Records[Key]> | null): void {
    this.set(key, JSON.stringify(value));
  }

  /** Returns whether the player is signed in to the game server. */
  checkLogin(): boolean {
    return !globals.global_web && !!this.get("jwtToken");
  }

  checkBrowser(): boolean {
    return !!this.get("browser");
  }

  gamesPlayed(): number {
    return this.getJson("userHero")?.heroes?.all?.plays ?? 0;
  }

  firstGameDone(): boolean {
    return !!(this.get("tutorialBeast") || this.get("tutorialItem"));
  }

  /**
   * Returns the version of the saved game, or undefined if there is none. With `version`, only a game of that version
   * counts.
   */
  gameInProgress(version?: string): string | undefined {
    const stored = this.get("storageVersion") || undefined;
    return !version || stored === version ? stored : undefined;
  }

  oldVersionGameInProgress(version?: string): boolean {
    const stored = this.get("storageVersion");
    return !!stored && !!version && stored !== version;
  }

  /** Returns whether the saved game was started without the server, with a seed from this device. */
  offlineGameInProgress(): boolean {
    return !!this.get("storageUnseeded");
  }

  currentColourIndex(): number {
    return wholeNumber(this.get("colourIndex"), 0);
  }

  /** Returns 1 for a male human hero and 0 for a female one. */
  currentGender(): 0 | 1 {
    return this.get("gender") === "1" ? 1 : 0;
  }

  /** Returns the name of the picture that shows a hero class. */
  titleImage(hero = "human"): string {
    if (hero === "human") return this.currentGender() ? "hero" : "hero_lady";
    return hero === "selkie" ? "seal" : `hero_${hero}`;
  }
}
