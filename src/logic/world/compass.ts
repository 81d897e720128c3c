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

/**
 * A point of interest on a map: its target, the conditions under which it is shown, and its appearance. `addPoint`
 * keeps this object itself, not a copy.
 */
export interface CompassPoint {
  /**
   * The target is the first of the next four fields that is set: a square, a soul to follow, every nearby tile of a
   * terrain type, or every nearby item of the category "misc".
   */
  pos?: Pos;
  soulId?: number;
  terrain?: string;
  miscItem?: boolean | number;

  colour: string;
  class: string;
  /** Maximum distance from the hero at which the point is shown. The world map ignores this limit. */
  distance?: number;
  /** If this is set to n, targets that aren't next to the hero are shown only every n turns. */
  skiptick?: number;
  /** Value of `plot.actionCount` at which the point is removed. */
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
  /**
   * Cutscene that says what is at this place. It opens when the player holds a finger on the place's arrow. Set by
   * `addPoint`.
   */
  cutscene?: CutsceneRow;
}

/** Squares that each point marks, by the point's name. */
export type TypeDirections = Record<string, Pos[]>;

export interface CompassCell {
  pos: Pos;
  class: string;
  colour: string;
  cardinality?: string | null;
  cutscene?: CutsceneRow;
}

/** Cells around the hero, by row offset and column offset. Both range from -2 to 2. */
export type CompassDisplay = Record<number, Record<number, CompassCell | null>>;

/** One entry in the legend of the world map. */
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

/** Radius around the hero, in squares, in which the compass looks for terrain and items. */
const scanRadius = 12;

/** Returns how the state of the quests changes the compass. */
function questMarks() {
  return {
    redOrigin: plot.redOrigin(),
    redDescent: plot.redDescent(),
    outside: plot.questOutside(),
    tax: plot.getActiveQuest() === "tax",
    global: plot.getGlobalCompass(),
  };
}

/** The points of interest of one map. Also builds the arrows and marks that show them to the player. */
export class Compass {
  /** Points by name, in the order in which the names were first added. */
  types: Record<string, CompassPoint> = {};
  /** True once a point with a timeout has been added. */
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

  /** Makes the point that follows soul `id1` follow soul `id2` instead. */
  migrateSoulCompass(id1: number, id2: number): void {
    const point = this.types[`soul${id1}`];
    if (!point) return;
    this.removePoint(`soul${id1}`);
    this.types[`soul${id2}`] = point;
    point.soulId = id2;
  }

  skiptick(name: string): boolean {
    const every = this.types[name]?.skiptick;
    return !!every && player.map.ticks % every !== 1;
  }

  /** Removes the points whose timeout has passed. */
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

  /** Whether the point is shown, given the items that the hero carries. */
  private isShown(point: CompassPoint): boolean {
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
   * Returns the squares that each point marks. On the world map, an urgent point, such as the goal of a quest, hides
   * other points on the same square.
   */
  getTypeDirections(posFrom: Pos, map: Habitat, worldMap?: boolean): TypeDirections {
    const directions: TypeDirections = {};
    const urgent = new Set<string>();
    const urgentSquares = new Set<string>();
    const redOrigin = worldMap && plot.redOrigin();
    const redDescent = worldMap && plot.redDescent();
    for (const name of Object.keys(this.types)) {
      const point = this.types[name];
      if (!this.isShown(point)) continue;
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

  /** Builds the arrows and marks for the 5 by 5 squares around the hero. */
  getDisplay(posFrom: Pos, map: Habitat, typeDirections: TypeDirections): CompassDisplay {
    const display: CompassDisplay = {};
    for (let i = -2; i <= 2; i++) display[i] = { [-2]: null, [-1]: null, 0: null, 1: null, 2: null };

    const view = questMarks();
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

  /** Builds the legend of the world map: red quest points first, then other quest points, then the rest. */
  chooseKeys(_posFrom: Pos, typeDirections: TypeDirections, _all?: boolean): CompassKey[] {
    const red: CompassKey[] = [];
    const quest: CompassKey[] = [];
    const rest: CompassKey[] = [];
    const view = questMarks();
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

/**
 * Returns the cell that points towards a distant target. It lies on the edge of the 5 by 5 squares around the hero.
 */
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

/**
 * Marks unexplored squares around the hero: all of them, or every other one if there are many. Returns false if there
 * are none.
 */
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

/**
 * Adds arrows to the nearest unexplored squares outside the 5 by 5 squares around the hero. If there are none within
 * reach, shows `cutscene` instead, but only once.
 */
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
