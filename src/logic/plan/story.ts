import type { Habitat } from "../map/habitat";
import { Story1Habitat } from "../map/story1";
import { Story2Habitat } from "../map/story2";
import { DrawnPlan } from "./drawn";
import { InnPlan } from "./inn";
import { Plan } from "./plan";

/** The bedroom in which story mode begins. The hero wakes up in the bed, which is the map's origin. */
export class Story1Plan extends DrawnPlan {
  override preSee = true;

  override init(): Habitat {
    this.layOut(
      [
        ":::::::::",
        ":::::::::",
        "::#####::",
        "::#B.C#::",
        "::#.A.#::",
        "::#D.>#::",
        "::#####::",
        ":::::::::",
        ":::::::::",
      ],
      "B",
    );
    this.describeLetters({
      A: { tile: "floor", decoration: "rug" },
      B: { tile: "floor" },
      C: { tile: "floor", item: "chest" },
      D: { tile: "sign", text: "Press + hold anything for help. Good luck!" },
      ">": { tile: "stairs_down" },
    });
    this.addWindows();
    return new Story1Habitat(this);
  }
}
Plan.kinds.map_story1 = Story1Plan;

/** The inn below the bedroom. It has a room with weapons and an aggressive cat, but no bed. */
export class Story2Plan extends InnPlan {
  override preSee = true;

  override init(): Habitat {
    this.layOut(
      [
        ":::::::::::::::",
        ":::::::::::::::",
        "::::::#####::::",
        "::::::#2.3#::::",
        "::####&ka#&##::",
        "::#M#1#cde#X#::",
        "::#No..fAgbY#::",
        "::#O#C#hij#Z#::",
        "::####&#>#&##::",
        ":::::::::::::::",
        ":::::::::::::::",
      ],
      ">",
    );
    this.furnishInn({ inactive: 1, saykey: "cowMoo" }, () => ({ wander: 0, showTileStatus: 1 }));
    this.describeLetters({
      A: { soul: "innkeeper" },
      f: { soul: "cat", statOverride: { beg: 1, gentle: 0.5, hate: { innkeeper: 1 } } },
      ">o": { tile: "closed_door" },
      M: { tile: "tiles", item: "spear" },
      N: { tile: "tiles", item: "axe" },
      O: { tile: "tiles", item: "bow" },
    });
    this.addWindows();
    return new Story2Habitat(this);
  }
}
Plan.kinds.map_story2 = Story2Plan;
