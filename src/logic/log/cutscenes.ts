import { atlas } from "../../assets";
import { type Cutkey, cutsceneData } from "../../data/texts/cutsceneData";
import { type CutsceneOverride, type CutsceneRow, sceneFields } from "../../data/texts/rows";
import { logToConsole } from "../core/console";
import { map_farwander, tile_floor, tile_grass, tile_wall, tile_water } from "../core/constants";
import { rowOf } from "../core/names";
import type { BuiltKey } from "../core/texts";
import { player } from "../run";
import { LogEvents } from "./events";

/** Extra text about a thing or a creature: its traits, and an explanation of each. */
interface TraitInfo {
  traits?: string[] | null;
  traitDesc?: Record<string, string[]> | null;
}

/** A cutscene that is ready to be drawn, with the final pictures and their states. */
export interface CutsceneRecord extends TraitInfo {
  text?: string;
  /** Terrain of the backdrop. Null shows a dark backdrop. */
  terrain?: string | null;
  terrainState?: string | null;
  decoration?: string | null;
  fgChar?: string;
  fgState?: string;
  bgChar?: string;
  bgState?: string;
  thought1?: string;
  thought1State?: string;
  thought2?: string;
  thought2State?: string;
  arrow?: boolean;
  type?: string;
  /** True if the cutscene closes by itself. The controller sets this in a visible replay. */
  auto?: boolean;
}

const minor = 1;
const normal = 5;

const fields = [...sceneFields, "speaker"] as const;

/** The fields for pictures of figures. Each is followed by the field for the state in which the figure is drawn. */
const figures = [
  ["fgChar", "fgState"],
  ["bgChar", "bgState"],
  ["thought1", "thought1State"],
  ["thought2", "thought2State"],
] as const;
const pictures = [...figures, ["terrain", "terrainState"]] as const;

/** Holds the next cutscene to show. Only a more urgent cutscene can replace it. */
export abstract class LogCutscenes extends LogEvents {
  setCutkey(cutkey: Cutkey | BuiltKey, override?: CutsceneOverride | null, priority?: number): void {
    if (this.silent) return;
    const cut = rowOf(cutsceneData, cutkey);
    if (cut) this.setCutscene(cut, override, priority);
    else logToConsole("Missing cutkey!", cutkey);
  }

  minorCutkey(cutkey: Cutkey | BuiltKey, override?: CutsceneOverride | null): void {
    this.setCutkey(cutkey, override, minor);
  }

  setCutscene(
    cut?: CutsceneRow | null,
    override?: CutsceneOverride | null,
    priority?: number,
    lore?: TraitInfo,
  ): void {
    if (this.silent) return;
    const urgency = priority || normal;
    if (this.cutscene) {
      if (urgency <= this.cutscenePriority) return;
      logToConsole("OVERWRITING EXISTING CUTSCENE !!");
    }
    this.cutscenePriority = urgency;
    this.cutscene = this.convertCutscene(cut, override, lore);
  }

  minorCutscene(cut: CutsceneRow, override?: CutsceneOverride | null): void {
    this.setCutscene(cut, override, minor);
  }

  /**
   * Fills in a cutscene for the current game. Replaces "hero" and "local" with real pictures, and removes the
   * backdrop if the hero is blind.
   */
  convertCutscene(
    cut?: CutsceneRow | null,
    override?: CutsceneOverride | null,
    { traits, traitDesc }: TraitInfo = {},
  ): CutsceneRecord {
    const { map, tile } = player;
    const row: Record<string, unknown> = {};
    for (const field of fields) row[field] = override?.[field] || cut?.[field];
    const { speaker, ...scene } = row as CutsceneRecord & { speaker?: string };

    const outdoors = map?.type === map_farwander;
    if (scene.terrain === tile_floor && scene.type !== "help" && !outdoors) scene.terrain = tile_wall;
    for (const [figure] of figures) {
      if (scene[figure] === "hero") scene[figure] = player.getImageInternal(true);
    }
    if (speaker && player.subtype === "giant") scene.text = scene.text?.toUpperCase();
    if (scene.terrain === "local") {
      scene.terrain = tile.type === tile_water ? tile_water : outdoors ? tile_grass : tile_wall;
      scene.decoration = tile.getDecoration();
    } else if (scene.decoration === "local") {
      scene.decoration = tile.getDecoration();
    }

    scene.terrainState = map?.tileset();
    const evil = player.isEvilTileset();
    for (const [picture, state] of pictures) {
      const name = scene[picture];
      if (!name) continue;
      const states = atlas[name]?.states;
      if (evil && !map?.isBuilding() && states?.evil) scene[state] = "evil";
      if (name === tile_water) scene[state] = evil ? "evil" : "over";
      // Cutscenes aren't animated, so show the second frame of an animation.
      const frames = states?.[scene[state] ?? ""];
      if (Array.isArray(frames)) scene[state] = frames[1];
    }
    if (player.isBlind() && !override?.seeTerrain) {
      scene.terrain = null;
      scene.terrainState = null;
    }
    return { ...scene, traits, traitDesc };
  }

  /** Returns the next cutscene to show and removes it from the log. */
  consumeCutscene(): CutsceneRecord | undefined {
    const scene = this.cutscene;
    this.cutscene = null;
    this.cutscenePriority = 0;
    return scene ? structuredClone(scene) : undefined;
  }
}
