import { publish } from "../../globals";
import { logToConsole } from "../core/console";
import { EngineReplay, type ReplayResult } from "./replay";

/**
 * Runs a game: starts it, applies the player's inputs, and lets all other souls take their turns. Each base class in
 * this folder adds one part. Most of the game's state is in `run.ts`.
 */
export class Engine extends EngineReplay {}

/** Starts a game that a client has sent to the server. If the game can't be started, `outoutRun` rejects it. */
export function outoutInit(
  engine: Engine,
  subtype: string,
  seed: number,
  numbers: readonly (string | number)[],
): void {
  try {
    engine.init(subtype, seed, numbers, 0, true);
  } catch (failure) {
    logToConsole("the start failed", failure);
  }
}

/**
 * Replays the inputs that a client has sent and compares the result with the client's claims. It never throws,
 * whatever the client sends. Call `outoutInit` again before the next run.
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
    logToConsole("the replay failed", failure);
    return { error: 1 };
  } finally {
    engine.started = false;
  }
}

publish({ Engine, outoutInit, outoutRun });
