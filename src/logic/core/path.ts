import { Pos } from "./pos";

/** One cell of a path graph. `weight` is the cost of entering the cell, or 0 for a wall. */
class PathNode extends Pos {
  constructor(
    x: number,
    y: number,
    public weight: number,
  ) {
    super(x, y);
  }
}

/** A maze as a grid of weighted cells, in which beasts search for the shortest path. */
export class PathGraph {
  /** The cells by row, then column. */
  readonly grid: PathNode[][];
  private readonly width: number;

  constructor(
    weights: readonly (readonly number[])[],
    readonly diagonal = true,
  ) {
    this.grid = weights.map((row, x) => row.map((weight, y) => new PathNode(x, y, weight)));
    this.width = weights[0]?.length ?? 0;
  }

  node(pos: Pos): PathNode | undefined {
    return this.grid[pos.x]?.[pos.y];
  }

  /** Opens or blocks one cell. Positions outside the grid are ignored. */
  setPassable(pos: Pos, passable: boolean): void {
    const node = this.node(pos);
    if (node) node.weight = passable ? 1 : 0;
  }

  /**
   * Returns a shortest path to `end`, without the start itself, or an empty list if there is none. If several cells
   * are equally good, the search takes the one found first. It uses no random numbers, so replays find the same path.
   */
  search(start: PathNode | undefined, end: PathNode | undefined): PathNode[] {
    if (!start || !end?.weight || start === end) return [];
    const cells = this.grid.length * this.width;
    const cost = new Float64Array(cells).fill(Number.POSITIVE_INFINITY);
    const from: (PathNode | undefined)[] = new Array(cells);
    const index = (node: PathNode) => node.x * this.width + node.y;

    let open: { node: PathNode; estimate: number }[] = [{ node: start, estimate: 0 }];
    cost[index(start)] = 0;
    while (open.length) {
      const next = open.reduce((best, entry) => (entry.estimate < best.estimate ? entry : best));
      if (next.node === end) return this.trace(end, start, (node) => from[index(node)]);
      open = open.filter((entry) => entry !== next);
      const soFar = cost[index(next.node)] as number;
      for (const node of this.neighbours(next.node)) {
        const total = soFar + node.weight * this.distance(next.node, node);
        if (total >= (cost[index(node)] as number)) continue;
        cost[index(node)] = total;
        from[index(node)] = next.node;
        open = open.filter((entry) => entry.node !== node);
        open.push({ node, estimate: total + this.distance(node, end) });
      }
    }
    return [];
  }

  private trace(
    end: PathNode,
    start: PathNode,
    before: (node: PathNode) => PathNode | undefined,
  ): PathNode[] {
    const path: PathNode[] = [];
    for (let node: PathNode | undefined = end; node && node !== start; node = before(node)) path.push(node);
    return path.reverse();
  }

  private neighbours(node: PathNode): PathNode[] {
    return node
      .omniPos()
      .filter((pos) => this.diagonal || node.adjacent(pos, true))
      .map((pos) => this.node(pos))
      .filter((next): next is PathNode => !!next?.weight);
  }

  /**
   * Returns the distance if no walls are in the way. A diagonal step counts as √2, so that straight paths are
   * preferred.
   */
  private distance(from: Pos, to: Pos): number {
    if (!this.diagonal) return from.distanceCity(to);
    const long = from.distanceMoves(to);
    const short = from.distanceCity(to) - long;
    return long - short + Math.SQRT2 * short;
  }
}
