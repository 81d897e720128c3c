import {
  getDifficultyMultiplier,
  getHeroDifficultyXp,
  getStreakLengthXp,
  getStreakLevelBonusXp,
  questXp,
  type StreakKind,
  streakLengths,
  xpOnWin,
} from "../../award/streaks";
import { globals } from "../../globals";
import { ucfirst } from "../../logic/core/words";
import type { StreakRecord } from "../../platform/account";
import { storage } from "./account";
import { titleName } from "./kit";
import { Menu } from "./screen";
import { cheer, drawStreak, render_difficultyValues, xpVisualMultiplier } from "./streaks";

const titles: [kind: StreakKind, title: string][] = [
  ["difficulty", "Difficulty Streak"],
  ["hero", "Hero Streak"],
  ["heroDifficulty", "Hero + Difficulty"],
  ["streak", "Overall Streak"],
];

/**
 * The menu before a game on normal difficulty or harder. It shows the experience for a win, and the win streaks that
 * a win would continue.
 */
export class StartStreak extends Menu {
  initialize(heroImage: string, streaks: StreakRecord | undefined): void {
    const { currentPick: pick, global_playmode: mode } = globals;
    const xp = xpOnWin(streaks, pick, mode);
    const quests = mode > 2 ? questXp(3, mode) : 0;
    this.hero(heroImage);
    this.text(1, "Ready... set... GO");
    this.text(3, titleName(pick), "big");
    this.text(6, `Win for ${(xp.total + quests) * xpVisualMultiplier} xp`);

    const lengths = streakLengths(streaks, pick, mode);
    const portrait = this.assetManager.getTexture(storage.titleImage(pick));
    const animal = this.assetManager.getTexture(render_difficultyValues[mode][0]);
    const fire = this.assetManager.getTexture("fire");
    const icons = {
      difficulty: [animal],
      hero: [portrait],
      heroDifficulty: [portrait, animal],
      streak: [fire],
    };
    titles.forEach(([kind, title], row) => {
      const earned = xp[kind] * xpVisualMultiplier;
      const meter = drawStreak(this.unit, this.template("smaller"), {
        current: lengths[kind],
        icons: icons[kind],
        text: `+${earned} xp${cheer(lengths[kind] + 1)}`,
        question: this.assetManager.getTexture("question"),
        help: { title, text: explain(kind, lengths[kind], earned) },
      });
      meter.position.set(16 * this.unit, (110 + 26 * row) * this.unit);
      this.root.addChild(meter);
    });

    this.bar(16, "   START", () => this.leave("start", "welcomeDone"));
    this.backBar();
  }

  override pressBack(): void {
    this.leave("back", "activateStart");
  }
}

/** Returns the help pages for a win streak: how its experience is calculated, and which games count. */
function explain(kind: StreakKind, length: number, earned: number): string[] {
  const both = kind === "heroDifficulty";
  let opening = length ? "Continue this streak to earn xp!" : "Start a streak to earn xp!";
  if (both) opening = "Xp on win:";
  const loss = length ? "\n\nA loss resets any streaks in play." : "";
  return [
    `${opening}\n\n${equation(kind, length + 1, earned).join("\n")}${loss}`,
    "Win streaks track number of wins in a row. A win on normal difficulty or above gives xp.\n\nXp unlocks medals and content for your heroes.",
    `${countedGames(kind)}\n\nBonus xp is awarded when streaks hit 3 or 10 or 100.`,
  ];
}

/**
 * Returns the lines of the calculation that gives a win's experience. `length` is the length of the streak after the
 * win.
 */
function equation(kind: StreakKind, length: number, earned: number): string[] {
  const { currentPick: pick, global_playmode: mode } = globals;
  const ofHero = kind === "hero" || kind === "heroDifficulty";
  const multiplier = getDifficultyMultiplier(mode);
  const multiplied = kind === "difficulty" || (kind === "heroDifficulty" && multiplier > 1);
  const bonus = getStreakLevelBonusXp(length) * xpVisualMultiplier;
  const lines = [`${length} win streak: ${getStreakLengthXp(length) * xpVisualMultiplier} xp`];
  if (ofHero) lines.push(`${ucfirst(pick)}: ${getHeroDifficultyXp(pick) * xpVisualMultiplier} xp`);
  if (multiplied) lines.push(`Difficulty multiplier: x${multiplier}`);
  if (bonus) lines.push(`Bonus: ${bonus} xp`);
  return [...lines, `Total xp: ${earned} xp`];
}

function countedGames(kind: StreakKind): string {
  const { currentPick: pick, global_playmode: mode } = globals;
  const difficulty = `${render_difficultyValues[mode][1]} difficulty`;
  return {
    difficulty: `This streak tracks your wins on ${difficulty}. Higher difficulty and longer streaks earn more xp.`,
    hero: `This streak tracks your wins with the ${pick}. Harder heroes and longer streaks earn more xp.`,
    heroDifficulty: `This streak tracks your ${pick} wins on ${difficulty}. Harder heroes and difficulty earn more xp.`,
    streak: "This streak tracks all wins on normal difficulty or above. Longer streaks earn more xp.",
  }[kind];
}
