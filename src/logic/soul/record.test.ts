import { describe, expect, test } from "vitest";
import type { CreatureName } from "../../data/creatures";
import type { SoulName } from "../../data/npcs";
import { ground } from "../testing/fixture";
import { stage } from "../testing/stage";
import { SoulRecord } from "./record";
import { Soul } from "./soul";

describe("the order of souls", () => {
  test("souls act in the order of their creation, but those with `priorityMove` act before them, the newest first", () => {
    stage();
    const map = ground(["."]);
    Soul.uniqueID = 5;
    const swift = { statOverride: { priorityMove: 1 as const } };
    const plain = { statOverride: { priorityMove: 0 as const } };
    const ids = [plain, swift, swift, plain].map((desc) => new Soul("wolf", map, desc).id);
    expect(ids).toEqual([1005, 944, 943, 1008]);
  });
});

describe("stats", () => {
  test.each([null, 0, false] as const)(
    "a stat override of %s takes precedence over the creature table",
    (value) => {
      stage();
      const soul = new Soul("wolf", ground(["."]));
      expect(soul.stat("attack")).toBeGreaterThan(0);
      soul.setStatOverride("attack", value);
      expect(soul.stat("attack")).toBe(value);
      soul.unsetStatOverride("attack");
      expect(soul.stat("attack")).toBeGreaterThan(0);
    },
  );

  test("stat overrides change only one soul, and `resetStatOverride` removes them all", () => {
    stage();
    const map = ground(["."]);
    const [soul, other] = [new Soul("wolf", map), new Soul("wolf", map)];
    const attack = soul.stat("attack");
    soul.setStatOverrides({ attack: 9, tame: 1 });
    expect([soul.stat("attack"), soul.stat("tame")]).toEqual([9, 1]);
    expect([other.stat("attack"), other.stat("tame")]).toEqual([attack, undefined]);
    soul.resetStatOverride();
    expect([soul.stat("attack"), soul.stat("tame")]).toEqual([attack, undefined]);
  });
});

test("the copies of a soul's stats in `own` are updated whenever a stat changes", () => {
  stage();
  const soul = new Soul("wolf", ground(["."]), { statOverride: { tame: 1 } });
  const { attack, size } = soul.own;
  const now = () => [soul.own.tame, soul.own.attack, soul.own.size];
  soul.setStatOverrides({ attack: 0, size: null });
  expect(now()).toEqual([1, 0, null]);
  soul.unsetStatOverride("size");
  expect(now()).toEqual([1, 0, size]);
  soul.resetStatOverride();
  expect(now()).toEqual([undefined, attack, size]);

  soul.setStatOverride("tame", 1);
  soul.become("rat");
  const rat = new Soul("rat", soul.map);
  expect(now()).toEqual([1, rat.own.attack, rat.own.size]);
  expect(soul.stat("hpMax")).toBe(rat.stat("hpMax"));
});

describe("trees and toadstools", () => {
  const made: string[] = [];
  SoulRecord.make.beast = (type, map) => {
    made.push(type);
    return new Soul(type, map) as never;
  };

  // The last option is always "no creature", so a tree can be empty even if there are candidates.
  test.each<[string, SoulName, CreatureName[], number, string[]]>([
    ["a tree is empty if there is no creature that could hide in it", "tree", [], 0, []],
    ["a bird can hide in a tree, but a bear or a wolf can't", "tree", ["bear", "bird", "wolf"], 0, ["bird"]],
    ["a tree can be empty even if a bird could hide in it", "tree", ["bear", "bird", "wolf"], 0.5, []],
    [
      "a rat can hide in a toadstool, but a bear or a fish can't",
      "toadstool",
      ["bear", "fish", "rat"],
      0,
      ["rat"],
    ],
  ])("%s", (_, type, baseBeasts, draw, guests) => {
    const { prng } = stage({ numbers: [draw], plot: { baseRandomBeasts: () => baseBeasts } });
    made.length = 0;
    const before = Soul.uniqueID;
    const soul = new Soul(type, ground(["."]));
    expect(prng.useCount).toBe(0);
    expect(made).toEqual(guests);
    expect(soul.hidingInside?.type).toBe(guests[0]);
    expect(Soul.uniqueID - before).toBe(1 + guests.length);
  });
});
