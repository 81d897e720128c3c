import type { Result } from "../core/result";
import { unbuilt } from "../core/result";
import { Beast } from "./beast";
import { Soul } from "./soul";

/** The monster of the maze: it walks toward the hero along a shortest path. */
export class LabyrinthSoul extends Beast {
  override ai(): Result | undefined {
    return unbuilt("LabyrinthSoul.ai");
  }
}

Soul.dynamicSouls.LabyrinthSoul = LabyrinthSoul;
