/*
 * Searches small grids and compares each path, written as a string of "row,column" cells, with the
 * expected steps. Results leave out the start, and no path gives an empty string. The last test
 * checks path lengths in random mazes against step counts from `spread`, which doesn't use the
 * graph's own search.
 */
import { expect, test } from "vitest";
import { PathGraph } from "./path";
import { Pos } from "./pos";

const maze = [
  [1, 1, 1, 1],
  [1, 0, 0, 1],
  [1, 0, 0, 1],
  [1, 1, 0, 1],
];

function walk(graph: PathGraph, from: [number, number], to: [number, number]): string {
  return graph
    .search(graph.node(new Pos(...from)), graph.node(new Pos(...to)))
    .map(String)
    .join(" ");
}

test("a path leads around the walls, and lists every step up to the target", () => {
  expect(walk(new PathGraph(maze), [3, 1], [3, 3])).toBe("2,0 1,0 0,1 0,2 1,3 2,3 3,3");
  expect(walk(new PathGraph(maze, false), [3, 1], [3, 3])).toBe("3,0 2,0 1,0 0,0 0,1 0,2 0,3 1,3 2,3 3,3");
});

test("a path changes when a cell becomes passable or impassable, but never leads through a cell outside the grid", () => {
  const graph = new PathGraph(maze, false);
  graph.setPassable(new Pos(3, 2), true);
  graph.setPassable(new Pos(9, -1), true);
  expect(walk(graph, [3, 1], [3, 3])).toBe("3,2 3,3");
  graph.setPassable(new Pos(3, 2), false);
  // Without diagonal steps, the corner 0,0 can't be cut, so blocking it as well closes the only
  // way round.
  graph.setPassable(new Pos(0, 0), false);
  expect(walk(graph, [3, 1], [3, 3])).toBe("");
});

test("there is no path into a wall, to a cell outside the grid or to the start itself", () => {
  const graph = new PathGraph(maze);
  expect(walk(graph, [3, 1], [2, 1])).toBe("");
  expect(walk(graph, [3, 1], [7, 7])).toBe("");
  expect(walk(graph, [3, 1], [3, 1])).toBe("");
});

test("a path avoids a cell with a high weight", () => {
  const graph = new PathGraph(
    [
      [1, 1, 1],
      [1, 9, 1],
    ],
    false,
  );
  // The detour enters four cells of weight 1 and costs 4, while the direct way costs 9 + 1 = 10.
  expect(walk(graph, [1, 0], [1, 2])).toBe("0,0 0,1 0,2 1,2");
});

test("in random mazes, every path is as short as the one that a breadth-first search finds", () => {
  // A fixed seed gives the same mazes in every run, so a failure can be repeated.
  let state = 7;
  const draw = () => {
    state = (state * 16807) % 2147483647;
    return state / 2147483647;
  };
  for (let round = 0; round < 60; round++) {
    const weights = Array.from({ length: 9 }, () => Array.from({ length: 9 }, () => (draw() < 0.65 ? 1 : 0)));
    const graph = new PathGraph(weights, false);
    const start = new Pos(Math.floor(draw() * 9), Math.floor(draw() * 9));
    const steps = new Map([[String(start), 0]]);
    // `spread` fills `steps` before the loop body first runs. The first position is the start
    // itself, with 0 steps and an empty path.
    for (const pos of spread(graph, start, steps)) {
      expect(graph.search(graph.node(start), graph.node(pos))).toHaveLength(steps.get(String(pos)) as number);
    }
  }
});

/** Returns every cell that can be reached from `start`, nearest first, and stores the number of steps to each. */
function spread(graph: PathGraph, start: Pos, steps: Map<string, number>): Pos[] {
  const reached = [start];
  // The loop also visits positions pushed while it runs, which makes the list a queue and keeps it
  // ordered by distance.
  for (const pos of reached) {
    for (const next of pos.omniPos()) {
      if (!pos.adjacent(next, true) || !graph.node(next)?.weight || steps.has(String(next))) continue;
      steps.set(String(next), (steps.get(String(pos)) as number) + 1);
      reached.push(next);
    }
  }
  return reached;
}
