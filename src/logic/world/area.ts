import { type MapName, maps } from "../../data/maps";
import type { SpellKey } from "../../data/stuff";
import type { TerrainName } from "../../data/terrain";
import { note } from "../core/console";
import {
  map_anteroom,
  map_blacksmith,
  map_cave,
  map_farwander,
  map_gubbin,
  map_labyrinth,
  map_midfloor,
  map_moria,
  map_temple,
  map_underworld,
  map_whale,
  move_instant,
} from "../core/constants";
import { cardinality } from "../core/directions";
import { Grid } from "../core/grid";
import { origin, Pos } from "../core/pos";
import type { Habitat } from "../map/habitat";
import type { HabitatOptions } from "../map/record";
import type { Plan } from "../plan/plan";
import { mapExit } from "../plot/portals";
import { log, player, plot } from "../run";
import type { Soul } from "../soul/soul";
import { Compass } from "./compass";
import { chooseTerrain } from "./terrain";
import { Tile } from "./tile";
import type { Side } from "./tile/images";

/** Terrain types, each with its number of squares. */
export type Surroundings = Partial<Record<TerrainName, number>>;

/** A map's ground: tiles that are made as they are revealed, from the plan or by chance. */
export abstract class Area extends Grid<Tile> {
  /** The next map's id. It is never reset, so ids keep rising from game to game. */
  static uniqueId = 1;
  /** Makes the plan of a map that is given none. */
  static blankPlan: () => Plan;

  id: number;
  plan: Plan;
  compass = new Compass();
  type: MapName = map_farwander;
  /** Where this map's portals stand, by the type of the map behind them. */
  mapPos: Partial<Record<MapName, Pos[]>> = {};
  /** The plot's time when the last portal of a type was recorded. */
  mapWhen: Partial<Record<MapName, number>> = {};
  /** Floor or cave level, on the kinds that have one. */
  declare depth?: number;
  /** Tiles are drawn dim unless lit: 0 lit, 1 dim, 2 dark. */
  declare dark?: number;

  constructor(plan?: Plan) {
    super();
    this.id = Area.uniqueId++;
    this.plan = plan ?? Area.blankPlan();
  }

  /** This map as others take it: every map in play is a live one. */
  protected get live(): Habitat {
    return this as unknown as Habitat;
  }

  same(area: { id: number }): boolean {
    return this.id === area.id;
  }

  /**
   * Sets the type, lays the exit tile and, for a plan that asks for it, makes every planned tile. The exit
   * comes first, so the plan never replaces it.
   */
  init(type: MapName, _options?: HabitatOptions): void {
    this.type = type;
    this.addTile(origin, mapExit[type]);
    if (this.plan.preGen) this.planAhead();
  }

  getTile(pos: Pos): Tile | null {
    return this.getContent(pos);
  }

  addTile(pos: Pos, type: TerrainName): Tile {
    const tile = new Tile(type, pos, this.live);
    this.setContent(pos, tile);
    return tile;
  }

  /** The squares on and around pos that hold no tile yet. */
  revealPos(pos: Pos): Pos[] {
    const bare: Pos[] = [];
    for (let i = -1; i <= 1; i++) {
      for (let j = -1; j <= 1; j++) {
        const at = pos.newOffset(i, j);
        if (!this.getTile(at)) bare.push(at);
      }
    }
    return bare;
  }

  /** Makes the tile at newPos: the planned one, else one chosen by its surroundings. */
  reveal(newPos: Pos, oldPos?: Pos | null, soul?: Soul | null): Tile {
    const planned = this.planPos(newPos);
    if (planned) return planned;
    const boost = plot.terrainBoost(this.live, newPos);
    const override = plot.terrainOverride();
    const type = this.selectType(newPos, oldPos, soul, boost, override);
    plot.revealType(soul, type);
    const tile = this.addTile(newPos, type);
    if (soul && !origin.same(soul.pos)) this.blendEdges(newPos);
    return tile;
  }

  /** The visible neighbours of a new tile show their edge towards it. */
  private blendEdges(pos: Pos): void {
    if (log.silent || !this.isOpenMap() || log.singlesTileset()) return;
    for (const [x, y] of [
      [-1, 0],
      [0, -1],
      [0, 1],
      [1, 0],
    ] as const) {
      const tile = this.getTile(pos.newOffset(x, y));
      if (!tile?.visible) continue;
      const side = cardinality(tile.pos, pos) as Side;
      const { name, state, framerate } = tile.getQuadImage(side);
      const look = { name, state, framerate, alpha: 1 };
      log.movement(this.live, tile.pos, { ...look, type: `terrain_${side}`, speed: move_instant });
    }
  }

  /**
   * Makes the planned tile, in place of any that stands there; null where nothing is planned. What lies
   * behind a portal is made before the tile is in its place.
   */
  planPos(pos: Pos): Tile | null {
    const tile = this.plan.genTile(this.live, pos);
    if (!tile) return null;
    if (!this.plan.getDescVal(pos, "delayInit")) this.initPortal(tile, true);
    this.setContent(pos, tile);
    if (this.plan.preSee || this.isSafe()) tile.see(true);
    return tile;
  }

  /** Makes every planned tile. The order decides ids and draws. */
  planAhead(): void {
    note(`Planning map ${this.type} ahead.`);
    const { xMin, xMax, yMin, yMax } = this.plan;
    for (let x = xMin; x <= xMax; x++) {
      for (let y = yMin; y <= yMax; y++) {
        const pos = new Pos(x, y);
        if (!this.getTile(pos)) this.planPos(pos);
      }
    }
  }

  selectType(
    pos: Pos,
    oldPos?: Pos | null,
    soul?: Soul | null,
    terrainBoost?: TerrainName | null,
    terrainOverride?: TerrainName | null,
  ): TerrainName {
    return chooseTerrain(this.live, pos, oldPos, soul, terrainBoost, terrainOverride);
  }

  /** Sets up what lies behind a portal tile, and records where it leads. */
  initPortal(tile: Tile, force?: boolean): void {
    const map = tile.initPortal(this.live, force);
    if (map) this.recordPortal(tile.pos, map.type);
  }

  recordPortal(pos: Pos, type?: MapName | null): void {
    if (!type) return;
    this.mapPos[type] ??= [];
    this.mapPos[type].push(pos);
    this.mapWhen[type] = plot.time();
  }

  getMapPos(type: MapName): Pos[] {
    return this.mapPos[type] ?? [];
  }

  getMapCount(type: MapName): number {
    return this.getMapPos(type).length;
  }

  getMapWhen(type: MapName): number {
    return this.mapWhen[type] ?? 0;
  }

  /** The squares on and around pos are seen. */
  seeFrom(pos: Pos, skipFirstSee?: boolean): void {
    for (let i = -1; i <= 1; i++) {
      for (let j = -1; j <= 1; j++) this.getTile(pos.newOffset(i, j))?.see(skipFirstSee);
    }
  }

  seeArea(skipFirstSee?: boolean): void {
    for (const pos of this.getAllPos()) this.getTile(pos)?.see(skipFirstSee);
  }

  isDark(): boolean {
    return player.isBlind() || (!!this.dark && !player.hasItem("lantern"));
  }

  isOpenMap(): boolean {
    return this.type === map_farwander || this.type === map_underworld;
  }

  isCave(): boolean {
    return !!maps[this.type].cave;
  }

  isQuestCave(): boolean {
    return this.isCave() && this.type !== map_cave;
  }

  isBuilding(): boolean {
    return !this.isCave() && !this.isOpenMap();
  }

  /** The stores answer true. */
  isVendor(): boolean {
    return false;
  }

  isGrandma(): boolean {
    return !!maps[this.type].grandma;
  }

  isWooden(): boolean {
    return this.isVendor() || !!maps[this.type].wooden;
  }

  isSafe(): boolean {
    return this.isVendor() || !!maps[this.type].safe || plot.questSafe();
  }

  shopMusic(): boolean {
    return this.isVendor() || [map_temple, map_anteroom, map_blacksmith].includes(this.type);
  }

  hiddenObjects(): boolean {
    return this.type !== map_midfloor && this.type !== map_underworld && !this.isSafe();
  }

  getCategory(): "cave" | "vendor" | "building" | "open" {
    if (this.isCave()) return "cave";
    if (this.isVendor()) return "vendor";
    return this.isBuilding() ? "building" : "open";
  }

  /** The terrain around pos. */
  surroundings(pos: Pos, posOmit?: Pos | null, orthogonal?: boolean): Surroundings {
    const counts: Surroundings = {};
    for (const at of pos.omniPos(posOmit)) {
      const type = pos.adjacent(at, orthogonal) ? this.getTile(at)?.type : undefined;
      if (type) counts[type] = (counts[type] ?? 0) + 1;
    }
    return counts;
  }

  /** Whether the origin, or anything planned, lies within the distance. */
  closeTo(pos: Pos, distance: number, landmarkOnly?: boolean): boolean {
    if (pos.distanceMoves(origin) <= distance) return true;
    for (let i = -distance; i <= distance; i++) {
      for (let j = -distance; j <= distance; j++) {
        const at = pos.newOffset(i, j);
        if (landmarkOnly ? this.plan.isLandmark(at) : this.plan.getContent(at)) return true;
      }
    }
    return false;
  }

  closeLandmark(pos: Pos, distance: number): boolean {
    return this.closeTo(pos, distance, true);
  }

  /** The atlas state in which the map is drawn. */
  tileset(): string {
    switch (this.type) {
      case map_farwander:
        return player.isEvilTileset() ? "evil" : "over";
      case map_underworld:
        return "under";
      case map_whale:
        return "bowels";
      case map_moria:
        return "hell";
    }
    if (this.isWooden()) return "inn";
    return this.isCave() ? this.caveTileSet() : "inner";
  }

  caveTileSet(): string {
    if (this.type === map_gubbin || this.type === map_labyrinth) return "inner";
    const depth = this.depth ?? 0;
    if (depth >= 6) return "bowels";
    return ["cave", "fungal", "hell", "fungal"][depth % 4];
  }

  /** In position order. What lies outside a building is left out unless asked for. */
  getAdjacentTiles(pos: Pos, plusCenter?: boolean, radius = 1, includeOutside?: boolean): Tile[] {
    const tiles: Tile[] = [];
    for (const tile of this.around(pos, radius)) {
      if (!tile || (!plusCenter && tile.pos.same(pos))) continue;
      if (includeOutside || !tile.outsideBuilding()) tiles.push(tile);
    }
    return tiles;
  }

  /** Redraws the visible tiles around pos: all eight, orthogonal or not. */
  restateArea(pos: Pos, _orthogonal?: boolean): void {
    if (!this.isOpenMap()) return;
    for (const tile of this.getAdjacentTiles(pos)) if (tile.visible) tile.restateTerrain();
  }

  /** A spell changes the ground on the squares around pos, the centre only when asked. */
  massChangeArea(
    pos: Pos,
    spell: SpellKey,
    soul?: Soul | null,
    plusCenter?: unknown,
    fullReplace?: boolean,
  ): void {
    const convert: [Tile, TerrainName][] = [];
    const restate: Tile[] = [];
    for (let i = -2; i <= 2; i++) {
      for (let j = -2; j <= 2; j++) {
        const tile = this.getTile(pos.newOffset(i, j));
        if (!tile?.visible) continue;
        const near = Math.abs(i) < 2 && Math.abs(j) < 2;
        const type = near && (i || j || plusCenter) ? this.spellResult(tile, spell) : undefined;
        if (type) convert.push([tile, type]);
        else restate.push(tile);
      }
    }
    this.massChangeAreaExecute(convert, restate, soul, fullReplace);
  }

  private spellResult(tile: Tile, spell: SpellKey): TerrainName | undefined {
    const inside = this.isOpenMap() ? null : tile.stat("spellChangeInside");
    return (inside || tile.stat("spellChange"))?.[spell];
  }

  /** Decorations go first, because the ground around a tile can change which one it shows. */
  massChangeAreaExecute(
    toConvert: [tile: Tile, type: TerrainName][] | null | undefined,
    toRestate: Tile[],
    soul?: Soul | null,
    fullReplace?: boolean,
  ): void {
    const converts = toConvert ?? [];
    for (const [tile] of converts) tile.damageDecoration(true);
    for (const tile of toRestate) tile.damageDecoration(true);
    for (const [tile, type] of converts) {
      tile.hideTerrain();
      tile.changeType(type, soul, { quiet: true });
    }
    if (fullReplace) {
      for (const tile of toRestate) tile.hideTerrain();
      for (const tile of toRestate) tile.showTerrain();
    } else {
      for (const tile of toRestate) tile.restateTerrain();
    }
    for (const [tile] of converts) tile.showTerrain();
  }
}
