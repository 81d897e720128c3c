import { expect, test } from "vitest";
import { origin, Pos } from "./pos";

const at = (x: number, y: number) => new Pos(x, y);
const texts = (list: Pos[] | undefined) => list?.map(String).join(" ");

test("distances and neighbours are computed from rows and columns", () => {
  expect(origin.distanceExact(at(3, -4))).toBe(5);
  expect(origin.distanceExact(at(1, 2))).toBe(Math.sqrt(5));
  expect(at(2, 2).distanceMoves(at(-1, 3))).toBe(3);
  expect(at(2, 2).distanceCity(at(-1, 3))).toBe(4);
  expect([origin.adjacent(origin, 1), origin.adjacent(at(1, 1)), origin.adjacent(at(1, 1), 1)]).toEqual([
    1, 1, 0,
  ]);
  expect(origin.same(undefined)).toBe(false);
});

test.each([
  ["sidePos of a diagonal step", origin.sidePos(at(1, 1)), "1,0 0,1"],
  ["sidePos with plus, for a diagonal step,", origin.sidePos(at(1, 1), 1), "1,0 0,1 1,-1 -1,1"],
  ["sidePos with plus, for a step south,", at(4, 7).sidePos(at(5, 7), 1), "5,6 5,8 4,6 4,8"],
  ["sidePos with plus, for a step east,", at(4, 7).sidePos(at(4, 8), 1), "3,8 5,8 3,7 5,7"],
  ["omniPos with a far target", origin.omniPos(at(5, 5)), "-1,-1 -1,0 -1,1 0,-1 0,1 1,-1 1,0 1,1"],
  ["omniPos without one neighbour", origin.omniPos(at(0, 1)), "-1,-1 -1,0 -1,1 0,-1 1,-1 1,0 1,1"],
  ["nextPos of a soul that is pushed east", [at(2, 2).nextPos(at(2, 3))], "2,4"],
  ["reversePos of a step east", at(2, 2).reversePos(at(2, 3)), "2,1"],
  ["mutualNeighbours of two squares in a row", at(3, 5).mutualNeighbours(at(3, 6)), "2,5 4,5 2,6 4,6"],
  ["mutualNeighbours of two diagonal squares", at(3, 5).mutualNeighbours(at(4, 6)), "3,6 4,5"],
  [
    "mutualNeighbours of a square and itself",
    origin.mutualNeighbours(origin),
    "-1,-1 -1,0 -1,1 0,-1 0,1 1,-1 1,0 1,1",
  ],
  ["mutualNeighbours of a leap north", at(5, 5).mutualNeighbours(at(3, 5)), undefined],
  ["mutualNeighbours of a leap south", at(3, 5).mutualNeighbours(at(5, 5)), "3,4 3,6 5,4 5,6"],
])("%s gives the expected squares", (_, list, expected) => {
  expect(texts(list)).toBe(expected);
});

test.each([
  [at(-1, -9), "se", "northwest"],
  [at(1, 1), "nw", "southeast"],
  [at(-2, 3), "sw", "northeast"],
  [at(2, -3), "ne", "southwest"],
  [at(-1, 0), "s", "north"],
  [at(0, 4), "w", "east"],
  [origin, 0, "south"],
])(
  "seen from %s, the origin lies %s, and seen from the origin, that square lies %s",
  (target, direction, cardinal) => {
    expect(origin.direction(target)).toBe(direction);
    expect(origin.cardinal(target)).toBe(cardinal);
  },
);

test("newRounded rounds halves up and never returns negative zero", () => {
  expect(at(2.5, -0.5).newRounded()).toEqual(at(3, 0));
  expect(at(-2.5, 1.4999).newRounded()).toEqual(at(-2, 1));
  expect(origin.newInverse()).toEqual(origin);
});

test("animHalfPos returns a point at a fraction of the way", () => {
  expect(at(0, 0).animHalfPos(at(1, -2))).toEqual(at(0.5, -1));
  expect(at(0, 0).animHalfPos(at(4, 8), 0.75)).toEqual(at(3, 6));
});
