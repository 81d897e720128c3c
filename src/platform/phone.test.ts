import { Capacitor } from "@capacitor/core";
import { expect, test, vi } from "vitest";
import { phonePlatform } from "./phone";
import { keepSafe, pageStore } from "./store";

/** The content of the phone's key store. */
const vault = vi.hoisted(() => new Map([["jwtToken", "old"]]));
/** The content of the page's own store. */
const page = vi.hoisted(() => {
  const held = new Map<string, string>();
  vi.stubGlobal("localStorage", {
    getItem: (key: string) => held.get(key) ?? null,
    setItem: (key: string, value: string) => void held.set(key, value),
    removeItem: (key: string) => void held.delete(key),
  });
  return held;
});
/** The listeners for the app's events, by the name of the event. */
const listeners = vi.hoisted(() => new Map<string, () => void>());
const firebase = vi.hoisted(() => ({ signInWithPlayGames: vi.fn(), getCurrentUser: vi.fn() }));

vi.mock("capacitor-secure-storage-plugin", () => ({
  SecureStoragePlugin: {
    get: async ({ key }: { key: string }) => {
      if (!vault.has(key)) throw new Error("Nothing is kept under this key.");
      return { value: vault.get(key) };
    },
    set: async ({ key, value }: { key: string; value: string }) => void vault.set(key, value),
    remove: async ({ key }: { key: string }) => void vault.delete(key),
  },
}));
vi.mock("@capacitor/app", () => ({
  App: {
    async addListener(name: string, act: () => void) {
      listeners.set(name, act);
      return { remove: () => listeners.delete(name) };
    },
  },
}));
vi.mock("@capacitor/core", async (original) => ({
  ...(await original<typeof import("@capacitor/core")>()),
  registerPlugin: () => firebase,
}));

test("the account's token is kept in the phone's key store, not in the page's store", async () => {
  const store = pageStore();
  await phonePlatform(keepSafe);
  expect(store.getItem("jwtToken")).toBe("old");
  store.removeItem("jwtToken");
  store.setItem("jwtToken", "new");
  store.setItem("userId", "u");
  expect(store.getItem("jwtToken")).toBe("new");
  await vi.waitFor(() => expect(vault.get("jwtToken")).toBe("new"));
  expect([...page.keys()]).toEqual(["userId"]);
});

test("the phone's back button calls only the listener with the highest priority, and without Firebase the app has no sign-in", async () => {
  const { backButton, signIn, analytics } = await phonePlatform(keepSafe);
  const heard: string[] = [];
  backButton?.listen(1, () => heard.push("menu"));
  backButton?.listen(10, () => heard.push("game"));
  listeners.get("backButton")?.();
  expect([heard, signIn, analytics]).toEqual([["game"], undefined, undefined]);
});

const ann = { uid: "g1", displayName: "Ann" };
const never = new Promise(() => {});
test.each([
  ["is signed in if the sign-in plugin still replies", Promise.resolve({ user: ann }), null, "g1"],
  ["is signed in if only Firebase reports the player", never, ann, "g1"],
  ["isn't signed in if neither the sign-in plugin nor Firebase reports a player", never, null, undefined],
])("a player who leaves the app during the sign-in %s", async (_, answer, user, id) => {
  vi.useFakeTimers();
  vi.spyOn(Capacitor, "isPluginAvailable").mockReturnValue(true);
  firebase.signInWithPlayGames.mockReturnValue(answer);
  firebase.getCurrentUser.mockResolvedValue({ user });
  const { signIn } = await phonePlatform(keepSafe);
  const signedIn = signIn?.signIn();
  listeners.get("resume")?.();
  await vi.runAllTimersAsync();
  expect((await signedIn)?.user?.id).toBe(id);
  expect(listeners.has("resume")).toBe(false);
});
