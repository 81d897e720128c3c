import { unbuilt } from "../core/result";
import type { Engine } from "./engine";
import { EngineInput } from "./input";

/** A move that the hero makes by itself: nothing when the rule doesn't apply. */
export type AutoMove = 1 | 2 | undefined;

/** Moves that heroes make of their own accord, and the end of games that last too long. */
export abstract class EngineAutoMove extends EngineInput {
  /** The first rule that applies, after an input and after each such move. */
  autoMove(this: Engine): AutoMove {
    return unbuilt("Engine.autoMove");
  }

  fall(this: Engine): AutoMove {
    return unbuilt("Engine.fall");
  }

  steedMove(this: Engine): AutoMove {
    return unbuilt("Engine.steedMove");
  }

  steedEat(this: Engine): AutoMove {
    return unbuilt("Engine.steedEat");
  }

  mushroomBerserk(this: Engine): AutoMove {
    return unbuilt("Engine.mushroomBerserk");
  }

  eatsFoodMove(this: Engine): AutoMove {
    return unbuilt("Engine.eatsFoodMove");
  }

  greedyMove(this: Engine): AutoMove {
    return unbuilt("Engine.greedyMove");
  }

  suddenDeath(): AutoMove {
    return unbuilt("Engine.suddenDeath");
  }
}
