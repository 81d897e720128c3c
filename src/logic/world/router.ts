import { Grid } from "../core/grid";
import { getCirclePosArray, refine } from "../core/helpers";
import { origin, Pos } from "../core/pos";
import { arrayRand } from "../core/random";
import type { Habitat } from "../map/habitat";

export interface RouterShape {
  /** Its presence asks for a ring around the centre. */
  circle?: unknown;
  innerRadius?: number;
  outerRadius?: number;
}

/** What a candidate must meet. A filter of 0 is off. Distances are in moves, those to the origin in steps. */
export interface RouterFilters {
  noTile?: number | boolean;
  noPlan?: number | boolean;
  originClose?: number;
  originFar?: number;
  avoidLandmark?: number;
  avoidAny?: number;
}

/** What lies on a stretch of map: squares, those with a tile, planned, with either, with a landmark. */
export interface RankCounts {
  total: number;
  init: number;
  plan: number;
  anything: number;
  landmark: number;
}

export type Rank = RankCounts & { pos: Pos };

type Ground = Pick<Habitat, "getTile" | "plan" | "closeTo" | "closeLandmark">;

const metrics = ["total", "init", "plan", "anything", "landmark"] as const;

/** Finds places for quests: a ring of squares, filtered, then ranked by what lies on the way. */
export class Router {
  static rankTemplate: Readonly<RankCounts> = { total: 0, init: 0, plan: 0, anything: 0, landmark: 0 };

  /** For a place that must be found: when nothing passes, the ring grows outward until something does. */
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

  /** Places near by: new ground, and not beside a landmark. */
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

  /** One place far off, part of the way to which is known: by one draw. None, without a draw, where all is taken. */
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
  /** The candidates still in play. */
  points: Pos[];
  ranks: Rank[] = [];
  cacheFore?: Grid<RankCounts>;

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

  /** Ranks every candidate by what lies on the straight way to it. */
  pathRank(): void {
    const cache = new Grid<RankCounts>();
    cache.setContent(this.pos, Router.rankTemplate);
    this.cacheFore = cache;
    this.ranks = this.points.map((pos) => ({ ...this.cacheFetch(this.pos, pos, cache), pos }));
  }

  /** Picks one of the candidates whose rank comes closest to a value: always one draw. */
  filterRanks(metric: keyof RankCounts, value: number): Pos | undefined {
    this.ranks = refine(this.ranks, (rank) => Math.abs(rank[metric] - value));
    return arrayRand(this.ranks, false, "router.filterRanks")?.pos;
  }

  rankBase(pos: Pos): RankCounts {
    const init = this.map.getTile(pos) ? 1 : 0;
    const plan = this.map.plan.getContent(pos) ? 1 : 0;
    return { total: 1, init, plan, anything: init || plan, landmark: this.map.plan.isLandmark(pos) ? 1 : 0 };
  }

  /** Sums up the straight band, three squares wide, between two squares. */
  cacheFetch(posFrom: Pos, posTo: Pos, cache: Grid<RankCounts>): RankCounts {
    const sum = { ...Router.rankTemplate };
    if (posFrom.same(posTo)) return sum;
    for (const pos of band(posFrom, posTo)) {
      let rank = cache.getContent(pos);
      if (!rank) {
        rank = this.rankBase(pos);
        cache.setContent(pos, rank);
      }
      for (const metric of metrics) sum[metric] += rank[metric];
    }
    return sum;
  }
}

/**
 * The line between two squares, walked along its longer axis, with the squares on both sides of it. Rounding
 * works on the quotient exactly as it is computed: quest sites depend on it, so it stays a division.
 */
function band(posFrom: Pos, posTo: Pos): Pos[] {
  const dx = posTo.x - posFrom.x;
  const dy = posTo.y - posFrom.y;
  const slope = dy / dx;
  const squares: Pos[] = [];
  if (Math.abs(dx) > Math.abs(dy)) {
    const step = Math.sign(dx);
    for (let i = posFrom.x; i !== posTo.x + step; i += step) {
      const j = dy ? Math.round((i - posFrom.x) * slope + posFrom.y) : posFrom.y;
      squares.push(new Pos(i, j - 1), new Pos(i, j), new Pos(i, j + 1));
    }
  } else {
    const step = Math.sign(dy);
    for (let j = posFrom.y; j !== posTo.y + step; j += step) {
      const i = dx ? Math.round((j - posFrom.y) / slope + posFrom.x) : posFrom.x;
      squares.push(new Pos(i - 1, j), new Pos(i, j), new Pos(i + 1, j));
    }
  }
  return squares;
}
