import type { CutsceneOverride, CutsceneRow } from "../../data/texts/rows";
import { unbuilt } from "../core/result";
import type { Log } from "./log";
import { LogStatus } from "./status";

/** A cutscene as the panel draws it: every figure, state and backdrop settled. */
export interface CutsceneRecord {
  text?: string;
  /** Null shows a dark backdrop. */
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
  traits?: string[] | null;
  traitDesc?: Record<string, string[]> | null;
  /** Set by the controller in a visible replay: the panel closes by itself. */
  auto?: boolean;
}

/** The one pending cutscene, replaced only by a more urgent one. */
export abstract class LogCutscenes extends LogStatus {
  setCutkey(this: Log, cutkey: string, override?: CutsceneOverride | null, priority?: number): void {
    unbuilt("Log.setCutkey");
  }

  minorCutkey(this: Log, cutkey: string, override?: CutsceneOverride | null): void {
    unbuilt("Log.minorCutkey");
  }

  setCutscene(
    this: Log,
    cut?: CutsceneRow | null,
    override?: CutsceneOverride | null,
    traits?: string[] | null,
    traitDesc?: Record<string, string[]> | null,
    priority?: number,
  ): void {
    unbuilt("Log.setCutscene");
  }

  minorCutscene(this: Log, cut: CutsceneRow, override?: CutsceneOverride | null): void {
    unbuilt("Log.minorCutscene");
  }

  convertCutscene(
    this: Log,
    cut?: CutsceneRow | null,
    override?: CutsceneOverride | null,
    traits?: string[] | null,
    traitDesc?: Record<string, string[]> | null,
  ): CutsceneRecord {
    return unbuilt("Log.convertCutscene");
  }

  /** Hands over the pending cutscene; nothing is pending afterwards. */
  consumeCutscene(this: Log): CutsceneRecord | undefined {
    return unbuilt("Log.consumeCutscene");
  }
}
