import { Pos } from "./pos";

export interface Edges {
  xMax: number;
  yMax: number;
  xMin: number;
  yMin: number;
}

/**
 * A list that also accepts negative indexes. They are kept in a second array, because an array stores a negative
 * index as a string key, which would make every read many times slower.
 */
class Line<T> {
  private readonly up: T[] = [];
  private readonly down: T[] = [];

  get(at: number): T | undefined {
    return at < 0 ? this.down[-at] : this.up[at];
  }

  set(at: number, value: T): void {
    if (at < 0) this.down[-at] = value;
    else this.up[at] = value;
  }

  delete(at: number): void {
    if (at < 0) delete this.down[-at];
    else delete this.up[at];
  }
}

/**
 * Stores values by position and grows in every direction. A falsy value counts as an empty cell. The bounding box
 * (`xMin` to `xMax`, `yMin` to `yMax`) always contains the origin and never shrinks.
 */
export class Grid<T = unknown> {
  protected contents = new Line<Line<T | null>>();
  xMax = 0;
  xMin = 0;
  yMin = 0;
  yMax = 0;
  /** Number of writes to empty cells, including writes of falsy values. It never decreases. */
  count = 0;

  setContent(pos: Pos, content: T | null): void {
    const { x, y } = pos;
    let row = this.contents.get(x);
    if (!row) {
      row = new Line();
      this.contents.set(x, row);
    }
    if (!row.get(y)) {
      if (x > this.xMax) this.xMax = x;
      if (x < this.xMin) this.xMin = x;
      if (y > this.yMax) this.yMax = y;
      if (y < this.yMin) this.yMin = y;
      this.count++;
    }
    row.set(y, content);
  }

  getContent(pos: Pos): T | null {
    return this.contents.get(pos.x)?.get(pos.y) || null;
  }

  /**
   * Returns the cells up to `radius` squares away, row by row, including the one at the position itself. Empty cells
   * are null.
   */
  around({ x, y }: Pos, radius = 1): (T | null)[] {
    const side = 2 * radius + 1;
    const cells = new Array<T | null>(side * side);
    let at = 0;
    for (let i = x - radius; i <= x + radius; i++) {
      const row = this.contents.get(i);
      for (let j = y - radius; j <= y + radius; j++) cells[at++] = row?.get(j) || null;
    }
    return cells;
  }

  deleteContent(pos: Pos): void {
    this.contents.get(pos.x)?.delete(pos.y);
  }

  getEdges(): Edges {
    return { xMax: this.xMax, yMax: this.yMax, xMin: this.xMin, yMin: this.yMin };
  }

  /** True if the square and its eight neighbours are all filled. */
  fullNeighbours(pos: Pos): boolean {
    for (let x = pos.x - 1; x <= pos.x + 1; x++) {
      const row = this.contents.get(x);
      for (let y = pos.y - 1; y <= pos.y + 1; y++) {
        if (!row?.get(y)) return false;
      }
    }
    return true;
  }

  within(pos: Pos): boolean {
    return pos.x >= this.xMin && pos.x <= this.xMax && pos.y >= this.yMin && pos.y <= this.yMax;
  }

  /**
   * Returns every position in the bounding box, row by row, including empty cells. Random choices depend on this
   * order.
   */
  getAllPos(): Pos[] {
    const all: Pos[] = [];
    for (let x = this.xMin; x <= this.xMax; x++) {
      for (let y = this.yMin; y <= this.yMax; y++) all.push(new Pos(x, y));
    }
    return all;
  }

  /** Moves all cells so that the one at `pos` ends up at the origin. `count` doesn't change. */
  moveOrigin(pos: Pos): void {
    const moved = new Grid<T>();
    for (const old of this.getAllPos()) moved.setContent(old.diff(pos), this.getContent(old));
    this.contents = moved.contents;
    this.xMax = moved.xMax;
    this.xMin = moved.xMin;
    this.yMin = moved.yMin;
    this.yMax = moved.yMax;
  }
}
