import { describe, expect, test } from "vitest";
import type { MapName } from "../../../data/maps";
import type { StatOverrides } from "../../../data/stats";
import type { ItemName } from "../../../data/stuff";
import { Pos } from "../../core/pos";
import { Item } from "../../item/item";
import type { Habitat } from "../../map/habitat";
import { alter, enter, give, ground, put } from "../../testing/fixture";
import { type Cast, stage } from "../../testing/stage";
import { Beast } from "../beast";
import type { Hero } from "../hero";

let map: Habitat;

function begin(
  stats: StatOverrides = {},
  cast: Cast = {},
  rows = ["...", "...", "..."],
  type?: MapName,
): Hero {
  stage(cast);
  map = ground(rows, type);
  return enter(map, stats, 1, 1);
}

describe("paying", () => {
  // Columns after the title: the hero's stats, the stat of its item, coins held, price asked, returned payment, coins
  // left, and whether the purchase is counted.
  test.each<[string, StatOverrides, string[], number, number, unknown[], number, boolean]>([
    ["a hero with enough coins pays the price", {}, [], 3, 2, [2, true, "coin2"], 1, true],
    ["a hero with too few coins can't pay", {}, [], 1, 2, [2, false, "coin2"], 1, false],
    ["a hated hero pays one coin more", { hated: true }, [], 3, 2, [3, true, "coin3"], 0, true],
    [
      "an impressive item lowers the price by one coin",
      {},
      ["impressive"],
      3,
      2,
      [1, true, "coin1"],
      2,
      true,
    ],
    [
      "with an impressive item, the hero pays nothing for goods that cost one coin",
      {},
      ["impressive"],
      3,
      1,
      [0, true, undefined],
      3,
      false,
    ],
    [
      "a generous hero pays with all coins in the purse",
      { generous: true },
      [],
      3,
      1,
      [3, true, "coin3"],
      0,
      true,
    ],
    [
      "a generous hero with too few coins can't pay",
      { generous: true },
      [],
      1,
      2,
      [2, false, "coin2"],
      1,
      false,
    ],
    ["a stingy hero refuses to pay three coins", { stingy: true }, [], 3, 3, [3, false, "coin3"], 3, false],
    [
      "a hero with the `bling` stat can pay five coins",
      { bling: true },
      [],
      9,
      5,
      [5, true, "coin3"],
      4,
      true,
    ],
    [
      "an item with `billPay` pays the whole price",
      { stingy: true },
      ["billPay"],
      0,
      3,
      [-1, true, "gems"],
      0,
      false,
    ],
  ])("%s", (_, stats, worn, coins, asked, payment, left, counted) => {
    const hero = begin(stats);
    for (const stat of worn) {
      const [item] = give(hero, "rod");
      item.statOverride = { [stat]: 1, image: "gems" };
    }
    hero.coins = coins;
    expect(hero.spendMod(asked).slice(0, 2)).toEqual([payment[0] === -1 ? asked : payment[0], false]);
    expect(hero.spendMod(asked, true, hero.pos, true)).toEqual(payment);
    expect(hero.coins).toBe(left);
    expect(hero.purchases).toEqual(counted ? { [asked]: 1 } : {});
    expect(hero.getItem("accessory") ?? undefined).toEqual(
      worn[0] === "impressive" ? expect.anything() : undefined,
    );
  });

  test("a hero who has paid picks up the coins on the ground", () => {
    const hero = begin();
    hero.coins = 3;
    hero.tile.addItem(new Item("coin2", map));
    hero.spendMod(2, true);
    expect([hero.coins, hero.tile.getItem()]).toEqual([3, null]);
  });
});

describe("fleeing", () => {
  test.each<[string, string[], number, number, (string | undefined)[]]>([
    ["the hero flees in a straight line", ["...", "...", "..."], 0, 1, ["2,1"]],
    [
      "a hero who flees from a corner of the map goes to the opposite corner",
      ["...", "...", "..."],
      0,
      0,
      ["2,2"],
    ],
    ["the hero flees over hills only if there is no other way", ["...", "#.#", "#n#"], 0, 1, ["2,1"]],
    ["the hero doesn't flee if there is no way out", ["...", "#.#", "###"], 0, 1, [undefined]],
  ])("%s", (_, rows, x, y, ends) => {
    const hero = begin({}, {}, rows);
    const moves: string[] = [];
    map.move = (_soul, pos, flags) => {
      expect(flags).toEqual({ fleeing: true });
      moves.push(String(pos));
      return 1;
    };
    const fled = hero.flee(new Pos(x, y));
    expect(ends).toContain(fled && String(fled));
    expect(moves).toEqual(fled ? [String(fled)] : []);
  });
});

describe("rage", () => {
  const wolf = (x: number, y: number, stats: StatOverrides = {}) =>
    put(new Beast("wolf", map, { statOverride: stats }), map, x, y);

  test("after a hero with `fury` attacks a neighbour, the hero's second weapon attacks a different one", () => {
    const hero = begin({ fury: true, offhand: true });
    const [first, second] = [wolf(0, 0), wolf(2, 2)];
    expect(hero.fury()).toBeUndefined();
    give(hero, "dagger", "axe");
    hero.swingAt(first);
    expect(hero.fury(true)).toBeUndefined();
    expect(hero.fury()).toBe(1);
    expect(hero.getItem("weapon")?.type).toBe("dagger");
    expect(hero.resolveFury()).toEqual(second.pos);
    expect(hero.resolveFury()).toBeUndefined();
  });

  test.each<[string, StatOverrides, boolean, boolean]>([
    ["`fury` and rage can both make a hero attack an enemy", {}, true, true],
    [
      "rage can make a hero attack a peaceful soul, but `fury` can't",
      { aggressive: 0, reactionary: 0 },
      false,
      true,
    ],
    ["neither `fury` nor rage makes a hero attack a companion", { tame: 1 }, false, false],
    ["neither `fury` nor rage makes a hero attack a friend", { friend: 1 }, false, false],
    ["neither `fury` nor rage makes a hero attack a lifeless thing", { brainless: 1 }, false, false],
  ])("%s", (_, stats, calm, mad) => {
    const hero = begin();
    const soul = wolf(0, 0, stats);
    expect([!!hero.berserkTarget(soul), !!hero.berserkTarget(soul, false, true)]).toEqual([calm, mad]);
  });
});

test.each<[string, StatOverrides, ItemName, boolean]>([
  ["an ordinary hero can eat fruit", {}, "fruit", true],
  ["an ordinary hero can't eat a dagger", {}, "dagger", false],
  ["a vegan hero can't eat meat", { vegan: true }, "meat", false],
  ["a vegan hero can eat fruit", { vegan: true }, "fruit", true],
  ["a carnivorous hero can't eat fruit", { carnivore: true }, "fruit", false],
  ["a hero with the `heartyEater` stat can't eat fruit", { heartyEater: true }, "fruit", false],
  ["a fasting hero can't eat meat", { noEat: true }, "meat", false],
])("%s", (_, stats, type, eats) => {
  const hero = begin(stats);
  expect(hero.canEat(new Item(type, map))).toBe(eats);
});

describe("taking things from other squares", () => {
  test.each<[string, StatOverrides, ItemName, boolean]>([
    ["an ordinary hero can't take an item from another square", {}, "fruit", false],
    ["a thief can take an item from under another soul", { steal: true }, "fruit", true],
    ["a thief can't take coins from another square", { steal: true }, "coin1", false],
    [
      "a thief can't take an item of a category that the thief can't carry",
      { steal: true, noPickupCategories: { misc: 1 } },
      "fruit",
      false,
    ],
  ])("%s", (_, stats, type, takes) => {
    const hero = begin(stats);
    const owner = put(new Beast("wolf", map), map, 0, 0);
    const item = new Item(type, map);
    owner.tile.addItem(item);
    expect(hero.tileSteal(owner.tile)).toBe(takes ? item : undefined);
    expect(owner.tile.getItem()).toBe(takes ? null : item);
  });

  test("a diamond is still a diamond while it flies to the hero", () => {
    const { logCalls } = stage({ numbers: [0] });
    map = ground([".."]);
    const hero = enter(map, { rob: true, steal: true });
    const { tile } = put(new Beast("wolf", map), map, 0, 1);
    const gem = new Item("topaz", map);
    gem.changeType("diamond");
    tile.addItem(gem);
    logCalls.length = 0;
    hero.tileSteal(tile);
    const shown = logCalls.flatMap(({ name, args }) =>
      name === "itemMovement" ? (args[1] as Item).type : [],
    );
    expect(new Set(shown)).toEqual(new Set(["diamond"]));
  });
});

describe("finding hidden items", () => {
  const notice = (hero: Hero) => hero.noticeItem(map.getTile(new Pos(0, 0))!);

  // Columns after the title: squares left until the next find, level, the hero's stats, whether the countdown starts
  // again, and whether an item is found.
  test.each<[string, number, number, StatOverrides, boolean, boolean]>([
    ["the hero finds nothing before the countdown to the next find has ended", 2, 1, {}, false, false],
    ["the hero finds an item at level 1", 1, 1, {}, true, true],
    ["the hero finds nothing at level 5 without good sight", 1, 5, {}, true, false],
    ["a hero with eagle vision finds an item at level 5", 1, 5, { "eagle vision": true }, true, true],
  ])("%s", (_, left, level, stats, resets, finds) => {
    const hero = begin(stats, { numbers: [0], plot: { level: () => level } });
    hero.noticeCount = left;
    hero.noticeDelta = 0;
    notice(hero);
    expect(hero.noticeCount).toBe(resets ? 15 : left - 1);
    expect(!!map.getTile(new Pos(0, 0))?.getItem()).toBe(finds);
  });

  test("the hero finds nothing on a safe map", () => {
    const hero = begin({}, {}, ["___", "___", "___"], "map_temple");
    hero.noticeCount = 1;
    notice(hero);
    expect(hero.noticeCount).toBe(1);
  });

  test("the hero never finds the same type of item twice in a row", () => {
    const hero = begin({}, { numbers: [0] });
    const finds = Array.from({ length: 4 }, () => hero.fwItem("water", 1));
    for (let i = 1; i < finds.length; i++) expect(finds[i] && finds[i] === finds[i - 1]).toBeFalsy();
  });
});

test("a tiny hero is afraid of a huge neighbour that isn't tame", () => {
  const hero = begin({ size: 1 });
  const giant = put(new Beast("wolf", map, { statOverride: { trample: 1, size: 3 } }), map, 0, 0);
  expect(hero.afraid()).toBe(giant);
  alter(giant, { tame: 1 });
  expect(hero.afraid()).toBeUndefined();
  alter(giant, { tame: 0 });
  alter(hero, { size: 2 });
  expect(hero.afraid()).toBeUndefined();
});
