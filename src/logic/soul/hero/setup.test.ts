import { afterEach, beforeEach, describe, expect, test } from "vitest";
import { type HeroName, herosub } from "../../../data/herosub";
import { globals } from "../../../globals";
import { Pos } from "../../core/pos";
import type { Draw, Random } from "../../core/random";
import { isHeroClass } from "../../engine/start";
import type { Habitat } from "../../map/habitat";
import { enter, give, ground } from "../../testing/fixture";
import { stage } from "../../testing/stage";
import type { Hero } from "../hero";

const classes = Object.keys(herosub).filter(isHeroClass);
const getLevelProgression = () => [17.8, 100.6, 202.5, 316.2, 439, 569, 705.4, 847.3, 994.1];

let map: Habitat;
let prng: Random;

beforeEach(() => {
  ({ prng } = stage({ plot: { getLevelProgression, getActiveQuest: () => undefined } }));
  map = ground(["...", "...", "..."]);
});

afterEach(() => {
  globals.global_playmode = 1;
  globals.global_starttime = 0;
});

function start(type: HeroName): Hero {
  const hero = enter(map);
  hero.setSubtype(type, map);
  hero.setSteed(map);
  return hero;
}

test.each(classes)("the %s starts with the belongings of its class, and gets a record at the end", (type) => {
  const hero = start(type);
  const row = herosub[type];
  expect(hero.hp).toBe(hero.stat("hpMax"));
  expect(hero.coins).toBe(row.startCoins ?? 0);
  expect(hero.steed?.type).toBe(row.startSteed);
  expect(hero.steed?.sleep ?? 0).toBe(0);
  const held = hero.allItemsList().filter((item) => item !== "coin1");
  const dagger = type === "werewolf" ? ["dagger"] : [];
  expect(held.sort()).toEqual([...(row.startItems ?? []), ...dagger].sort());

  hero.hp = 0;
  const record = hero.getData(120);
  expect(record).toMatchObject({ turns: 1, score: 120, won: 0, kills: 0, killer: "", conducts: {} });
  expect(record.awards[2]).toEqual([]);
});

describe("special starts", () => {
  test.each<[HeroName, string[]]>([
    ["wizard", ["familiar", "familiar tile"]],
    ["witch", ["familiar tile"]],
    ["shepherd", ["familiar tile"]],
    ["pirate", ["pirate treasure", "familiar tile"]],
  ])("a %s starts with a companion next to it", (type, draws) => {
    const ledger: Draw[] = [];
    prng.ledger = ledger;
    const hero = start(type);
    const [familiar] = hero.tameList;
    expect(familiar.pos.adjacent(hero.pos)).toBeTruthy();
    expect(familiar.stat("tame")).toBeTruthy();
    expect(familiar.stat("forgetful")).toBeFalsy();
    const own = ledger.flatMap(({ reason }) => reason.match(/(familiar|pirate).*/)?.[0] ?? []);
    expect(own).toEqual(draws);
  });

  test("the paladin's horse is a companion as long as it lives", () => {
    const hero = start("paladin");
    expect(hero.tameList).toEqual([hero.steed]);
    hero.killSteed();
    expect([hero.tameList, hero.steed]).toEqual([[], null]);
  });

  test("a hero gets no familiar if there is no free square for it", () => {
    map = ground(["."]);
    expect(start("shepherd").tameList).toEqual([]);
  });

  test("the pirate's chest is 11 to 12 squares away and marked on the compass", () => {
    const spot = start("pirate").xMarksSpotPos as Pos;
    const away = spot.distanceExact(new Pos(0, 0));
    expect(away >= 11 && away <= 12).toBe(true);
    expect(map.getTile(spot)?.getItem()?.type).toBe("chest");
    expect(map.compass.types["x marks the spot"].pos).toBe(spot);
  });

  test.each([
    [1, 0, ["dagger"], undefined],
    [2, 1, [], "dagger"],
  ])("in play mode %d a werewolf starts with the animal form %d", (mode, form, held, below) => {
    globals.global_playmode = mode;
    const hero = start("werewolf");
    expect(hero.animalForm).toBe(form);
    expect(hero.allItemsList()).toEqual(held);
    expect(hero.tile.getItem()?.type).toBe(below);
  });

  test.each<[HeroName, number, number, number]>([
    ["human", 1, 1, 0],
    ["human", 3, 3, 101],
    ["garuda", 1, 5, 317],
    ["garuda", 5, 9, 848],
  ])("a %s in play mode %d starts at level %d", (type, mode, level, xp) => {
    globals.global_playmode = mode;
    const hero = start(type);
    expect([hero.levelCheck, hero.startXp]).toEqual([level, xp]);
  });
});

test.each([
  ["2024-10-30T23:59:59Z", false],
  ["2024-10-31T00:00:00Z", true],
  ["2024-10-31T23:59:59Z", true],
  ["2024-11-01T00:00:00Z", false],
])("a game that began on %s has the Halloween look: %s", (date, haunted) => {
  globals.global_starttime = Date.parse(date);
  expect(!!start("human").stat("evilTiles")).toBe(haunted);
});

test("a game without a start time doesn't have the Halloween look", () => {
  expect(start("human").stat("evilTiles")).toBeFalsy();
});

describe("the end record", () => {
  test.each([
    [0, ["dagger", "hat"], []],
    [1, [], ["dagger", "hat"]],
  ] as const)(
    "held items earn silver, or gold after a win (won: %d, silver: %j, gold: %j)",
    (win, silver, gold) => {
      const hero = start("human");
      give(hero, "hat", "rod");
      hero.unsetItem(hero.hasItem("rod")!, true);
      give(hero, "hat");
      hero.win = win;
      const [bronze, ...held] = hero.orderedAwards(!!win);
      expect(bronze).toContain("rod");
      expect(held).toEqual([silver, gold]);
    },
  );

  test("the record lists the conducts that a living hero has kept", () => {
    const hero = start("human");
    give(hero, "hat");
    hero.deed("scroll");
    expect(hero.conductsString()).toBe(" vegan fasting nudist");
    expect(hero.conductsString(true)).toBe(" illiterate luddite");
    expect(hero.conductsPercent()).toBe(0.6);
    hero.hp = 0;
    expect(hero.conductsPercent()).toBe(0);
  });
});
