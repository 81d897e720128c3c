/*
 * Builds a library in one of two layouts, which differ in where the prize room behind the closed
 * door is. `init` draws the layout, then the scrolls for the shelves, then the prize, and finally
 * adds the librarian, posters and windows. The order of the draws matters, because they share one
 * stream of random numbers.
 */
import type { ItemName } from "../../data/stuff";
import { arrayRand } from "../core/random";
import type { Habitat } from "../map/habitat";
import { categoryItems, LibraryHabitat } from "../map/library";
import { player, plot, prng } from "../run";
import { Plan } from "./plan";
import { VendorPlan } from "./vendor";

const northRoom = [
  ":::::::::",
  ":::::::::",
  "::####:::",
  "::#eb#:::",
  "::##d&#::",
  "::#C12#::",
  "::#~B!#::",
  "::#Ar#:::",
  "::#&<&:::",
  ":::::::::",
  ":::::::::",
];

const eastRoom = [
  "::::::::::",
  "::::::::::",
  "::####::::",
  "::#ea&#:::",
  "::#C12#:::",
  "::#~B!##::",
  "::#Ardb#::",
  "::#&<&##::",
  "::::::::::",
  "::::::::::",
];

/** A library with two shelves of scrolls and a prize room. */
export class LibraryPlan extends VendorPlan {
  override init(): Habitat {
    // This random number isn't used, because there is always a prize room. It is part of the rules, so removing it
    // needs a new `global_version`.
    prng.nextFloat("library room");
    this.layOut(prng.nextFloat("library layout") > 0.5 ? northRoom : eastRoom);

    const level = plot.level();
    // At level 6 the two limits are 6 and 2. Up to level 4 the second one is 0 or less.
    const scrolls = categoryItems("scroll", level, level - 4);
    for (const shelf of "12") {
      // If there is no scroll to choose, null becomes undefined and the shelf stays empty.
      const item = arrayRand(scrolls, true, "library scroll") ?? undefined;
      this.describeLetters({ [shelf]: { tile: "tiles", item, tileStatOverride: { scrollTile: true } } });
    }
    // Thanks to `coin3`, there is something to choose even if `scrolls` is empty.
    const prize = arrayRand<ItemName>([...scrolls, "coin3"], false, "library prize");

    this.describeLetters({
      A: {
        tile: "sign",
        text: "1 coin to enter. 2 for a branch library card. Talk to the librarian.",
      },
      B: { tile: "floor" },
      C: { tile: "tiles" },
      r: { tile: "floor", decoration: "rug" },
      ae: { tile: "bookshelf" },
      d: { tile: "closed_door" },
      b: { tile: "floor", item: prize },
    });
    // This adds to the floor described above for `B`. A terrifying hero finds the square without a
    // librarian.
    if (!player.stat("terrifying")) this.describeLetters({ B: { soul: "librarian" } });
    this.hangPosters("~!");
    this.addWindows();
    return new LibraryHabitat(this);
  }
}
Plan.kinds.map_library = LibraryPlan;
