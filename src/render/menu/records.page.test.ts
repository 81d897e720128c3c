import { Sprite } from "pixi.js";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { openScreens } from "../openScreens";
import { collect, screenParts, tapOn, textsIn, touch } from "../testing/widget";
import { storage } from "./account";
import { HighScore } from "./highScore";
import { ShowLeaderboards } from "./showLeaderboards";
import { ShowRecords } from "./showRecords";
import { ShowStats } from "./showStats";

const screens = screenParts();
const { scene } = screens;
const highScore = screens.get(HighScore);

beforeEach(() => localStorage.clear());
afterEach(() => openScreens.hideAll());

/** Opens a screen and returns its texts, without the title, the "back" bar and the version. */
function read(heroes: Record<string, object> | undefined, open: () => void): string {
  if (heroes) {
    storage.set("jwtToken", "token");
    storage.set("userHero", JSON.stringify({ heroes }));
  }
  open();
  const texts = textsIn(scene);
  tapOn(scene, "back");
  return texts.slice(2, -2).join("; ");
}

test.each([
  [
    "ask a player who is signed out to log in",
    undefined,
    /^Please log in to access records\.$/,
    /^Please log in to access records\.$/,
  ],
  [
    "tell a new player which games to play first",
    {},
    /first game/,
    /^Records .* harder\.\n\nPlay a game on normal/,
  ],
  [
    "show only totals if the player has never played on normal or harder",
    { all: { plays: 2, losses: 2, actions: 70, time: 125_000 } },
    /Plays: 2; Wins: -; Losses: 2; Quest wins: 0; Actions: 70; Time: 2m 5s/,
    /Play a game on normal/,
  ],
  [
    "show both if the player has played on normal or harder",
    { all: { plays: 2, wins: 1, time_win_low: 60_000, score_high: 7, explore_high: 9 } },
    /Wins: 1/,
    /Highest score: 7; Fastest win: 1m 0s; Least actions win: -; Most items eaten: 0.*; Explore count: 9/,
  ],
])("the menus for totals and records %s", (_, heroes, totals, records) => {
  const posted = collect("activateShowStatus");
  expect(read(heroes, () => screens.show(ShowStats))).toMatch(totals);
  expect(read(heroes, () => screens.show(ShowRecords))).toMatch(records);
  expect(posted).toHaveLength(2);
});

test("the leaderboards menu posts an event for the chosen leaderboard, and stays open", () => {
  const posted = collect("activateLeaderboards", "activateShowStatus");
  screens.show(ShowLeaderboards);
  tapOn(scene, "Best Times on Easy");
  expect(screens.pressBack()).toBe(true);
  expect(posted).toEqual([["activateLeaderboards", { target: "BestTimesOnEasy" }], ["activateShowStatus"]]);
});

/**
 * Returns the JSON text of a board, with one game for each value. The players' names contain line breaks, which the
 * screen must replace with spaces.
 */
const board = (type: string, ...values: number[]) =>
  JSON.stringify(
    values.map((value, index) => ({
      type: index ? "" : type,
      displayName: `P\n${index}`,
      value,
      won: index,
      version: "1.20",
      hero: "elf",
      mode: "2",
      seed: `${value}`,
      history: "a",
    })),
  );
const boards = [
  board("moves", 300, 400),
  "broken",
  board("time", 59_999),
  board("score", 6, 5, 4, 3, 2, 1),
  board("score", 99),
];
const showBoards = (welcome = false) => screens.show(HighScore, "1.20", boards, welcome);
const shown = () => textsIn(scene).join("; ");
/**
 * Taps the button with this index. The buttons at the top come first: two of them, or only one while the last five
 * places are shown. After them comes one button for each game.
 */
const tapPicture = (index: number) => {
  const pictures = highScore.root.children.flatMap(({ children }) => children);
  touch(pictures.filter((node) => node instanceof Sprite && node.hitArea)[index], "pointerup");
};

test("each list of high scores has fifteen places, and the button beside a game replays that game", () => {
  const posted = collect("replayHighScore", "showPopup", "closePopup");
  showBoards();
  expect(shown()).toMatch(
    /High scores; next; back; 1\. P 0; 6 points; 2\. P 1; 5 points.*5\. P 4; 2 points$/,
  );
  tapPicture(1);
  expect(shown()).toMatch(/6\. P 5; 1 points; 7\. coming soon/);
  tapPicture(2);
  const game = { hero: "elf", mode: 2, seed: 1, history: "a", version: "1.20" };
  const way = { quitEarlyDestination: "activateWelcome", quitEarlyDetails: "highScore" };
  expect(posted.splice(0)).toEqual([["replayHighScore", { ...game, ...way }]]);
  tapPicture(1);
  expect(shown()).toMatch(/11\. coming soon.*15\. coming soon$/);

  for (const title of [
    /Iron man; next; back; 1\. coming/,
    /Best times; next; back; 1\. P 0; 59 seconds/,
    /Least moves; done; back; 1\. P 0; 300 moves/,
  ]) {
    tapOn(scene, "next");
    expect(shown()).toMatch(title);
  }
  tapPicture(0);
  tapPicture(1);
  expect(posted.splice(0)).toMatchObject([["showPopup", { title: "v1.20 scores" }]]);

  // After the back key, the boards open again on the same page with the same five places. "done" returns to the first
  // page, but also keeps the places.
  highScore.hide();
  showBoards();
  expect(shown()).toMatch(/Least moves; done; back; 6\./);
  tapOn(scene, "done");
  highScore.hide();
  showBoards();
  expect(shown()).toMatch(/High scores; next; back; 6\./);
  tapOn(scene, "back");
  expect([posted, highScore.isActive()]).toEqual([[["closePopup"], ["closePopup"]], true]);
});

test("high scores that were opened by the main menu's timer close after ten seconds, unless the player taps something", () => {
  vi.useFakeTimers();
  const posted = collect("resetWelcomeDemoTimer");
  showBoards();
  tapPicture(1);
  highScore.hide();
  vi.spyOn(Math, "random").mockReturnValue(0.99);
  showBoards(true);
  expect(shown()).toMatch(/Least moves; done; back; 1\. /);
  vi.advanceTimersByTime(10_000);
  expect([highScore.isActive(), vi.getTimerCount(), posted.length]).toEqual([false, 0, 2]);
  showBoards();
  expect(shown()).toMatch(/High scores; next; back; 6\./);

  highScore.hide();
  showBoards(true);
  tapPicture(1);
  vi.advanceTimersByTime(20_000);
  expect(shown()).toMatch(/Least moves; done; back; 6\./);
  vi.restoreAllMocks();
  vi.useRealTimers();
});
