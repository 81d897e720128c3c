import { unbuilt } from "../core/result";
import type { Engine } from "./engine";

/** How a game begins. The order of these steps is part of every stored history. */
export abstract class EngineStart {
  /** The action count at which a slow hero last gave the world its second turn. */
  slowActionCount?: number;

  /** Starts a game. The play mode and the story flag stand in the globals before. */
  init(
    this: Engine,
    _heroSubtype: string,
    _seed: number,
    _numbers: number[],
    _gender?: boolean | number,
    _replayOnly?: boolean,
  ): void {
    unbuilt("Engine.init");
  }

  initNonStory(this: Engine, _heroSubtype: string): void {
    unbuilt("Engine.initNonStory");
  }

  initStory(this: Engine): void {
    unbuilt("Engine.initStory");
  }
}
