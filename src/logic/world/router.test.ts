import { expect, test } from "vitest";
import { Grid } from "../core/grid";
import { origin, Pos } from "../core/pos";
import { Habitat } from "../map/habitat";
import { Plan } from "../plan/plan";
import { prng } from "../run";
import { stage } from "../testing/stage";
import { type Rank, type RankCounts, Router } from "./router";

function land(...planned: Pos[]): Habitat {
  stage();
  const plan = new Plan();
  for (const pos of planned) plan.addDesc(pos, { tile: "grass" });
  return new Habitat(plan);
}

test.each([
  [new Pos(4, 1), ["0,0", "1,0", "2,1", "3,1", "4,1"]],
  [new Pos(2, 2), ["0,0", "1,1", "2,2"]],
  [new Pos(0, -2), ["0,0", "0,-1", "0,-2"]],
])("the way to %s is walked along its longer axis", (to, line) => {
  const cache = new Grid<RankCounts>();
  const router = new Router(land(), origin);
  expect(router.cacheFetch(origin, to, cache).total).toBe(3 * line.length);
  const down = Math.abs(to.x) > Math.abs(to.y);
  for (const step of line) {
    const [x, y] = step.split(",").map(Number);
    const middle = new Pos(x, y);
    for (const side of [-1, 0, 1]) {
      expect(cache.getContent(middle.newOffset(down ? 0 : side, down ? side : 0))).toBeTruthy();
    }
  }
});

test("rows are found by dividing by the slope, which rounds just below a half", () => {
  const cache = new Grid<RankCounts>();
  new Router(land(), origin).cacheFetch(origin, new Pos(7, 18), cache);
  expect([2, 3, 4, 5].map((x) => !!cache.getContent(new Pos(x, 9)))).toEqual([true, true, true, false]);
});

test("filters keep what is far from plans, and a filter of 0 is off", () => {
  const router = new Router(land(new Pos(0, 4)), origin, { circle: 1, innerRadius: 3, outerRadius: 4 });
  const all = router.points.length;
  expect(router.points[0]).toEqual(new Pos(-4, 0));
  router.filterPoints({ originClose: 0 });
  expect(router.points).toHaveLength(all);
  router.filterPoints({ originClose: 4, avoidAny: 1 });
  const fits = (pos: Pos) => pos.distanceCity(origin) <= 4 && pos.distanceMoves(new Pos(0, 4)) > 1;
  expect(router.points.every(fits)).toBe(true);
  expect(router.points.length).toBeLessThan(all);

  // A hopeless ring grows until it holds a place.
  const shape = { circle: 1, innerRadius: 1, outerRadius: 1 };
  const wide = Router.widening(land(), origin, shape, { originFar: 5 });
  expect(wide.points.some((pos) => pos.distanceCity(origin) >= 5)).toBe(true);
});

test("a place far off takes one draw, and none where nothing fits", () => {
  const map = land();
  const before = prng.useCount;
  expect(Router.far(map, origin, [3, 4], 6)).toHaveLength(1);
  expect(Router.far(map, origin, [3, 4], 2)).toEqual([]);
  expect(prng.useCount).toBe(before + 1);
});

test("a perfect rank gives way to the next one, and the draw is made in any case", () => {
  const router = new Router(land(), origin);
  const ranked = (...sums: number[]) =>
    sums.map((anything, y): Rank => ({ ...Router.rankTemplate, anything, pos: new Pos(0, y) }));
  const { prng } = stage({ numbers: [0.99] });
  router.ranks = ranked(5, 3, 4);
  expect(router.filterRanks("anything", 5)?.y).toBe(2);
  router.ranks = ranked(4, 6, 4);
  expect(router.filterRanks("anything", 5)?.y).toBe(2);
  router.ranks = [];
  expect(router.filterRanks("anything", 5)).toBeUndefined();
  expect(prng.useCount).toBe(2);
});
