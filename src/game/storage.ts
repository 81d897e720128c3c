import { globals } from "../globals";
import { note } from "../logic/core/console";
import { offlineSeedNumberList } from "../logic/core/random";
import type { ActiveGame } from "../platform/account";
import { accountKeys, DeviceStorage, savedGame, whole } from "../platform/storage";
import type { LoginReply, ServerReply } from "./replies";

/** What a server's game must have to be played on. */
type PlayedGameStart = Required<Pick<ActiveGame, "id" | "hero" | "mode" | "seed" | "version">>;

const preferences = ["gender", "colourIndex", "soundOff", "musicOff"] as const;

/**
 * What the controller alone does with the store: the clocks, the account and the saved game. The page may close
 * between any two writes, so the saved game's version, without which there is none, comes last and goes first.
 */
export class MyStorage extends DeviceStorage {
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

  /** What every answer that says yes brings up to date. */
  accountUpdate(reply: ServerReply): void {
    this.userUpdate(reply);
    this.serverUpdate(reply);
  }

  /** What an answer that says no may still tell. */
  refusalUpdate({ userProfile, serverTime, version }: ServerReply): void {
    if (userProfile) this.setJson("userProfile", userProfile);
    if (serverTime !== undefined) this.set("serverTime", serverTime);
    if (version !== undefined) this.set("serverVersion", version);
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
    this.accountUpdate(reply);
    this.set("userId", reply.userId);
    this.set("jwtToken", reply.token);
    const settings = reply.userProfile?.settings ?? {};
    for (const key of preferences) {
      if (!this.get(key) && settings[key] !== undefined) this.set(key, settings[key]);
    }
    this.remove("explicitLogout");
  }

  /** The saved game stays: it can be played on without the account. */
  logout(): void {
    for (const key of accountKeys) this.remove(key);
    this.set("explicitLogout", 1);
  }

  /** Whether a popup that shows once is still due. */
  checkOneTimePopup(name: string): boolean {
    return !globals.global_web && !this.oneTimePopups()[name];
  }

  setOneTimePopup(name: string): void {
    this.setJson("oneTimePopups", { ...this.oneTimePopups(), [name]: 1 });
  }

  private oneTimePopups(): Record<string, number> {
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
    this.set("storagePlaymode", playmode);
    this.set("storageActiveGameId", gameId);
    if (tutorial) this.set("storageTutorial", 1);
    if (storymode) this.set("storageStorymode", 1);
    this.setJson("storageNumbers", numbers);
    this.setJson("storageOnetutHash", {});
    this.set("storageVersion", version);
  }

  /** Adds one input to the saved game: last of all, for it counts on the rest. */
  addMove(code: string, blurCount: number, startTime: number, onetutHash: Record<string, true>): void {
    this.set("storageBlurCount", blurCount);
    this.set("storageStartTime", startTime);
    this.setJson("storageOnetutHash", onetutHash);
    this.set("storageHistory", (this.get("storageHistory") ?? "") + code);
  }

  /** Puts the server's copy in the place of the saved game. */
  restoreActiveGame(game: ActiveGame & PlayedGameStart): void {
    this.wipeCachedGame("restoring the server's game");
    this.set("storageActiveGameId", game.id);
    this.set("storagePick", game.hero);
    this.set("storagePlaymode", game.mode);
    this.set("storageSeed", game.seed);
    this.set("storageHistory", game.history === "~" ? "" : (game.history ?? ""));
    this.set("storageStartTime", game.startTime ?? "");
    this.set("storageBlurCount", game.blurCount ?? 0);
    this.setJson("storageNumbers", offlineSeedNumberList(game.seed));
    this.setJson("storageOnetutHash", {});
    this.set("storageVersion", game.version);
  }

  /** Takes a game out of the account's records, from which the next visit would begin it anew. */
  forgetActiveGame(id: string): void {
    const { activeGame, ...profile } = this.getJson("userProfile") ?? {};
    if (activeGame?.id === id) this.setJson("userProfile", profile);
  }

  wipeCachedGame(reason: string): void {
    note("wiping the saved game:", reason);
    for (const key of savedGame) this.remove(key);
  }
}
