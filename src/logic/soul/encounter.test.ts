import { beforeEach, describe, expect, test } from "vitest";
import type { SoulName } from "../../data/npcs";
import type { StatOverrides } from "../../data/stats";
import type { ItemName } from "../../data/stuff";
import type { Habitat } from "../map/habitat";
import { give, ground, put } from "../testing/fixture";
import { stage } from "../testing/stage";
import { Soul } from "./soul";

let map: Habitat;

beforeEach(() => {
  stage();
  map = ground(["..~"]);
});

interface Actor {
  type?: SoulName;
  stats?: StatOverrides;
  items?: ItemName[];
  coins?: number;
  y?: number;
}

function act({ type = "wolf", stats = {}, items = [], coins = 0, y = 0 }: Actor): Soul {
  const soul = put(new Soul(type, map, { statOverride: { human: 1, ...stats } }), map, 0, y);
  give(soul, ...items);
  soul.coins = coins;
  return soul;
}

const name = (answer: unknown) => (answer as { type?: string })?.type ?? answer;

test.each<[string, Actor, Actor, unknown]>([
  ["a soul with bare paws can't swat a big soul", { stats: { swat: 1 } }, {}, false],
  ["a soul with bare paws can swat a tiny soul", { stats: { swat: 1 } }, { type: "rat" }, "NATURAL"],
  ["a soul with a fishing rod can catch a fish", { items: ["rod"] }, { type: "fish", y: 2 }, "rod"],
  [
    "a soul with a salt shaker can swat a slimy soul",
    { items: ["salt shaker"] },
    { stats: { slimy: 1 } },
    "salt shaker",
  ],
  [
    "a flier can't swat a soul with a hat",
    { type: "bird", stats: { swat: 1 } },
    { type: "rat", items: ["hat"] },
    false,
  ],
  [
    "a soul with a fly swatter can swat a tiny soul",
    { items: ["fly swatter"] },
    { type: "rat" },
    "fly swatter",
  ],
])("%s", (_, attacker, defender, answer) => {
  expect(name(act(attacker).swat(act({ y: 1, ...defender })))).toBe(answer);
});

test("a tiny soul on a big steed can't be swatted", () => {
  const rider = act({ type: "rat", y: 1 });
  rider.mount(new Soul("horse", map));
  expect(act({}).canSwat(rider)).toBe(false);
});

test.each<[string, Actor, Actor, unknown]>([
  ["a soul that carries nothing can't be robbed", { stats: { steal: 1 } }, {}, undefined],
  ["a thief can steal a coin", { stats: { steal: 1 } }, { coins: 1 }, 1],
  ["a thief can steal an item", { stats: { steal: 1 } }, { items: ["dagger"] }, 1],
  ["a food thief can steal food that its victim holds", { stats: { stealFood: 1 } }, { items: ["fruit"] }, 1],
  [
    "a food thief can steal food from a sack",
    { stats: { stealFood: 1 } },
    { stats: { sack: 1 }, items: ["fruit", "bomb"] },
    "fruit",
  ],
  ["a tame thief doesn't steal", { stats: { steal: 1, tame: 1 } }, { coins: 1 }, undefined],
  [
    "a thief on foot can't steal from a flier",
    { stats: { steal: 1 } },
    { type: "bird", coins: 1 },
    undefined,
  ],
  [
    "a flying thief can't steal from a soul with a hat",
    { type: "bird", stats: { steal: 1 } },
    { items: ["hat"] },
    undefined,
  ],
])("%s", (_, thief, victim, answer) => {
  const robber = act(thief);
  robber.canEat = (item) => item?.type === "fruit";
  expect(name(robber.canSteal(act({ y: 1, ...victim })))).toBe(answer);
});

test.each<[string, Actor, Actor, unknown, boolean]>([
  ["a soul attacks another one of the same size instead of pushing it aside", {}, {}, undefined, true],
  ["a soul on foot pushes a flier aside instead of attacking it", {}, { type: "bird" }, 1, false],
  [
    "a flier attacks another flier instead of pushing it aside",
    { type: "bird" },
    { type: "bird" },
    undefined,
    true,
  ],
  [
    "a huge soul pushes a tiny one aside in water",
    { stats: { size: 3 } },
    { type: "rat", stats: { flight: 0 }, y: 2 },
    2,
    false,
  ],
  ["an `inactive` soul can't be pushed aside, only attacked", {}, { stats: { inactive: 1 } }, 0, true],
])("%s", (_, attacker, defender, bump, attack) => {
  const soul = act({ y: 1, ...attacker });
  const other = act({ y: 0, ...defender });
  expect(soul.canBump(other)).toBe(bump);
  expect(soul.canAttack(other)).toBe(attack);
});

test("a soul in the water must climb out before it can attack a target on land, unless it has a ranged attack", () => {
  const soul = act({ y: 2 });
  const other = act({ y: 1 });
  expect([soul.canAttack(other, true), soul.canAttack(other)]).toEqual([false, true]);
  const archer = act({ y: 2, stats: { ranged: 1 } });
  expect(archer.canAttack(other, true)).toBe(true);
});

describe("shields", () => {
  test("each shield blocks one blow by each attacker", () => {
    const knight = act({ stats: { mechanic: true }, items: ["wood shield", "metal shield"] });
    const [first, second] = [act({ y: 1 }), act({ y: 1 })];
    const blocks = [first, first, first, second].map((attacker) => knight.getShield(attacker, true)?.type);
    expect(blocks).toEqual(["wood shield", "metal shield", undefined, "wood shield"]);
    expect(knight.getShield(second)?.type).toBe("metal shield");
    expect(knight.getShield(second)?.type).toBe("metal shield");
  });
});

test("a creature that hunts frogs isn't poisoned by touching one", () => {
  const toad = act({ type: "frog", stats: { contactPoison: 1 } });
  expect(toad.contactPoison(act({ y: 1, stats: { hate: { frog: 1 } } }))).toBe(false);
  expect(toad.contactPoison(act({ y: 1, stats: { hate: {} } }))).toBe(true);
  expect(act({}).contactPoison(toad)).toBeUndefined();
});
