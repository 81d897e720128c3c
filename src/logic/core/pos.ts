import type { Direction, DirectionWord } from "./constants";

/**
 * The position of one square. `x` is the row (north is smaller), `y` the column (west is smaller).
 * A position never changes, so it may be shared freely. The order of every list below decides
 * which squares reach a random pick.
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

  /** The midpoint, which lies between squares when the distance is odd. */
  center(pos: Pos): Pos {
    return new Pos((this.x + pos.x) / 2, (this.y + pos.y) / 2);
  }

  newInverse(): Pos {
    return new Pos(0 - this.x, 0 - this.y);
  }

  newMirror(): Pos {
    return new Pos(this.y, this.x);
  }

  /** The nearest square, a half going up. */
  newRounded(): Pos {
    return new Pos(Math.round(this.x) + 0, Math.round(this.y) + 0);
  }

  /** 1 for a neighbour and for the square itself. With `orthogonal`, a diagonal neighbour gives 0. */
  adjacent(pos: Pos, orthogonal?: boolean | number): 0 | 1 {
    const dx = Math.abs(this.x - pos.x);
    const dy = Math.abs(this.y - pos.y);
    return dx <= 1 && dy <= 1 && !(orthogonal && dx && dy) ? 1 : 0;
  }

  distanceCity(pos: Pos): number {
    return Math.abs(this.x - pos.x) + Math.abs(this.y - pos.y);
  }

  /** How many king's moves away: the measure behind "within so many squares". */
  distanceMoves(pos: Pos): number {
    return Math.max(Math.abs(this.x - pos.x), Math.abs(this.y - pos.y));
  }

  /** Compared strictly with whole numbers, so it takes `sqrt`, which is exact on every engine; `hypot` isn't. */
  distanceExact(pos: Pos): number {
    const dx = this.x - pos.x;
    const dy = this.y - pos.y;
    return Math.sqrt(dx * dx + dy * dy);
  }

  /** True when all three lie in one row, or all in one column. */
  line(pos1: Pos, pos2: Pos): boolean {
    return (this.x === pos1.x && this.x === pos2.x) || (this.y === pos1.y && this.y === pos2.y);
  }

  /** The square one step beyond `next`, where someone pushed from here to there lands. */
  nextPos(next: Pos): Pos {
    return new Pos(next.x + (next.x - this.x), next.y + (next.y - this.y));
  }

  /** The square behind this one, away from the target. */
  reversePos(target: Pos): Pos[] {
    return [target.nextPos(this)];
  }

  /** The two squares that flank the target as seen from here; with `plus`, the next two along the arc as well. */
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

  /** The eight squares around this one, without the target. */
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
   * The squares next to both this one and `pos`, from which a watcher sees a step between them.
   * Only far squares to the north and west are refused; those to the south and east get the
   * formulas of a neighbour, and whether a soul hides again after a leap depends on it.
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

  /** Where this square lies as seen from the target; 0 for the same square. `cardinal` is the reverse. */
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

  /** The word for where the target lies as seen from here, however unequal the two offsets are. */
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

  /** The point that lies the fraction (one half by default) of the way to `dest`. */
  animHalfPos(dest: Pos, fraction?: number): Pos {
    const left = 1 - (fraction || 0.5);
    return new Pos(dest.x + (this.x - dest.x) * left, dest.y + (this.y - dest.y) * left);
  }
}

/** The entrance of every map, and the centre of the hero's start area. */
export const origin = new Pos(0, 0);
