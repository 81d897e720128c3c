import { type CreatureName, creatures } from "../../data/creatures";
import { colour_red } from "../core/constants";
import { aquaticSoul } from "../core/habits";
import { xnor } from "../core/helpers";
import { coinPile } from "../core/names";
import type { Pos } from "../core/pos";
import { arrayRand, deterministicSort, shuffle } from "../core/random";
import type { Habitat } from "../map/habitat";
import { RatsHabitat } from "../map/rats";
import type { HabitatOptions } from "../map/record";
import type { Quest } from "../quest/quest";
import type { QuestOf } from "../quest/sharedFields";
import { player, plot, prng } from "../run";
import { DungeonPlan } from "./dungeon";
import { Plan } from "./plan";

/** The building of the rats quest, full of vermin, usually with a water tank at its side. */
export class RatsPlan extends DungeonPlan {
  override init(options: HabitatOptions = {}): Habitat {
    const quest = options.quest as QuestOf<"rats">;
    const { size, ratCount } = quest;
    const flooded = !!player.stat("waterWorld");
    const floor = flooded ? "water" : "floor";
    const rocks = prng.nextFloat("rats rock") > 0.5 ? 0 : 1;
    const { drawing, open, walls } = this.dig(size, size);
    const entrance = arrayRand(open, true, "rats origin");
    const { water } = this.namedPoints(entrance, open, { water: [2, Math.ceil(size / 8), "water"] }, true);
    const things = this.namedPoints(entrance, open, {
      rats: [Math.floor(size / 4), ratCount, "soul"],
      treasure: [Math.floor(size / 2.5), 2, "item"],
      rock: [1, rocks, "soul"],
      locks: [2, 2, "item"],
      rug: [1, 3, "decoration"],
    });
    this.describeFloorPlan(drawing, entrance, quest, floor);

    this.placeVermin(things.rats, quest, flooded);
    this.place(things.rock, { soul: "rock" });
    const [coins, chest] = this.mapPositions(things.treasure);
    this.addDesc(coins, { tile: "floor", item: coinPile(Math.floor(prng.nextFloat("rats coin") * 2) + 1) });
    this.addDesc(chest, { tile: "floor", item: "chest" });
    // In a flooded building, these squares are dry instead.
    this.place(water, { tile: flooded ? "floor" : "water" });
    if (!flooded) this.place(things.rug, { decoration: "rug" });
    this.place(things.locks, { tile: "floor", item: "key" });

    const inner = walls.map((wall) => this.convertFromFPP(wall));
    if (!flooded) this.buildTank(this.mapPositions(things.locks), inner);
    shuffle(inner, "rats.inWalls");
    this.replaceWalls(inner, Math.floor(0.05 * open.length), { tile: "bookshelf" });
    const loose = inner.filter((wall) => this.typeSurround(wall));
    this.replaceWalls(loose, Math.floor(0.1 * open.length), { soul: "table", tile: floor });
    this.replaceWalls(loose, 1, { tile: "bed" });
    return new RatsHabitat(this);
  }

  /**
   * Places the vermin: small beasts that can attack, the strongest of this level first. If there are too few types,
   * plain rats or shrimps take their place.
   */
  private placeVermin(cells: Pos[], quest: Quest, flooded: boolean): void {
    const level = (type: CreatureName) => creatures[type].level as number;
    // The list is sorted by name, and `sort` keeps that order for beasts of the same level.
    const types = plot
      .baseRandomBeasts(plot.level())
      .filter((type) => creatures[type].size === 1 && creatures[type].attack)
      .filter((type) => xnor(flooded, aquaticSoul(type)))
      .sort((a, b) => level(a) - level(b));
    for (const pos of this.mapPositions(cells)) {
      this.addDesc(pos, {
        soul: types.pop() ?? (flooded ? "shrimp" : "rat"),
        questSoul: quest.type,
        statOverride: {
          compassDesc: { colour: colour_red, class: "quest", cutkey: "rats_vermin" },
          coward: 1,
          questKill: 1,
          questSoul: "rats",
          friendTarget: true,
          hide: null,
        },
      });
    }
  }

  /** Builds a locked room full of water, far from the keys, and puts a warning sign on the nearest inner wall. */
  private buildTank([one, other]: Pos[], walls: Pos[]): void {
    const door = this.sideRoom(one.center(other), 5, 0, null, 2, "water");
    if (!door) return;
    deterministicSort(walls, (a, b) => b.distanceCity(door) - a.distanceCity(door));
    this.addDesc(walls.pop(), { tile: "sign", text: "DANGER - Water Tank" });
  }
}
Plan.kinds.map_rats = RatsPlan;
