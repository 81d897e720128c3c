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

describe("towards the hero", () => {
  type Case = [
    name: string,
    type: CreatureName,
    stats: StatOverrides,
    heroStats: StatOverrides,
    held: ItemName[],
  ];
  const calm = { enemy: true, hates: false, fears: false, attacks: false, interest: 0 };

  test.each<[...Case, Partial<typeof calm>]>([
    ["a wolf attacks", "wolf", {}, {}, [], { attacks: true, interest: 1 }],
    ["a tame one follows", "wolf", { tame: 1 }, {}, [], { enemy: false, interest: 1 }],
    ["a cat on its own way doesn't", "cat", { tame: 1, independent: 1 }, {}, [], { enemy: false }],
    ["a pig does nothing", "pig", {}, {}, [], {}],
    ["a pig begs", "pig", {}, {}, ["fruit"], { enemy: false, interest: 2 }],
    ["not from a loner", "pig", {}, { loner: true }, ["fruit"], {}],
    ["charm makes all beg", "wolf", {}, { charming: true }, ["meat"], { enemy: false, interest: 2 }],
    ["a thief attacks", "robber", {}, {}, [], { attacks: true, interest: 1 }],
    ["a squirrel sees its chance", "squirrel", {}, {}, ["bread"], { interest: 4 }],
    [
      "fierce beasts hate the hated",
      "wolf",
      {},
      { hated: true },
      [],
      { hates: true, attacks: true, interest: 1 },
    ],
    ["others don't", "pig", {}, { hated: true }, [], {}],
    [
      "a maneater is feared by people",
      "archer",
      {},
      { maneater: 1 },
      [],
      { fears: true, attacks: true, interest: 1 },
    ],
    ["things think nothing", "rock", {}, {}, [], { enemy: false }],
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

  test("a thief with its loot runs", () => {
    const robber = at("robber");
    robber.coins = 1;
    expect([robber.fear(hero), robber.aggression(hero), robber.interested(hero)]).toEqual([true, false, 0]);
  });

  test("who was hit never begs again, and fears the one who did it", () => {
    give(hero, "fruit");
    const pig = at("pig");
    pig.swungAtBy(hero);
    pig.getHit(hero, true);
    expect([pig.beggar(hero), pig.fear(hero)]).toEqual([undefined, true]);
  });

  test("two dead of its kind turn a crazy one", () => {
    const chicken = at("chicken");
    hero.kills.chicken = 1;
    expect(chicken.hate(hero)).toBe(false);
    hero.kills.chicken = 2;
    expect(chicken.hate(hero)).toBe(true);
  });
});

describe("towards others", () => {
  test.each<[string, CreatureName, StatOverrides, CreatureName, StatOverrides, boolean, boolean]>([
    ["a cat hates rats", "cat", {}, "rat", {}, true, false],
    ["a rat fears cats", "rat", {}, "cat", {}, false, true],
    ["the harmless hate nobody", "cat", { attack: 0, aggressive: 0 }, "rat", {}, false, false],
    ["who has no attack at all may hate", "cat", { attack: undefined }, "rat", {}, true, false],
    ["friends of the hero keep peace", "cat", { tame: 1 }, "rat", { tame: 1 }, false, false],
    ["the grumpy hate the annoying", "bear", { grumpy: 1 }, "parrot", {}, true, false],
    ["all fear gods", "wolf", {}, "asura", {}, false, true],
    ["and the fearsome", "cow", {}, "pig", { feared: true }, false, true],
  ])("%s", (_, type, stats, other, otherStats, hates, fears) => {
    const beast = at(type, stats);
    const soul = at(other, otherStats, 0, 2);
    expect([beast.hate(soul), beast.fear(soul)]).toEqual([hates, fears]);
  });

  test("what lives in water hates only what it can reach", () => {
    const fish = at("fish", {}, 1, 1);
    expect(fish.hate(at("snail", {}, 1, 2))).toBe(true);
    expect(fish.hate(at("snail", {}, 1, 0))).toBe(false);
  });

  test("the monster of the maze fears only gods", () => {
    const monster = at("minotaur", { fear: { wolf: 1 } });
    monster.quest = "labyrinth";
    expect([monster.fear(at("wolf", {}, 1, 0)), monster.fear(at("asura", {}, 1, 1))]).toEqual([false, true]);
  });

  test("who trades places with whom", () => {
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

test("love for a kind changes nothing", () => {
  const bull = at("bull");
  const cow = at("cow", {}, 0, 2);
  expect([bull.swappy(cow), bull.interested(cow)]).toEqual([false, 0]);
});

test("it sees no further than its neighbours", () => {
  const wolf = at("wolf");
  const near = at("pig", {}, 1, 1);
  expect([wolf.canSee(near), wolf.canSee(at("pig", {}, 0, 3))]).toEqual([true, false]);
  wolf.blind = 2;
  expect(wolf.canSee(near)).toBe(false);
});

test("a more interesting soul stays in its mind", () => {
  const squirrel = at("squirrel", { likes: 7 }, 2, 0);
  const friend = at("pig", {}, 0, 3);
  friend.id = 7;
  const food = at("pig", {}, 2, 3);
  squirrel.setSpot(friend.pos, friend);
  squirrel.setSpot(food.pos, food);
  squirrel.setSpot(hero.pos, hero);
  expect([squirrel.spot?.soul, squirrel.aware]).toEqual([friend, 2]);
  // The beast remembers the soul for one tick, and for one more per turn of `persist`.
  squirrel.setSpot(friend.pos, friend, 1);
  squirrel.tick();
  expect(squirrel.spot?.persist).toBe(0);
  squirrel.tick();
  expect(squirrel.spot).toBeNull();
});
