import { AnteroomHabitat } from "../map/anteroom";
import type { Habitat } from "../map/habitat";
import { TempleHabitat } from "../map/temple";
import { DrawnPlan } from "./drawn";
import { Plan } from "./plan";

/** The room in front of the temple. A hero who opens its chest gets no blessing. */
export class AnteroomPlan extends DrawnPlan {
  override init(): Habitat {
    this.layOut([
      "#####", //
      "#&>&#",
      "#n.c#",
      "#&<&#",
      "#####",
    ]);
    this.describeLetters({
      ">": { tile: "stairs_up" },
      c: { tile: "floor", item: "chest", itemStats: { boost: 1 } },
      n: { tile: "floor" },
    });
    return new AnteroomHabitat(this);
  }
}
Plan.kinds.map_anteroom = AnteroomPlan;

export class TemplePlan extends DrawnPlan {
  override init(): Habitat {
    this.layOut([
      "_#####_", //
      "#&@@@&#",
      "#@+n+@#",
      "#@...@#",
      "#@+<+@#",
      "#&@@@&#",
      "_#####_",
    ]);
    this.describeLetters({ n: { tile: "floor", soul: "goddess", questSoul: "temple" } });
    return new TempleHabitat(this);
  }
}
Plan.kinds.map_temple = TemplePlan;
