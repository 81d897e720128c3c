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

/** Returns how many hearts the defender loses in each blow, or null for a miss. */
function blows(attacker: Soul, defender: Soul, count: number, ranged = false): (number | null)[] {
  return Array.from({ length: count }, () => {
    const before = defender.hp;
    return attacker.attack(defender, 0, ranged).miss ? null : before - defender.hp;
  });
}

test.each<[string, StatOverrides, ItemName[], StatOverrides, ItemName[], (number | null)[]]>([
  ["a soul without a weapon does as much damage as its `attack` stat says", {}, [], {}, [], [1, 1]],
  ["a sword does more damage than bare hands", {}, ["sword"], {}, [], [1.5]],
  [
    "even a weak soul does half a heart of damage with a weapon",
    { attackBoost: -0.5 },
    ["whip"],
    {},
    [],
    [0.5],
  ],
  ["armour reduces the damage", {}, ["sword"], {}, ["leather"], [1]],
  ["a spear pierces armour", {}, ["spear"], {}, ["leather"], [1]],
  ["a shield reduces only the attacker's first blow", {}, ["sword"], {}, ["wood shield"], [0.5, 1.5]],
  [
    "a tiny soul dodges two of three blows by a huge one",
    { size: 3 },
    [],
    { size: 1 },
    [],
    [null, null, 1, null, null, 1],
  ],
  ["a tiny soul that can't move doesn't dodge", { size: 3 }, [], { size: 1, immobile: 1 }, [], [1]],
  ["a precise attacker doesn't miss a tiny soul", { size: 3, precise: 1 }, [], { size: 1 }, [], [1]],
  [
    "a soul with `nakedArmour` takes less damage even without armour",
    { attack: 2 },
    [],
    { nakedArmour: 1 },
    [],
    [1.5],
  ],
  [
    "a tiny soul does half a heart of damage to a breakable object",
    { size: 1 },
    [],
    { smashable: 1 },
    [],
    [0.5],
  ],
  ["a hammer does three hearts of damage to a breakable object", {}, ["hammer"], { smashable: 1 }, [], [3]],
  [
    "an axe does three hearts of damage to a wooden object",
    {},
    ["axe"],
    { smashable: 1, choppable: 1 },
    [],
    [3],
  ],
  [
    "an axe does only one heart of damage to a breakable object that isn't wooden",
    {},
    ["axe"],
    { smashable: 1 },
    [],
    [1],
  ],
])("%s", (_, attacker, arms, defender, gear, expected) => {
  expect(blows(fighter(attacker, arms), fighter(defender, gear, 0, 1), expected.length)).toEqual(expected);
});

test("a hat stops an archer's first arrow and every attack by a flier, without using up the wearer's shield", () => {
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
    ["protection can absorb a whole blow", 2, 1, [9, 1, false]],
    ["protection can absorb a part of a blow", 0.5, 2, [7.5, 0, false]],
    ["protection doesn't stop a fatal blow", 0.5, 9.5, [0, 0, true]],
  ])("%s", (_, protect, attack, expected) => {
    const defender = fighter({}, [], 0, 1);
    defender.protect = protect;
    const { kill } = fighter({ attack }).attack(defender);
    expect([defender.hp, defender.protect, kill]).toEqual(expected);
  });

  test("a blow that is weaker than the victim's protection and terrain together can still kill", () => {
    const defender = fighter({ hp: 0.5 }, [], 0, 1);
    Object.assign(defender.tile, { statOverride: { defense: 2 }, type: "grass" });
    defender.protect = 0.5;
    const { kill } = fighter({ attack: 2 }).attack(defender);
    expect([defender.hp, kill]).toEqual([0, true]);
  });
});

test("an enraged soul does 2 hearts of damage with any weapon", () => {
  const soul = fighter({}, ["sword"]);
  soul.enraged = 3;
  expect(soul.attackStrength()).toBe(2);
});

test("a lance does more damage to targets ahead of the rider, straight or diagonally", () => {
  const knight = fighter({ naturalMount: true }, ["lance"], 0, 0);
  put(knight, map, 0, 1);
  const strength = (x: number, y: number) => knight.attackStrength(0, fighter({}, [], x, y));
  expect([strength(0, 2), strength(1, 2), strength(1, 1), strength(0, 0)]).toEqual([2, 2, 1, 1]);
});

test("a backstab needs a blade and a victim that can't see the attacker", () => {
  const assassin = fighter({ backstab: true }, ["dagger"]);
  const guard = fighter({}, [], 0, 1);
  expect(assassin.attackStrength(0, guard)).toBe(1);
  guard.strikeSleep();
  expect(assassin.attackStrength(0, guard)).toBe(2);
});

test("a leech gains the hearts that its victim loses, but no more than the victim had", () => {
  const leech = fighter({ leech: 1, attack: 2, hp: 3 });
  expect(leech.attack(fighter({ hp: 0.5 }, [], 0, 1)).kill).toBe(true);
  expect(leech.hp).toBe(3.5);
});

test("each blow by a jester makes one random draw for luck, and a jester never misses twice in a row", () => {
  const bag = [0, 0, 1, 2];
  stage({ plot: { grabBag: () => bag.shift() as number } });
  const jester = fighter({ jester: true });
  expect(blows(jester, fighter({}, [], 0, 1), 4)).toEqual([null, 1, 3, 1]);
  expect(bag).toEqual([]);
});
