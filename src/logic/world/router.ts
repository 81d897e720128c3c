import { getCirclePosArray, refine } from "../core/helpers";
import { origin, Pos } from "../core/pos";
import { arrayRand } from "../core/random";
import type { Habitat } from "../map/habitat";

export interface RouterShape {
  /** If this key is present, the candidates are the squares of a ring around the centre. */
  circle?: unknown;
  innerRadius?: number;
  outerRadius?: number;
}

/**
 * Conditions that a square must meet. A value of 0 switches a condition off. Distances count a diagonal move as one
 * step, except in `originClose` and `originFar`.
 */
export interface RouterFilters {
  noTile?: number | boolean;
  noPlan?: number | boolean;
  originClose?: number;
  originFar?: number;
  avoidLandmark?: number;
  avoidAny?: number;
}

/**
 * Numbers of squares on a route: all of them, those with a tile (`init`), those with a planned tile (`plan`), those
 * with either, and those with a landmark.
 */
export interface RankCounts {
  total: number;
  init: number;
  plan: number;
  anything: number;
  landmark: number;
}

export type Rank = RankCounts & { pos: Pos };

type Ground = Pick<Habitat, "around" | "getTile" | "plan" | "closeTo" | "closeLandmark">;

/**
 * Finds places for quests. Collects the squares of a ring, filters them, and ranks them by what lies on the way to
 * them.
 */
export class Router {
  /** Searches a ring of squares. If no square passes the filters, widens the ring by one square at a time. */
  static widening(map: Ground, pos: Pos, shape: RouterShape, filters: RouterFilters): Router {
    const start = shape.outerRadius ?? 0;
    let router: Router;
    let outerRadius = start;
    do {
      router = new Router(map, pos, { ...shape, outerRadius });
      router.filterPoints(filters);
    } while (router.isEmpty() && outerRadius++ < start + 100);
    return router;
  }

  /** Returns squares in the ring that aren't revealed yet and aren't close to a landmark. */
  static near(
    map: Ground,
    pos: Pos,
    [innerRadius, outerRadius]: readonly [number, number],
    originClose?: number,
  ): Pos[] {
    const router = new Router(map, pos, { circle: 1, innerRadius, outerRadius });
    router.filterPoints({ noTile: 1, avoidLandmark: 2, originClose });
    return router.points;
  }

  /**
   * Returns a list with one distant square, chosen at random. Prefers squares to which part of the way is already
   * known. If no square is suitable, returns an empty list and uses no random number.
   */
  static far(
    map: Ground,
    pos: Pos,
    [innerRadius, outerRadius]: readonly [number, number],
    originClose: number,
  ): Pos[] {
    const router = new Router(map, pos, { circle: 1, innerRadius, outerRadius });
    router.filterPoints({ avoidAny: 2, originClose });
    if (router.isEmpty()) return [];
    router.pathRank();
    return [router.filterRanks("anything", 5) as Pos];
  }

  map: Ground;
  pos: Pos;
  /** The squares that have passed all filters so far. */
  points: Pos[];
  ranks: Rank[] = [];

  constructor(map: Ground, pos: Pos, shape: RouterShape = {}) {
    this.map = map;
    this.pos = pos;
    this.points =
      "circle" in shape ? getCirclePosArray(pos, shape.outerRadius ?? 0, shape.innerRadius ?? 0) : [];
  }

  filterPoints(filters: RouterFilters): void {
    const { noTile, noPlan, originClose, originFar, avoidLandmark, avoidAny } = filters;
    const keep = (passes: (pos: Pos) => boolean) => {
      this.points = this.points.filter(passes);
    };
    if (noTile) keep((pos) => !this.map.getTile(pos));
    if (noPlan) keep((pos) => !this.map.plan.getContent(pos));
    if (originClose) keep((pos) => pos.distanceCity(origin) <= originClose);
    if (originFar) keep((pos) => pos.distanceCity(origin) >= originFar);
    if (avoidLandmark) keep((pos) => !this.map.closeLandmark(pos, avoidLandmark));
    if (avoidAny) keep((pos) => !this.map.closeTo(pos, avoidAny));
  }

  isEmpty(): boolean {
    return !this.points.length;
  }

  /**
   * Counts what lies on the route to each candidate. A route is a straight strip, three squares wide. The centre,
   * where it starts, isn't counted. The routes overlap, so each square of the map is read only once.
   */
  pathRank(): void {
    const { map, pos: centre } = this;
    const reach = 1 + Math.max(0, ...this.points.map((pos) => pos.distanceMoves(centre)));
    const row = 2 * reach + 1;
    const start = reach * row + reach;
    const tiles = map.around(centre, reach);
    const plans = map.plan.around(centre, reach);
    tiles[start] = plans[start] = null;

    this.ranks = this.points.map((pos) => {
      const way = line(centre, pos);
      const total = Math.max(0, 3 * way.length - 1);
      const rank = { total, init: 0, plan: 0, anything: 0, landmark: 0, pos };
      const [dx, dy] = steep(centre, pos) ? [0, 1] : [1, 0];
      for (const middle of way) {
        const at = start + (middle.x - centre.x) * row + middle.y - centre.y;
        for (let side = -1; side <= 1; side++) {
          const tile = tiles[at + side * (dx * row + dy)];
          const plan = plans[at + side * (dx * row + dy)];
          if (!tile && !plan) continue;
          rank.anything++;
          if (tile) rank.init++;
          if (plan) rank.plan++;
          if (plan && map.plan.isLandmark(middle.newOffset(side * dx, side * dy))) rank.landmark++;
        }
      }
      return rank;
    });
  }

  /**
   * Returns a random candidate from those whose `metric` is closest to `value`. Always uses exactly one random
   * number. A difference of 0 doesn't win as it should: `refine` replaces it by the next score.
   */
  filterRanks(metric: keyof RankCounts, value: number): Pos | undefined {
    this.ranks = refine(this.ranks, (rank) => Math.abs(rank[metric] - value));
    return arrayRand(this.ranks, false, "router.filterRanks")?.pos;
  }
}

/** Whether the route crosses more rows than columns. */
function steep(from: Pos, to: Pos): boolean {
  return Math.abs(to.x - from.x) > Math.abs(to.y - from.y);
}

/**
 * Returns the squares on a straight line, one for each step along its longer axis. Keep the division as it is,
 * because the places of quests depend on how its result is rounded.
 */
function line(from: Pos, to: Pos): Pos[] {
  const dx = to.x - from.x;
  const dy = to.y - from.y;
  const slope = dy / dx;
  const squares: Pos[] = [];
  if (steep(from, to)) {
    const step = Math.sign(dx);
    for (let x = from.x; x !== to.x + step; x += step) {
      squares.push(new Pos(x, dy ? Math.round((x - from.x) * slope + from.y) : from.y));
    }
  } else {
    const step = Math.sign(dy);
    for (let y = from.y; y !== to.y + step; y += step) {
      squares.push(new Pos(dx ? Math.round((y - from.y) / slope + from.x) : from.x, y));
    }
  }
  return squares;
}
