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
  map = ground(["..."]);
});

function wolf(stats: StatOverrides = {}): Soul {
  return put(new Soul("wolf", map, { statOverride: { hp: 4, hpMax: 4, canHeal: 1, ...stats } }), map);
}

/** Returns the soul's hearts after each tick. With `rest`, the soul rests before every tick. */
function hearts(soul: Soul, ticks: number, rest = false): number[] {
  return Array.from({ length: ticks }, () => {
    if (rest) soul.rest();
    soul.tick();
    return soul.hp;
  });
}

describe("poison", () => {
  test.each([
    ["strong poison hurts three times", [false], [4, 3.5, 3.5, 3, 3, 2.5, 2.5, 2.5]],
    ["weak poison hurts twice", [true], [4, 3.5, 3.5, 3, 3, 3, 3, 3]],
    [
      "weak poison doesn't change the effect of strong poison",
      [false, true],
      [4, 3.5, 3.5, 3, 3, 2.5, 2.5, 2.5],
    ],
  ])("%s", (_, doses, expected) => {
    const soul = wolf();
    for (const weak of doses) soul.poisoned(weak);
    expect(hearts(soul, 8)).toEqual(expected);
  });

  test("strong poison replaces weak poison", () => {
    const soul = wolf();
    soul.poisoned(true);
    hearts(soul, 2);
    soul.poisoned();
    expect(hearts(soul, 8).at(-1)).toBe(2);
  });
});

describe("rest", () => {
  test.each<[string, StatOverrides, ItemName[], number[]]>([
    ["resting heals a heart every third turn", { hp: 2 }, [], [2, 2, 3, 3, 3, 4, 4]],
    ["resting restores a half heart first", { hp: 2.5 }, [], [3, 3, 3, 4, 4]],
    [
      "a soul with `slowHeal` needs one more turn of rest to heal a heart",
      { hp: 2, slowHeal: true },
      [],
      [2, 2, 2, 3],
    ],
    ["a towel heals a heart in each turn of rest", { hp: 2 }, ["towel"], [3, 4, 4]],
    ["a tent restores all hearts in one turn", { hp: 1 }, ["tent"], [4]],
    ["meditation gives one heart above the maximum", { hp: 4, meditate: true }, [], [4, 4, 5, 5]],
    ["a soul with `goldLife` doesn't heal by resting", { hp: 2, goldLife: true }, [], [2, 2, 2, 2]],
  ])("%s", (_, stats, items, expected) => {
    const soul = wolf({ human: 1, ...stats });
    give(soul, ...items);
    expect(hearts(soul, expected.length, true)).toEqual(expected);
  });

  test("a soul that meditates at full health makes its attack chain longer", () => {
    const soul = wolf({ meditate: true });
    hearts(soul, 5, true);
    expect(soul.attackChain).toBe(3);
  });
});

describe("losing hearts", () => {
  test("hearts of protection absorb the damage of attacks, but no other damage", () => {
    const soul = wolf();
    soul.protect = 0.5;
    expect(soul.loseHp(0.5, true)).toBe(false);
    expect([soul.hp, soul.protect]).toEqual([4, 0]);
    soul.protect = 0.5;
    soul.loseHp(1, true);
    expect([soul.hp, soul.protect]).toEqual([3.5, 0]);
    soul.protect = 1;
    soul.loseHp(1);
    expect([soul.hp, soul.protect]).toEqual([2.5, 1]);
  });

  test("an amulet revives and cures its holder once", () => {
    const soul = wolf({ hp: 1 });
    give(soul, "amulet");
    soul.poisoned();
    expect(soul.loseHp(3)).toBe(false);
    expect([soul.hp, soul.poison, soul.hasItem("amulet")]).toEqual([5, null, undefined]);
    expect(soul.loseHp(9)).toBe(true);
    expect(soul.hp).toBe(0);
  });

  test("a soul with `rebirth` comes back from death with a maximum that is one heart lower", () => {
    const soul = wolf({ hp: 2, hpMax: 2, rebirth: true });
    expect(soul.loseHp(2)).toBe(false);
    expect([soul.hp, soul.stat("hpMax")]).toEqual([1, 1]);
    expect(soul.loseHp(1)).toBe(true);
  });
});

test("a hallucination begins in the next turn and lasts for 13 turns", () => {
  const soul = wolf();
  soul.strikeHallucinate();
  const seen = Array.from({ length: 14 }, () => {
    soul.tick();
    return soul.hallucinate;
  });
  expect(seen.indexOf(false)).toBe(13);
});

test.each<[string, (soul: Soul) => void, number]>([
  ["a soul that is neither stunned, salted nor frozen loses no turns", () => {}, 0],
  ["a soul that is stunned for two turns loses two turns", (soul) => soul.setStun(2), 2],
  ["a salted soul loses one turn", (soul) => soul.setSalt(), 1],
  ["a soul that is frozen for three turns loses three turns", (soul) => soul.ice(3), 3],
])("%s", (_, hold, expected) => {
  const soul = wolf();
  hold(soul);
  let turns = 0;
  while (soul.stunRecover()) turns++;
  expect(turns).toBe(expected);
});

test("a soul without a mind can't be put to sleep, blinded, confused, enraged or stunned", () => {
  const soul = wolf({ brainless: 1 });
  expect([soul.strikeSleep(), soul.strikeBlind(), soul.strikeConfused(), soul.strikeEnraged()]).toEqual([
    0, 0, 0, 0,
  ]);
  soul.setStun();
  expect(soul.stun).toBe(0);
});

test("the hatching time of a carried egg is chosen only once, and its countdown stops during extra turns", () => {
  const { prng } = stage({ numbers: [0.5] });
  const soul = wolf();
  const [egg] = give(soul, "egg");
  soul.extraTurns = 1;
  soul.tick();
  expect(prng.useCount).toBe(-1);
  soul.extraTurns = 0;
  soul.tick();
  soul.tick();
  expect([prng.useCount, egg.hatchCount]).toEqual([0, 10]);
});
