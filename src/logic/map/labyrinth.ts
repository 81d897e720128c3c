import type { Pos } from "../core/pos";
import { unbuilt } from "../core/result";
import type { Soul } from "../soul/soul";
import { CaveHabitat } from "./cave";
import type { Habitat } from "./habitat";
import type { HabitatOptions } from "./record";

/** The labyrinth: its monster withdraws when the hero comes back after a while, and its thread is its own. */
export class LabyrinthHabitat extends CaveHabitat {
  /** The hero's action count when it last left, 0 when there is nothing to reset. */
  resetLeaveActionCount = 0;

  override init(_type: string, _options?: HabitatOptions): void {
    unbuilt("LabyrinthHabitat.init");
  }

  override activate(): void {
    unbuilt("LabyrinthHabitat.activate");
  }

  override deactivate(_newMap?: Habitat): void {
    unbuilt("LabyrinthHabitat.deactivate");
  }

  getMonster(): Soul | undefined {
    return unbuilt("LabyrinthHabitat.getMonster");
  }

  /** Where the monster can withdraw to: far from the entrance. */
  getTeleportPoints(_range?: number): Pos[] {
    return unbuilt("LabyrinthHabitat.getTeleportPoints");
  }

  override fresh(): boolean {
    return unbuilt("LabyrinthHabitat.fresh");
  }

  override threadBlock(): boolean {
    return unbuilt("LabyrinthHabitat.threadBlock");
  }

  override useThread(): 0 | 1 {
    return unbuilt("LabyrinthHabitat.useThread");
  }
}
