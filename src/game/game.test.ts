import { afterEach, beforeEach, describe, expect, test, vi } from "vitest";
import type { QuestType } from "../data/questData";
import { hear, post } from "../events";
import { globals } from "../globals";
import { Item } from "../logic/item/item";
import { Quest } from "../logic/quest/quest";
import { log, player } from "../logic/run";
import { heroes, type Start, startGame } from "../logic/testing/play";
import { portrait } from "../logic/testing/portrait";
import type { StorageKey } from "../platform/storage";
import { asked, begin, calls, game, play, screen, storage, tap } from "./testing/controller";

beforeEach(() => {
  screen.slow = screen.busy = false;
  calls.length = 0;
});

afterEach(() => {
  vi.restoreAllMocks();
  vi.useRealTimers();
});

describe("a game played through the controller is the game that its history tells", () => {
  const games = heroes.map((hero, i): [string, Start] => {
    return [hero, { hero, seed: 100 + i, playmode: 1 + (i % 5) }];
  });
  const quests = (Object.keys(Quest.kinds) as QuestType[]).map((quest, i): [string, Start] => {
    return [quest, { hero: "human", seed: 200 + i, quest, hearts: 100 }];
  });
  test.each([...games, ...quests])("%s", (_, start) => {
    play(start, 300);
    const { actionHistory } = game;
    const live = portrait();
    expect(actionHistory.length).toBeGreaterThan(5);
    expect(storage.get("storageHistory")).toBe(actionHistory);
    const engine = startGame(start, true);
    engine.runSelf(actionHistory);
    expect(portrait()).toEqual(live);
  });
});

/** The giant survives random inputs for longer than all other heroes. */
const start = { hero: "giant", seed: 7 };

test.each<[string, Start, number]>([
  ["game", start, 15],
  ["story", { hero: "human", seed: 7, quest: "story" }, 15],
  ["story without an input, after its opening,", { hero: "human", seed: 7, quest: "story" }, 0],
])("a resumed %s stands where it was left, and goes on", (_, start, taps) => {
  play(start, taps);
  const left = portrait();
  const history = game.actionHistory;
  globals.currentPick = "human";
  globals.global_playmode = 1;
  game.seed = 0;
  game.doResume();
  expect(portrait()).toEqual(left);
  expect([globals.currentPick, globals.global_playmode, log.replayOnly]).toEqual([start.hero, 2, false]);
  tap("L");
  expect(storage.get("storageHistory")).toBe(`${history}L`);
});

test.each(["[]", "[null]"])("a saved game with the numbers %s has them from its seed", (numbers) => {
  play(start, 15);
  const left = portrait();
  storage.set("storageNumbers", numbers);
  game.doResume();
  expect(portrait()).toEqual(left);
});

test("a replay on show ends in the same game, and leaves the saved one alone", () => {
  play(start, 15);
  const live = portrait();
  const history = game.actionHistory;
  play({ hero: "human", seed: 8 }, 5);
  const saved = storage.get("storageHistory");

  storage.set("lastPick", "human");
  storage.set("replaySeed", start.seed);
  storage.set("replayHistory", history);
  globals.currentPick = start.hero;
  game.restart({ skipLogin: true });
  expect(portrait()).toEqual(live);
  // The replay is over, but its hero is alive. The viewer can continue the game, which isn't saved.
  tap("L");
  expect([game.replayOnly, game.actionHistory]).toEqual([false, `${history}L`]);
  expect(storage.get("storageHistory")).toBe(saved);
});

test("the next stage waits for the last to play, and no input comes between them", () => {
  begin(start);
  screen.slow = true;
  tap("L");
  const { actionHistory } = game;
  expect(actionHistory).toBe("L");
  const stages: number[] = [];
  while (screen.busy) {
    stages.push(screen.shown);
    tap("L");
    screen.finish();
  }
  // The hero's own move, the turns of the others and the final state are shown one after another.
  expect(stages).toEqual([0, 1, 2].map((stage) => stages[0] + stage));
  expect(game.actionHistory).toBe("L");
  tap("L");
  expect(game.actionHistory).toBe("LL");
});

test("the new land around a hero whom a bomb has thrown away is in fog before the explosion plays", () => {
  begin(start);
  const from = player.pos;
  const bomb = new Item("bomb", player.map);
  const tile = player.map.getAdjacentTiles(from)[0];
  tile.addItem(bomb);
  bomb.igniteBomb(tile.pos, player.map, 1);
  screen.slow = true;
  tap("L");
  while (player.pos.same(from)) screen.finish();
  expect(asked("setFadeBox").at(-1)?.[2]).toEqual(player.pos);
  screen.finish();
});

test("what is refused, asked or pondered leaves no trace", () => {
  begin(start);
  const before = portrait();
  const stored = storage.get("storageHistory");
  game.interfaceClick(1, 0, { hold: true });
  game.tapItem("weapon", true);
  game.action("pray");
  game.handleAction({ action: "rest" }, { hold: true });
  post("tutorial_cutscene", JSON.stringify({ cutkey: "help_rest" }));
  game.doReady();
  expect(portrait()).toEqual(before);
  expect([game.actionHistory, storage.get("storageHistory"), game.acceptInput]).toEqual(["", stored, true]);
});

test("what a soul says at the end of a turn is said once", () => {
  begin(start);
  const shown = vi.spyOn(screen, "showTutorial");
  log.cacheMiniTutorialSpeech("Ann", { text: "Hello." });
  game.finalTargetChange();
  post("tutorial_cutscene", JSON.stringify({ cutkey: "help_rest" }));
  expect(shown.mock.calls.length).toBe(1);
});

test("a game that is left takes no further step, and can be resumed", () => {
  play(start, 20);
  const left = portrait();
  screen.slow = true;
  tap("L");
  game.quitEarly();
  game.quitEarly();
  screen.finish();
  expect([player, asked("activateWelcome").length]).toEqual([undefined, 1]);
  screen.slow = false;
  game.doResume();
  expect(game.actionHistory.slice(-1)).toBe("L");
  expect(portrait()).not.toEqual(left);
});

test("a demo that has shown enough leaves nothing behind in the game that is resumed", () => {
  play(start, 15);
  const history = game.actionHistory;
  storage.set("replaySeed", start.seed);
  storage.set("replayHistory", history);
  const options = vi.fn();
  const stop = hear("activateOptions", options);
  screen.slow = true;
  game.restart({ skipLogin: true, quitEarlyDestination: "activateOptions", demo: true, autodemo: true });
  if (game.replayContainer) game.replayContainer.moveCap = 1;
  screen.slow = false;
  while (screen.busy) screen.finish();
  expect([options.mock.calls.length, player]).toEqual([1, undefined]);

  game.doResume();
  tap("L");
  expect(game.actionHistory).toBe(`${history}L`);
  game.quitEarly();
  stop();
  expect([options.mock.calls.length, asked("activateWelcome").length]).toEqual([1, 1]);
});

test.each([{ storagePick: "nobody" }, { storagePick: "wolf" }, { storagePlaymode: "9" }])(
  "a saved game with %j can't be rebuilt: the player is told, at the main menu",
  (damage) => {
    vi.useFakeTimers();
    const errors = vi.spyOn(console, "error").mockImplementation(() => {});
    play(start, 5);
    for (const [key, value] of Object.entries(damage)) storage.set(key as StorageKey, value);
    game.doResume();
    vi.advanceTimersByTime(250);
    expect([errors.mock.calls.length, player, asked("activateWelcome").length]).toEqual([1, undefined, 1]);
    expect(asked("showPopup").at(-1)?.[0]).toBe("Recovery error");
  },
);

test("a game that begins in the middle of a teleport isn't left behind its curtain", () => {
  begin({ hero: "human", seed: 1 });
  const fade = vi.spyOn(screen, "doFullfade").mockImplementation(() => undefined);
  player.teleportTarget = { map: player.map, pos: player.pos.newOffset(1, 1) };
  calls.length = 0;
  game.action("rest");
  expect([fade.mock.calls.length, asked("clearFullfade").length]).toEqual([1, 0]);
  begin({ hero: "human", seed: 2 });
  expect(asked("clearFullfade")).not.toHaveLength(0);
});
