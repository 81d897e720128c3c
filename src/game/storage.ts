import { globals } from "../globals";
import { note } from "../logic/core/console";
import { offlineSeedNumberList } from "../logic/core/random";
import { type KeyValueStore, pageStore } from "../platform/store";
import type { ActiveGame, LoginReply, ServerReply, Settings, UserHero } from "./account";

/** The game in progress: written and removed together. */
const savedGame = [
  "storageActiveGameId",
  "storagePick",
  "storagePlaymode",
  "storageStorymode",
  "storageSeed",
  "storageVersion",
  "storageNumbers",
  "storageHistory",
  "storageStartTime",
  "storageBlurCount",
  "storageTutorial",
  "storageUnseeded",
  "storageOnetutHash",
] as const;

const account = [
  "jwtToken",
  "userId",
  "userProfile",
  "userHero",
  "userItem",
  "userBeast",
  "tutorial",
  "replaySeed",
  "replayHistory",
  "gender",
  "serverVersion",
  "lastCheckIn",
] as const;

/** Every key that the page keeps on the device. */
export type StorageKey =
  | (typeof savedGame)[number]
  | (typeof account)[number]
  | "outsideActionHistory"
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
  | "tutorialBeast"
  | "tutorialItem"
  | "tutorialLevel"
  | "lastGame"
  | "startGameTag"
  | "lastPick"
  | "lastRandomHero"
  | "autoDemoMode";

const preferences = ["gender", "colourIndex", "soundOff", "musicOff"] as const satisfies (keyof Settings)[];

/** A whole number out of a stored text; `otherwise` for an absent one or another text. */
export function whole(text: string | undefined, otherwise: number): number {
  const number = Number.parseInt(text ?? "", 10);
  return Number.isNaN(number) ? otherwise : number;
}

/**
 * Everything that the device remembers: texts under text keys. A flag is set while its text isn't empty, so
 * "0" counts as set.
 */
export class MyStorage {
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

  /** A record or a list. Any other text counts as absent, so that nobody trips over a damaged one. */
  getJson<T extends object>(key: StorageKey): T | undefined {
    try {
      const value: unknown = JSON.parse(this.get(key) || "null");
      return value && typeof value === "object" ? (value as T) : undefined;
    } catch {
      return undefined;
    }
  }

  setJson(key: StorageKey, value: unknown): void {
    this.set(key, JSON.stringify(value));
  }

  /** The time as the player's games count it: the server's at its last answer, else the device's. */
  getNow(): number {
    return whole(this.get("serverTime"), Date.now()) + whole(this.get("timer"), 0);
  }

  /** Holds the next check-in off for a while, whatever comes of this one. */
  attemptedCheckIn(): void {
    this.set("lastCheckIn", Date.now() - 600_000);
  }

  serverUpdate(reply: ServerReply): void {
    this.set("serverTime", reply.serverTime);
    this.set("serverVersion", reply.version);
    this.set("lastCheckIn", Date.now());
    this.remove("timer");
  }

  /** Keeps the account's records that the answer brings. */
  userUpdate(reply: ServerReply): void {
    if (reply.userProfile) this.setJson("userProfile", reply.userProfile);
    if (reply.userHero) {
      for (const key of ["userHero", "userItem", "userBeast"] as const) this.setJson(key, reply[key] ?? null);
    }
    if (reply.heroDemos) this.setJson("heroDemos", reply.heroDemos);
    if (reply.highScore) this.setJson("highScore", reply.highScore);
  }

  /** Demos and high scores of another version can't be played. */
  versionUpdate(version: string): void {
    this.set("clientVersion", version);
    this.remove("heroDemos");
    this.remove("highScore");
  }

  /** The device's own choices win over the account's. */
  login(reply: LoginReply): void {
    this.userUpdate(reply);
    this.serverUpdate(reply);
    this.set("jwtToken", reply.token);
    this.set("userId", reply.userId);
    const settings = reply.userProfile?.settings ?? {};
    for (const key of preferences) {
      if (!this.get(key) && settings[key] !== undefined) this.set(key, settings[key]);
    }
    this.remove("explicitLogout");
  }

  /** The saved game stays: it can be played on without the account. */
  logout(): void {
    for (const key of account) this.remove(key);
    this.set("explicitLogout", 1);
  }

  /** The saved game's version: any, or only the one asked for. */
  gameInProgress(version?: string): string | undefined {
    const stored = this.get("storageVersion") || undefined;
    return !version || stored === version ? stored : undefined;
  }

  oldVersionGameInProgress(version?: string): boolean {
    const stored = this.get("storageVersion");
    return !!stored && !!version && stored !== version;
  }

  offlineGameInProgress(): boolean {
    return !!this.get("storageUnseeded");
  }

  /** Signed in. */
  checkLogin(): boolean {
    return !globals.global_web && !!this.get("jwtToken");
  }

  checkBrowser(): boolean {
    return !!this.get("browser");
  }

  gamesPlayed(): number {
    return this.getJson<UserHero>("userHero")?.heroes?.all?.plays ?? 0;
  }

  firstGameDone(): boolean {
    return !!(this.get("tutorialBeast") || this.get("tutorialItem"));
  }

  /** Whether a popup that shows once is still due. */
  checkOneTimePopup(name: string): boolean {
    return !globals.global_web && !this.oneTimePopups()[name];
  }

  setOneTimePopup(name: string): void {
    this.setJson("oneTimePopups", { ...this.oneTimePopups(), [name]: 1 });
  }

  private oneTimePopups(): Record<string, 1> {
    return this.getJson("oneTimePopups") ?? {};
  }

  /** 1 the first time for each version, which then counts as seen. */
  checkSetVersionNews(version: string): 1 | undefined {
    if (this.get("versionNews") === version) return undefined;
    this.set("versionNews", version);
    return 1;
  }

  /** Writes a new saved game. Its clocks come with the first input. */
  startGame(
    pick: string,
    seed: number,
    version: string,
    playmode: number,
    gameId: string,
    tutorial: unknown,
    numbers: readonly (string | number)[],
    storymode: unknown,
  ): void {
    // Nothing of the last game may stay: its clocks, or its numbers where a full store refuses the long list.
    for (const key of [...savedGame, "outsideActionHistory"] as const) {
      if (key !== "storageUnseeded") this.remove(key);
    }
    this.set("storagePick", pick);
    this.set("storageSeed", seed);
    this.set("storageVersion", version);
    this.set("storagePlaymode", playmode);
    this.set("storageActiveGameId", gameId);
    if (tutorial) this.set("storageTutorial", 1);
    if (storymode) this.set("storageStorymode", 1);
    this.setJson("storageNumbers", numbers);
    this.setJson("storageOnetutHash", {});
  }

  /** Adds one input to the saved game. */
  addMove(code: string, blurCount: number, startTime: number, onetutHash: Record<string, true>): void {
    this.set("storageHistory", (this.get("storageHistory") ?? "") + code);
    this.set("storageBlurCount", blurCount);
    this.set("storageStartTime", startTime);
    this.setJson("storageOnetutHash", onetutHash);
  }

  /** Puts the server's copy in the place of the saved game. */
  restoreActiveGame(game: ActiveGame): void {
    this.wipeCachedGame("restoring the server's game");
    this.set("storageActiveGameId", game.id);
    this.set("storagePick", game.hero);
    this.set("storagePlaymode", game.mode);
    this.set("storageSeed", game.seed);
    this.set("storageVersion", game.version);
    this.set("storageHistory", game.history === "~" ? "" : (game.history ?? ""));
    this.set("storageStartTime", game.startTime);
    this.set("storageBlurCount", game.blurCount ?? 0);
    this.setJson("storageNumbers", offlineSeedNumberList(Number(game.seed)));
    this.setJson("storageOnetutHash", {});
  }

  wipeCachedGame(reason: string): void {
    note("wiping the saved game:", reason);
    for (const key of savedGame) this.remove(key);
  }

  currentColourIndex(): number {
    return whole(this.get("colourIndex"), 0);
  }

  /** Which look the human hero has. */
  currentGender(): 0 | 1 {
    return this.get("gender") === "1" ? 1 : 0;
  }
}
