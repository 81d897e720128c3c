import { beforeEach, describe, expect, test } from "vitest";
import type { CreatureName } from "../../../data/creatures";
import type { StatOverrides } from "../../../data/stats";
import type { ItemName } from "../../../data/stuff";
import type { Habitat } from "../../map/habitat";
import { alter, enter, give, ground, put } from "../../testing/fixture";
import { stage } from "../../testing/stage";
import { Beast } from "../beast";
import type { Hero } from "../hero";
import type { Soul } from "../soul";

let map: Habitat;
let hero: Hero;

beforeEach(() => {
  stage({ plot: { getActiveQuest: () => undefined } });
  map = ground(["....", ".~~.", "...."]);
  hero = enter(map, {}, 0, 1);
});

const at = (type: CreatureName, stats: StatOverrides = {}, x = 0, y = 0) =>
  alter(put(new Beast(type, map), map, x, y), stats);

describe("a beast's attitude to the hero", () => {
  type Case = [
    name: string,
    type: CreatureName,
    stats: StatOverrides,
    heroStats: StatOverrides,
    held: ItemName[],
  ];
  const calm = { enemy: true, hates: false, fears: false, attacks: false, interest: 0 };

  test.each<[...Case, Partial<typeof calm>]>([
    ["a wolf attacks the hero", "wolf", {}, {}, [], { attacks: true, interest: 1 }],
    ["a tame wolf follows the hero", "wolf", { tame: 1 }, {}, [], { enemy: false, interest: 1 }],
    [
      "an independent cat doesn't follow the hero",
      "cat",
      { tame: 1, independent: 1 },
      {},
      [],
      { enemy: false },
    ],
    ["a pig ignores the hero", "pig", {}, {}, [], {}],
    ["a pig begs for food if the hero has some", "pig", {}, {}, ["fruit"], { enemy: false, interest: 2 }],
    ["a pig doesn't beg for food if the hero is a loner", "pig", {}, { loner: true }, ["fruit"], {}],
    [
      "even a wolf begs for food if the hero is charming",
      "wolf",
      {},
      { charming: true },
      ["meat"],
      { enemy: false, interest: 2 },
    ],
    ["a robber attacks the hero", "robber", {}, {}, [], { attacks: true, interest: 1 }],
    ["a squirrel is interested in a hero who has food", "squirrel", {}, {}, ["bread"], { interest: 4 }],
    [
      "a wolf hates a hero with the `hated` stat",
      "wolf",
      {},
      { hated: true },
      [],
      { hates: true, attacks: true, interest: 1 },
    ],
    ["a pig doesn't hate a hero with the `hated` stat", "pig", {}, { hated: true }, [], {}],
    [
      "an archer fears a hero who eats people",
      "archer",
      {},
      { maneater: 1 },
      [],
      { fears: true, attacks: true, interest: 1 },
    ],
    ["a rock neither likes nor hates the hero", "rock", {}, {}, [], { enemy: false }],
  ])("%s", (_, type, stats, heroStats, held, expected) => {
    alter(hero, heroStats);
    give(hero, ...held);
    const beast = at(type, stats);
    expect({
      enemy: beast.enemyCheck(hero),
      hates: beast.hate(hero),
      fears: beast.fear(hero),
      attacks: beast.aggression(hero),
      interest: beast.interested(hero),
    }).toEqual({ ...calm, ...expected });
  });

  test("a robber who still carries loot is afraid of the hero", () => {
    const robber = at("robber");
    robber.coins = 1;
    expect([robber.fear(hero), robber.aggression(hero), robber.interested(hero)]).toEqual([true, false, 0]);
  });

  test("a pig that the hero has hit no longer begs, and fears the hero", () => {
    give(hero, "fruit");
    const pig = at("pig");
    pig.swungAtBy(hero);
    pig.getHit(hero, true);
    expect([pig.beggar(hero), pig.fear(hero)]).toEqual([undefined, true]);
  });

  test("a chicken hates a hero who has killed two chickens", () => {
    const chicken = at("chicken");
    hero.kills.chicken = 1;
    expect(chicken.hate(hero)).toBe(false);
    hero.kills.chicken = 2;
    expect(chicken.hate(hero)).toBe(true);
  });
});

describe("a beast's attitude to other souls", () => {
  test.each<[string, CreatureName, StatOverrides, CreatureName, StatOverrides, boolean, boolean]>([
    ["a cat hates rats", "cat", {}, "rat", {}, true, false],
    ["a rat fears cats", "rat", {}, "cat", {}, false, true],
    [
      "a beast with an attack of 0 hates nobody",
      "cat",
      { attack: 0, aggressive: 0 },
      "rat",
      {},
      false,
      false,
    ],
    ["a beast without an attack stat can hate others", "cat", { attack: undefined }, "rat", {}, true, false],
    ["the hero's companions don't hate each other", "cat", { tame: 1 }, "rat", { tame: 1 }, false, false],
    ["a grumpy bear hates an annoying parrot", "bear", { grumpy: 1 }, "parrot", {}, true, false],
    ["a wolf fears a god", "wolf", {}, "asura", {}, false, true],
    ["a cow fears a soul with the `feared` stat", "cow", {}, "pig", { feared: true }, false, true],
  ])("%s", (_, type, stats, other, otherStats, hates, fears) => {
    const beast = at(type, stats);
    const soul = at(other, otherStats, 0, 2);
    expect([beast.hate(soul), beast.fear(soul)]).toEqual([hates, fears]);
  });

  test("a water creature doesn't hate souls on land that it can't reach", () => {
    const fish = at("fish", {}, 1, 1);
    expect(fish.hate(at("snail", {}, 1, 2))).toBe(true);
    expect(fish.hate(at("snail", {}, 1, 0))).toBe(false);
  });

  test("the monster of the labyrinth fears only gods", () => {
    const monster = at("minotaur", { fear: { wolf: 1 } });
    monster.quest = "labyrinth";
    expect([monster.fear(at("wolf", {}, 1, 0)), monster.fear(at("asura", {}, 1, 1))]).toEqual([false, true]);
  });

  test("a companion swaps places with the hero, and one with `priorityMove` also swaps with other companions", () => {
    const swaps = (one: Soul, other: Soul) => one.swappy(other);
    const pet = at("dog", { tame: 1 });
    const villager = at("villager", { tame: 1 }, 0, 2);
    const wolf = at("wolf", {}, 0, 3);
    expect([swaps(pet, hero), swaps(pet, villager), swaps(villager, pet), swaps(wolf, pet)]).toEqual([
      true,
      false,
      true,
      false,
    ]);
  });
});

test("the `love` stat doesn't make a bull interested in cows", () => {
  const bull = at("bull");
  const cow = at("cow", {}, 0, 2);
  expect([bull.swappy(cow), bull.interested(cow)]).toEqual([false, 0]);
});

test("a beast sees only its neighbours", () => {
  const wolf = at("wolf");
  const near = at("pig", {}, 1, 1);
  expect([wolf.canSee(near), wolf.canSee(at("pig", {}, 0, 3))]).toEqual([true, false]);
  wolf.blind = 2;
  expect(wolf.canSee(near)).toBe(false);
});

test("a beast remembers the most interesting of the souls that it has seen moving away", () => {
  const squirrel = at("squirrel", { likes: 7 }, 2, 0);
  const friend = at("pig", {}, 0, 3);
  friend.id = 7;
  const food = at("pig", {}, 2, 3);
  squirrel.setSpot(friend.pos, friend);
  squirrel.setSpot(food.pos, food);
  squirrel.setSpot(hero.pos, hero);
  expect([squirrel.spot?.soul, squirrel.aware]).toEqual([friend, 2]);
  // The squirrel forgets a soul after one tick. With a `persist` of 1 this takes two ticks.
  squirrel.setSpot(friend.pos, friend, 1);
  squirrel.tick();
  expect(squirrel.spot?.persist).toBe(0);
  squirrel.tick();
  expect(squirrel.spot).toBeNull();
});
