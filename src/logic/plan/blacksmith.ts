import { BlacksmithHabitat } from "../map/blacksmith";
import type { Habitat } from "../map/habitat";
import { DrawnPlan } from "./drawn";
import { Plan } from "./plan";

export class BlacksmithPlan extends DrawnPlan {
  override init(): Habitat {
    this.layOut([
      "::::::::",
      "::::::::",
      "::#f##::",
      "::#0n#::",
      "::#.1#::",
      "::#&<#::",
      ":::::::::",
      ":::::::::",
    ]);
    this.describeLetters({
      f: { tile: "lit_fireplace" },
      0: { tile: "tiles", soul: "anvil" },
      n: { tile: "floor", soul: "blacksmith", questSoul: "blacksmith" },
      1: { tile: "floor", decoration: "rug" },
    });
    this.addWindows();
    return new BlacksmithHabitat(this);
  }
}
Plan.kinds.map_blacksmith = BlacksmithPlan;
