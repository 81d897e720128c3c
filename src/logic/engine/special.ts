import { type Result, unbuilt } from "../core/result";
import type { Engine } from "./engine";
import { EngineStart } from "./start";

/** What some heroes can do besides moving and using things. `hold` only asks for help and answers 0. */
export abstract class EngineSpecial extends EngineStart {
  /** The special action: the first power that the hero has now. */
  doSpecial(this: Engine, _hold?: boolean): Result {
    return unbuilt("Engine.doSpecial");
  }

  arcane(this: Engine, _hold?: boolean): Result {
    return unbuilt("Engine.arcane");
  }

  waterMagic(this: Engine, _hold?: boolean): Result {
    return unbuilt("Engine.waterMagic");
  }

  smokeBomb(this: Engine, _hold?: boolean): Result {
    return unbuilt("Engine.smokeBomb");
  }

  bearForm(this: Engine, _hold?: boolean): Result {
    return unbuilt("Engine.bearForm");
  }

  unbear(this: Engine, _hold?: boolean): Result {
    return unbuilt("Engine.unbear");
  }

  batForm(this: Engine, _hold?: boolean): Result {
    return unbuilt("Engine.batForm");
  }

  unbat(this: Engine, _hold?: boolean): Result {
    return unbuilt("Engine.unbat");
  }

  sing(this: Engine, _hold?: boolean): Result {
    return unbuilt("Engine.sing");
  }

  spellbook(this: Engine, _hold?: boolean): Result {
    return unbuilt("Engine.spellbook");
  }

  cauldron(this: Engine, _hold?: boolean): Result {
    return unbuilt("Engine.cauldron");
  }

  pray(this: Engine, _hold?: boolean): Result {
    return unbuilt("Engine.pray");
  }

  switchOffhand(this: Engine, _hold?: boolean): Result {
    return unbuilt("Engine.switchOffhand");
  }

  rest(this: Engine, _hold?: boolean): Result {
    return unbuilt("Engine.rest");
  }
}
