import { afterEach, beforeEach, describe, expect, test, vi } from "vitest";
import { post } from "../events";
import { globals } from "../globals";
import type { ActiveGame, UserProfile } from "../platform/account";
import type { GamesAnswer, Platform } from "../platform/services";
import { asked, calls, game, remember, shown, storage } from "./testing/controller";

const own = { ...game.platform };
const player = { user: { id: "g1", displayName: "Ann" }, credential: { idToken: "c" } };
const fails = () => Promise.reject(new Error("no"));
const reply = {
  ...{ version: "1.20", serverTime: 5, token: "t", userId: "u" },
  userProfile: { settings: { gender: 1, colourIndex: 2 } },
};

/** A phone with these services. */
function phone(services: Partial<Platform>): void {
  for (const name of Object.keys(game.platform)) Reflect.deleteProperty(game.platform, name);
  Object.assign(game.platform, own, { native: true }, services);
}

beforeEach(() => {
  calls.length = 0;
  game.interrupt = false;
  Object.assign(game.signIn, { unforcedLogin: false });
  vi.spyOn(game.server, "login").mockResolvedValue({ ok: true, status: 200, reply });
});
afterEach(() => {
  vi.restoreAllMocks();
  phone({ native: false });
});

describe("the phone's sign-in", () => {
  const games = (answer: GamesAnswer) => ({ signIn: async () => answer, signOut: async () => {} });
  const auth = { signIn: async () => ({ user: {} }) };
  test.each<[string, Partial<Platform>, { signedIn: boolean; meantIt?: string; popup?: string }]>([
    ["succeeds", { signIn: games(player), auth }, { signedIn: true }],
    [
      "succeeds though nothing but the games account answers",
      {
        ...{ signIn: games(player), auth, network: { connected: fails } },
        crashReporter: { setUserId: fails },
      },
      { signedIn: true },
    ],
    [
      "isn't tried without a connection",
      { signIn: games(player), auth, network: { connected: async () => false } },
      { signedIn: false, popup: "Offline mode" },
    ],
    ["is refused", { signIn: games({ error: "cancelled" }), auth }, { signedIn: false }],
    ["knows no user", { signIn: games({ user: {} }), auth }, { signedIn: false }],
    ["fails", { signIn: { signIn: fails, signOut: fails }, auth }, { signedIn: false, meantIt: "1" }],
    [
      "finds no authentication",
      { signIn: games(player), auth: { signIn: async () => ({}) } },
      { signedIn: false, meantIt: "1" },
    ],
  ])("%s, and ends at the menu", async (_, services, { signedIn, meantIt, popup }) => {
    remember({ colourIndex: 1 });
    phone(services);
    game.signIn.doLogin(true);
    await vi.waitFor(() => expect(shown()).toBe("activateWelcome"));
    expect([storage.checkLogin(), storage.get("explicitLogout")]).toEqual([signedIn, meantIt]);
    expect(asked("showPopup").at(-1)?.[0]).toBe(popup);
    expect([storage.currentColourIndex(), storage.currentGender()]).toEqual([1, signedIn ? 1 : 0]);
  });

  test("is met once, unless the player asks for it", async () => {
    remember({ colourIndex: 1, explicitLogout: 1 });
    const signIn = { signIn: vi.fn(fails), signOut: fails };
    phone({ signIn });
    game.signIn.doLogin();
    await vi.waitFor(() => expect(shown()).toBe("activateWelcome"));
    calls.length = 0;
    game.signIn.doLogin();
    expect([shown(), asked("activateLoading"), signIn.signIn.mock.calls.length]).toEqual([
      "activateWelcome",
      [],
      1,
    ]);
    post("activateLogin");
    await vi.waitFor(() => expect(signIn.signIn).toHaveBeenCalledTimes(2));
  });
});

describe("the saved game and the server's", () => {
  const theirs = { id: "s2", hero: "orc", mode: 2, seed: 9, version: "1.20", history: "8888" };
  const saved = {
    ...{ storageVersion: "1.20", storageActiveGameId: "s1", storagePick: "elf", storageHistory: "88" },
    ...{ storagePlaymode: 2, storageSeed: 5 },
  };
  const same = { ...saved, storageActiveGameId: "s2" };
  test.each<[string, Parameters<typeof remember>[0], UserProfile, string | undefined, restoreOnly?: boolean]>(
    [
      ["none here", {}, { activeGame: theirs }, "s2 8888"],
      ["none here, and one that has just begun", {}, { activeGame: { ...theirs, history: "~" } }, "s2 "],
      ["none here, and one that can't be played", {}, { activeGame: { ...theirs, hero: "wolf" } }, undefined],
      [
        "none here, and one of another version",
        {},
        { activeGame: { ...theirs, version: "1.19" } },
        undefined,
      ],
      ["another", saved, { activeGame: theirs }, "s2 8888"],
      ["another, after a sign-in", saved, { activeGame: theirs }, "s1 88", true],
      ["the same, further on", same, { activeGame: theirs }, "s2 8888"],
      ["the same, further back", same, { activeGame: { ...theirs, history: "8" } }, "s2 88"],
      ["a story", { ...saved, storageStorymode: 1 }, { activeGame: theirs }, "s1 88"],
      ["an offline game", { ...saved, storageUnseeded: 1 }, { activeGame: theirs }, "s2 8888"],
      [
        "an offline game, and one that has not begun",
        { ...saved, storageUnseeded: 1 },
        { activeGame: { ...theirs, history: "~" } },
        "s1 88",
      ],
      ["one that is over", saved, { lastGame: { id: "s1" } }, undefined, true],
      ["one of another version", { ...saved, storageVersion: "1.19" }, {}, undefined, true],
    ],
  )("%s", (_, device, userProfile, expected, restoreOnly) => {
    remember({ ...device, userProfile });
    game.signIn.checkActiveGame(restoreOnly);
    const found = storage.gameInProgress(globals.global_version);
    const id = storage.get("storageActiveGameId");
    expect(found && `${id} ${storage.get("storageHistory")}`).toBe(expected);
  });

  test("are of the same start: a game resumed before its first input keeps the server's time", () => {
    const activeGame: ActiveGame = { ...theirs, id: "s1", startTime: 77 };
    remember({ ...saved, storageHistory: "", userProfile: { activeGame } });
    game.doResume();
    expect([game.startTime, globals.global_starttime]).toEqual([77, 77]);
  });
});
