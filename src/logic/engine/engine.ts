import { publish } from "../../globals";
import { note } from "../core/console";
import { EngineReplay, type ReplayResult } from "./replay";

/** Starts a game and applies its inputs. Holds nothing of the game itself: that is the run. */
export class Engine extends EngineReplay {}

/** The server's way in: starts the game that a client submitted. One that can't be started is refused when it runs. */
export function outoutInit(
  engine: Engine,
  subtype: string,
  seed: number,
  numbers: readonly (string | number)[],
): void {
  try {
    engine.init(subtype, seed, numbers, 0, true);
  } catch (failure) {
    note("the start failed", failure);
  }
}

/**
 * Plays the submitted history and compares its end with the claim. Whatever a client sent, it answers. It uses up the
 * start: another history would go on where this one has ended.
 */
export function outoutRun(
  engine: Engine,
  actionHistory: string,
  score: number | string,
  prngCount: number | string,
  time?: number,
): ReplayResult {
  try {
    return engine.runSelf(actionHistory, score, prngCount, time);
  } catch (failure) {
    note("the replay failed", failure);
    return { error: 1 };
  } finally {
    engine.started = false;
  }
}

publish({ Engine, outoutInit, outoutRun });
