import type { Habitat } from "../map/habitat";
import { PotionHabitat } from "../map/potion";
import { DrawnPlan } from "./drawn";
import { Plan } from "./plan";

export class PotionPlan extends DrawnPlan {
  override init(): Habitat {
    this.layOut([
      "::::::::",
      "::::::::",
      "::#&&#::",
      "::&n0&::",
      "::#.1#::",
      "::#<##::",
      ":::::::::",
      ":::::::::",
    ]);
    this.describeLetters({
      n: { tile: "floor", soul: "potion", questSoul: "potion" },
      0: { tile: "floor", soul: "cauldron" },
      1: { tile: "floor" },
    });
    return new PotionHabitat(this);
  }
}
Plan.kinds.map_potion = PotionPlan;
