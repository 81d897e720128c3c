import { origin, type Pos } from "../core/pos";
import { unbuilt } from "../core/result";
import { Plan } from "./plan";

export interface GrowthBox {
  pos: Pos;
  width: number;
  height: number;
}

/** A shape that grows cell by cell from the origin. */
export class StepGenPlan extends Plan {
  /** Cells that may still grow, and those that stopped, in the order in which they stopped. */
  leaves: Pos[] = [origin];
  deadLeaves: Pos[] = [];
  exhausted = false;
  constraintPos?: Pos;
  constraintWidth?: number;
  constraintHeight?: number;
  tileCount?: number;
  noRooms?: boolean;
  noDiagonal?: boolean;

  /** Sets the bounds of the growth. At least a box or a count is needed. */
  grow(_constraints?: GrowthBox, _tileCount?: number, _noRooms?: boolean, _noDiagonal?: boolean): void {
    unbuilt("StepGenPlan.grow");
  }

  /** Grows one cell, which the caller describes before the next step. */
  genStep(_updateLeaves: boolean): Pos | undefined {
    return unbuilt("StepGenPlan.genStep");
  }

  freeNeighbors(_pos: Pos): Pos[] {
    return unbuilt("StepGenPlan.freeNeighbors");
  }

  validPoint(_pos: Pos, _newPos: Pos): boolean {
    return unbuilt("StepGenPlan.validPoint");
  }

  violatesConstraint(_pos: Pos): boolean {
    return unbuilt("StepGenPlan.violatesConstraint");
  }

  /** Fills the empty cells around the shape. */
  populateEmpty(_terrain: string): void {
    unbuilt("StepGenPlan.populateEmpty");
  }
}
