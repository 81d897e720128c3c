import { Habitat } from "./habitat";

/** The temple. No thread leads out of it. */
export class TempleHabitat extends Habitat {
  override threadBlock(): boolean {
    return true;
  }
}
