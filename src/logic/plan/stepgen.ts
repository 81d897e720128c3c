import type { TerrainName } from "../../data/terrain";
import { getDiamondPosArray, getSquarePosArray } from "../core/helpers";
import { origin, Pos } from "../core/pos";
import { arrayRand } from "../core/random";
import { prng } from "../run";
import { Plan } from "./plan";

/**
 * The box that limits the growth of a shape. It spans x from `pos.x` to `pos.x + width` and y from `pos.y` to `pos.y
 * + height`, both ends included.
 */
export interface GrowthBox {
  pos: Pos;
  width: number;
  height: number;
}

/** A shape that grows cell by cell from the origin. Call `addDesc` for the origin before the first step. */
export class StepGenPlan extends Plan {
  /** Cells from which the shape may still grow. */
  leaves: Pos[] = [origin];
  /** Cells from which the shape can't grow any more, in the order in which they stopped. */
  deadLeaves: Pos[] = [];
  exhausted = false;
  constraintPos?: Pos;
  constraintWidth?: number;
  constraintHeight?: number;
  /** Number of cells that may still be added. 0 or undefined means no limit. */
  tileCount?: number;
  noRooms?: boolean;
  noDiagonal?: boolean;

  /**
   * Limits the growth of the shape to a box, a number of cells, or both. `noDiagonal` forbids cells that touch
   * only at a corner. With it, `noRooms` forbids blocks of two by two.
   */
  grow(constraints?: GrowthBox, tileCount?: number, noRooms?: boolean, noDiagonal?: boolean): void {
    this.constraintPos = constraints?.pos;
    this.constraintWidth = constraints?.width;
    this.constraintHeight = constraints?.height;
    this.tileCount = tileCount;
    this.noRooms = noRooms;
    this.noDiagonal = noDiagonal;
  }

  /**
   * Adds one cell to the shape and returns it, or returns undefined if the shape is complete. Call `addDesc` for the
   * new cell before the next step.
   */
  genStep(): Pos | undefined {
    while (!this.exhausted && this.leaves.length) {
      const at = Math.floor(prng.nextFloat("stepgen leaf") * this.leaves.length);
      const leaf = this.leaves[at];
      const free = this.freeNeighbors(leaf);
      if (free.length <= 1) {
        this.leaves.splice(at, 1);
        this.deadLeaves.push(leaf);
      }
      if (!free.length) continue;
      if (this.tileCount) {
        this.tileCount -= 1;
        if (!this.tileCount) this.exhausted = true;
      }
      const cell = arrayRand(free, false, "stepgen cell");
      this.leaves.push(cell);
      return cell;
    }
    this.exhausted = true;
    return undefined;
  }

  freeNeighbors(pos: Pos): Pos[] {
    const around = this.noDiagonal ? getDiamondPosArray(pos, 1) : getSquarePosArray(pos, 1);
    return around.filter((at) => this.validPoint(pos, at));
  }

  /** Whether the shape may grow from `pos` to `newPos`. Checks all other cells that the new one would touch. */
  validPoint(pos: Pos, newPos: Pos): boolean {
    if (this.planned(newPos) || this.violatesConstraint(newPos)) return false;
    return newPos.omniPos(pos).every((touched) => {
      if (!this.planned(touched)) return true;
      const beside = this.planned(new Pos(touched.x, newPos.y));
      const below = this.planned(new Pos(newPos.x, touched.y));
      return !(this.noDiagonal && !beside && !below) && !(this.noRooms && beside && below);
    });
  }

  violatesConstraint(pos: Pos): boolean {
    const { constraintPos: corner, constraintWidth: width = 0, constraintHeight: height = 0 } = this;
    if (!corner) return false;
    return pos.x < corner.x || pos.x > corner.x + width || pos.y < corner.y || pos.y > corner.y + height;
  }

  /** Fills the empty cells inside and around the shape with this terrain. */
  populateEmpty(terrain: TerrainName): void {
    const { xMin, xMax, yMin, yMax } = this;
    for (let x = xMin - 1; x <= xMax + 1; x++) {
      for (let y = yMin - 1; y <= yMax + 1; y++) {
        const pos = new Pos(x, y);
        if (!this.planned(pos)) this.addDesc(pos, { tile: terrain });
      }
    }
  }
}
