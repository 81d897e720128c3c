import type { Direction, DirectionWord } from "./constants";

/**
 * Position of a square. `x` is the row and grows to the south, `y` is the column and grows to the east. Positions
 * never change, so they can be shared.
 *
 * Methods that return several positions must keep their order, because random choices depend on it.
 */
export class Pos {
  constructor(
    readonly x: number,
    readonly y: number,
  ) {}

  copy(): Pos {
    return new Pos(this.x, this.y);
  }

  same(pos?: Pos | null): boolean {
    return !!pos && this.x === pos.x && this.y === pos.y;
  }

  newOffset(xOff: number, yOff: number): Pos {
    return new Pos(this.x + xOff, this.y + yOff);
  }

  diff(pos: Pos): Pos {
    return new Pos(this.x - pos.x, this.y - pos.y);
  }

  add(pos: Pos): Pos {
    return new Pos(this.x + pos.x, this.y + pos.y);
  }

  /** Returns the point halfway to `pos`. It can lie between two squares. */
  center(pos: Pos): Pos {
    return new Pos((this.x + pos.x) / 2, (this.y + pos.y) / 2);
  }

  newInverse(): Pos {
    return new Pos(0 - this.x, 0 - this.y);
  }

  newMirror(): Pos {
    return new Pos(this.y, this.x);
  }

  /** Returns the nearest square. Halves are rounded up. */
  newRounded(): Pos {
    return new Pos(Math.round(this.x) + 0, Math.round(this.y) + 0);
  }

  /** Returns 1 for a neighbour or the square itself, otherwise 0. With `orthogonal`, diagonal neighbours give 0. */
  adjacent(pos: Pos, orthogonal?: boolean | number): 0 | 1 {
    const dx = Math.abs(this.x - pos.x);
    const dy = Math.abs(this.y - pos.y);
    return dx <= 1 && dy <= 1 && !(orthogonal && dx && dy) ? 1 : 0;
  }

  distanceCity(pos: Pos): number {
    return Math.abs(this.x - pos.x) + Math.abs(this.y - pos.y);
  }

  /** Distance in steps, where a diagonal step counts as one. Most rules about distances use it. */
  distanceMoves(pos: Pos): number {
    return Math.max(Math.abs(this.x - pos.x), Math.abs(this.y - pos.y));
  }

  /**
   * Straight-line distance. It uses `sqrt` because rules compare the result with whole numbers, and `hypot` isn't
   * exact in every JavaScript engine.
   */
  distanceExact(pos: Pos): number {
    const dx = this.x - pos.x;
    const dy = this.y - pos.y;
    return Math.sqrt(dx * dx + dy * dy);
  }

  /** True if all three positions are in the same row, or all in the same column. */
  line(pos1: Pos, pos2: Pos): boolean {
    return (this.x === pos1.x && this.x === pos2.x) || (this.y === pos1.y && this.y === pos2.y);
  }

  /** Returns the square one step beyond `next`. A soul on `next` lands there if it is pushed from this square. */
  nextPos(next: Pos): Pos {
    return new Pos(next.x + (next.x - this.x), next.y + (next.y - this.y));
  }

  /** Returns the square behind this one as seen from `target`, as a list with one element. */
  reversePos(target: Pos): Pos[] {
    return [target.nextPos(this)];
  }

  /**
   * Returns the two neighbours of `target` in the ring of eight squares around this one. With `plus`, returns two
   * neighbours on each side of `target`.
   */
  sidePos(target: Pos, plus?: boolean | number): Pos[] {
    const dx = this.x - target.x;
    const dy = this.y - target.y;
    if (dx && dy) {
      const corner = [target.newOffset(0, dy), target.newOffset(dx, 0)];
      return plus ? [...corner, target.newOffset(0, 2 * dy), target.newOffset(2 * dx, 0)] : corner;
    }
    if (dx) {
      const sides = [target.newOffset(0, -1), target.newOffset(0, 1)];
      return plus ? [...sides, new Pos(this.x, target.y - 1), new Pos(this.x, target.y + 1)] : sides;
    }
    const sides = [target.newOffset(-1, 0), target.newOffset(1, 0)];
    return plus ? [...sides, new Pos(target.x - 1, this.y), new Pos(target.x + 1, this.y)] : sides;
  }

  /** Returns the eight squares around this one, except `target`. */
  omniPos(target?: Pos | null): Pos[] {
    const around: Pos[] = [];
    for (let i = -1; i <= 1; i++) {
      for (let j = -1; j <= 1; j++) {
        const pos = this.newOffset(i, j);
        if ((i || j) && !pos.same(target)) around.push(pos);
      }
    }
    return around;
  }

  /**
   * Returns the squares next to both this one and `pos`. A soul there can watch another soul step from one to the
   * other.
   *
   * Returns undefined if `pos` is more than one row to the north or one column to the west. Far squares to the south
   * and east are treated like neighbours. This decides whether a soul hides again after a leap, so changing it needs a
   * new `global_version`.
   */
  mutualNeighbours(pos: Pos): Pos[] | undefined {
    const dx = this.x - pos.x;
    const dy = this.y - pos.y;
    if (!dx && !dy) return this.omniPos(pos);
    if (dx > 1 || dy > 1) return undefined;
    if (!dx) {
      return [this.newOffset(-1, 0), this.newOffset(1, 0), pos.newOffset(-1, 0), pos.newOffset(1, 0)];
    }
    if (!dy) {
      return [this.newOffset(0, -1), this.newOffset(0, 1), pos.newOffset(0, -1), pos.newOffset(0, 1)];
    }
    return [new Pos(this.x, pos.y), new Pos(pos.x, this.y)];
  }

  /**
   * Returns the direction of this square as seen from `target`, or 0 for the same square. `cardinal` looks the other
   * way, from here to `target`.
   */
  direction(target: Pos): Direction | 0 {
    if (this.x === target.x) {
      if (this.y === target.y) return 0;
      return this.y < target.y ? "w" : "e";
    }
    const north = this.x < target.x;
    if (this.y === target.y) return north ? "n" : "s";
    if (this.y < target.y) return north ? "nw" : "sw";
    return north ? "ne" : "se";
  }

  /**
   * Returns the direction of `target` as seen from here. A square in a different row and column always counts as
   * diagonal.
   */
  cardinal(target: Pos): DirectionWord {
    const dx = this.x - target.x;
    const dy = this.y - target.y;
    if (!dy) return dx > 0 ? "north" : "south";
    if (!dx) return dy > 0 ? "west" : "east";
    if (dx > 0) return dy > 0 ? "northwest" : "northeast";
    return dy > 0 ? "southwest" : "southeast";
  }

  toString(): string {
    return `${this.x},${this.y}`;
  }

  /** Returns a point on the way to `dest`, at the given fraction of the distance. The default is one half. */
  animHalfPos(dest: Pos, fraction?: number): Pos {
    const left = 1 - (fraction || 0.5);
    return new Pos(dest.x + (this.x - dest.x) * left, dest.y + (this.y - dest.y) * left);
  }
}

/** Position of the entrance on most maps. It is also the centre of the hero's start area. */
export const origin = new Pos(0, 0);
