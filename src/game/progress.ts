import { getTypeList } from "../award/medals";
import { google_achievements } from "../data/achievements";
import { herosub } from "../data/herosub";
import { endScreenMessages } from "../data/texts/endScreenMessages";
import { post } from "../events";
import { globals } from "../globals";
import { log } from "../logic/run";
import type { StreakRecord } from "../platform/account";
import { wholeNumber } from "../platform/storage";
import type { CurrentStreaks, MedalProgress } from "../render/screen";
import type { Game } from "./game";

/** Messages of the web build for the first win in a play mode, by the number of the mode. */
const unlocked: Record<number, string> = {
  2: "Congratulations on your win!\n\nHARD MODE unlocked.\n\nGood luck adventurer!",
  3: "Another big win!\n\nEXPERT MODE unlocked.\n\nCareful out there!",
  4: "Gatekeeper step aside!\n\nIMPOSSIBLE MODE unlocked.\n\nMortals tremble!",
};
const readyForMore =
  "Ready for more?\n\nPlay on normal mode to get tons more items and quests. Win xp and level up your heroes!";

/** Computes how far the player has come: medals, win streaks and achievements. */
export class Progress {
  /** True if the player has already seen the message `readyForMore` since the page was opened. */
  private hardDifficultyMessage = false;

  constructor(private readonly game: Game) {}

  /** Returns the number of medals that the player has earned, and the number of all medals in the game. */
  medalProgress(): MedalProgress {
    const { medals } = this.game.storage.getJson("userProfile") ?? {};
    const rosters = [
      { types: getTypeList("hero"), held: medals?.hero, tiers: ["bronze", "silver", "gold", "diamond"] },
      { types: getTypeList("beast"), held: medals?.beasts, tiers: ["bronze", "silver", "gold"] },
      { types: getTypeList("item"), held: medals?.items, tiers: ["bronze", "silver", "gold"] },
    ] as const;
    let earned = 0;
    let possible = 0;
    for (const { types, held, tiers } of rosters) {
      possible += tiers.length * types.length;
      for (const type of types) {
        const medal: Partial<Record<string, unknown>> = held?.[type] ?? {};
        earned += tiers.filter((tier) => medal[tier]).length;
      }
    }
    return [earned, possible];
  }

  /**
   * Returns the win streaks of the account, or undefined if it has none yet. Without an account, returns an empty
   * record.
   */
  getStreaks(): StreakRecord | undefined {
    const profile = this.game.storage.getJson("userProfile");
    return profile ? profile.streaks : {};
  }

  /** Returns the win streaks that a loss with the chosen hero would end. Call it only for play modes above 1. */
  getCurrentStreaks(): CurrentStreaks {
    const { hero, difficulty, streak } = this.getStreaks() ?? {};
    if (!hero || !difficulty) return {};
    const { currentPick: heroPick, global_playmode: difficultyPick } = globals;
    const mine = hero[heroPick];
    const atStake: CurrentStreaks = { streak, hero: mine?.streak };
    if (difficultyPick >= 2) {
      atStake.difficulty = difficulty[difficultyPick]?.streak;
      atStake.heroDifficulty = mine?.difficulty?.[difficultyPick]?.streak;
    }
    const held = Object.entries(atStake).filter(([, length]) => length);
    if (!held.length) return {};
    return { heroPick, difficultyPick, ...Object.fromEntries(held), count: held.length };
  }

  /**
   * Returns the message on the end screen. It depends on the number of games played. In the web build, it says which
   * play mode the player has unlocked.
   */
  getMessage(): string | undefined {
    const { storage, locked, firstTutorial } = this.game;
    const mode = globals.global_playmode;
    if (globals.global_web) {
      if (!locked?.win || mode <= wholeNumber(storage.get("bestLocalWin"), 0)) return undefined;
      storage.set("bestLocalWin", mode);
      return unlocked[mode];
    }
    const played = storage.gamesPlayed();
    if (firstTutorial || played === 1) return undefined;
    if (endScreenMessages[played]) return endScreenMessages[played];
    if (played <= 5 || !locked?.win || mode > 1 || this.hardDifficultyMessage) return undefined;
    this.hardDifficultyMessage = true;
    return readyForMore;
  }

  /** Adds the achievements for the account's wins, hero medals and win streak to the log of the current game. */
  checkStaticAchievements(): void {
    const { storage } = this.game;
    const profile = storage.getJson("userProfile");
    const totals = storage.getJson("userHero");
    if (!profile || !totals || !log) return;
    if (totals.heroes?.all?.wins) log.achievement("ToTheVictor");
    for (const type of Object.keys(herosub)) {
      const { bronze, silver, gold, diamond } = profile.medals?.hero?.[type] ?? {};
      if (bronze && google_achievements[type] !== undefined) log.achievement(type);
      if (silver) log.achievement("ApplesOfTheMoon");
      if (gold) log.achievement("ApplesOfTheSun");
      if (diamond) log.achievement("CubicZirconia");
    }
    if ((profile.streaks?.streak ?? 0) >= 10) log.achievement("OnFire");
  }

  /** Removes the new achievements from the log, and posts an event for each. */
  sendAchievements(): void {
    for (const achievement of log.consumeAchievements()) post("googleAchievement", achievement);
  }
}
