import { CaveHabitat } from "./cave";

/** The whale's belly. No thread leads out of it. */
export class WhaleHabitat extends CaveHabitat {
  override threadBlock(): boolean {
    return true;
  }
}
