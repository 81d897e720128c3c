import { beforeEach, expect, test } from "vitest";
import { prng, setRun } from "../run";
import { arrayRand, deterministicSort, offlineSeedNumberList, pickWeighted, Random, shuffle } from "./random";

const draws = (...numbers: number[]) => setRun({ prng: new Random(1, numbers) });

beforeEach(() => draws(0.5));

test("a seed always gives the same list of random numbers, to the last digit", () => {
  const list = offlineSeedNumberList(42);
  expect(list).toHaveLength(1000);
  expect(list.slice(0, 3)).toEqual(["0.000328707043388", "0.524587101792", "0.735423532068"]);
  expect(offlineSeedNumberList(1).slice(0, 2)).toEqual(["0.00000782590360178", "0.131537787739"]);
  expect(offlineSeedNumberList(0)).toEqual(offlineSeedNumberList(2147483646));
  expect(offlineSeedNumberList(-5)).toEqual(offlineSeedNumberList(2147483641));
});

test("the list of random numbers starts again after its end", () => {
  const random = new Random(42, offlineSeedNumberList(42));
  const first = random.nextFloat();
  for (let i = 1; i < 1000; i++) random.nextFloat();
  expect([random.nextFloat(), random.useCount]).toEqual([first, 1000]);
  expect(first).toBe(0.000328707043388);
});

test("`arrayRand` picks a random element, and removes it from the list only if `remove` is set", () => {
  const list = ["a", "b", "c"];
  expect(arrayRand(list)).toBe("b");
  expect([arrayRand(list, true), list]).toEqual(["b", ["a", "c"]]);
  draws(0.999999);
  expect(arrayRand(["a", "b", "c"])).toBe("c");
});

test("picking from an empty list uses a random number, but shuffling an empty list doesn't", () => {
  expect([arrayRand([]), prng.useCount]).toEqual([null, 0]);
  expect([shuffle([]), prng.useCount]).toEqual([[], 0]);
});

test("`shuffle` swaps elements from the end of the list, and uses one random number per element", () => {
  draws(0.1, 0.6, 0.2, 0.9, 0.3);
  // The swapped indexes are 4 and 0, 3 and 2, 2 and 0, 1 and 1.
  expect(shuffle([1, 2, 3, 4, 5])).toEqual([4, 2, 5, 3, 1]);
  expect(prng.useCount).toBe(4);
});

test("`deterministicSort` shuffles the list first, so that equal elements end up in random order", () => {
  draws(0.1, 0.6, 0.2, 0.9);
  const shuffled = shuffle(["a", "b", "c", "d"]);
  draws(0.1, 0.6, 0.2, 0.9);
  expect(deterministicSort(["a", "b", "c", "d"], () => 0)).toEqual(shuffled);
  expect(prng.useCount).toBe(3);
});

test("`deterministicSort` accepts a comparison that returns a number, or true to move the later element ahead", () => {
  const points = Array.from({ length: 11 }, (_, i) => (i * 7) % 11);
  expect(deterministicSort(points.slice(), (a, b) => a < b)).toEqual([10, 9, 8, 7, 6, 5, 4, 3, 2, 1, 0]);
  expect(deterministicSort(points.slice(), (a, b) => a - b)).toEqual([0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10]);
});

test.each([
  [
    "picks the first of two options with the weights 5 and 3 if the random number is 0.124",
    { a: 5, b: 3 },
    0.124,
    "a",
  ],
  [
    "picks the second of two options with the weights 5 and 3 if the random number is 0.125",
    { a: 5, b: 3 },
    0.125,
    "b",
  ],
  [
    "picks the second of three options with the weights 2, 3 and 5 if the random number is 0.29",
    { c: 5, b: 3, a: 2 },
    0.29,
    "b",
  ],
  [
    "picks the third of three options with the weights 2, 3 and 5 if the random number is 0.3",
    { c: 5, b: 3, a: 2 },
    0.3,
    "c",
  ],
  ["sorts the options as text, so 10 comes before 9", { 9: 1, 10: 1 }, 0, "10"],
  ["returns nothing if all weights are 0", { a: 0, b: 0 }, 0.5, undefined],
  ["never picks an option without a weight", { a: 3, b: undefined }, 0.5, "a"],
])("`pickWeighted` %s", (_, weights, draw, expected) => {
  draws(draw);
  expect(pickWeighted(weights as Record<string, number>)).toBe(expected);
  expect(prng.useCount).toBe(0);
});

test("the `ledger` lists each random number that the game has used, and what it was used for", () => {
  prng.ledger = [];
  arrayRand(["a", "b"], false, "supper");
  prng.nextFloat("weather");
  expect(prng.ledger).toEqual([
    { count: 0, reason: "*arrayRand 0* length: 2 supper", value: 0.5 },
    { count: 1, reason: "weather", value: 0.5 },
  ]);
});
