import type { TerrainName } from "../../data/terrain";
import { getDiamondPosArray, getSquarePosArray } from "../core/helpers";
import { origin, Pos } from "../core/pos";
import { arrayRand } from "../core/random";
import { prng } from "../run";
import { Plan } from "./plan";

/** Spans x from `pos.x` to `pos.x + width` and y from `pos.y` to `pos.y + height`, both ends included. */
export interface GrowthBox {
  pos: Pos;
  width: number;
  height: number;
}

/** A shape that grows cell by cell from the origin, which needs a descriptor before the first step. */
export class StepGenPlan extends Plan {
  /** Cells that may still grow, and those that stopped, in the order in which they stopped. */
  leaves: Pos[] = [origin];
  deadLeaves: Pos[] = [];
  exhausted = false;
  constraintPos?: Pos;
  constraintWidth?: number;
  constraintHeight?: number;
  /** Cells still allowed; 0 or none for no limit. */
  tileCount?: number;
  noRooms?: boolean;
  noDiagonal?: boolean;

  /**
   * Sets the bounds of the growth: a box, a count of cells or both. `noRooms` forbids blocks of two by
   * two cells, `noDiagonal` cells that touch at a corner only.
   */
  grow(constraints?: GrowthBox, tileCount?: number, noRooms?: boolean, noDiagonal?: boolean): void {
    this.constraintPos = constraints?.pos;
    this.constraintWidth = constraints?.width;
    this.constraintHeight = constraints?.height;
    this.tileCount = tileCount;
    this.noRooms = noRooms;
    this.noDiagonal = noDiagonal;
  }

  /** Grows one cell, which the caller describes before the next step. Nothing when the growth has ended. */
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

  /** Whether `newPos` may grow out of `pos`: it looks at every other cell that it would touch. */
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

  /** Fills the empty cells in and around the shape. */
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
