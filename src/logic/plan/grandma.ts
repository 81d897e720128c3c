/*
 * Builds the floors of grandma's house as plans, each of which ends by adding windows and wrapping
 * itself in its own habitat. The ground floor and the top floor start from a drawing, whose
 * letters and digits then get their contents. The middle floor draws nothing itself. Loading the
 * module also enters the plans into `Plan.kinds` under the names of their maps.
 */
import { GrandmaHabitat } from "../map/grandma";
import type { Habitat } from "../map/habitat";
import { MidFloorHabitat } from "../map/midfloor";
import { TopFloorHabitat } from "../map/topfloor";
import { DrawnPlan } from "./drawn";
import { Plan } from "./plan";

/** The ground floor of grandma's house. */
export class GrandmaPlan extends DrawnPlan {
  override init(): Habitat {
    this.layOut([
      ":::::::::",
      ":::::::::",
      "::###::::",
      "::#S#::::",
      "::&T&::::",
      "::#D###::",
      "::#..0#::",
      "::&A.1&::",
      "::#..2#::",
      "::#&<&#::",
      ":::::::::",
      ":::::::::",
    ]);
    // The stairs `S` lie north of the open door `D`, so they are reached through it. A key such as
    // `012` gives several squares the same contents.
    this.describeLetters({
      S: { tile: "stairs_up" },
      T: { tile: "floor", decoration: "rug" },
      D: { tile: "open_door" },
      A: { tile: "floor", soul: "grandma", questSoul: "grandma" },
      "012": { tile: "floor" },
    });
    this.addWindows();
    return new GrandmaHabitat(this);
  }
}
Plan.kinds.map_grandma = GrandmaPlan;

/** A middle floor of grandma's house. The quest describes its squares before the map is created. */
export class MidFloorPlan extends Plan {
  override preGen = true;

  /**
   * `depth` is stored after `super()` returns, so the constructor of `Plan` can't read it.
   */
  constructor(readonly depth?: number) {
    super();
  }

  override init(): Habitat {
    this.addWindows();
    return new MidFloorHabitat(this, this.depth);
  }
}
Plan.kinds.map_midfloor = MidFloorPlan;

/** The grandson's room on the top floor of grandma's house. */
export class TopFloorPlan extends DrawnPlan {
  override init(): Habitat {
    this.layOut([
      ":::::::::",
      ":::::::::",
      "::##&##::",
      "::#cds#::",
      "::&erJ&::",
      "::#<fb#::",
      "::##&##::",
      ":::::::::",
      ":::::::::",
    ]);
    // The grandson has the same `questSoul` as grandma on the ground floor.
    this.describeLetters({
      c: { tile: "tiles", item: "chest" },
      s: { tile: "bookshelf" },
      r: { tile: "tiles", decoration: "rug", item: "key" },
      J: { tile: "tiles", soul: "grandson", questSoul: "grandma" },
      b: { tile: "bed" },
      def: { tile: "tiles" },
    });
    this.addWindows();
    return new TopFloorHabitat(this);
  }
}
Plan.kinds.map_topfloor = TopFloorPlan;
