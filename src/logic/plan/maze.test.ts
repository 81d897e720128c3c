/*
 * Tests the steps by which `MazePlan` makes a map: generating the grid, turning it into a drawing
 * with lists of open cells and inner walls, choosing cells for things, and adding a side room.
 * Most tests replace the random numbers with fixed ones, so that the exact cells can be checked.
 * Several also count the draws, because one draw more or less would shift all later results. In
 * positions, x is the row and y is the column.
 */
import { expect, test } from "vitest";
import type { CreatureName } from "../../data/creatures";
import { Pos } from "../core/pos";
import { stage } from "../testing/stage";
import { MazePlan } from "./maze";

/**
 * Returns an empty maze plan, and a list that records the random numbers it uses. The given numbers are repeated as
 * often as needed.
 */
function maze(...numbers: number[]) {
  const { prng } = stage(numbers.length ? { numbers } : {});
  // The plan's draws are added to this same array later, so a test must read its length after the
  // calls.
  prng.ledger = [];
  return { plan: new MazePlan(), draws: prng.ledger };
}

// Even sizes are rounded up to odd ones, so 12 by 11 gives 13 columns and 11 rows. The draws are
// the number of wall starts times the draws for each: 324 is 6 * (2 + 52).
test.each([
  [7, 7, 7, 7, 324],
  [8, 8, 9, 9, 828],
  [12, 11, 11, 13, 2024],
  [8, 22, 23, 9, 4 * 11 * 0.75 * (2 + 120)],
])(
  "a request for a maze of %i by %i cells creates %i rows and %i columns, and uses %i random numbers",
  (width, height, rows, columns, count) => {
    const { plan, draws } = maze();
    const grid = plan.mazeGen(width, height, true);
    expect([grid.length, grid[0].length, draws.length]).toEqual([rows, columns, count]);

    // Every cell with an odd row and column is open, and all open cells are connected.
    const open = new Set(plan.mazeProcess(grid)[1].map(String));
    const seen = new Set(["1,1"]);
    // A set's loop also visits entries that are added while it runs, so this walks through all
    // cells that can be reached from `1,1`.
    for (const at of seen) {
      const [x, y] = at.split(",").map(Number);
      for (const next of [`${x - 1},${y}`, `${x + 1},${y}`, `${x},${y - 1}`, `${x},${y + 1}`]) {
        if (open.has(next)) seen.add(next);
      }
    }
    expect(seen).toEqual(open);
    for (let r = 1; r < rows; r += 2) for (let c = 1; c < columns; c += 2) expect(grid[r][c]).toBe(1);
  },
);

// A wall grows by two cells at a time, which is why one step east from `2,2` gives three wall
// cells. The three chosen numbers and 321 zeros make up the 324 draws of a 7 by 7 maze, so the
// list isn't repeated.
test.each<[title: string, draws: number[], walls: string[]]>([
  ["a small maze has one inner wall if all random numbers are 0.5", [0.5], ["2,4", "3,4", "4,4"]],
  ["a small maze has no inner walls if all random numbers are 0", [0], []],
  // One wall starts at (2,2) and can grow west, east, north or south. The first and the last direction are chosen
  // less often.
  [
    "a maze wall grows east if it gets the random number 0.2",
    [0.34, 0.34, 0.2, ...Array(321).fill(0)],
    ["2,2", "2,3", "2,4"],
  ],
  [
    "a maze wall grows north if it gets the random number 0.8, but not into the outer wall",
    [0.34, 0.34, 0.8, ...Array(321).fill(0)],
    ["2,2"],
  ],
  [
    "a maze wall grows south if it gets the random number 0.84",
    [0.34, 0.34, 0.84, ...Array(321).fill(0)],
    ["2,2", "3,2", "4,2"],
  ],
])("%s", (_, draws, walls) => {
  const { plan } = maze(...draws);
  const [drawing, open, inner] = plan.mazeProcess(plan.mazeGen(7, 7, true));
  expect(inner.map(String)).toEqual(walls);
  // Inside the outer wall there are 5 * 5 = 25 cells.
  expect(open).toHaveLength(25 - walls.length);
  expect(drawing[0]).toBe("#######");
});

const line = () => Array.from({ length: 6 }, (_, i) => new Pos(0, i + 1));

test("things of the same kind never share a cell of a maze, and those that must be far from the start are placed first", () => {
  const { plan, draws } = maze(0);
  const cells = line();
  // Each entry gives the distance to keep from the start, the number of cells, and the kind of
  // thing. A negative number counts as none.
  const request = {
    two: [2, 2, "item"],
    one: [2, 1, "item"],
    none: [2, -1, "soul"],
    far: [5, 1, "item"],
    beast: [1, 1, "soul"],
  } satisfies Parameters<MazePlan["namedPoints"]>[2];
  const columns = (groups: Record<string, Pos[]>) =>
    Object.fromEntries(Object.entries(groups).map(([name, list]) => [name, list.map((pos) => pos.y)]));

  const chosen = columns(plan.namedPoints(new Pos(0, 0), cells, request));
  // A draw of 0 picks the first cell that fits. `far` goes first and gets 5, then `two` gets 2 and
  // 3, which leaves 4 for `one`.
  expect(chosen).toEqual({ two: [2, 3], one: [4], none: [], far: [5], beast: [1] });
  expect(draws).toHaveLength(5);
  expect(cells).toHaveLength(6);

  const taken = columns(plan.namedPoints(new Pos(0, 0), cells, request, true));
  expect(taken).toEqual(chosen);
  // With `true` as the last argument, the chosen cells are removed from the caller's list.
  expect(cells.map((pos) => pos.y)).toEqual([6]);
});

test("things that must be far from a maze's start are placed nearer if there is no room, but never on the start", () => {
  const { plan } = maze(0);
  const start = new Pos(0, 0);
  const pick = (count: number) =>
    plan.namedPoints(start, [start, ...line()], { all: [6, count, "item"] }).all;
  expect(pick(1)).toEqual([new Pos(0, 6)]);
  // Only one cell is 6 away, so the distance drops to 4, where three cells fit.
  expect(pick(3).map((pos) => pos.y)).toEqual([4, 5, 6]);
  // Without the start there are only six cells, so a seventh can't be found.
  expect(() => pick(7)).toThrow("ran out");
});

const hall = ["#######", "#.....#", "#.....#", "#.....#", "#.....#", "#######"];

test("the side room of a maze is built outside the maze's walls, far from the given position", () => {
  const { plan, draws } = maze(0);
  // The hall's cell in row 1 and column 1 becomes the origin, so all positions below are one less
  // than in the drawing.
  plan.describeFloorPlan(hall, new Pos(1, 1));
  const beasts: CreatureName[] = ["rat", "bat"];
  const door = plan.sideRoom(new Pos(0, 0), 1, 2, beasts) as Pos;
  expect(door).toEqual(new Pos(3, 5));
  expect([plan.roomCenter, plan.roomOrient]).toEqual([new Pos(3, 7), new Pos(0, 1)]);
  expect(plan.getDesc(door)).toEqual({ tile: "closed_door", landmark: 1 });
  expect(plan.getDesc(new Pos(2, 6))).toMatchObject({
    tile: "floor",
    item: "chest",
    itemStats: { boost: 2 },
  });
  // The beasts are taken from the end of the list, so the bat comes first. This empties the
  // caller's array.
  expect(["2,7", "2,8"].map((at) => plan.getDesc(new Pos(2, Number(at[2])))?.soul)).toEqual(["bat", "rat"]);
  expect(beasts).toEqual([]);
  // The room covers rows 2 to 4 and columns 6 to 8, and its walls extend the map to row 5 and
  // column 9.
  expect(plan.getEdges()).toEqual({ xMin: -1, xMax: 5, yMin: -1, yMax: 9 });
  // One random number for each of the 18 places for a door, and one each for the door, the chest and the two beasts.
  expect(draws).toHaveLength(18 + 4);
});

test("a maze gets no side room if there is only water behind its outer walls", () => {
  const { plan } = maze(0);
  plan.describeFloorPlan(hall, new Pos(1, 1), undefined, "water");
  expect(plan.sideRoom(null, null, 1)).toBeNull();
  // The edges are still those of the hall, so nothing was built before the search failed.
  expect(plan.getEdges()).toEqual({ xMin: -1, xMax: 4, yMin: -1, yMax: 5 });
});
