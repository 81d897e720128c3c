import type { Pos } from "../core/pos";
import { type Result, unbuilt } from "../core/result";
import type { Soul } from "../soul/soul";
import { Habitat } from "./habitat";
import type { MoveFlags } from "./move/step";

/** The bedroom in which the story starts. */
export class Story1Habitat extends Habitat {
  override threadBlock(): boolean {
    return true;
  }

  override activate(): void {
    unbuilt("Story1Habitat.activate");
  }

  override move(_mover: Soul, _posDest: Pos, _flags?: MoveFlags): Result {
    return unbuilt("Story1Habitat.move");
  }
}
