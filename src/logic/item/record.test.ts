import { beforeEach, describe, expect, test } from "vitest";
import type { Habitat } from "../map/habitat";
import { prng } from "../run";
import { Soul } from "../soul/soul";
import { enter, give, ground, put } from "../testing/fixture";
import { stage } from "../testing/stage";
import { Item } from "./item";

let map: Habitat;

beforeEach(() => {
  stage({ numbers: [0.5], plot: { readScrolls: new Map() } });
  map = ground(["...", "..."]);
  enter(map);
});

describe("items", () => {
  test('an item created as "diamond" becomes one of five gems, each equally likely', () => {
    const { prng } = stage({ numbers: [0, 0.2, 0.4, 0.6, 0.8] });
    const types = Array.from({ length: 5 }, () => new Item("diamond", map).type);
    expect(types).toEqual(["topaz", "emerald", "ruby", "sapphire", "diamond"]);
    expect(prng.useCount).toBe(4);
  });

  test("an item's own stats replace those of its type, even if they are null", () => {
    const chest = new Item("dagger", map, { attack: 9, category: null });
    expect([chest.stat("category"), chest.stat("attack"), chest.attackStrength()]).toEqual([null, 9, 1]);
  });

  test("an item has the level of its type, or a random level if its type has none", () => {
    const mushroom = new Item("mushroom", map);
    expect([new Item("diamond", map).getDefaultLevel(true), mushroom.getDefaultLevel()]).toEqual([7, 1]);
    prng.ledger = [];
    expect([mushroom.getDefaultLevel(true), prng.ledger.length]).toEqual([2.5, 1]);
  });

  test.each([
    ['an egg is called "an egg" in a sentence and "Egg" on its own', "egg", "an egg", "Egg"],
    ['a single coin is called "a coin" in a sentence', "coin1", "a coin", "Coin1"],
    ['three coins are called "3 coins" in a sentence', "coin3", "3 coins", "Coin3"],
    [
      'an unknown scroll is called "a scroll of ice" in a sentence, but "mysterious scroll" on its own',
      "scroll of ice",
      "a scroll of ice",
      "mysterious scroll",
    ],
  ] as const)("%s", (_, type, said, shown) => {
    const item = new Item(type, map);
    expect(item.say(true)).toBe(said);
    if (!type.startsWith("coin")) expect(item.displayName(true)).toBe(shown);
  });

  test.each([
    ["bread that lands on a letter doesn't replace it", "bread", "letter", false],
    ["a letter that lands on a gravestone replaces it", "letter", "gravestone", true],
    ["bread that lands on a gravestone doesn't replace it", "bread", "gravestone", false],
    ["a gravestone that lands on bread replaces it", "gravestone", "bread", true],
    ["bread that lands on meat replaces it", "bread", "meat", true],
  ] as const)("%s", (_, one, other, expected) => {
    expect(new Item(one, map).clobber(new Item(other, map))).toBe(expected);
  });

  test("the compass shows where a quest item lies or who has stolen it, until the item is destroyed", () => {
    const point = () => map.compass.types[`item${loot.id}`];
    const loot = new Item("bread", map);
    loot.compass = { colour: "#FF0000", class: "quest" };
    map.getTile(put(new Soul("pig", map), map, 1, 1).pos)?.addItem(loot);
    expect(point()).toMatchObject({ title: "Lost bread" });
    const thief = put(new Soul("robber", map), map, 1, 1);
    loot.tile?.pickup(thief);
    expect(point()).toMatchObject({ title: "Stolen bread", soulId: thief.id, pos: undefined });
    thief.unsetItem(loot);
    const [other] = give(enter(map), "bread");
    other.resetCompass();
    expect(map.compass.types[`item${other.id}`]).toBeUndefined();
    loot.destroy();
    expect([point(), loot.destroyed()]).toEqual([undefined, true]);
  });
});
