import type { Edges } from "../core/grid";
import type { Pos } from "../core/pos";
import type { Plan } from "../plan/plan";
import type { Quest } from "../quest/quest";
import { Choir } from "../soul/choir";
import type { Npc } from "../soul/npc";
import type { Soul } from "../soul/soul";
import { Area } from "../world/area";
import { Gizmos } from "../world/gizmos";
import type { Tile } from "../world/tile";
import type { Habitat } from "./habitat";

/** What the maker of a map tells it about its place in the world. */
export interface HabitatOptions {
  parentMap?: Habitat;
  parentPos?: Pos;
  depth?: number;
  aquaticAbove?: number;
  quest?: Quest;
}

/** A live map's record: its souls, ticking items and counters, the questions about a neighbourhood, and the hooks that kinds fill. */
export abstract class HabitatRecord extends Area {
  readonly choir: Choir;
  readonly gizmos: Gizmos;
  /** Unplanned tiles revealed since the last random spawn. */
  spawnCounter = 0;
  /** Map turns so far. */
  ticks = 0;
  /** The plot's time at the last arrival, 0 before the first. */
  lastActivate = 0;
  /** Creature type of the last group that spawned here. */
  lastMulti = "";
  /** The plot's count of robberies at the last arrival. */
  declare startRobCount?: number;
  /** What has happened here, for `onetime`. */
  private readonly firsts = new Set<string>();
  /** The map this one was entered from; none on the open map. */
  declare parent?: Habitat;

  declare aquaticAbove?: number;
  /** The box of the map at its first entry. */
  declare originalEdges?: Edges;

  constructor(plan?: Plan) {
    super(plan);
    this.choir = new Choir(this.live);
    this.gizmos = new Gizmos(this.live);
  }

  /** True the first time a thing happens on this map. */
  onetime(thing: string): boolean {
    const first = !this.firsts.has(thing);
    this.firsts.add(thing);
    return first;
  }

  /** The open map at the top of the parent chain. Only for maps that have a parent. */
  getRoot(): Habitat {
    const parent = this.parent as Habitat;
    return parent.isOpenMap() ? parent : parent.getRoot();
  }

  /** The map of the chain that was entered from the open map. Only for maps that have a parent. */
  getRootMinusOne(): Habitat {
    const parent = this.parent as Habitat;
    return parent.isOpenMap() ? this.live : parent.getRootMinusOne();
  }

  getSoul(pos: Pos): Soul | undefined {
    return this.getTile(pos)?.getSoul();
  }

  /** In position order: the order in which neighbours are found decides outcomes. */
  getAdjacentSouls(pos: Pos, plusCenter?: boolean, includeNpc?: boolean): Soul[] {
    const souls: Soul[] = [];
    for (const tile of this.around(pos)) {
      const soul = tile?.getSoul();
      if (!soul || (!plusCenter && tile?.pos.same(pos))) continue;
      if (includeNpc || !soul.isNpc()) souls.push(soul);
    }
    return souls;
  }

  /** Draws the visible ones of these tiles again. Only live play asks for it, so nothing else may come of it. */
  refreshTiles(tiles: Tile[]): void {
    for (const tile of tiles) {
      if (!tile.visible) continue;
      tile.hideTerrain();
      tile.showTerrain();
    }
  }

  /** Something stands there already, or is planned. */
  busy(pos: Pos): boolean {
    return !!this.getTile(pos) || this.plan.planned(pos);
  }

  /** Whether the position lies outside the edges that the map had at its first entry. */
  outsideOriginalScope(pos: Pos): boolean {
    const edges = this.originalEdges;
    if (!edges) return false;
    return pos.x > edges.xMax || pos.x < edges.xMin || pos.y > edges.yMax || pos.y < edges.yMin;
  }

  // Hooks that kinds fill.

  specialMovesAllowed(_pos: Pos): boolean {
    return true;
  }

  isClosedTo(_soul: Soul): boolean {
    return false;
  }

  /**
   * Whether a soul gets what lies on a tile. Every rule by which one takes or eats something asks this first; a
   * store knows from it who took what.
   */
  claim(_soul: Soul, _tile: Tile, _steals?: boolean): boolean {
    return true;
  }

  fresh(): boolean {
    return false;
  }

  isPurchaseTile(_pos: Pos): boolean {
    return false;
  }

  isUnpurchasedTile(_pos: Pos): boolean {
    return false;
  }

  getTileStatus(_pos: Pos): string | undefined {
    return undefined;
  }

  /** A noise that may bring the ceiling down: 1 when nothing survives, and the caller kills the hero. */
  caveIn(
    _soul: Soul | null | undefined,
    _smashDesc: string,
    _omitRockFalls?: boolean,
    _overrideBgChar?: string,
  ): 1 | undefined {
    return undefined;
  }

  caveInNear(): number | undefined {
    return undefined;
  }

  getRobbed(): void {}

  slotsToFill(): boolean {
    return false;
  }

  /** The keeper of a store. */
  getVendor(): Npc | undefined {
    return undefined;
  }
}
