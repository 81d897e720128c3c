import { expect, test } from "vitest";
import { Grid } from "./grid";
import { origin, Pos } from "./pos";

const at = (x: number, y: number) => new Pos(x, y);

test("the bounding box of a grid contains the origin and every filled cell", () => {
  const grid = new Grid<string>();
  expect(grid.getAllPos()).toEqual([origin]);
  grid.setContent(at(5, 7), "far");
  expect(grid.getAllPos()).toHaveLength(48);
  expect(grid.getAllPos().slice(0, 2)).toEqual([origin, at(0, 1)]);
  grid.setContent(at(-2, -3), "near");
  expect(grid.getEdges()).toEqual({ xMin: -2, xMax: 5, yMin: -3, yMax: 7 });
  expect([grid.within(at(-2, 7)), grid.within(at(-3, 0))]).toEqual([true, false]);
});

test("a grid has a separate cell for each position, even if the coordinates are negative or fractional", () => {
  const grid = new Grid<string>();
  const cells = [at(2, 3), at(-2, 3), at(2, -3), at(-2, -3), at(3, 2), at(2.5, 3), at(-40000, 3)];
  for (const pos of cells) grid.setContent(pos, String(pos));
  expect(cells.map((pos) => grid.getContent(pos))).toEqual(cells.map(String));
  expect(grid.getContent(at(3, 3))).toBeNull();
});

test("the `count` of a grid increases with each write to an empty cell, and never decreases", () => {
  const grid = new Grid<number>();
  grid.setContent(at(1, 1), 5);
  grid.setContent(at(1, 1), 6);
  expect(grid.count).toBe(1);
  grid.setContent(at(0, 1), 0);
  expect([grid.count, grid.getContent(at(0, 1))]).toEqual([2, null]);
  grid.deleteContent(at(1, 1));
  grid.deleteContent(at(9, 9));
  expect([grid.count, grid.getContent(at(1, 1)), grid.xMax]).toEqual([2, null, 1]);
  grid.setContent(at(1, 1), 7);
  expect(grid.count).toBe(3);
});

test("moving the origin of a grid moves all its cells, but doesn't change its `count`", () => {
  const grid = new Grid<string>();
  grid.setContent(origin, "a");
  grid.setContent(at(2, 2), "b");
  grid.moveOrigin(at(2, 2));
  expect([grid.getContent(at(-2, -2)), grid.getContent(origin), grid.count]).toEqual(["a", "b", 2]);
  expect(grid.getEdges()).toEqual({ xMin: -2, xMax: 0, yMin: -2, yMax: 0 });
});

test("`fullNeighbours` is true only if a cell and its eight neighbours are filled", () => {
  const grid = new Grid<boolean>();
  for (const pos of [origin, ...origin.omniPos()]) grid.setContent(pos, true);
  expect([grid.fullNeighbours(origin), grid.fullNeighbours(at(0, 1))]).toEqual([true, false]);
});
