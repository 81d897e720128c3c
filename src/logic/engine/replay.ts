import { type Result, unbuilt } from "../core/result";
import type { EndRecord } from "../soul/hero";
import type { Engine } from "./engine";
import { EngineTurn } from "./turn";

/** What came of a replay: 0 accepted, with the game's record, or 1 rejected. */
export type ReplayResult = { error: 1 } | { error: 0; data: EndRecord };

/** Whole histories: replay, score, verification. */
export abstract class EngineReplay extends EngineTurn {
  /** Applies one code of the history. */
  applyCode(this: Engine, _code: string): Result {
    return unbuilt("Engine.applyCode");
  }

  /** Replays a history and compares its end with what the client claims. */
  runSelf(
    this: Engine,
    _actionHistory: string,
    _score?: number | string,
    _prngCount?: number | string,
    _time?: number,
  ): ReplayResult {
    return unbuilt("Engine.runSelf");
  }

  /** The score so far. `blockLog` keeps its breakdown off the console. */
  score(_blockLog?: boolean): number {
    return unbuilt("Engine.score");
  }
}
