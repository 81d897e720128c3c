import type { CutsceneRow } from "../../data/texts/rows";
import type { Pos } from "../core/pos";
import { unbuilt } from "../core/result";
import type { Habitat } from "../map/habitat";
import type { CompassKey } from "../world/compass";
import type { QuadImage } from "../world/tile/images";
import { LogCutscenes } from "./cutscenes";
import type { Log } from "./log";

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
}

/** What stands on one square of the window around the hero. */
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

/** Indexed by row offset, then column offset from the hero, each from -2 to 2. */
export type Snapshot = Record<number, Record<number, TileSnap | undefined>>;

export interface WorldMapSquare {
  image: string;
  tileset: string;
  /** Mirrored: x is the column. */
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

/** Types in view, items then beasts, each with where it was seen. */
export type Sighting = [items: Record<string, Pos>, beasts: Record<string, Pos>];

/** Pictures of the present state, made on demand. */
export abstract class LogViews extends LogCutscenes {
  snapshot(this: Log, skipProps?: boolean): Snapshot {
    return unbuilt("Log.snapshot");
  }

  tileSnap(this: Log, map: Habitat, pos: Pos, skipProps?: boolean): TileSnap | undefined {
    return unbuilt("Log.tileSnap");
  }

  worldMap(this: Log, map: Habitat, centerPos: Pos): WorldMapRecord {
    return unbuilt("Log.worldMap");
  }

  /** What the hero sees within two squares; with markSeen it goes into the hero's seen lists. */
  seeingThings(this: Log, markSeen?: boolean): Sighting {
    return unbuilt("Log.seeingThings");
  }
}
