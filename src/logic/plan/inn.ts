import type { CreatureName } from "../../data/creatures";
import type { StatOverrides } from "../../data/stats";
import type { ItemName } from "../../data/stuff";
import { hasKey } from "../core/names";
import type { Pos } from "../core/pos";
import { arrayRand, shuffle } from "../core/random";
import type { Habitat } from "../map/habitat";
import { InnHabitat } from "../map/inn";
import { player, plot, prng } from "../run";
import { Plan } from "./plan";
import { VendorPlan } from "./vendor";

/** Floor plans of the inn. They differ only in where the two side rooms, O and P, are. */
const drawings = [
  [
    ":::::::::::::::",
    ":::::::::::::::",
    "::::::#######::",
    "::::::#2B3#P#::",
    "::::##&ka#&p#::",
    "::###1#cde#X#::",
    "::#Oo..fAgbY#::",
    "::###C~hij$Z#::",
    "::::##&!<%&##::",
    ":::::::::::::::",
    ":::::::::::::::",
  ],
  [
    ":::::::::::::::",
    ":::::::::::::::",
    ":::::###:::::::",
    ":::::#O#:::::::",
    "::::##o##::::::",
    "::::#2B3#::::::",
    "::##&ka#&##::::",
    "::#1#cde#X###::",
    "::#..fAgbYpP#::",
    "::#C~hij$Z###::",
    "::##&!<%&##::::",
    ":::::::::::::::",
    ":::::::::::::::",
  ],
  [
    ":::::::::::::::::",
    ":::::::::::::::::",
    "::::::#####::::::",
    "::::::#2B3#::::::",
    "::::##&ka#&##::::",
    "::###1#cde#X#::::",
    "::#Oo..fAgbY###::",
    "::###C~hij$ZpP#::",
    "::::##&!<%&####::",
    ":::::::::::::::::",
    ":::::::::::::::::",
  ],
  [
    ":::::::::::::",
    ":::::::::::::",
    ":::::###:::::",
    ":::::#O#:::::",
    "::::##o####::",
    "::::#2B3#P#::",
    "::##&ka#&p#::",
    "::#1#cde#X#::",
    "::#..fAgbY#::",
    "::#C~hij$Z#::",
    "::##&!<%&##::",
    ":::::::::::::",
    ":::::::::::::",
  ],
  [
    ":::::::::::::::",
    ":::::::::::::::",
    "::#######::::::",
    "::#O#2B3#::::::",
    "::#o&ka#&##::::",
    "::#1#cde#X###::",
    "::#..fAgbYpP#::",
    "::#C~hij$Z###::",
    "::##&!<%&##::::",
    ":::::::::::::::",
    ":::::::::::::::",
  ],
  [
    ":::::::::::::::",
    ":::::::::::::::",
    "::#######::::::",
    "::#O#2B3#::::::",
    "::#o&ka#&##::::",
    "::#1#cde#X#::::",
    "::#..fAgbY###::",
    "::#C~hij$ZpP#::",
    "::##&!<%&####::",
    ":::::::::::::::",
    ":::::::::::::::",
  ],
];

/** Animals that may stay at the inn: the letters of the squares on which each can stand, and its stats. */
const animalPlaces = {
  dog: ["acdefghij", { independent: 1, tame: 1, aggressive: 0, guard: 1 }],
  bird: ["abeghij", { aggressive: 0 }],
  frog: ["B", { immobile: 1 }],
  chicken: ["abcdefghij", { independent: 1, tame: 1 }],
} satisfies Partial<Record<CreatureName, [letters: string, manners: StatOverrides]>>;

/** An inn with a bed, bread, two side rooms, horses for sale and other animals. */
export class InnPlan extends VendorPlan {
  override buySlots = 1;
  override storeSlots = 2;
  override buy: Pos[] = [];
  override store: Pos[] = [];
  override horses: Pos[] = [];

  override init(): Habitat {
    this.layOut(arrayRand(drawings, false, "inn layout"));
    const feared = !!player.stat("terrifying");
    // Index of the only horse that isn't tied up, or -1 if all are. The random numbers are used even if the hero is
    // terrifying and all horses are loose.
    const loose = prng.nextFloat("inn horse") > 0.5 ? Math.floor(3 * prng.nextFloat("inn horse number")) : -1;
    this.furnishInn({ inactive: 1, untameable: 1, saykey: "cowMoo" }, (stall) => {
      if (feared) return undefined;
      return { wander: 0, showTileStatus: 1, ...(stall !== loose && { inactive: 1 }) };
    });
    if (!feared) this.describeLetters({ A: { soul: "innkeeper" } });
    this.hangPosters("~!%$");

    const prize = () => arrayRand<ItemName>(["chest", "coin3"], false, "inn prize");
    this.describeLetters({
      B: { tile: "bed" },
      op: { tile: "closed_door" },
      O: { tile: "floor", item: prize() },
    });
    this.describeLetters({ P: { tile: "floor", item: prize(), itemStats: { boost: 1 } } });
    this.inviteAnimals();
    this.addWindows();
    return new InnHabitat(this);
  }

  /**
   * Adds what every inn has: the hall, the shelf with bread, the storeroom, the cow, and the horses in their stalls.
   */
  protected furnishInn(cow: StatOverrides, horse: (stall: number) => StatOverrides | undefined): void {
    this.describeLetters({
      Acdefghj: { tile: "tiles" },
      i: { tile: "tiles", decoration: "rug" },
      a: { tile: "open_door" },
      b: { tile: "floor" },
      k: { tile: "lit_fireplace" },
      1: { tile: "floor", item: "bread" },
      "23": { tile: "tiles" },
      C: { tile: "floor", decoration: "hay", soul: "cow", statOverride: cow },
    });
    this.horses = this.letterPositions("XYZ");
    this.horses.forEach((pos, stall) => {
      this.addDesc(pos, { tile: "floor", decoration: "hay", soul: "horse", statOverride: horse(stall) });
    });
    this.markSlots("1", "23");
  }

  /** May add animals to the inn. This is likelier if the hero is a jester. */
  private inviteAnimals(): void {
    if (!player.stat("jester") && plot.grabBag("inn_vignette", 3) === 1) return;
    const scene = arrayRand(["cat", "dog", "frog", "bird", "chicken", "pig"], false, "inn vignette");
    if (scene === "cat") this.catAndRat();
    else if (hasKey(animalPlaces, scene)) {
      const [letters, manners] = animalPlaces[scene];
      this.seat([...letters], scene, manners);
    }
  }

  /** Adds a cat, and perhaps a rat that it can hunt. */
  private catAndRat(): void {
    const holes = shuffle([..."adegij"], "inn rat");
    if (prng.nextFloat("inn rat") > 0.5) {
      const hidden = prng.nextFloat("inn rat hidden") > 0.5;
      this.seat(holes.splice(-1), "rat", hidden ? { hidden: 1 } : {});
    }
    const seats = shuffle([...holes, "c", "f", "h"], "inn cat");
    this.seat(seats.slice(-1), "cat", { independent: 1, tame: 1, aggressive: 0 });
  }

  /** Puts an animal on a square with one of these letters. Uses a random number even if there is only one letter. */
  private seat(letters: string[], soul: CreatureName, statOverride: StatOverrides): void {
    const letter = arrayRand(letters, false, `inn ${soul}`);
    this.describeLetters({ [letter]: { soul, statOverride } });
  }
}
Plan.kinds.map_inn = InnPlan;
