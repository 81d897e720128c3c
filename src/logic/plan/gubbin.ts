/*
 * Builds a castle maze with beasts, traps, chests, coins, a key, an anvil and a throne. `init`
 * digs the maze first, because the amounts of its contents depend on the number of open cells, the
 * level and the wetness. Contents are placed after `describeFloorPlan` has laid out the maze
 * around the entrance, and walls are changed after that. The steps draw from one stream of random
 * numbers, so another order gives another castle for the same seed.
 */
import { arrayRand } from "../core/random";
import { CaveHabitat } from "../map/cave";
import type { Habitat } from "../map/habitat";
import type { HabitatOptions } from "../map/record";
import { player, plot, prng } from "../run";
import { DungeonPlan } from "./dungeon";
import { Plan } from "./plan";

/**
 * Rocks and water have no share here, so `countContents` must get their amounts in another way.
 */
const castleShares = { beasts: 0.15, treasure: 0.03, traps: 0.06, coins: 0.05 };

/** The maze inside the gubbin castle. */
export class GubbinPlan extends DungeonPlan {
  override init(_options: HabitatOptions = {}): Habitat {
    const level = plot.level();
    const [width, height] = this.chooseSize(level);
    const { drawing, open, walls } = this.dig(width, height);
    const wetness = this.drawWetness();
    const stock = this.countContents(open.length, level, wetness, true, castleShares);

    const entrance = arrayRand(open, true, "cave origin pos");
    const { wet, things } = this.chooseCells(entrance, open, stock, [2, 5], { keys: [2, 1, "item"] });
    this.describeFloorPlan(drawing, entrance);

    this.place(wet.water, { tile: "water" });
    for (const pos of this.mapPositions(wet.beasts)) {
      // A draw of 0.25 gives 1.5. The result lies between 1 and 3.
      const mod = prng.nextFloat("gubbin water beast") * 2 + 1;
      this.placeBeast(pos, plot.randomBeast({ homes: ["water", "both"], mod }));
      this.addDesc(pos, { tile: "water" });
    }
    // The result isn't used. Keep the call, because it changes what the next call returns in other caves.
    plot.grabBag("caveHuman", 2);
    for (const pos of this.mapPositions(things.beasts)) {
      const mod = prng.nextFloat("gubbin beast") * 2 + 1;
      const type = plot.randomBeast({ homes: ["land", "both"], mod, aggressive: true, active: true });
      this.placeBeast(pos, type);
    }
    this.place(things.rocks, { soul: "rock", imageId: 1 });
    this.setTraps(things.traps, level);
    this.placeChests(things.treasure, 0);
    this.place(things.coins, { item: "coin1" });
    this.place(things.keys, { item: "key" });

    const inner = this.shuffleWalls(walls);
    this.openWalls(inner, Math.floor(0.05 * open.length), 0.66);
    this.replaceWalls(inner, 1, { tile: "floor", soul: "anvil" });
    this.replaceWalls(inner, 2, { tile: "floor", soul: "throne" });
    // Filter only now, so that walls are judged after some have been opened or replaced. A draw of
    // 0.5 then asks for one bookshelf, and two is the maximum.
    const loose = inner.filter((wall) => this.typeSurround(wall));
    this.replaceWalls(loose, Math.floor(prng.nextFloat("gubbin bookshelves") * 3), { tile: "bookshelf" });
    this.hideDoor(loose, level);
    this.addWindows();
    for (const wall of this.chequeredWalls()) this.addDesc(wall, { tile: "lit_torch" });
    return new CaveHabitat(this, 0, wetness);
  }

  /**
   * Only levels from 5 to 7 use up a random number here, which decides the side that is 12 cells
   * long.
   */
  private chooseSize(level: number): [width: number, height: number] {
    if (level >= 8) return [12, 12];
    if (level < 5) return [11, 11];
    return prng.nextFloat("gubbin size") > 0.5 ? [11, 12] : [12, 11];
  }

  /**
   * In a water world the result is 10, without a draw. Otherwise 0, 2 and 4 are about equally
   * likely: a draw of 0.5 gives 2.
   */
  private drawWetness(): number {
    if (player.stat("waterWorld")) return 10;
    const draw = prng.nextFloat("gubbin wetness");
    if (draw < 0.333) return 0;
    return draw > 0.666 ? 4 : 2;
  }
}
Plan.kinds.map_gubbin = GubbinPlan;
