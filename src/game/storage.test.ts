import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { globals } from "../globals";
import { offlineSeedNumberList } from "../logic/core/random";
import { lenient, memoryStore } from "../platform/store";
import type { LoginReply } from "./replies";
import { MyStorage } from "./storage";

let storage: MyStorage;
beforeEach(() => {
  storage = new MyStorage(memoryStore());
});
afterEach(() => {
  vi.useRealTimers();
  globals.global_web = 0;
});

const begin = (version = "1.20") => storage.startGame("elf", 123, version, 2, "id", 0, ["0.5"], 0);

test("a fresh device knows nothing", () => {
  expect([
    storage.gameInProgress(),
    storage.gamesPlayed(),
    storage.checkLogin(),
    storage.currentGender(),
    storage.currentColourIndex(),
    storage.firstGameDone(),
    storage.getJson("userProfile"),
  ]).toEqual([undefined, 0, false, 0, 0, false, undefined]);
});

test("text that is no record, or no number, counts as absent", () => {
  vi.useFakeTimers({ now: 5000 });
  storage.set("userHero", "{oops");
  storage.set("cachedSeen", "5");
  storage.set("colourIndex", "blue");
  storage.serverUpdate({});
  expect([storage.gamesPlayed(), storage.currentColourIndex(), storage.getNow()]).toEqual([0, 0, 5000]);
  expect(storage.getJson("cachedSeen")).toBeUndefined();
  storage.serverUpdate({ serverTime: 77, version: "1.20" });
  expect([storage.getNow(), storage.get("lastCheckIn")]).toEqual([77, "5000"]);
});

test("a new saved game keeps nothing of the last one, and grows with each input", () => {
  begin();
  storage.addMove("8", 10, 1000, { mini_quest: true });
  storage.addMove("L", 20, 1000, { mini_quest: true });
  storage.set("outsideActionHistory", "8");
  expect([storage.get("storageHistory"), storage.get("storageBlurCount")]).toEqual(["8L", "20"]);
  storage.set("storageUnseeded", 1);
  begin();
  for (const key of [
    "storageHistory",
    "storageStartTime",
    "outsideActionHistory",
    "storageTutorial",
  ] as const) {
    expect(storage.get(key)).toBeUndefined();
  }
  // Whether the seed is the device's own was settled before.
  expect([storage.offlineGameInProgress(), storage.getJson("storageOnetutHash")]).toEqual([true, {}]);
});

test.each([
  { saved: undefined, now: "1.20", current: undefined, any: undefined, old: false },
  { saved: "1.20", now: "1.20", current: "1.20", any: "1.20", old: false },
  { saved: "1.19", now: "1.20", current: undefined, any: "1.19", old: true },
])("a game of version $saved under $now", ({ saved, now, current, any, old }) => {
  if (saved) begin(saved);
  expect([storage.gameInProgress(now), storage.gameInProgress()]).toEqual([current, any]);
  expect(storage.oldVersionGameInProgress(now)).toBe(old);
});

test.each([undefined, "", "~", "88"])(
  "the server's copy with the history %j takes the saved game's place",
  (history) => {
    begin();
    storage.set("storageUnseeded", 1);
    const game = { id: "s1", hero: "orc", mode: 3, seed: 9, version: "1.20", startTime: 5, history };
    storage.restoreActiveGame(game);
    expect(storage.get("storageHistory")).toBe(history === "88" ? "88" : "");
    expect([storage.get("storagePick"), storage.offlineGameInProgress()]).toEqual(["orc", false]);
    expect(storage.getJson("storageNumbers")).toEqual(offlineSeedNumberList(9));
  },
);

test("signing in leaves the device its own choices, signing out its saved game", () => {
  storage.set("gender", "0");
  const settings = { gender: 1, colourIndex: 4, soundOff: "0", musicOff: "1" };
  const reply: LoginReply = {
    token: "t",
    userId: "u",
    serverTime: 1,
    version: "1.20",
    userProfile: { settings },
  };
  storage.set("explicitLogout", 1);
  storage.login(reply);
  expect([storage.currentGender(), storage.currentColourIndex(), storage.get("musicOff")]).toEqual([
    0,
    4,
    "1",
  ]);
  expect([storage.checkLogin(), storage.get("explicitLogout")]).toEqual([true, undefined]);
  globals.global_web = 1;
  expect(storage.checkLogin()).toBe(false);
  globals.global_web = 0;

  begin();
  storage.logout();
  expect([storage.checkLogin(), storage.get("userProfile"), storage.get("gender")]).toEqual([
    false,
    undefined,
    undefined,
  ]);
  expect([
    storage.gameInProgress("1.20"),
    storage.currentColourIndex(),
    storage.get("explicitLogout"),
  ]).toEqual(["1.20", 4, "1"]);
});

test("what shows once shows once, and never in the web build", () => {
  expect([storage.checkSetVersionNews("1.20"), storage.checkSetVersionNews("1.20")]).toEqual([1, undefined]);
  expect(storage.checkOneTimePopup("hero")).toBe(true);
  storage.setOneTimePopup("hero");
  expect([storage.checkOneTimePopup("hero"), storage.checkOneTimePopup("item")]).toEqual([false, true]);
  globals.global_web = 1;
  expect(storage.checkOneTimePopup("item")).toBe(false);
});

test("a store that is full loses nothing while the page is open", () => {
  const full = memoryStore({ storageHistory: "88" });
  const store = lenient({
    ...full,
    setItem() {
      throw new Error("full");
    },
  });
  const cramped = new MyStorage(store);
  cramped.addMove("L", 0, 0, {});
  cramped.addMove("8", 0, 0, {});
  // The next start finds an earlier moment of the same game, never one with a hole in it.
  expect([cramped.get("storageHistory"), full.getItem("storageHistory")]).toEqual(["88L8", "88"]);
  cramped.remove("storageHistory");
  expect([cramped.get("storageHistory"), full.getItem("storageHistory")]).toEqual([undefined, null]);
});
