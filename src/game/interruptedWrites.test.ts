import { afterEach, expect, test, vi } from "vitest";
import { post } from "../events";
import { globals } from "../globals";
import { player } from "../logic/run";
import { openScreens } from "../render/openScreens";
import { asked, calls, game, held, play, shown } from "./testing/controller";

const maxCuts = 200;

/**
 * The stored values after one write, and the history of the game at that time. The history is undefined before the
 * first input and after the game.
 */
interface Moment {
  held: [string, string][];
  history?: string;
}

/**
 * Plays a game until the hero dies, rewinds it, and plays it to its final end. Returns the state after each write.
 */
async function wholeGame(): Promise<Moment[]> {
  const moments: Moment[] = [];
  const write = { set: held.set.bind(held), delete: held.delete.bind(held) };
  const note = () => {
    const playing = held.has("storageVersion") && game.actionHistory;
    moments.push({ held: [...held], history: playing || undefined });
  };
  held.set = (key, value) => {
    write.set(key, value);
    note();
    return held;
  };
  held.delete = (key) => {
    const had = write.delete(key);
    if (had) note();
    return had;
  };
  play({ hero: "human", seed: 4, playmode: 5 }, 700);
  post("offerRewind", { count: 5, rewindType: "REWIND_5" });
  vi.advanceTimersByTime(250);
  post("confirmRewind", { rewindType: "REWIND_5" });
  while (!player.dead()) game.action("rest");
  const reply = { version: "1.20", serverTime: 5 };
  vi.spyOn(game.server, "endGame").mockResolvedValue({ ok: true, status: 200, reply });
  post("endGame");
  await vi.waitFor(() => expect(shown()).toBe("activateEndScreen"));
  Object.assign(held, write);
  return moments;
}

afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

test("if the page is closed between two writes to the storage, the game can be resumed without losing more than its last input", async () => {
  vi.useFakeTimers();
  Reflect.deleteProperty(game.ending, "conclude");
  for (const [key, value] of Object.entries({ jwtToken: "t", gender: "1", browser: "1" }))
    held.set(key, value);
  held.set("userHero", JSON.stringify({ heroes: { all: { plays: 9 } } }));
  held.set("userProfile", "{}");
  const moments = await wholeGame();
  const cuts = Math.min(moments.length, maxCuts);
  expect(cuts).toBeGreaterThan(50);

  const failed: unknown[] = [];
  for (let cut = 0; cut < cuts; cut++) {
    const at = Math.floor((cut * moments.length) / cuts);
    const moment = moments[at];
    game.quitEarly();
    openScreens.hideAll();
    held.clear();
    for (const [key, value] of moment.held) held.set(key, value);
    calls.length = 0;
    game.interrupt = false;
    game.firstTime();
    const { history } = moment;
    const opened = shown();
    const same = !history || [history, history.slice(0, -1)].includes(game.actionHistory);
    const known = ["activate", "activateRewind", "activateWelcome"].includes(opened ?? "");
    if (!same || !known || asked("showPopup").some(([title]) => title === "Recovery error")) {
      failed.push({ at, opened, history, found: game.actionHistory });
    }
  }
  expect(failed).toEqual([]);
});

test("in the web build, a win has unlocked the next difficulty before its game is deleted", () => {
  Reflect.deleteProperty(game.ending, "conclude");
  held.clear();
  globals.global_web = 1;
  play({ hero: "human", seed: 4, playmode: 2 }, 3);
  Object.assign(player, { hp: 0, win: 1 });
  const unlocked: unknown[] = [];
  vi.spyOn(held, "delete").mockImplementation((key) => {
    if (key === "storageVersion") unlocked.push(held.get("bestLocalWin"));
    return Map.prototype.delete.call(held, key);
  });
  game.endGame();
  globals.global_web = 0;
  expect(unlocked[0]).toBe("2");
});
