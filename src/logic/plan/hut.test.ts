/*
 * Tests how `StepGenPlan` grows random shapes, and what `HutPlan` builds on such a shape. The
 * shape tests share the helper `grow`, while the hut test lays out whole maps for many seeds and
 * counts what is in them. In all positions, x grows southwards and y eastwards.
 */
import { expect, test } from "vitest";
import { origin, Pos } from "../core/pos";
import { layOut } from "../testing/blueprint";
import { stage } from "../testing/stage";
import type { HutPlan } from "./hut";
import { StepGenPlan } from "./stepgen";

/** Grows a shape until it is complete, as `HutPlan` does. */
function grow(seed: number, ...bounds: Parameters<StepGenPlan["grow"]>) {
  const { prng } = stage({ seed });
  const plan = new StepGenPlan();
  plan.grow(...bounds);
  plan.addDesc(origin, { tile: "floor" });
  while (!plan.exhausted) plan.addDesc(plan.genStep(), { tile: "floor" });
  return { plan, draws: prng.useCount + 1, cells: plan.getAllPos().filter((pos) => plan.planned(pos)) };
}

/**
 * The bounds are inclusive: x and y run from -3 to 3, which makes 7 * 7 = 49 cells.
 */
const box = { pos: new Pos(-3, -3), width: 6, height: 6 };

test("a shape that grows at random stops at its maximum number of cells, or when its box is full", () => {
  // The maximum doesn't include the origin, so 12 gives 13 cells.
  expect(grow(1, undefined, 12).cells).toHaveLength(13);
  const { cells, plan } = grow(1, box);
  expect(cells).toHaveLength(49);
  expect(plan.deadLeaves).toHaveLength(49);
  plan.populateEmpty("wall");
  expect(plan.getEdges()).toEqual({ xMin: -4, xMax: 4, yMin: -4, yMax: 4 });
});

test("a shape that grows with `noRooms` and `noDiagonal` consists only of corridors", () => {
  for (let seed = 1; seed <= 20; seed++) {
    const { plan } = grow(seed, box, 0, true, true);
    // Each position is the north-west corner of a block of four cells. The first check forbids a
    // fully open block, the second forbids two open cells that touch only at a corner.
    for (const pos of plan.getAllPos()) {
      const at = (x: number, y: number) => plan.planned(pos.newOffset(x, y));
      const [here, east, south, corner] = [at(0, 0), at(0, 1), at(1, 0), at(1, 1)];
      expect(here && east && south && corner).toBe(false);
      expect((here && corner && !east && !south) || (east && south && !here && !corner)).toBe(false);
    }
  }
});

test("a shape that can't grow at one cell uses up a random number and grows at another cell", () => {
  // The shape is a corridor of three cells. Each of the two new cells takes two random numbers, and each end takes
  // one when it stops growing.
  const { cells, draws } = grow(1, { pos: new Pos(0, -1), width: 0, height: 2 });
  expect([cells.length, draws]).toEqual([3, 2 * 2 + 2]);
});

test("the way from a hut's door to its centre is free, and people lie in ambush more often at level 5 than at level 2", () => {
  const lurkers = new Map([
    [2, 0],
    [5, 0],
  ]);
  let secrets = 0;
  for (const level of lurkers.keys()) {
    for (let seed = 1; seed <= 60; seed++) {
      const { plan } = layOut<HutPlan>("map_hut", { seed, level });
      const inside = plan.deadLeaves.filter((pos) => pos.x);
      // The room has 3 * 3 cells, and every block of four in it contains the centre. Full blocks
      // are forbidden, so at least one cell stays closed.
      expect(inside.length).toBeLessThanOrEqual(8);
      expect([plan.getDesc(new Pos(-1, 0))?.tile, plan.getDesc(new Pos(-1, 0))?.soul]).toEqual([
        "floor",
        undefined,
      ]);
      const people = inside.map((pos) => plan.getDesc(pos)?.statOverride);
      if (people.some((stats) => stats?.ambush)) lurkers.set(level, (lurkers.get(level) as number) + 1);
      const doors = plan.getAllPos().filter((pos) => plan.getDesc(pos)?.tile === "closed_door");
      secrets += doors.length;
      expect(doors.length).toBeLessThanOrEqual(1);
      // Row 1 is the grass outside the door. A secret room must not extend the map beyond it.
      expect(plan.xMax).toBe(1);
    }
  }
  // At level 5 all people lurk, because 5 is more than 4 plus a draw below 1. At level 2 only the
  // grab bag decides.
  expect(lurkers.get(5)).toBeGreaterThan((lurkers.get(2) as number) * 1.3);
  expect(secrets).toBeGreaterThan(30);
});
