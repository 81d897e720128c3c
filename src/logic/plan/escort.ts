/*
 * Lays out a fixed drawing, gives its letters their tiles, creatures and items, and wraps the
 * result in an `EscortHabitat`. Loading the module registers the class in `Plan.kinds` under
 * `map_escort`.
 */
import type { ItemName } from "../../data/stuff";
import { arrayRand } from "../core/random";
import { EscortHabitat } from "../map/escort";
import type { Habitat } from "../map/habitat";
import { prng } from "../run";
import { DrawnPlan } from "./drawn";
import { Plan } from "./plan";

/** The prince's castle. The small room at its back is closed off by a locked door or a bookshelf. */
export class EscortPlan extends DrawnPlan {
  override init(): Habitat {
    this.layOut([
      ":::::::::",
      ":::::::::",
      ":::###:::",
      ":::#e#:::",
      "::#&d&#::",
      "::#ArC#::",
      "::#EfB#::",
      "::##D##::",
      ":::&<&:::",
      ":::::::::",
      ":::::::::",
    ]);
    // This one draw decides both the barrier `d` and the treasure `e` behind it, so they always
    // match. The second draw happens only behind a door, so the number of draws differs between
    // castles.
    const secret = prng.nextFloat("escort room") > 0.5;
    const treasure = secret ? arrayRand<ItemName>(["coin3", "chest"], false, "escort treasure") : "coin1";
    this.describeLetters({
      e: { tile: "floor", item: treasure },
      d: { tile: secret ? "closed_door" : "bookshelf" },
      A: { tile: "tiles", soul: "escort2", questSoul: "escort" },
      r: { tile: "tiles", decoration: "rug" },
      C: { tile: "tiles", item: "chest" },
      DEf: { tile: "tiles" },
      B: { tile: "bed" },
    });
    this.addWindows();
    return new EscortHabitat(this);
  }
}
Plan.kinds.map_escort = EscortPlan;
