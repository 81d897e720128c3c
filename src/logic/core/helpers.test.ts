/*
 * Checks the list, record and position helpers with small inputs, mostly at their edges: empty
 * lists, missing values, scores of 0 and negative numbers. On lists and objects, `toBe` tests
 * identity and so tells a returned input from a copy, while `toEqual` compares only contents.
 * Positions are joined into strings, which fixes their order as well.
 */
import { expect, test } from "vitest";
import * as helpers from "./helpers";
import { origin, Pos } from "./pos";

test("`filter` returns an empty list if no element passes, but the whole list if `notEmpty` is set", () => {
  const list = [1, 3];
  expect(helpers.filter(list, (n) => n > 5)).toEqual([]);
  expect(helpers.filter(list, (n) => n > 5, true)).toBe(list);
  // The whole-number key 7 is read before `b` and `a`, although it was added last, so the values
  // come out as 3, 2, 1.
  expect(helpers.filter({ b: 2, a: 1, 7: 3 }, (n) => n)).toEqual([3, 2, 1]);
});

// Each row holds a title, the scores, `higherBetter` and the indexes to be kept. With [2, 0, 0],
// the first 0 beats 2, and the second 0 then replaces it instead of tying, because a record of 0
// counts as not set. Only index 2 is left.
test.each<[string, (number | boolean)[], boolean, number[]]>([
  ["returns the options with the lowest score", [3, 1, 1, 2], false, [1, 2]],
  ["returns the options with the highest score if `higherBetter` is set", [3, 1, 3, 2], true, [0, 2]],
  ["replaces an option with the score 0 by the next one, even if that has a worse score", [0, 5], false, [1]],
  ["returns only the last of several options with the score 0", [2, 0, 0], false, [2]],
  ["prefers a high score to earlier zeros if `higherBetter` is set", [0, 0, 3], true, [2]],
  ["prefers a high score to later zeros if `higherBetter` is set", [5, 0], true, [0]],
  ["accepts true and false as scores, and treats false like 0", [true, false, true], false, [2]],
  ["returns the only option, whatever its score is", [0], false, [0]],
])("`refine` %s", (_, scores, higherBetter, expected) => {
  // The options are indexes into `scores`, so that options with equal scores can be told apart in
  // the result.
  const options = scores.map((_score, index) => index);
  expect(helpers.refine(options, (index) => scores[index] as number, higherBetter)).toEqual(expected);
});

test("`refine` returns an empty list unchanged", () => {
  const none: string[] = [];
  expect(helpers.refine(none, () => 1)).toBe(none);
});

test("`contains` finds an element that is equal or that passes the given comparison, but never finds the number 0", () => {
  expect(helpers.contains([0, 1], 0)).toBe(false);
  expect(helpers.contains([0, 1], 1)).toBe(true);
  expect(helpers.contains(undefined, 1)).toBe(false);
  // The two positions are different objects, so the default comparison with `===` would not match
  // them.
  expect(helpers.contains([origin], new Pos(0, 0), (a, b) => a.same(b))).toBe(true);
});

test("`checkArrayValue` reads a nested value, and returns null if that value or a record on the way is missing or 0", () => {
  const record = { a: { b: 0, c: [{ d: "deep" }] } };
  expect(helpers.checkArrayValue(record, ["a", "c", 0, "d"])).toBe("deep");
  expect(helpers.checkArrayValue(record, ["a", "b"])).toBeNull();
  expect(helpers.checkArrayValue(record, ["x", "b"])).toBeNull();
  // With no keys the loop never runs, so the null comes from the fallback in the final return.
  expect(helpers.checkArrayValue(null, [])).toBeNull();
});

test("`clone` and `shallow` copy an object or a list, but not the objects inside", () => {
  const list = [{ a: 1 }];
  expect(helpers.clone(list)).not.toBe(list);
  expect(helpers.clone(list)[0]).toBe(list[0]);
  expect([helpers.clone(5), helpers.clone(null)]).toEqual([5, null]);
  // The key sits on the prototype at first. A spread, as in `clone`, would lose it, but `for...in`
  // visits it.
  expect(Object.keys(helpers.shallow(Object.create({ inherited: 1 }, {})))).toEqual(["inherited"]);
});

test("`compareArrays` is true only for two lists with the same elements", () => {
  expect(helpers.compareArrays(["a", 1], ["a", 1])).toBe(true);
  expect(helpers.compareArrays(["a", 1], ["a", "1"])).toBe(false);
  expect(helpers.compareArrays([], undefined)).toBe(false);
});

// The sign follows from `%`, which takes the sign of the dividend: (4, -6) becomes (-6, 4), (4,
// -2) and (-2, 0), which gives -2.
test.each([
  [0, 5, 5],
  [6, 0, 6],
  [-6, 0, -6],
  [12, 18, 6],
  [4, -6, -2],
  [-4, 6, 2],
])("`gcd` of %d and %d returns %d", (a, b, expected) => {
  expect(helpers.gcd(a, b)).toBe(expected);
});

test("the positions in a circle, a diamond or a square are listed row by row", () => {
  const texts = (list: Pos[]) => list.map(String).join(" ");
  expect(texts(helpers.getCirclePosArray(origin, 1))).toBe("-1,0 0,-1 0,0 0,1 1,0");
  expect(texts(helpers.getDiamondPosArray(new Pos(5, 5), 1, 1))).toBe("4,5 5,4 5,6 6,5");
  expect(texts(helpers.getSquarePosArray(origin, 1, 1))).toBe(texts(origin.omniPos()));
  expect(helpers.getSquarePosArray(origin, 2, 2)).toHaveLength(16);
  // Only squares exactly 5 away are left: four on the axes and eight such as 3,4.
  expect(helpers.getCirclePosArray(origin, 5, 5)).toHaveLength(12);
});

test("`lovers` is true only for two souls that are neighbours on the same map", () => {
  const soul = (id: number, y: number) => ({ map: { id }, pos: new Pos(0, y) });
  expect(helpers.lovers(soul(1, 0), soul(1, 1))).toBe(true);
  expect(helpers.lovers(soul(1, 0), soul(2, 1))).toBe(false);
  expect(helpers.lovers(soul(1, 0), soul(1, 2))).toBe(false);
  expect(helpers.lovers(soul(1, 0), null)).toBe(false);
});

test("`getTerrainTypes` lists only natural terrain", () => {
  expect(helpers.getTerrainTypes()).toEqual([
    "desert",
    "forest",
    "grass",
    "hill",
    "mountain",
    "swamp",
    "water",
  ]);
});
