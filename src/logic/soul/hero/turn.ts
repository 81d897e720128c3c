import { unbuilt } from "../../core/result";
import type { Hero } from "../hero";
import { HeroLooks } from "./looks";

/** The hero's own turn, and the clocks that run with it. */
export abstract class HeroTurn extends HeroLooks {
  override tick(this: Hero): boolean | undefined {
    return unbuilt("HeroTurn.tick");
  }
  postQuestTickEvents(this: Hero): void {
    unbuilt("HeroTurn.postQuestTickEvents");
  }
  postQuestActive(this: Hero): boolean {
    return unbuilt("HeroTurn.postQuestActive");
  }
  lateGameRestore(this: Hero): true | undefined {
    return unbuilt("HeroTurn.lateGameRestore");
  }
  doMirrorAdmire(this: Hero): boolean {
    return unbuilt("HeroTurn.doMirrorAdmire");
  }
}
