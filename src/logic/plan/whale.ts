import { creatures } from "../../data/creatures";
import { keys } from "../core/helpers";
import { Pos } from "../core/pos";
import { arrayRand } from "../core/random";
import type { Habitat } from "../map/habitat";
import type { HabitatOptions } from "../map/record";
import { WhaleHabitat } from "../map/whale";
import { player, plot, prng } from "../run";
import { DungeonPlan } from "./dungeon";
import { Plan } from "./plan";

const size = 11;
const center = new Pos(5, 5);

/** The whale's belly, a maze that is partly under water. */
export class WhalePlan extends DungeonPlan {
  override init(_options: HabitatOptions = {}): Habitat {
    const level = plot.level();
    const { drawing, open, walls } = this.dig(size, size);
    const cells = open.length;
    const entrance = this.chooseEntrance(open);
    const wet = this.namedPoints(
      entrance,
      open,
      { water: [1, Math.floor(0.35 * cells), "water"], beasts: [1, Math.floor(0.075 * cells), "water"] },
      true,
    );
    const things = this.namedPoints(entrance, open, {
      beasts: [1, Math.floor(0.075 * cells), "soul"],
      treasure: [1, 2, "item"],
      rock: [1, 2, "soul"],
      traps: [1, Math.floor(0.05 * cells), "trap"],
      coins: [1, Math.floor(0.1 * cells), "item"],
      locks: [1, 4, "item"],
    });
    this.describeFloorPlan(drawing, entrance);

    this.place(wet.water, { tile: "water" });
    // Leave out beasts that could kill a tiny hero with a single swat.
    const swatters = player.stat("size") === 1 ? keys(creatures).filter((type) => creatures[type].swat) : [];
    for (const pos of this.mapPositions(wet.beasts)) {
      const soul = plot.randomBeast({ homes: ["water", "both"], mod: 2, omit: swatters });
      this.addDesc(pos, { soul: soul ?? undefined, tile: "water" });
    }
    for (const pos of this.mapPositions(things.beasts)) {
      const type = plot.randomBeast({ homes: ["both"], mod: 2, statAvoid: "whale" });
      this.placeBeast(pos, type, { hidden: 1, maneater: 0 });
    }
    this.place(things.rock.slice(-1), { soul: "rock", imageId: 1 });
    this.setTraps(things.traps, level, "hole");
    this.placeChests(things.treasure, 0);
    this.place(things.coins, { item: "coin1" });
    this.place(things.locks, { item: "key" });
    const guard = plot.randomBeast({ homes: ["land", "both"], aggressive: true, lowest: 2 });
    this.sideRoom(this.convertFromFPP(things.locks[0]), 10, 1, [guard], 1);

    const inner = this.shuffleWalls(walls);
    this.openWalls(inner, Math.floor(0.05 * open.length), 0.5);
    const loose = inner.filter((wall) => this.typeSurround(wall));
    this.replaceWalls(loose, Math.floor(prng.nextFloat("whale bookshelf") * 2), { tile: "bookshelf" });
    const fit = loose.filter((wall) => this.embedded(wall));
    this.replaceWalls(fit, 10, { tile: "closed_door", landmark: 1 });
    this.replaceWalls(fit, 3, { tile: "window" });
    this.hangTorches(this.scatteredWalls(2 * size, "wall", "window"));
    return new WhaleHabitat(this);
  }

  /** Picks a random cell for the entrance, but not one in the middle. Rejected cells go back into the list. */
  private chooseEntrance(open: Pos[]): Pos {
    const refused: Pos[] = [];
    let cell = arrayRand(open, true, "whale origin");
    while (cell.distanceMoves(center) <= 1) {
      refused.push(cell);
      cell = arrayRand(open, true, "whale origin");
    }
    open.push(...refused.reverse());
    return cell;
  }
}
Plan.kinds.map_whale = WhalePlan;
