import type { PathGraph } from "../core/path";
import type { Pos } from "../core/pos";
import { unbuilt } from "../core/result";
import type { Quest } from "../quest/quest";
import { Plan } from "./plan";

/** Rows of cells: 1 open and 0 wall when made with `invert`. */
export type MazeGrid = number[][];

/** Group name to [least distance from the start, count, kind]; groups of one kind share no cell. */
export type PointRequest = Record<string, [range: number, count: number, kind: string]>;

/** Wandering walls, spaced points, side rooms and the path graph: the base of all maze maps. */
export class MazePlan extends Plan {
  override graph: PathGraph | null = null;
  /** Centre of the side room built last, and the step from its door into it. */
  declare roomCenter?: Pos;
  declare roomOrient?: Pos;

  getGraph(): PathGraph | null {
    return this.graph;
  }

  mazeGen(_width: number, _height: number, _invert?: boolean): MazeGrid {
    return unbuilt("MazePlan.mazeGen");
  }

  /** The drawing, the open cells and the interior walls of a maze. */
  mazeProcess(_grid: MazeGrid): [drawing: string[], open: Pos[], walls: Pos[]] {
    return unbuilt("MazePlan.mazeProcess");
  }

  /** As in the base, but the entrance is given as (row, column). */
  override describeFloorPlan(_floorMap: string[], _posOrigin: Pos, _quest?: Quest, _floor?: string): void {
    unbuilt("MazePlan.describeFloorPlan");
  }

  namedPoints(
    _pos: Pos,
    _allPoints: Pos[],
    _namedRangeCounts: PointRequest,
    _updatePoints?: boolean,
  ): Record<string, Pos[]> {
    return unbuilt("MazePlan.namedPoints");
  }

  spacedPoints(
    _pos: Pos,
    _allPoints: Pos[],
    _rangeTypeCounts: Record<string, Record<number, number>>,
    _updatePoints?: boolean,
  ): Record<string, Record<number, Pos[]>> {
    return unbuilt("MazePlan.spacedPoints");
  }

  /** Builds a room outside the maze's wall; gives its door. */
  sideRoom(
    _posDistant: Pos | null,
    _doorPoints: number | null,
    _treasureBoost?: number | null,
    _beasts?: string[] | null,
    _sideInset = 1,
    _interiorType = "floor",
  ): Pos | null {
    return unbuilt("MazePlan.sideRoom");
  }
}
