import { CaveHabitat } from "./cave";

/** The whale's belly. The escape thread doesn't work here. */
export class WhaleHabitat extends CaveHabitat {
  override threadBlock(): boolean {
    return true;
  }
}
