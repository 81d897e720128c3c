import { type Result, unbuilt } from "../core/result";
import { EngineAutoMove } from "./automove";
import type { Engine } from "./engine";

/**
 * What has just happened after an input. "teleport" and "world" come once for each engine call
 * that changed something, so that a guest can show each by itself before the rest goes on.
 */
export type Stage = "teleport" | "extra" | "world" | "auto" | "scene" | "seen";

/** The world's turn, and the one order of all that follows an input. */
export abstract class EngineTurn extends EngineAutoMove {
  /** One turn of the world. True when it must take another. */
  moveWorld(this: Engine): true | undefined {
    return unbuilt("Engine.moveWorld");
  }

  /**
   * All that follows an input that answered `result`: teleport, follow-ups, the world's turns,
   * automatic moves, quest scenes. Live play animates at each stage; a replay drains it.
   */
  // biome-ignore lint/correctness/useYield: a shell
  *follow(this: Engine, _result: Result): Generator<Stage, void> {
    unbuilt("Engine.follow");
  }
}
