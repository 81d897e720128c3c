import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { startGameFailurePopup } from "../data/texts/popups";
import { globals } from "../globals";
import { player, plot } from "../logic/run";
import { portrait } from "../logic/testing/portrait";
import { openScreens } from "../render/openScreens";
import type { Answer } from "./server";
import { begin, game, play, screen, storage, tap } from "./testing/controller";

/* What one game must not leave behind for the next, and who may act when. */

const start = { hero: "wizard", seed: 7 };

/** Leaves a replay of 15 inputs ready to be watched, as the menus do. */
function offerReplay(): string {
  play(start, 15);
  const shown = portrait();
  storage.set("replaySeed", start.seed);
  storage.set("replayHistory", game.actionHistory);
  storage.set("lastPick", "elf");
  return JSON.stringify(shown);
}

/** Lets all that plays come to its end. */
function watch(): void {
  while (screen.busy) screen.finish();
}

beforeEach(() => {
  screen.slow = screen.busy = false;
  storage.set("browser", 1);
  vi.spyOn(game, "playOn").mockImplementation(() => {});
});

afterEach(() => {
  vi.restoreAllMocks();
  openScreens.hideAll();
  for (const key of ["lastPick", "jwtToken"] as const) storage.remove(key);
});

test("no key puts itself into a replay", () => {
  const shown = offerReplay();
  screen.slow = true;
  game.restart({ skipLogin: true });
  for (const code of "L8Q") tap(code);
  while (screen.busy) {
    tap("L");
    screen.finish();
  }
  expect(JSON.stringify(portrait())).toBe(shown);
});

test("whatever lies over the game keeps the player from playing on below", () => {
  begin(start);
  const map = { holdsPlayOnly: true, hide: () => openScreens.delete(map) };
  openScreens.add(map);
  for (const code of "L8Q") tap(code);
  const ring = vi.spyOn(screen, "activateAction");
  game.activateActionMenu();
  expect([game.actionHistory, ring.mock.calls.length]).toEqual(["", 0]);
  map.hide();
  tap("L");
  expect(game.actionHistory).toBe("L");
});

test.each(["resetKey", "qKey"] as const)("%s leaves nothing of the old game open", (key) => {
  begin(start);
  const map = { holdsPlayOnly: true, hide: vi.fn() };
  openScreens.add(map);
  const ring = vi.spyOn(screen, "closeAction");
  game[key]();
  expect([map.hide.mock.calls.length, ring.mock.calls.length, openScreens.size]).toEqual([1, 1, 0]);
});

test("a hero that a replay had put aside doesn't come back after another game", () => {
  storage.set("lastPick", "elf");
  begin(start);
  game.quitEarly();
  expect(globals.currentPick).toBe("wizard");
  storage.set("lastPick", "elf");
  game.doResume();
  game.quitEarly();
  expect(globals.currentPick).toBe("wizard");
});

test("a replay that has turned into play looks like play", () => {
  offerReplay();
  const looks = { demo: false, slow: false };
  vi.spyOn(screen, "setDemoText").mockImplementation(((on: boolean) => {
    looks.demo = on;
  }) as never);
  vi.spyOn(screen, "setSlowMo").mockImplementation(((on: boolean) => {
    looks.slow = on;
  }) as never);
  screen.slow = true;
  game.restart({ skipLogin: true, demo: true });
  expect(looks).toEqual({ demo: true, slow: true });
  watch();
  expect([player.dead(), game.replayOnly, looks]).toEqual([false, false, { demo: false, slow: false }]);
});

test("whoever leaves while the server is asked for a game meets none when it answers", async () => {
  storage.set("jwtToken", "t");
  const asked = vi.spyOn(game.server, "startGame");
  const reply = { prng: [0.5], userProfile: { activeGame: { id: "s1", seed: 9, startTime: 5 } } };
  let answer = (_: Answer) => {};
  asked.mockImplementation(
    () =>
      new Promise((resolve) => {
        answer = resolve;
      }),
  );
  begin(start);
  game.restart();
  await vi.waitFor(() => expect(asked).toHaveBeenCalled());
  game.qKey();
  answer({ ok: true, status: 200, reply });
  await Promise.resolve();
  expect([player, game.activeGameId]).toEqual([undefined, expect.stringMatching(/^local/)]);

  game.restart();
  await vi.waitFor(() => expect(asked).toHaveBeenCalledTimes(2));
  answer({ ok: true, status: 200, reply });
  await vi.waitFor(() => expect(game.acceptInput).toBe(true));
  expect([game.activeGameId, game.seed, game.numbers]).toEqual(["s1", 9, [0.5]]);
});

test.each<{ answer: Answer; pages: number }>([
  { answer: { ok: false }, pages: startGameFailurePopup.text.length },
  { answer: { ok: true, status: 200, reply: { prng: [0.5] } }, pages: startGameFailurePopup.text.length },
  { answer: { ok: false, status: 400, reply: { msg: "Closed." } }, pages: 2 },
])("without a game in the answer $answer the device has its own", async ({ answer, pages }) => {
  storage.set("jwtToken", "t");
  vi.spyOn(game.server, "startGame").mockResolvedValue(answer);
  const popup = vi.spyOn(screen, "showPopup");
  game.restart();
  await vi.waitFor(() => expect(popup).toHaveBeenCalled());
  expect([player.dead(), game.unseeded]).toEqual([false, true]);
  expect((popup.mock.calls as unknown[][])[0][1]).toHaveLength(pages);
});

test("the hearts show before the first scene, and the moves after a reload are those from before", () => {
  const shown = { hearts: 0, moves: -1 };
  vi.spyOn(screen, "setHealth").mockImplementation((() => shown.hearts++) as never);
  vi.spyOn(screen, "setInfobar").mockImplementation(((slot: number, value: number) => {
    if (slot === 1) shown.moves = value;
  }) as never);
  screen.slow = true;
  begin(start);
  expect(shown).toEqual({ hearts: 1, moves: 0 });
  watch();
  for (const code of "LL8L") {
    tap(code);
    watch();
  }
  const { moves } = shown;
  expect([moves > 2, plot.actionCount]).toEqual([true, moves]);
  game.doResume();
  watch();
  expect(shown.moves).toBe(moves);
});
