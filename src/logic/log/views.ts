import { atlas } from "../../assets";
import type { ItemName } from "../../data/stuff";
import type { CutsceneRow } from "../../data/texts/rows";
import type { Pos } from "../core/pos";
import type { Habitat } from "../map/habitat";
import { player } from "../run";
import type { CompassKey } from "../world/compass";
import type { Tile } from "../world/tile";
import type { QuadImage } from "../world/tile/images";
import { LogCutscenes } from "./cutscenes";
import { onCloud, rippleState, stateOf } from "./events";
import type { SoulTutorial } from "./log";

export interface SoulSnap {
  name: string;
  state?: string | null;
  hidden: boolean;
  unique: number;
  framerate: number;
  frameloop: boolean;
  alpha: number;
}

export interface PropSnap {
  name: string;
  state: string;
  unique: string;
  framerate: number;
  frameloop: boolean;
  alpha: number;
}

/** Everything that is visible on one square near the hero. */
export interface TileSnap {
  mapId: number;
  pos: Pos;
  framerate: number;
  frameloop: boolean;
  terrain_N: string | QuadImage;
  terrain_E: string | QuadImage;
  terrain_S: string | QuadImage;
  terrain_W: string | QuadImage;
  state: string;
  decoration?: string | null;
  alpha?: number;
  trap?: { name: string; hidden: boolean; alpha: number };
  soul?: SoulSnap;
  soulprop_low?: PropSnap;
  soulprop_high?: PropSnap;
  item?: { name: string; unique: number };
  big_item?: { name: string; unique: number };
}

/** The squares around the hero by row offset and then column offset, each from -2 to 2. */
export type Snapshot = Record<number, Record<number, TileSnap | undefined>>;

export interface WorldMapSquare {
  image: string;
  tileset: string;
  /** Position with rows and columns swapped, so `x` is the column. */
  pos: Pos;
  visible: boolean;
  tileTutorial: CutsceneRow;
  traits?: string[] | null;
  traitDesc?: Record<string, string[]> | null;
}

export interface WorldMapRecord {
  data: WorldMapSquare[];
  edges: { xMin: number; xMax: number; yMin: number; yMax: number };
  centerPos: Pos;
  heroImage: string;
  heroState?: string | null;
  compassKeys: CompassKey[];
}

/** Types of items and beasts in view, each with its position. */
export type Sighting = [items: Partial<Record<ItemName, Pos>>, beasts: Record<string, Pos>];

/** Creates views of the current game for the page, such as the squares around the hero and the world map. */
export abstract class LogViews extends LogCutscenes {
  /** Returns the help for a square of the world map. */
  protected abstract squareTutorial(tile: Tile): SoulTutorial;

  snapshot(skipProps?: boolean): Snapshot {
    const window: Snapshot = {};
    for (let x = -2; x <= 2; x++) {
      window[x] = {};
      for (let y = -2; y <= 2; y++) {
        window[x][y] = this.tileSnap(player.map, player.pos.newOffset(x, y), skipProps);
      }
    }
    return window;
  }

  tileSnap(map: Habitat, pos: Pos, skipProps?: boolean): TileSnap | undefined {
    const tile = map.getTile(pos);
    if (!tile?.visible) return undefined;
    const whole = this.singlesTileset() ? tile.getImage() : undefined;
    const snap: TileSnap = {
      mapId: map.id,
      pos,
      framerate: 8,
      frameloop: true,
      terrain_N: whole ?? tile.getQuadImage("N"),
      terrain_E: whole ?? tile.getQuadImage("E"),
      terrain_S: whole ?? tile.getQuadImage("S"),
      terrain_W: whole ?? tile.getQuadImage("W"),
      state: tile.tileset(),
      decoration: tile.getDecoration(),
    };
    if (tile.isDim()) snap.alpha = 0.5;
    const { trap } = tile;
    if (trap?.canSee(player)) {
      snap.trap = { name: trap.type, hidden: !trap.visible, alpha: trap.getAlpha(player) };
    }
    const soul = tile.getSoul();
    if (soul && player.canSee(soul)) {
      snap.soul = {
        name: soul.getImage(),
        state: stateOf(soul),
        hidden: soul.getHidden(tile),
        unique: soul.id,
        framerate: soul.getFramerate(),
        frameloop: soul.getFrameloop(),
        alpha: soul.getAlpha(),
      };
      if (soul.isHero() && !skipProps) Object.assign(snap, heroProps(map));
    }
    const item = tile.getItem();
    if (item) snap[item.getLayer()] = { name: item.getImage(), unique: item.id };
    return snap;
  }

  /**
   * Returns all squares that the hero has seen or that the compass marks. Rows and columns are swapped, as the world
   * map needs them.
   */
  worldMap(map: Habitat, centerPos: Pos): WorldMapRecord {
    const { compass } = map;
    const compassKeys = compass.chooseKeys(
      player.pos,
      compass.getTypeDirections(player.pos, player.map, true),
      true,
    );
    const marked = new Set(compassKeys.flatMap((key) => key[4].map(String)));
    // Start at the origin, where the entrance is, so that the map always shows the entrance.
    const edges = { xMin: 0, xMax: 0, yMin: 0, yMax: 0 };
    const data: WorldMapSquare[] = [];
    for (const at of map.getAllPos()) {
      const tile = map.getTile(at);
      if (!tile || (!tile.visible && !marked.has(String(at)))) continue;
      const pos = at.newMirror();
      edges.xMin = Math.min(edges.xMin, pos.x);
      edges.xMax = Math.max(edges.xMax, pos.x);
      edges.yMin = Math.min(edges.yMin, pos.y);
      edges.yMax = Math.max(edges.yMax, pos.y);
      const { cutscene, traits, traitDesc } = this.squareTutorial(tile);
      const image = tile.getImage(false, true);
      const state = tile.tileset();
      const frames = atlas[image]?.states[state];
      data.push({
        image,
        tileset: Array.isArray(frames) ? frames[0] : state,
        pos,
        visible: tile.visible,
        tileTutorial: cutscene,
        traits,
        traitDesc,
      });
    }
    return {
      data,
      edges,
      centerPos: centerPos.newMirror(),
      heroImage: player.getImageInternal(true),
      heroState: stateOf(player),
      compassKeys,
    };
  }

  /**
   * Returns the items and beasts within two squares of the hero. With `markSeen`, the hero also remembers their
   * types. While the log is silent, the result is empty.
   */
  seeingThings(markSeen?: boolean): Sighting {
    const items: Sighting[0] = {};
    const beasts: Record<string, Pos> = {};
    if (player.hallucinate) return [items, beasts];
    for (const tile of player.map.getAdjacentTiles(player.pos, true, 2, true)) {
      if (!tile.visible) continue;
      const { pos } = tile;
      const item = tile.getItem();
      if (item && !item.stat("noPickup") && !item.stat("noAward") && item.isIdentified()) {
        if (markSeen) player.markItemSeen(item.type);
        if (!this.silent) items[item.type] = pos;
      }
      const soul = tile.getSoul();
      if (!soul || soul.isHero() || soul.isNpc() || soul.stat("special") || soul.stat("inert")) continue;
      if (!player.canSee(soul)) continue;
      if (markSeen) player.markBeastSeen(soul.type);
      if (!this.silent) beasts[soul.type] = pos;
    }
    return [items, beasts];
  }
}

/**
 * Returns the cloud under a flying hero or the ripples around a wading one, in two parts: one behind the hero and one
 * in front.
 */
function heroProps(map: Habitat): Pick<TileSnap, "soulprop_low" | "soulprop_high"> {
  if (player.drowning()) return {};
  const cloud = onCloud();
  if (!cloud && !player.peekUnderwater()) return {};
  const name = cloud ? "cloud" : "half_water";
  const state = cloud ? "south_fly" : rippleState(map);
  // Use the hero's transparency, as the hero's render events do. Otherwise the picture would flicker.
  const look = { state, framerate: player.getPropFramerate(), frameloop: true, alpha: player.getAlpha() };
  return {
    soulprop_low: { ...look, name: `${name}_bottom`, unique: "sp_low" },
    soulprop_high: { ...look, name: `${name}_top`, unique: "sp_high" },
  };
}
