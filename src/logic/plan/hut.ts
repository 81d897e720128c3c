import type { Pos } from "../core/pos";
import { unbuilt } from "../core/result";
import type { Habitat } from "../map/habitat";
import type { HabitatOptions } from "../map/record";
import { Plan } from "./plan";
import { StepGenPlan } from "./stepgen";

/** A small grown hut and who lives in it. */
export class HutPlan extends StepGenPlan {
  override preGen = true;

  override init(_options: HabitatOptions = {}): Habitat {
    return unbuilt("HutPlan.init");
  }

  /** Builds a secret room through `doorPos` into `innerPos` when `hutPos` is a floor cell of the hut. */
  trySecretRoom(_hutPos: Pos, _doorPos: Pos, _innerPos: Pos): true | undefined {
    return unbuilt("HutPlan.trySecretRoom");
  }
}
Plan.kinds.map_hut = HutPlan;
