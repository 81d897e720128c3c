import type { Edges } from "../core/grid";
import type { Pos } from "../core/pos";
import type { Plan } from "../plan/plan";
import type { Quest } from "../quest/quest";
import { Choir } from "../soul/choir";
import type { Soul } from "../soul/soul";
import { Area } from "../world/area";
import { Gizmos } from "../world/gizmos";
import type { Tile } from "../world/tile";
import type { Habitat } from "./habitat";

/**
 * Options for a new map: the map and position from which it is entered, its depth, how wet the cave above is, and the
 * quest that it belongs to.
 */
export interface HabitatOptions {
  parentMap?: Habitat;
  parentPos?: Pos;
  depth?: number;
  aquaticAbove?: number;
  quest?: Quest;
}

/**
 * The state of a map in play: its souls, ticking items and counters. Also finds neighbouring souls, and declares the
 * hooks that subclasses override.
 */
export abstract class HabitatRecord extends Area {
  readonly choir: Choir;
  readonly gizmos: Gizmos;
  /** Grows with each new tile that isn't planned, and starts again when a random creature appears on a new tile. */
  spawnCounter = 0;
  /** Number of world turns that have been played on this map. */
  ticks = 0;
  /** Game time (`plot.time()`) when the hero last came to this map. 0 before the first visit. */
  lastActivate = 0;
  /** Creature type of the last group that spawned here. */
  lastMulti = "";
  /** Value of `plot.robCount` when the hero last came to this map. Wanted posters depend on it. */
  declare startRobCount?: number;
  /** Keys with which `onetime` has already been called on this map. */
  private readonly seenKeys = new Set<string>();
  /** The map from which this one is entered, if there is one. */
  declare parent?: Habitat;

  /** How wet a cave is, from -1 (driest) to 10. Deeper levels get the same value. */
  declare aquaticAbove?: number;
  /** Bounds of the map when the hero first entered it. */
  declare originalEdges?: Edges;

  constructor(plan?: Plan) {
    super(plan);
    this.choir = new Choir(this.asHabitat);
    this.gizmos = new Gizmos(this.asHabitat);
  }

  /** Returns true only for the first call with this key on this map. */
  onetime(thing: string): boolean {
    const first = !this.seenKeys.has(thing);
    this.seenKeys.add(thing);
    return first;
  }

  /** Returns the open map at the top of the parent chain. Call it only on maps that have a parent. */
  getRoot(): Habitat {
    const parent = this.parent as Habitat;
    return parent.isOpenMap() ? parent : parent.getRoot();
  }

  /**
   * Returns the map in the parent chain that is entered directly from the open map. Call it only on maps that have a
   * parent.
   */
  getRootMinusOne(): Habitat {
    const parent = this.parent as Habitat;
    return parent.isOpenMap() ? this.asHabitat : parent.getRootMinusOne();
  }

  getSoul(pos: Pos): Soul | undefined {
    return this.getTile(pos)?.getSoul();
  }

  /** Returns the souls around a square, sorted by position. Outcomes in the game depend on this order. */
  getAdjacentSouls(pos: Pos, plusCenter?: boolean, includeNpc?: boolean): Soul[] {
    const souls: Soul[] = [];
    for (const tile of this.around(pos)) {
      const soul = tile?.getSoul();
      if (!soul || (!plusCenter && tile?.pos.same(pos))) continue;
      if (includeNpc || !soul.isNpc()) souls.push(soul);
    }
    return souls;
  }

  /**
   * Redraws the visible tiles in this list. It is called only while the game is shown, so it must not change the
   * game's state.
   */
  refreshTiles(tiles: Tile[]): void {
    for (const tile of tiles) {
      if (!tile.visible) continue;
      tile.hideTerrain();
      tile.showTerrain();
    }
  }

  /** Whether the square already has a tile, or one is planned there. */
  busy(pos: Pos): boolean {
    return !!this.getTile(pos) || this.plan.planned(pos);
  }

  /** Whether the position lies outside the bounds that the map had when the hero first entered it. */
  outsideOriginalScope(pos: Pos): boolean {
    const edges = this.originalEdges;
    if (!edges) return false;
    return pos.x > edges.xMax || pos.x < edges.xMin || pos.y > edges.yMax || pos.y < edges.yMin;
  }

  // Hooks that subclasses override.

  specialMovesAllowed(_pos: Pos): boolean {
    return true;
  }

  isClosedTo(_soul: Soul): boolean {
    return false;
  }

  /**
   * Whether a soul may take the item on a tile. Every rule that lets a soul take or eat an item must ask this first,
   * because stores use it to notice who took their goods.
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

  /**
   * Reports a loud noise, which can make rocks fall in a cave. Returns 1 if the cave collapses. The caller must then
   * kill the hero.
   */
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
}
