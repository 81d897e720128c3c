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

test.each(classes)(
  'a hero of the class "%s" starts with the items, coins and steed of that class, and an immediate death is recorded as a lost game',
  (type) => {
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
  },
);

describe("special starts", () => {
  test.each<[HeroName, string[]]>([
    ["wizard", ["familiar", "familiar tile"]],
    ["witch", ["familiar tile"]],
    ["shepherd", ["familiar tile"]],
    ["pirate", ["pirate treasure", "familiar tile"]],
  ])("a %s starts with an animal companion on a neighbouring square", (type, draws) => {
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

  test("a shepherd starts without an animal companion if there is no free square for it", () => {
    map = ground(["."]);
    expect(start("shepherd").tameList).toEqual([]);
  });

  test("a pirate's treasure chest is 11 to 12 squares from the start, and marked on the compass", () => {
    const spot = start("pirate").xMarksSpotPos as Pos;
    const away = spot.distanceExact(new Pos(0, 0));
    expect(away >= 11 && away <= 12).toBe(true);
    expect(map.getTile(spot)?.getItem()?.type).toBe("chest");
    expect(map.compass.types["x marks the spot"].pos).toBe(spot);
  });

  test.each([
    ["in play mode 1, a werewolf starts as a human with a dagger", 1, 0, ["dagger"], undefined],
    ["in play mode 2, a werewolf starts as a wolf, with a dagger on the ground", 2, 1, [], "dagger"],
  ])("%s", (_, mode, form, held, below) => {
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
  [
    "a game that began at the end of 30 October (UTC) doesn't have the Halloween look",
    "2024-10-30T23:59:59Z",
    false,
  ],
  ["a game that began at the start of 31 October (UTC) has the Halloween look", "2024-10-31T00:00:00Z", true],
  ["a game that began at the end of 31 October (UTC) has the Halloween look", "2024-10-31T23:59:59Z", true],
  [
    "a game that began at the start of 1 November (UTC) doesn't have the Halloween look",
    "2024-11-01T00:00:00Z",
    false,
  ],
])("%s", (_, date, haunted) => {
  globals.global_starttime = Date.parse(date);
  expect(!!start("human").stat("evilTiles")).toBe(haunted);
});

test("a game without a start time doesn't have the Halloween look", () => {
  expect(start("human").stat("evilTiles")).toBeFalsy();
});

describe("the end record", () => {
  test.each([
    ["items that the hero holds at the end of a lost game earn silver awards", 0, ["dagger", "hat"], []],
    ["items that the hero holds at the end of a won game earn gold awards", 1, [], ["dagger", "hat"]],
  ] as const)("%s", (_, win, silver, gold) => {
    const hero = start("human");
    give(hero, "hat", "rod");
    hero.unsetItem(hero.hasItem("rod")!, true);
    give(hero, "hat");
    hero.win = win;
    const [bronze, ...held] = hero.orderedAwards(!!win);
    expect(bronze).toContain("rod");
    expect(held).toEqual([silver, gold]);
  });

  test("the record lists the voluntary restrictions that a living hero has kept, and those that the hero has broken", () => {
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
