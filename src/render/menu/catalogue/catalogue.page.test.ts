import { type Container, Sprite } from "pixi.js";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { getTypeList } from "../../../award/medals";
import { herosub } from "../../../data/herosub";
import { beastTraitDesc } from "../../../data/texts/traits/beast";
import type { Roster } from "../../../events";
import { globals } from "../../../globals";
import type { UserProfile } from "../../../platform/account";
import type { AssetManager } from "../../assetManager";
import { openScreens } from "../../openScreens";
import type { Demos } from "../../screen";
import { collect, screenParts, tapOn, textsIn, touch } from "../../testing/widget";
import { storage } from "../account";
import { cataloguePage } from "./pages";
import { BeastPicker, HeroPicker, ItemPicker } from "./picker";

const screens = screenParts();
const { scene, assetManager: assets, menuDimensions: dimensions } = screens;

const open = {
  hero: () => screens.show(HeroPicker, getTypeList("hero")),
  beast: () => screens.show(BeastPicker, getTypeList("beast")),
  item: () => screens.show(ItemPicker, getTypeList("item")),
};
/** Opens a catalogue page about a hero, beast or item. */
const look = (roster: Roster, pick: string, page = 1, demos?: Demos) =>
  screens.show(cataloguePage(roster, page), roster, pick, demos);

beforeEach(() => {
  localStorage.clear();
  Object.assign(globals, { currentPick: "human", global_web: 0 });
});
afterEach(() => {
  openScreens.hideAll();
  vi.restoreAllMocks();
  vi.useRealTimers();
});

function signIn(medals: UserProfile["medals"]): void {
  storage.set("jwtToken", "token");
  storage.setJson("userProfile", { medals } as UserProfile);
  storage.setJson("userHero", { heroes: { all: { plays: 5 } } });
  storage.setJson("userItem", { items: {} });
  storage.setJson("userBeast", { beasts: {} });
}

const menu = () => scene.children.at(-1) as Container;
/** The container that receives the swipes. It holds the pictures. */
const grid = () => menu().children.find(({ hitArea }) => hitArea) as Container;
const sprites = (parent: Container) => parent.children.filter((node) => node instanceof Sprite);
const isRandom = ({ texture }: Sprite) => texture === assets.getTexture("hero_random");
const tiles = () => sprites(grid()).filter((sprite) => sprite.eventMode === "static" && !isRandom(sprite));
const shows = (...picture: Parameters<AssetManager["getTexture"]>) =>
  sprites(grid()).filter(({ texture }) => texture === assets.getTexture(...picture)).length;
const page = () => textsIn(scene).find((text) => text.includes(" / "));

/** Returns the entries on the current page. It taps each picture to find out which entry it opens. */
function picks(roster: Roster): string[] {
  const posted = collect("activateShowpick") as [string, { pick: string }][];
  for (const index of tiles().keys()) {
    touch(tiles()[index], "pointerup");
    open[roster]();
  }
  return posted.map(([, { pick }]) => pick);
}

/** Swipes over the grid by the given number of units. Positive numbers are to the right. */
function swipe(units: number): void {
  const shield = grid();
  const at = (x: number) => ({ global: { x }, stopPropagation() {} }) as never;
  shield.emit("pointerdown", at(500));
  shield.emit("pointerupcapture", at(500 + units * dimensions.MULTIPLIER));
}

test("the catalogue shows a new player the human first, then the other heroes in alphabetical order, and last a random hero", () => {
  open.hero();
  const found = picks("hero");
  for (const number of [2, 3, 4]) {
    tapOn(scene, "next");
    expect(page()).toBe(`${number} / 4`);
    found.push(...picks("hero"));
  }
  const others = getTypeList("hero").filter((hero) => hero !== "human");
  expect(found).toEqual(["human", ...others.sort()]);

  const posted = collect("activateShowpick") as [string, { pick: string }][];
  vi.spyOn(Math, "random").mockReturnValue(0);
  for (let draw = 0; draw < 3; draw++) {
    // This picture is also on the grid, because a swipe that ends there must not open a hero.
    touch(sprites(grid()).find(isRandom) as Sprite, "pointerup");
    open.hero();
  }
  expect(posted.map(([, { pick }]) => pick)).toEqual(["human", "assassin", "human"]);
  tapOn(scene, "done");
  open.hero();
  expect(page()).toBe("1 / 4");
});

test("the catalogue lists the heroes and beasts with the most progress first", () => {
  const { silver = 0, diamond = 0 } = herosub.elf.medalLevels ?? {};
  signIn({
    hero: {
      witch: { bronze: 1, silver: 1, gold: 1, diamond: 1 },
      elf: { bronze: 1, silver: 1, gold: 1, xp: 2 * diamond },
      orc: { bronze: 1 },
      dwarf: { bronze: 1, xp: silver / 10 },
    },
    beasts: { wolf: { silver: 1, bronze: 1 }, bat: { seen: 1 }, rat: { bronze: 1 }, ant: { gold: 1 } },
  });
  storage.setJson("cachedSeen", { zebra: 1, frog: 1 });
  open.hero();
  // Garuda is a third of the way to being unlocked: the player has one of three silver beast medals.
  expect(picks("hero").slice(0, 7)).toEqual(["human", "elf", "witch", "dwarf", "halfling", "orc", "garuda"]);
  openScreens.hideAll();
  open.beast();
  expect(picks("beast").slice(0, 5)).toEqual(["wolf", "rat", "bat", "frog", "archer"]);
  expect([shows("medal_big", "silver_idle"), shows("medal_tiny", "bronze")]).toEqual([1, 1]);
});

test("a swipe turns the page of the catalogue, but a finger that hardly moves doesn't", () => {
  const posted = collect("activateWelcome");
  open.hero();
  const pages = [-16, -15, -16, 15, 16, -16, -16].map((units) => {
    swipe(units);
    return page();
  });
  expect(pages.map((text) => text?.[0])).toEqual(["2", "2", "3", "3", "2", "3", "4"]);
  swipe(-100);
  expect([posted.splice(0), textsIn(scene)]).toEqual([[["activateWelcome"]], []]);
  open.hero();
  expect(page()).toBe("1 / 4");
  // Only the release is over the grid. The press was elsewhere, for example on a bar.
  grid().emit("pointerupcapture", { global: { x: 900 } } as never);
  expect(posted).toEqual([]);
  swipe(100);
  expect(posted).toEqual([["activateWelcome"]]);
});

test("the catalogue shows items that the player hasn't met as outlines, and in the web build it gives all heroes the same medal", () => {
  storage.setJson("cachedSeen", { herb: 1 });
  open.item();
  const outlines = "assets/formatted_items_outline.png";
  expect([shows("herb"), shows("herb", null, outlines), shows("abacus", null, outlines)]).toEqual([1, 0, 1]);
  expect([shows("question_naked"), shows("medal_small", "bronze_idle")]).toEqual([24, 0]);
  globals.global_web = 1;
  storage.set("bestLocalWin", 2);
  open.hero();
  expect(shows("medal_big", "silver_idle")).toBe(9);
});

const won = (...metals: string[]) => Object.fromEntries(metals.map((metal) => [metal, 1]));

test.each([
  [
    'a hero with all medals says "Diamond level"',
    "wizard",
    won("bronze", "silver", "gold", "diamond"),
    ["Diamond level"],
  ],
  [
    "a hero with a silver medal shows the xp for the next medal",
    "wizard",
    { ...won("bronze", "silver"), xp: 30 },
    ["Win games to gain xp.", "300 / 250 xp"],
  ],
  ["a locked hero shows how to unlock it", "garuda", undefined, ["Bronze: 3 silver beast medals", "1 / 3"]],
  ["the human shows no progress before the first medal", "human", undefined, []],
])("the catalogue page about %s", (_, hero, medals, status) => {
  signIn({ hero: { ...(medals && { [hero]: medals }) }, beasts: { rat: { silver: 1 } } });
  look("hero", hero);
  const [title, tagline, ...others] = textsIn(scene);
  expect([title.toLowerCase(), tagline]).toEqual([hero, herosub[hero].desc?.[0]]);
  expect(others.slice(0, -5)).toEqual(status);
  localStorage.removeItem("jwtToken");
  look("hero", hero);
  expect(textsIn(scene)[2]).toBe(`Log in to win ${hero === "human" ? "more " : ""}medals.`);
  globals.global_web = 1;
  look("hero", hero);
  expect(textsIn(scene)[2].trim()).toBe("Play!");
});

test("the catalogue page about a beast or item says when its medals were won, or how to win them", () => {
  const daysAgo = (days: number) => Date.now() - days * 86_400_000 - 60_000;
  signIn({ beasts: { rat: { gold: daysAgo(0.5), silver: daysAgo(400) }, bat: { seen: 1 } } });
  const about = (roster: Roster, pick: string) => {
    openScreens.hideAll();
    look(roster, pick);
    return textsIn(scene)[2];
  };
  expect(about("beast", "rat")).toBe("Gold: Congratulations!\nSilver: 1y 35d ago\nBronze: Make a kill");
  expect(about("beast", "bat")).toMatch(/^Gold: Kill and win game\nSilver: Killed by beast/);
  expect(about("item", "herb")).toBe("Spot in game for more info!");
});

test('on the catalogue page about a hero, a tap on the picture starts a demo, and "Play!" selects the hero', () => {
  vi.useFakeTimers();
  const posted = collect("showDemo", "activateWelcome");
  const bubble = () => textsIn(scene).includes("TAP\nME!");
  const visit = (milliseconds: number) => {
    look("hero", "elf", 1, { elf: 1 });
    vi.advanceTimersByTime(milliseconds);
    return bubble();
  };
  // The first visit is too short for the bubble to appear.
  expect([visit(2400), visit(2500), visit(2500)]).toEqual([false, true, false]);
  touch(sprites(menu())[0], "pointerup");
  const quitEarlyDetails = { roster: "hero", pick: "elf", page: 1 };
  expect(posted.splice(0)).toEqual([
    ["showDemo", { hero: "elf", quitEarlyDestination: "activateShowpick", quitEarlyDetails }],
  ]);
  tapOn(scene, "Play!");
  expect([posted, globals.currentPick, storage.get("storageMenuPick"), vi.getTimerCount()]).toEqual([
    [["activateWelcome"]],
    "elf",
    "elf",
    0,
  ]);
});

/** Returns the text below a page's title. */
function read(roster: Roster, pick: string, number: number): string {
  openScreens.hideAll();
  look(roster, pick, number);
  return textsIn(scene)[1];
}

test("medals unlock a hero's life story, records and totals in the catalogue", () => {
  const story = (hero: string, ...metals: string[]) => {
    const since = Date.now() - 400 * 86_400_000;
    signIn({ hero: { [hero]: { ...won(...metals), bronze: since } } });
    return [3, 4, 5].map((number) => read("hero", hero, number));
  };
  const [invitation, ...locked] = story("human");
  expect(invitation).toMatch(/^Read the human's bio when they win a silver medal!\n\n/);
  expect(locked).toEqual([
    expect.stringMatching(/^Hero records unlock/),
    expect.stringMatching(/^Hero totals/),
  ]);
  expect(story("elf", "silver")).toEqual([herosub.elf.bio, ...locked]);
  expect(story("elf", "silver", "gold").slice(1)).toEqual([
    "No stats gathered so far.",
    "No totals gathered so far.",
  ]);
  storage.setJson("userHero", { heroes: { elf: { plays: 7, time: 125_000, score_high: 80 } } });
  const [, records, totals] = [3, 4, 5].map((number) => read("hero", "elf", number));
  expect(records).toMatch(/^Highest score: 80\nFastest win: -\nLeast actions win: -\nMost items eaten: 0\n/);
  expect(totals).toMatch(/^Plays: 7\nWins: 0\n.*Playtime: 2m 5s\n\nTame 10 beasts\nUnlocked 1y 35d ago$/s);
});

test("the catalogue shows totals for beasts and items, but the number of uses only for usable items", () => {
  signIn({});
  storage.setJson("userBeast", { beasts: { rat: { kills: 3 } } });
  const scroll = { uses: 2, uniquePickups: 4 };
  storage.setJson("userItem", { items: { "scroll of ice": scroll, sword: scroll, "scroll of fire": {} } });
  expect(read("beast", "rat", 3)).toBe("Kills: 3\nTames: 0\nDeaths: 0");
  const held = "Pick-ups: 4\nDeaths holding: 0\nWins holding: 0";
  expect([read("item", "scroll of ice", 3), read("item", "sword", 3)]).toEqual([`${held}\nUses: 2`, held]);
  expect(read("item", "scroll of fire", 3)).not.toMatch("Uses");
  localStorage.removeItem("jwtToken");
  expect(read("item", "sword", 3)).toBe("Log in to see totals.");
});

test.each([
  ["hero", 2, "Bio", 'page 3, and "back" opens page 1', "activateShowpick", 3, 1],
  ["hero", 3, "Records", 'page 4, and "back" opens page 2', "activateShowpick", 4, 2],
  ["hero", 4, "Totals", 'page 5, and "back" opens page 3', "activateShowpick", 5, 3],
  ["hero", 5, "done", 'the list of heroes, and "back" opens page 4', "activateHeroes", undefined, 4],
  ["beast", 1, "Traits", 'page 2, and "back" opens the list of beasts', "activateShowpick", 2, undefined],
  ["beast", 2, "Totals", 'page 3, and "back" opens page 1', "activateShowpick", 3, 1],
  ["beast", 3, "done", 'the list of beasts, and "back" opens page 2', "activateBeasts", undefined, 2],
] as const)(
  'on the catalogue\'s %s page %i, "%s" opens %s',
  (roster, number, label, _, event, next, before) => {
    const pick = { hero: "elf", beast: "rat" }[roster];
    const posted = collect("activateShowpick", "activateBeasts", "activateHeroes");
    const to = (page?: number) => page && { roster, pick, page };
    signIn({});
    read(roster, pick, number);
    tapOn(scene, label);
    read(roster, pick, number);
    screens.pressBack();
    const [on, back] = posted;
    expect(on).toEqual(next ? [event, to(next)] : [event]);
    expect(back).toEqual(before ? ["activateShowpick", to(before)] : ["activateBeasts"]);
  },
);

test("for a player who is signed out, the traits page is the catalogue's last page about a beast, and a tap on a trait explains it", () => {
  const posted = collect("activateBeasts", "showPopup");
  read("beast", "rat", 2);
  tapOn(scene, "tiny");
  tapOn(scene, "done");
  expect(posted).toEqual([["showPopup", { title: "tiny", text: beastTraitDesc.tiny }], ["activateBeasts"]]);
});
