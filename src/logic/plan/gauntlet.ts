import { type CreatureName, creatures } from "../../data/creatures";
import type { StatOverrides } from "../../data/stats";
import { hashify, keys } from "../core/helpers";
import { Pos } from "../core/pos";
import { mergeSort } from "../core/random";
import { GauntletHabitat } from "../map/gauntlet";
import type { Habitat } from "../map/habitat";
import type { HabitatOptions } from "../map/record";
import type { QuestOf } from "../quest/sharedFields";
import { player, plot, prng } from "../run";
import { Plan } from "./plan";

/**
 * Number of rows without fighters at the far end of the hall: one for the thrones, one for the king and queen, and an
 * empty one.
 */
const courtRows = 3;

/** The hall of the gauntlet quest. Two groups of fighters that hate each other stand along its walls. */
export class GauntletPlan extends Plan {
  override preGen = true;
  override preSee = true;

  override init(options: HabitatOptions = {}): Habitat {
    const { height } = options.quest as QuestOf<"gauntlet">;
    const end = -height;
    const hall = Array.from({ length: height }, (_, row) => (row % 2 ? "::&...&::" : "::#...#::"));
    this.describeFloorPlan(
      [":::::::::", ":::::::::", "::#####::", ...hall, "::#&#&#::", ":::::::::", ":::::::::"],
      new Pos(4, height + 3),
      undefined,
      player.stat("aquatic") ? "water" : "tiles",
    );
    for (const y of [-1, 0, 1]) this.addDesc(new Pos(end - 1, y), { tile: "window" });

    const [left, right] = this.pickSides();
    this.lineUp(left, right, -1, height);
    this.lineUp(right, left, 1, height);

    this.addDesc(new Pos(end + 1, 0), { tile: "tiles", decoration: "rug" });
    for (const [y, royal] of [
      [-1, "king"],
      [1, "queen"],
    ] as const) {
      this.addDesc(new Pos(end, y), { tile: "tiles", soul: "throne" });
      this.addDesc(new Pos(end + 1, y), { tile: "tiles", soul: royal, questSoul: "gauntlet" });
    }
    return new GauntletHabitat(this);
  }

  /**
   * Chooses the types of fighters for both sides, beginning with the strongest for the hero's level. In each round a
   * side gets at most one type.
   */
  private pickSides(): [left: CreatureName[], right: CreatureName[]] {
    const level = plot.level();
    const fighters = keys(creatures).filter((type) => {
      const row = creatures[type];
      return row.gauntlet && !row.special && !((row.level ?? 0) > level);
    });
    mergeSort(fighters, (a, b) => (creatures[a].level as number) - (creatures[b].level as number));

    const left: CreatureName[] = [];
    const right: CreatureName[] = [];
    // `first` is the number of rounds in which the side that chooses first gets a fighter, and `second` is the same
    // for the other side. They aren't rounded, so 1.2 means two rounds.
    let first = prng.nextFloat("gauntlet quants") * 3;
    let second = prng.nextFloat("gauntlet quants 2") * 3;
    for (; first > 0 || second > 0; first--, second--) {
      const sides = prng.nextFloat("gauntlet order") > 0.5 ? [right, left] : [left, right];
      if (first > 0 && fighters.length) sides[0].push(fighters.pop() as CreatureName);
      if (second > 0 && fighters.length) sides[1].push(fighters.pop() as CreatureName);
    }
    return [left, right];
  }

  /**
   * Places the fighters of one side along its wall, one in each row. If the side has several types of fighters, they
   * alternate.
   */
  private lineUp(side: CreatureName[], enemies: CreatureName[], y: number, height: number): void {
    if (!side.length) return;
    const statOverride: StatOverrides = {
      untameable: 1,
      brainless: 1,
      restless: true,
      aggressive: 1,
      coward: 0,
      forgetful: 0,
      hate: hashify(enemies),
      spawnBlock: 1,
    };
    if (player.stat("aquatic")) Object.assign(statOverride, { waterVision: 1, breathing: 1 });
    for (let row = courtRows; row < height; row++) {
      const soul = side[row % side.length];
      this.addDesc(new Pos(row - height, y), { soul, questSoul: "gauntlet", statOverride });
    }
  }
}
Plan.kinds.map_gauntlet = GauntletPlan;
