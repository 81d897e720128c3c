import { unbuilt } from "../core/result";
import { LogEvents } from "./events";
import type { Log } from "./log";

/** What the status bar shows of the hero. */
export interface HealthUpdate {
  health: number;
  extrahealth: number;
  desert: number;
  air: number;
  /** The hero's own record, which changes in place while the poison lasts. */
  poison: { turn: number; count: number } | null;
  steed: string | null;
  blind: number;
  confused: number;
  hallucinate: number;
  enraged: number;
  flying: boolean;
  sink: boolean;
  attack: number;
  defense: number;
  pierce: number;
  questStatus?: string | null;
  sins: number;
  protect: number;
  hpMax: number;
  miscMeter?: { type: string; value: number } | null;
  helphelp: boolean;
  special?: string | null;
  blessing: number | false;
}

/** The numbers of a held soul, item or terrain, shown in the status bar for the moment. */
export interface SoulStatus {
  health?: number | null;
  hpMax?: number | null;
  attack?: number | null;
  defense?: number | null;
  pierce?: number | null;
  flying?: boolean | number;
  air?: number;
}

/** The hero's status record, made only when something changed. */
export abstract class LogStatus extends LogEvents {
  getHealthUpdate(this: Log, force?: boolean): HealthUpdate | null {
    return unbuilt("Log.getHealthUpdate");
  }

  /** Icon of the special action that is open to the hero. */
  getSpecial(this: Log): string | null | undefined {
    return unbuilt("Log.getSpecial");
  }
}
