import type { ItemName } from "../../data/stuff";
import { type CompassCutkey, compassData } from "../../data/texts/compassData";
import { type CutsceneOverride, type CutsceneRow, sceneFields } from "../../data/texts/rows";
import { globals } from "../../globals";
import { colour_pink, colour_red } from "../core/constants";
import { cardinality } from "../core/directions";
import { getCirclePosArray, getSquarePosArray } from "../core/helpers";
import type { Pos } from "../core/pos";
import type { Category } from "../item/item";
import type { Habitat } from "../map/habitat";
import { log, player, plot } from "../run";
import type { StatKey } from "../soul/soul";
import type { Tile } from "./tile";

/** A point of interest: its target, when it counts, and how it looks. The registry keeps the caller's own record. */
export interface CompassPoint {
  /** Target: a square, else a soul to follow, else every tile of a terrain nearby, else every "misc" item nearby. */
  pos?: Pos;
  soulId?: number;
  terrain?: string;
  miscItem?: boolean | number;

  colour: string;
  class: string;
  /** The display shows only targets this near. */
  distance?: number;
  /** Far targets show on every n-th map turn only. */
  skiptick?: number;
  /** Action count at which the point goes. */
  timeout?: number;
  hasItemStat?: StatKey;
  hasItem?: ItemName;
  notHasItem?: ItemName;
  hasItemType?: Category;
  notHasItemType?: Category;
  title?: string;
  icon?: string;
  state?: string;
  cutkey?: CompassCutkey;
  override?: CutsceneOverride;
  /** What holding the point's arrow shows; written by `addPoint`. */
  cutscene?: CutsceneRow;
}

/** Point name to its targets. */
export type TypeDirections = Record<string, Pos[]>;

export interface CompassCell {
  pos: Pos;
  class: string;
  colour: string;
  cardinality?: string | null;
  cutscene?: CutsceneRow;
}

/** Indexed by row offset, then column offset from the hero, each from -2 to 2. */
export type CompassDisplay = Record<number, Record<number, CompassCell | null>>;

/** One entry of the world map's key. */
export type CompassKey = [
  kind: string,
  colour: string,
  size: string,
  cutscene: CutsceneRow | undefined,
  positions: Pos[],
  icon: string | undefined,
  state: string | undefined,
];

const classRankSize: Record<string, string> = {
  quest: "big",
  explore: "big",
  origin: "mid",
  gatekeeper: "mid",
  pirate: "mid",
};

/** How far around the hero terrain and items are looked for. */
const scanRadius = 12;

/** What the running quest makes of a map's exits and stores. */
function questView() {
  return {
    redOrigin: plot.redOrigin(),
    redDescent: plot.redDescent(),
    outside: plot.questOutside(),
    tax: plot.getActiveQuest() === "tax",
    global: plot.getGlobalCompass(),
  };
}

/** A map's points of interest, and what the hero sees of them. */
export class Compass {
  /** In the order in which their names were first added. */
  types: Record<string, CompassPoint> = {};
  /** Whether any point has had a timeout. */
  private expires = false;

  addPoint(
    name: string,
    properties: CompassPoint,
    cutkey?: CompassCutkey | null,
    override?: CutsceneOverride | null,
    noClobber?: boolean,
  ): void {
    if (noClobber && this.types[name]) return;
    const key = properties.cutkey || cutkey;
    const text: CutsceneRow = key ? compassData[key] : {};
    const wins = properties.override || override || {};
    const cutscene: Record<string, unknown> = {};
    for (const field of sceneFields) cutscene[field] = wins[field] || text[field];
    properties.cutscene = cutscene;
    this.types[name] = properties;
    if (properties.timeout) this.expires = true;
  }

  removePoint(name: string): void {
    delete this.types[name];
  }

  /** A point that followed one soul follows another. */
  migrateSoulCompass(id1: number, id2: number): void {
    const point = this.types[`soul${id1}`];
    if (!point) return;
    this.types[`soul${id2}`] = point;
    if (id1 !== id2) delete this.types[`soul${id1}`];
    point.soulId = id2;
  }

  skiptick(name: string): boolean {
    const every = this.types[name]?.skiptick;
    return !!every && player.map.ticks % every !== 1;
  }

  /** Drops the points whose time has passed. */
  cleanup(): void {
    if (!this.expires) return;
    for (const name in this.types) {
      const { timeout } = this.types[name];
      if (timeout && timeout <= plot.actionCount) this.removePoint(name);
    }
  }

  scanMap(map: Habitat, pos: Pos, criteria: (tile: Tile) => unknown, radius = scanRadius): Pos[] {
    return getCirclePosArray(pos, radius).filter((at) => {
      const tile = map.getTile(at);
      return tile && criteria(tile);
    });
  }

  /** Whether the hero's belongings let a point count. */
  private counts(point: CompassPoint): boolean {
    const { hasItemStat, hasItem, notHasItem, hasItemType, notHasItemType } = point;
    return !(
      (hasItemStat && !player.hasItemStat(hasItemStat)) ||
      (hasItem && !player.hasItem(hasItem)) ||
      (notHasItem && player.hasItem(notHasItem)) ||
      (hasItemType && !player.getItem(hasItemType)) ||
      (notHasItemType && player.getItem(notHasItemType))
    );
  }

  private targets(point: CompassPoint, posFrom: Pos, map: Habitat): Pos[] {
    if (point.pos) return [point.pos];
    if (point.soulId) {
      const soul = map.choir.getSoul(point.soulId);
      return soul?.pos && !player.steed?.same(soul) ? [soul.pos] : [];
    }
    if (point.terrain) return this.scanMap(map, posFrom, (tile) => tile.type === point.terrain);
    if (point.miscItem) {
      return this.scanMap(map, posFrom, (tile) => tile.getItem()?.stat("category") === "misc");
    }
    return [];
  }

  /**
   * The squares that each point marks. On the world map, a square marked by an urgent point belongs to
   * the urgent points alone.
   */
  getTypeDirections(posFrom: Pos, map: Habitat, worldMap?: boolean): TypeDirections {
    const directions: TypeDirections = {};
    const urgent = new Set<string>();
    const urgentSquares = new Set<string>();
    const redOrigin = worldMap && plot.redOrigin();
    const redDescent = worldMap && plot.redDescent();
    for (const name of Object.keys(this.types)) {
      const point = this.types[name];
      if (!this.counts(point)) continue;
      let targets = this.targets(point, posFrom, map);
      if (this.skiptick(name)) targets = targets.filter((pos) => pos.adjacent(posFrom));
      if (!worldMap) {
        const { distance } = point;
        if (distance) targets = targets.filter((pos) => pos.distanceExact(posFrom) <= distance);
      } else if (
        point.colour === colour_red ||
        (point.class === "quest" && point.colour === colour_pink) ||
        (point.class === "origin" && redOrigin) ||
        (point.class === "descent" && redDescent)
      ) {
        urgent.add(name);
        for (const pos of targets) urgentSquares.add(pos.toString());
      }
      if (targets.length) directions[name] = targets;
    }
    for (const name of Object.keys(directions)) {
      if (urgent.has(name) || !urgentSquares.size) continue;
      const left = directions[name].filter((pos) => !urgentSquares.has(pos.toString()));
      if (left.length) directions[name] = left;
      else delete directions[name];
    }
    return directions;
  }

  /** The arrows and markers in the 5 by 5 squares around the hero. */
  getDisplay(posFrom: Pos, map: Habitat, typeDirections: TypeDirections): CompassDisplay {
    const display: CompassDisplay = {};
    for (let i = -2; i <= 2; i++) display[i] = { [-2]: null, [-1]: null, 0: null, 1: null, 2: null };

    const view = questView();
    const questStatus = plot.questStatus(map);
    for (const [name, point] of Object.entries(this.types)) {
      const targets = typeDirections[name];
      if (!targets?.length) continue;
      let { colour, cutscene } = point;
      const taxed = point.class === "shop" && view.tax;
      switch (point.class) {
        case "quest":
        case "pirate":
          break;
        case "origin":
          if (!view.redOrigin && !view.outside) continue;
          cutscene = compassData[view.redOrigin ? "compass_upstairs_quest" : "compass_upstairs_explore"];
          colour = colour_red;
          break;
        case "descent":
          if (!view.redDescent) continue;
          cutscene = { ...compassData.compass_downstairs_explore, type: "quest" };
          colour = colour_red;
          break;
        case "gatekeeper":
          if (questStatus !== "gatekeeper") continue;
          break;
        default:
          if (!taxed) continue;
          colour = colour_red;
      }
      for (const pos of targets) {
        if (taxed && !plot.taxPos(pos)) continue;
        const near = pos.distanceMoves(posFrom) <= 2;
        if (near && globals.global_storymode) continue;
        const [i, j] = near ? [pos.x - posFrom.x, pos.y - posFrom.y] : getCompassPos(posFrom, pos);
        display[i][j] = { pos, class: point.class, colour, cardinality: cardinality(posFrom, pos), cutscene };
      }
    }

    const between = map.isOpenMap() && plot.getBetweenQuestCompass();
    if ((view.global || between) && !markUnexplored(display, posFrom, map, !!view.global) && view.global) {
      const scene = view.global === true ? undefined : view.global[3];
      pointToUnexplored(display, posFrom, map, scene || compassData.generic_explore_request);
    }
    return display;
  }

  /** The world map's key: red quest points, then other quest points, then the rest. */
  chooseKeys(_posFrom: Pos, typeDirections: TypeDirections, _all?: boolean): CompassKey[] {
    const red: CompassKey[] = [];
    const quest: CompassKey[] = [];
    const rest: CompassKey[] = [];
    const view = questView();
    const done = plot.questDone();
    for (const [name, point] of Object.entries(this.types)) {
      let targets = typeDirections[name];
      if (!targets?.length) continue;
      let { class: kind, colour, cutscene } = point;
      let size = classRankSize[kind] ?? "small";
      if (kind === "gatekeeper" && done) size = "big";
      else if (kind === "origin" && (view.redOrigin || view.outside || done)) {
        size = "big";
        if (view.redOrigin) {
          kind = "quest";
          colour = colour_red;
          cutscene = compassData.compass_upstairs_quest;
        } else if (view.outside) {
          colour = colour_red;
          cutscene = compassData.compass_upstairs_explore;
        } else cutscene = compassData.compass_upstairs_questDone;
      } else if (kind === "descent" && view.redDescent) {
        kind = "quest";
        colour = colour_red;
        cutscene = compassData.compass_downstairs_explore;
      } else if (kind === "shop" && view.tax) {
        kind = "quest";
        colour = colour_red;
        targets = targets.filter((pos) => plot.taxPos(pos));
      }
      const list = kind !== "quest" ? rest : colour === colour_red ? red : quest;
      list.push([kind, colour, size, cutscene, targets, point.icon, point.state]);
    }
    return [...red, ...quest, ...rest];
  }
}

/** The cell on the rim of the window that points at a far target. */
export function getCompassPos(posFrom: Pos, posTo: Pos): [row: number, column: number] {
  const dx = posFrom.x - posTo.x;
  const dy = posFrom.y - posTo.y;
  if (Math.abs(dx) > Math.abs(dy)) {
    const i = dx < 0 ? 2 : -2;
    return [i, Math.round((dy / dx) * i) + 0];
  }
  const j = dy < 0 ? 2 : -2;
  return [Math.round((dx / dy) * j) + 0, j];
}

/** Marks the unexplored squares in the window, in a checkerboard when there are many. False when there are none. */
function markUnexplored(display: CompassDisplay, posFrom: Pos, map: Habitat, global: boolean): boolean {
  const candidates: [number, number, Pos][] = [];
  let evenCount = 0;
  for (let i = -2; i <= 2; i++) {
    for (let j = -2; j <= 2; j++) {
      if (display[i][j]) continue;
      if ((i + j) % 2 === 0) evenCount++;
      const pos = posFrom.newOffset(i, j);
      const tile = map.getTile(pos);
      if (map.outsideOriginalScope(pos) || (global ? tile?.visible : tile)) continue;
      candidates.push([i, j, pos]);
    }
  }
  const all = candidates.length <= 4 || !evenCount;
  for (const [i, j, pos] of candidates) {
    if (all || (i + j) % 2 === 0) display[i][j] = { pos, class: "explore", colour: colour_red };
  }
  return candidates.length > 0;
}

/** Arrows to the nearest unexplored squares beyond the window; when there are none, a scene says so once. */
function pointToUnexplored(display: CompassDisplay, posFrom: Pos, map: Habitat, cutscene: CutsceneRow): void {
  for (let radius = 3; radius <= 7; radius++) {
    const unseen = getSquarePosArray(posFrom, radius, radius).filter(
      (pos) => !map.outsideOriginalScope(pos) && !map.getTile(pos)?.visible,
    );
    for (const pos of unseen) {
      const [i, j] = getCompassPos(posFrom, pos);
      display[i][j] = {
        pos,
        class: "quest",
        colour: colour_red,
        cardinality: cardinality(posFrom, pos),
        cutscene,
      };
    }
    if (unseen.length) return;
  }
  if (log.onehelp("generic_explore_onetime")) log.setCutscene(cutscene);
}
