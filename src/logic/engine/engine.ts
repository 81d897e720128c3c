import { publish } from "../../globals";
import { EngineReplay, type ReplayResult } from "./replay";

/** Starts a game and applies its inputs. Holds nothing of the game itself: that is the run. */
export class Engine extends EngineReplay {}

/** The server's way in: starts the game that a client submitted. */
export function outoutInit(engine: Engine, subtype: string, seed: number, numbers: number[]): void {
  engine.init(subtype, seed, numbers, 0, true);
}

/** Plays the submitted history and compares its end with the claim. */
export function outoutRun(
  engine: Engine,
  actionHistory: string,
  score: number | string,
  prngCount: number | string,
  time?: number,
): ReplayResult {
  return engine.runSelf(actionHistory, score, prngCount, time);
}

publish({ Engine, outoutInit, outoutRun });
