import { beforeEach, describe, expect, test } from "vitest";
import type { StatOverrides } from "../../data/stats";
import type { ItemName } from "../../data/stuff";
import type { Habitat } from "../map/habitat";
import { give, ground, put } from "../testing/fixture";
import { stage } from "../testing/stage";
import { Soul } from "./soul";

let map: Habitat;

beforeEach(() => {
  stage();
  map = ground([".....", "....."]);
});

function fighter(stats: StatOverrides = {}, items: ItemName[] = [], x = 0, y = 0): Soul {
  const base = { human: 1, size: 2, attack: 1, defense: 0, hp: 9, hpMax: 9 } as const;
  const soul = put(new Soul("wolf", map, { statOverride: { ...base, ...stats } }), map, x, y);
  give(soul, ...items);
  return soul;
}

/** Returns the hearts that each blow takes, or null for a miss. */
function blows(attacker: Soul, defender: Soul, count: number, ranged = false): (number | null)[] {
  return Array.from({ length: count }, () => {
    const before = defender.hp;
    return attacker.attack(defender, 0, ranged).miss ? null : before - defender.hp;
  });
}

test.each<[string, StatOverrides, ItemName[], StatOverrides, ItemName[], (number | null)[]]>([
  ["bare hands", {}, [], {}, [], [1, 1]],
  ["a sword", {}, ["sword"], {}, [], [1.5]],
  ["a weak arm with a whip", { attackBoost: -0.5 }, ["whip"], {}, [], [0.5]],
  ["armour", {}, ["sword"], {}, ["leather"], [1]],
  ["pierced armour", {}, ["spear"], {}, ["leather"], [1]],
  ["a shield, once", {}, ["sword"], {}, ["wood shield"], [0.5, 1.5]],
  ["the small slip away", { size: 3 }, [], { size: 1 }, [], [null, null, 1, null, null, 1]],
  ["but not when they sit still", { size: 3 }, [], { size: 1, immobile: 1 }, [], [1]],
  ["nor from the precise", { size: 3, precise: 1 }, [], { size: 1 }, [], [1]],
  ["naked skill", { attack: 2 }, [], { nakedArmour: 1 }, [], [1.5]],
  ["what breaks, under a small foot", { size: 1 }, [], { smashable: 1 }, [], [0.5]],
  ["what breaks, under a hammer", {}, ["hammer"], { smashable: 1 }, [], [3]],
  ["wood, under an axe", {}, ["axe"], { smashable: 1, choppable: 1 }, [], [3]],
  ["stone, under an axe", {}, ["axe"], { smashable: 1 }, [], [1]],
])("%s", (_, attacker, arms, defender, gear, expected) => {
  expect(blows(fighter(attacker, arms), fighter(defender, gear, 0, 1), expected.length)).toEqual(expected);
});

test("hats keep off arrows once and fliers for good, and a flier's blow uses up no shield", () => {
  const target = fighter({ size: 2 }, ["hat"], 0, 1);
  const archer = fighter();
  const shot = archer.attack(target, 0, true);
  expect([shot.miss, shot.missIcon]).toEqual([true, "hat"]);
  expect(archer.attack(target, 0, true).miss).toBe(false);

  const shielded = fighter({ mechanic: true }, ["hat", "wood shield"], 0, 1);
  const bird = fighter({ flight: 1 });
  expect(bird.attack(shielded).missIcon).toBe("hat");
  expect(bird.flying()).toBe(false);
  expect(shielded.getShield(bird)).toBeDefined();
});

describe("protection", () => {
  test.each([
    ["soaks it all", 2, 1, [9, 1, false]],
    ["soaks a part", 0.5, 2, [7.5, 0, false]],
    ["does not save the dying", 0.5, 9.5, [0, 0, true]],
  ])("%s", (_, protect, attack, expected) => {
    const defender = fighter({}, [], 0, 1);
    defender.protect = protect;
    const { kill } = fighter({ attack }).attack(defender);
    expect([defender.hp, defender.protect, kill]).toEqual(expected);
  });

  test("a soak that leaves no hearts kills", () => {
    const defender = fighter({ hp: 0.5 }, [], 0, 1);
    Object.assign(defender.tile, { statOverride: { defense: 2 }, type: "grass" });
    defender.protect = 0.5;
    const { kill } = fighter({ attack: 2 }).attack(defender);
    expect([defender.hp, kill]).toEqual([0, true]);
  });
});

test("the enraged strike for 2 hearts, whatever they hold", () => {
  const soul = fighter({}, ["sword"]);
  soul.enraged = 3;
  expect(soul.attackStrength()).toBe(2);
});

test("a lance gains by riding on, straight ahead or to its sides", () => {
  const knight = fighter({ naturalMount: true }, ["lance"], 0, 0);
  put(knight, map, 0, 1);
  const strength = (x: number, y: number) => knight.attackStrength(0, fighter({}, [], x, y));
  expect([strength(0, 2), strength(1, 2), strength(1, 1), strength(0, 0)]).toEqual([2, 2, 1, 1]);
});

test("a backstab needs a blade and a back", () => {
  const assassin = fighter({ backstab: true }, ["dagger"]);
  const guard = fighter({}, [], 0, 1);
  expect(assassin.attackStrength(0, guard)).toBe(1);
  guard.strikeSleep();
  expect(assassin.attackStrength(0, guard)).toBe(2);
});

test("a leech heals by what it takes, no more than is there", () => {
  const leech = fighter({ leech: 1, attack: 2, hp: 3 });
  expect(leech.attack(fighter({ hp: 0.5 }, [], 0, 1)).kill).toBe(true);
  expect(leech.hp).toBe(3.5);
});

test("a jester's luck: one draw a blow, and never two misses in a row", () => {
  const bag = [0, 0, 1, 2];
  stage({ plot: { grabBag: () => bag.shift() as number } });
  const jester = fighter({ jester: true });
  expect(blows(jester, fighter({}, [], 0, 1), 4)).toEqual([null, 1, 3, 1]);
  expect(bag).toEqual([]);
});
