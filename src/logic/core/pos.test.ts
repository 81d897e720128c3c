/*
 * Checks distances, neighbouring squares, directions, rounding and points between two squares.
 * Lists of squares are compared as strings, so a changed order fails too. The first table calls
 * the methods while it is being built, so an exception there stops the whole file from loading,
 * whereas the direction table stores only targets and calls the methods inside each test.
 */
import { expect, test } from "vitest";
import { origin, Pos } from "./pos";

const at = (x: number, y: number) => new Pos(x, y);
/**
 * A missing list stays undefined, while an empty one becomes an empty string, so the two can't be
 * confused.
 */
const texts = (list: Pos[] | undefined) => list?.map(String).join(" ");

test("the distance between two squares can be measured in a straight line, in steps or without diagonal steps", () => {
  expect(origin.distanceExact(at(3, -4))).toBe(5);
  expect(origin.distanceExact(at(1, 2))).toBe(Math.sqrt(5));
  // The squares are 3 rows and 1 column apart: the larger number gives 3 steps, and the sum gives
  // 4 without diagonals.
  expect(at(2, 2).distanceMoves(at(-1, 3))).toBe(3);
  expect(at(2, 2).distanceCity(at(-1, 3))).toBe(4);
  expect([origin.adjacent(origin, 1), origin.adjacent(at(1, 1)), origin.adjacent(at(1, 1), 1)]).toEqual([
    1, 1, 0,
  ]);
  expect(origin.same(undefined)).toBe(false);
});

// Each row holds a title, the computed squares and the expected text. For `sidePos` from 0,0 to
// 1,1, both differences are -1, so the target is shifted to 1,0 and 0,1, and with `plus` also by
// -2 to 1,-1 and -1,1.
test.each([
  ["`sidePos` returns the two squares beside a diagonal step", origin.sidePos(at(1, 1)), "1,0 0,1"],
  [
    "`sidePos` returns four squares beside a diagonal step if `plus` is set",
    origin.sidePos(at(1, 1), 1),
    "1,0 0,1 1,-1 -1,1",
  ],
  [
    "`sidePos` returns four squares beside a step south if `plus` is set",
    at(4, 7).sidePos(at(5, 7), 1),
    "5,6 5,8 4,6 4,8",
  ],
  [
    "`sidePos` returns four squares beside a step east if `plus` is set",
    at(4, 7).sidePos(at(4, 8), 1),
    "3,8 5,8 3,7 5,7",
  ],
  [
    "`omniPos` returns all eight neighbours if the square to leave out isn't one of them",
    origin.omniPos(at(5, 5)),
    "-1,-1 -1,0 -1,1 0,-1 0,1 1,-1 1,0 1,1",
  ],
  [
    "`omniPos` returns all neighbours except the given one",
    origin.omniPos(at(0, 1)),
    "-1,-1 -1,0 -1,1 0,-1 1,-1 1,0 1,1",
  ],
  [
    "`nextPos` returns the square on which a soul lands if it is pushed east",
    [at(2, 2).nextPos(at(2, 3))],
    "2,4",
  ],
  [
    "`reversePos` returns the square to the west if the given one is to the east",
    at(2, 2).reversePos(at(2, 3)),
    "2,1",
  ],
  [
    "`mutualNeighbours` returns four squares for two neighbours in the same row",
    at(3, 5).mutualNeighbours(at(3, 6)),
    "2,5 4,5 2,6 4,6",
  ],
  [
    "`mutualNeighbours` returns two squares for two diagonal neighbours",
    at(3, 5).mutualNeighbours(at(4, 6)),
    "3,6 4,5",
  ],
  [
    "`mutualNeighbours` returns all eight neighbours for a square and itself",
    origin.mutualNeighbours(origin),
    "-1,-1 -1,0 -1,1 0,-1 0,1 1,-1 1,0 1,1",
  ],
  [
    "`mutualNeighbours` returns nothing for a square two rows to the north",
    at(5, 5).mutualNeighbours(at(3, 5)),
    undefined,
  ],
  [
    "`mutualNeighbours` returns four squares beside the two for a square two rows to the south",
    at(3, 5).mutualNeighbours(at(5, 5)),
    "3,4 3,6 5,4 5,6",
  ],
])("%s", (_, list, expected) => {
  expect(texts(list)).toBe(expected);
});

// The two methods look in opposite directions, so the words in a row are opposites. For the same
// square, `direction` has the special value 0, but `cardinal` falls through to "south".
test.each([
  ["a square 1 row north and 9 columns west", "se", "northwest", at(-1, -9)],
  ["a square 1 row south and 1 column east", "nw", "southeast", at(1, 1)],
  ["a square 2 rows north and 3 columns east", "sw", "northeast", at(-2, 3)],
  ["a square 2 rows south and 3 columns west", "ne", "southwest", at(2, -3)],
  ["a square 1 row north", "s", "north", at(-1, 0)],
  ["a square 4 columns east", "w", "east", at(0, 4)],
  ["the same square", 0, "south", origin],
])(
  "for %s, `direction` returns %j as the way back, and `cardinal` returns %j as the way there",
  (_, direction, cardinal, target) => {
    expect(origin.direction(target)).toBe(direction);
    expect(origin.cardinal(target)).toBe(cardinal);
  },
);

test("`newRounded` rounds halves up and never returns negative zero", () => {
  // `Math.round(-0.5)` is -0, and `toEqual` tells -0 from 0. Adding 0 in `newRounded` is what
  // makes this pass.
  expect(at(2.5, -0.5).newRounded()).toEqual(at(3, 0));
  expect(at(-2.5, 1.4999).newRounded()).toEqual(at(-2, 1));
  // `newInverse` subtracts from 0 for the same reason: a plain minus sign would turn 0 into -0.
  expect(origin.newInverse()).toEqual(origin);
});

test("`animHalfPos` returns the point halfway to a square, or at the given fraction of the way", () => {
  expect(at(0, 0).animHalfPos(at(1, -2))).toEqual(at(0.5, -1));
  // A quarter of the way is left, so the point is 4 - 4 * 0.25 = 3 and 8 - 8 * 0.25 = 6.
  expect(at(0, 0).animHalfPos(at(4, 8), 0.75)).toEqual(at(3, 6));
});
