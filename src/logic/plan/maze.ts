import type { CreatureName } from "../../data/creatures";
import type { TerrainName } from "../../data/terrain";
import { getSquarePosArray } from "../core/helpers";
import type { PathGraph } from "../core/path";
import { Pos } from "../core/pos";
import { arrayRand, deterministicSort } from "../core/random";
import type { Quest } from "../quest/quest";
import { prng } from "../run";
import { Plan } from "./plan";

/**
 * Cells of a maze, row by row. Normally 1 means wall and 0 means open. In a maze that was made with `invert`, it is
 * the other way round.
 */
export type MazeGrid = number[][];

/**
 * Groups of cells to choose, by name. Each group has a minimum distance from the start, a number of cells and a kind.
 * Groups of the same kind never share a cell.
 */
export type PointRequest = Record<string, readonly [range: number, count: number, kind: string]>;

/** Maximum length of the walls inside a maze, relative to its size. */
const wallLength = 0.75;
/** Maximum number of walls inside a maze, relative to its size. */
const wallCount = 0.75;

/**
 * Base class of all maze maps. Makes the maze, chooses cells in it, builds side rooms, and holds the graph for
 * finding paths.
 */
export class MazePlan extends Plan {
  override graph: PathGraph | null = null;
  /** Centre of the side room that was built last. */
  declare roomCenter?: Pos;
  /** One step from the side room's door into the room, as an offset. */
  declare roomOrient?: Pos;

  getGraph(): PathGraph | null {
    return this.graph;
  }

  /**
   * Makes a maze with an odd number of rows and columns. Walls start on cells with even coordinates and grow two
   * cells at a time, but never into another wall. So no wall can enclose an area, and every cell with an odd row and
   * column stays open.
   */
  mazeGen(width: number, height: number, invert?: boolean): MazeGrid {
    const wall = invert ? 0 : 1;
    const open = 1 - wall;
    const halfRows = Math.floor(height / 2);
    const halfColumns = Math.floor(width / 2);
    const rows = halfRows * 2 + 1;
    const columns = halfColumns * 2 + 1;
    const steps = Math.floor(wallLength * 5 * (rows + columns));
    const isles = Math.floor(wallCount * halfRows * halfColumns);
    const grid = Array.from({ length: rows }, (_, r) =>
      Array.from({ length: columns }, (_, c) =>
        r === 0 || c === 0 || r === rows - 1 || c === columns - 1 ? wall : open,
      ),
    );

    for (let isle = 0; isle < isles; isle++) {
      let c = Math.round(prng.nextFloat("maze1") * halfColumns) * 2;
      let r = Math.round(prng.nextFloat("maze2") * halfRows) * 2;
      grid[r][c] = wall;
      for (let step = 0; step < steps; step++) {
        const next: [r: number, c: number][] = [];
        if (c > 1) next.push([r, c - 2]);
        if (c < columns - 2) next.push([r, c + 2]);
        if (r > 1) next.push([r - 2, c]);
        if (r < rows - 2) next.push([r + 2, c]);
        // `Math.round` makes the first and the last direction half as likely as the others. This is part of the rules,
        // so changing it needs a new `global_version`.
        const [toR, toC] = next[Math.round(prng.nextFloat("omit") * (next.length - 1))];
        if (grid[toR][toC] === wall) continue;
        grid[toR][toC] = wall;
        grid[(r + toR) / 2][(c + toC) / 2] = wall;
        r = toR;
        c = toC;
      }
    }
    return grid;
  }

  /** Returns the drawing, the open cells and the inner walls of a maze that was made with `invert`. */
  mazeProcess(grid: MazeGrid): [drawing: string[], open: Pos[], walls: Pos[]] {
    const open: Pos[] = [];
    const walls: Pos[] = [];
    const drawing = grid.map((row, r) =>
      row
        .map((cell, c) => {
          if (cell) open.push(new Pos(r, c));
          else if (r > 0 && c > 0 && r < grid.length - 1 && c < row.length - 1) walls.push(new Pos(r, c));
          return cell ? "." : "#";
        })
        .join(""),
    );
    return [drawing, open, walls];
  }

  /** Works like the base method, but takes the entrance as (row, column). */
  override describeFloorPlan(floorMap: string[], posOrigin: Pos, quest?: Quest, floor?: TerrainName): void {
    super.describeFloorPlan(floorMap, posOrigin.newMirror(), quest, floor);
  }

  /** Chooses cells for each named group. With `updatePoints`, they are also removed from `allPoints`. */
  namedPoints<K extends string>(
    pos: Pos,
    allPoints: Pos[],
    namedRangeCounts: Record<K, PointRequest[string]>,
    updatePoints?: boolean,
  ): Record<K, Pos[]> {
    const totals: Record<string, Record<number, number>> = {};
    const groups = Object.entries<PointRequest[string]>(namedRangeCounts);
    for (const [, [range, count, kind]] of groups) {
      totals[kind] ??= {};
      totals[kind][range] = (totals[kind][range] ?? 0) + count;
    }
    const chosen = this.spacedPoints(pos, allPoints, totals, updatePoints);
    return Object.fromEntries(
      groups.map(([name, [range, count, kind]]) => [name, chosen[kind][range].splice(0, Math.max(count, 0))]),
    ) as Record<K, Pos[]>;
  }

  /**
   * Chooses cells for each kind and minimum distance. Cells that must be far away are chosen first, so that the other
   * groups can't use them up.
   */
  spacedPoints(
    pos: Pos,
    allPoints: Pos[],
    rangeTypeCounts: Record<string, Record<number, number>>,
    updatePoints?: boolean,
  ): Record<string, Record<number, Pos[]>> {
    const result: Record<string, Record<number, Pos[]>> = {};
    for (const [kind, counts] of Object.entries(rangeTypeCounts)) {
      const points = updatePoints ? allPoints : allPoints.slice();
      const ranges = Object.keys(counts)
        .map(Number)
        .sort((a, b) => b - a);
      result[kind] = {};
      for (const range of ranges) {
        const taken: Pos[] = [];
        result[kind][range] = taken;
        if (counts[range] < 1) continue;
        const far = this.farPoints(pos, points, range, counts[range]);
        while (taken.length < counts[range]) {
          taken.push(arrayRand(far, true, `spacedpoints 2, type ${kind} range ${range}`));
        }
        for (const point of taken) points.splice(points.indexOf(point), 1);
      }
    }
    return result;
  }

  /** Returns the points that are at least `range` away. If there are fewer than `count`, nearer ones are included. */
  private farPoints(pos: Pos, points: Pos[], range: number, count: number): Pos[] {
    for (let radius = range; radius >= 1; radius--) {
      const far = points.filter((point) => point.distanceExact(pos) >= radius);
      if (far.length >= count) return far;
    }
    throw new Error("SPACEDPOINTS ran out of possibilities.");
  }

  /**
   * Builds a walled room of nine cells at the outside of the maze and returns the position of its door. The door is
   * chosen at random from the `doorPoints` places that are farthest from `posDistant`. If no place suits a door,
   * nothing is built and null is returned. All `beasts` are placed in the room and removed from their list.
   */
  sideRoom(
    posDistant: Pos | null,
    doorPoints: number | null,
    treasureBoost?: number | null,
    beasts?: (CreatureName | null)[] | null,
    sideInset?: number,
    interiorType: TerrainName = "floor",
  ): Pos | null {
    const doors = deterministicSort(this.doorOptions(posDistant, sideInset || 1), (a, b) => b.away - a.away);
    const door = arrayRand(doorPoints ? doors.slice(0, doorPoints) : doors, false, "door options");
    if (!door) return null;
    const { pos, step } = door;
    const center = pos.add(step).add(step);
    for (const at of getSquarePosArray(center, 2)) this.addDesc(at, { tile: "wall", landmark: 1 });
    const inside = getSquarePosArray(center, 1);
    for (const at of inside) this.addDesc(at, { tile: interiorType });

    if (typeof treasureBoost === "number") {
      const at = arrayRand(inside, true, "side room chest");
      this.addDesc(at, { item: "chest", itemStats: { boost: treasureBoost } });
    }
    while (beasts?.length) {
      const soul = beasts.pop() ?? undefined;
      this.addDesc(arrayRand(inside, true, "side room beast"), { soul });
    }
    this.addDesc(pos, { tile: "closed_door", landmark: 1 });
    this.roomCenter = center;
    this.roomOrient = step;
    return pos;
  }

  /**
   * Returns the places where the outer wall can get a door, because there is floor behind it. The order of the sides
   * is east, south, west, north.
   */
  private doorOptions(posDistant: Pos | null, inset: number): { pos: Pos; step: Pos; away: number }[] {
    const { xMin, xMax, yMin, yMax } = this;
    const rows = Array.from({ length: xMax - xMin + 1 - 2 * inset }, (_, i) => xMin + inset + i);
    const columns = Array.from({ length: yMax - yMin + 1 - 2 * inset }, (_, i) => yMin + inset + i);
    const sides: [Pos[], Pos][] = [
      [rows.map((x) => new Pos(x, yMax)), new Pos(0, 1)],
      [columns.map((y) => new Pos(xMax, y)), new Pos(1, 0)],
      [rows.map((x) => new Pos(x, yMin)), new Pos(0, -1)],
      [columns.map((y) => new Pos(xMin, y)), new Pos(-1, 0)],
    ];
    return sides.flatMap(([side, step]) =>
      side
        .filter((pos) => this.getDesc(pos.diff(step))?.tile === "floor")
        .map((pos) => ({ pos, step, away: posDistant ? pos.distanceExact(posDistant) : 1 })),
    );
  }
}
