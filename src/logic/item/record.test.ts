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
  test("an item created as a diamond has one of five types, each equally likely", () => {
    const { prng } = stage({ numbers: [0, 0.2, 0.4, 0.6, 0.8] });
    const types = Array.from({ length: 5 }, () => new Item("diamond", map).type);
    expect(types).toEqual(["topaz", "emerald", "ruby", "sapphire", "diamond"]);
    expect(prng.useCount).toBe(4);
  });

  test("an item has its own stats instead of those of its type, even if they are null", () => {
    const chest = new Item("dagger", map, { attack: 9, category: null });
    expect([chest.stat("category"), chest.stat("attack"), chest.attackStrength()]).toEqual([null, 9, 1]);
  });

  test("an item has the level of its type, or a random one if its type has none", () => {
    const mushroom = new Item("mushroom", map);
    expect([new Item("diamond", map).getDefaultLevel(true), mushroom.getDefaultLevel()]).toEqual([7, 1]);
    prng.ledger = [];
    expect([mushroom.getDefaultLevel(true), prng.ledger.length]).toEqual([2.5, 1]);
  });

  test.each([
    ["egg", "an egg", "Egg"],
    ["coin1", "a coin", "Coin1"],
    ["coin3", "3 coins", "Coin3"],
    ["scroll of ice", "a scroll of ice", "mysterious scroll"],
  ] as const)("an item of type %s is called %j in a sentence and %j on its own", (type, said, shown) => {
    const item = new Item(type, map);
    expect(item.say(true)).toBe(said);
    if (!type.startsWith("coin")) expect(item.displayName(true)).toBe(shown);
  });

  test.each([
    ["bread", "letter", false],
    ["letter", "gravestone", true],
    ["bread", "gravestone", false],
    ["gravestone", "bread", true],
    ["bread", "meat", true],
  ] as const)("an item of type %s that lands on a %s replaces it: %s", (one, other, expected) => {
    expect(new Item(one, map).clobber(new Item(other, map))).toBe(expected);
  });

  test("the compass marks where a quest item lies or who stole it, and nothing once it is destroyed", () => {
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
