import { expect, test } from "vitest";
import { origin, Pos } from "../core/pos";
import { Habitat } from "../map/habitat";
import { Plan } from "../plan/plan";
import { prng } from "../run";
import { stage } from "../testing/stage";
import { type Rank, Router } from "./router";

function land(...planned: Pos[]): Habitat {
  stage();
  const plan = new Plan();
  for (const pos of planned) plan.addDesc(pos, { tile: "grass" });
  return new Habitat(plan);
}

test.each([
  [
    "that leads south and a little east is three squares wide",
    new Pos(4, 1),
    ["0,0", "1,0", "2,1", "3,1", "4,1"],
  ],
  ["that leads southeast is three squares wide", new Pos(2, 2), ["0,0", "1,1", "2,2"]],
  ["that leads west is three squares wide", new Pos(0, -2), ["0,0", "0,-1", "0,-2"]],
  ["to its own start has no squares", origin, []],
  // At column 9, the floating-point result lies just below 3.5, so it is rounded down.
  [
    "that leads east and a little south is three squares wide",
    new Pos(7, 18),
    [0, 0, 1, 1, 2, 2, 2, 3, 3, 3, 4, 4, 5, 5, 5, 6, 6, 7, 7].map((x, y) => `${x},${y}`),
  ],
])("a route %s", (_, to, line) => {
  const down = Math.abs(to.x) > Math.abs(to.y);
  const band = line.flatMap((step) => {
    const [x, y] = step.split(",").map(Number);
    return [-1, 0, 1].map((side) => new Pos(x + (down ? 0 : side), y + (down ? side : 0)));
  });
  const router = new Router(land(...band), origin);
  router.points = [to];
  router.pathRank();
  const { total, plan } = router.ranks[0];
  // The centre isn't counted, and neither are squares outside the route.
  const squares = Math.max(0, band.length - 1);
  expect([total, plan]).toEqual([squares, squares]);
});

test("the rank of a route counts its squares, revealed tiles, planned tiles and landmarks", () => {
  const map = land(new Pos(0, 2), new Pos(1, 3));
  map.plan.addDesc(new Pos(1, 3), { mapType: "map_hut" });
  for (const pos of [origin, new Pos(0, 1), new Pos(0, 2), new Pos(4, 4)]) map.addTile(pos, "grass");
  const router = new Router(map, origin);
  router.points = [new Pos(0, 5)];
  router.pathRank();
  expect(router.ranks).toEqual([
    { total: 17, init: 2, plan: 2, anything: 3, landmark: 1, pos: new Pos(0, 5) },
  ]);
});

test("the search for a quest's place leaves out squares near planned tiles, and widens its ring until a square is suitable", () => {
  const router = new Router(land(new Pos(0, 4)), origin, { circle: 1, innerRadius: 3, outerRadius: 4 });
  const all = router.points.length;
  expect(router.points[0]).toEqual(new Pos(-4, 0));
  router.filterPoints({ originClose: 0 });
  expect(router.points).toHaveLength(all);
  router.filterPoints({ originClose: 4, avoidAny: 1 });
  const fits = (pos: Pos) => pos.distanceCity(origin) <= 4 && pos.distanceMoves(new Pos(0, 4)) > 1;
  expect(router.points.every(fits)).toBe(true);
  expect(router.points.length).toBeLessThan(all);

  // If the ring has no suitable square, it grows until it has one.
  const shape = { circle: 1, innerRadius: 1, outerRadius: 1 };
  const wide = Router.widening(land(), origin, shape, { originFar: 5 });
  expect(wide.points.some((pos) => pos.distanceCity(origin) >= 5)).toBe(true);
});

test("finding a distant place for a quest uses one random number, or none if no square is suitable", () => {
  const map = land();
  const before = prng.useCount;
  expect(Router.far(map, origin, [3, 4], 6)).toHaveLength(1);
  expect(Router.far(map, origin, [3, 4], 2)).toEqual([]);
  expect(prng.useCount).toBe(before + 1);
});

test("in the choice of a quest's place, a later square replaces one with exactly the wanted rank, and a random number is always used", () => {
  const router = new Router(land(), origin);
  const ranked = (...sums: number[]) => sums.map((anything, y) => ({ anything, pos: new Pos(0, y) }) as Rank);
  const { prng } = stage({ numbers: [0.99] });
  router.ranks = ranked(5, 3, 4);
  expect(router.filterRanks("anything", 5)?.y).toBe(2);
  router.ranks = ranked(4, 6, 4);
  expect(router.filterRanks("anything", 5)?.y).toBe(2);
  router.ranks = [];
  expect(router.filterRanks("anything", 5)).toBeUndefined();
  expect(prng.useCount).toBe(2);
});
