import { Habitat } from "./habitat";

/** The temple. The escape thread doesn't work here. */
export class TempleHabitat extends Habitat {
  override threadBlock(): boolean {
    return true;
  }
}
