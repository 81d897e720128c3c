import type { Pos } from "../core/pos";
import { unbuilt } from "../core/result";
import type { Habitat } from "./habitat";
import { InnHabitat } from "./inn";

/** The inn of story mode: never refilled, and without a bed. */
export class Story2Habitat extends InnHabitat {
  override threadBlock(): boolean {
    return true;
  }

  override tappedOut(): boolean {
    return true;
  }

  override goodsToStorage(): void {}

  override activate(): void {
    unbuilt("Story2Habitat.activate");
  }

  override deactivate(_newMap?: Habitat): void {
    unbuilt("Story2Habitat.deactivate");
  }

  override getTileStatus(_pos: Pos): string | undefined {
    return unbuilt("Story2Habitat.getTileStatus");
  }
}
