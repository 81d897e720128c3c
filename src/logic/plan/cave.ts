import type { CreatureName } from "../../data/creatures";
import { origin, type Pos } from "../core/pos";
import { arrayRand } from "../core/random";
import { CaveHabitat } from "../map/cave";
import type { Habitat } from "../map/habitat";
import type { HabitatOptions } from "../map/record";
import { player, plot, prng } from "../run";
import { DungeonPlan } from "./dungeon";
import { Plan } from "./plan";

/**
 * One level of a cave. Some random numbers are generated although their result isn't used. They are part of the rules,
 * so removing them needs a new `global_version`.
 */
export class CavePlan extends DungeonPlan {
  override init(options: HabitatOptions = {}): Habitat {
    const depth = options.depth || 0;
    const level = plot.level();
    const swimmer = !!player.stat("waterWorld");
    // 0 is lit, 1 is dark with many torches, and 2 is dark with few torches.
    const dark = !depth ? 0 : prng.nextFloat("cave gen 1") > 0.85 ? 2 : 1;
    const sizes = dark ? 3 : 5;
    const width = Math.floor(prng.nextFloat("cave gen 2") * sizes) + 7;
    const height = Math.floor(prng.nextFloat("cave gen 3") * sizes) + 7;
    const reach = (Math.max(width, height) - 1) / 2;
    const big = width * height > 100;

    const { drawing, open, walls } = this.dig(width, height);
    const drawn = this.drawWetness(level, swimmer, dark);
    const wetness = options.aquaticAbove ?? drawn;
    const stock = this.countContents(open.length, level, wetness, big);
    const locks = depth >= 2 || prng.nextFloat("cave lock") > 0.5 ? 1 : 0;
    const exits = this.countExits(options, level, big);
    const descents = this.countDescents(depth, level);
    const difficulty = depth + (wetness >= 4 ? 1 : 0);
    const boost = difficulty + (wetness >= 8 && !swimmer ? 1 : 0) + (dark === 2 ? 1 : 0);

    const entrance = arrayRand(open, true, "cave origin pos");
    const { wet, things } = this.chooseCells(entrance, open, stock, [2, Math.floor(reach)], {
      exits: [Math.ceil(reach / 2), exits, "terrain"],
      descents: [Math.floor(reach), descents, "terrain"],
      locks: [2, locks, "item"],
    });
    this.describeFloorPlan(drawing, entrance);

    this.place(wet.water, { tile: "water" });
    for (const pos of this.mapPositions(wet.beasts)) {
      this.placeBeast(pos, this.caveBeast(true, difficulty));
      this.addDesc(pos, { tile: "water" });
    }
    let human = plot.grabBag("caveHuman", 2) === 1 && depth >= 1;
    for (const pos of this.mapPositions(things.beasts)) {
      this.placeBeast(pos, human ? plot.getHuman() : this.caveBeast(false, difficulty));
      human = false;
    }
    this.place(things.rocks, { soul: "rock", imageId: 1 });
    this.setTraps(things.traps, level + difficulty);
    this.placeChests(things.treasure, boost);
    this.place(things.coins, { item: "coin1" });
    this.placeExits(things.exits);
    this.place(things.descents, { tile: "stairs_down", mapType: "descent", delayInit: true });
    for (const key of this.mapPositions(things.locks)) this.lockRoom(key, depth, level, difficulty, boost);

    const inner = this.shuffleWalls(walls);
    this.openWalls(inner, Math.floor(0.05 * open.length), 0.66);
    const loose = inner.filter((wall) => this.typeSurround(wall));
    this.replaceWalls(loose, Math.floor(prng.nextFloat("cave rubble") * 3), { tile: "rubble" });
    this.hideDoor(loose, level);
    if (dark === 2) this.hangTorches(this.scatteredWalls(5, "wall"));
    else if (dark) this.hangTorches(this.chequeredWalls());
    return new CaveHabitat(this, depth, wetness, dark);
  }

  /**
   * Chooses at random how wet the cave is, from -1 (driest) to 8. This is called even if the options already say how
   * wet it is. That is part of the rules, so changing it needs a new `global_version`.
   */
  private drawWetness(level: number, swimmer: boolean, dark: number): number {
    const draw = prng.nextFloat("cave wetness");
    if (level <= 1 && !swimmer) return -1;
    if (draw < 0.333) return -1;
    let wetness = draw > 0.666 ? 4 : 0;
    if (dark === 2) return wetness;
    if (prng.nextFloat("cave wetter") > 0.5) wetness += 2;
    if (prng.nextFloat("cave wettest") > 0.5 && (level >= 3 || swimmer)) wetness += 2;
    return wetness;
  }

  /**
   * Returns the number of exits that lead straight up to the open land. They are likelier at higher levels, and exist
   * only if the cave's entrance is far from the start of the map.
   */
  private countExits({ parentMap, parentPos }: HabitatOptions, level: number, big: boolean): number {
    if (!parentMap || !parentPos) return 0;
    const wanted = prng.nextFloat("cave exits") * 3 < level;
    return wanted && parentPos.distanceMoves(origin) >= 6 ? (big ? 2 : 1) : 0;
  }

  private countDescents(depth: number, level: number): number {
    if (level < 2) return 0;
    return depth && plot.grabBag("cave_descent", 2) === 1 ? 2 : 1;
  }

  /** Places the exits, but skips one that would be too close to the previous one. */
  private placeExits(cells: Pos[]): void {
    let last: Pos | undefined;
    for (const pos of this.mapPositions(cells)) {
      if (last && pos.distanceExact(last) < 3) continue;
      this.addDesc(pos, { tile: "stairs_up_heaven", mapType: "origin" });
      last = pos;
    }
  }

  /** Places a key and, far away from it, a locked room with a treasure. In deeper caves the room also has guards. */
  private lockRoom(key: Pos, depth: number, level: number, difficulty: number, boost: number): void {
    this.addDesc(key, { item: "key" });
    const guard = (lowest: number) =>
      plot.randomBeast({ homes: ["land", "both"], mod: difficulty + 2, aggressive: true, lowest });
    const guards: (CreatureName | null)[] = [];
    if (depth >= 1) guards.push(guard(level - 2));
    if (depth >= 2) guards.push(guard(level));
    this.sideRoom(key, 12 - level, boost + (depth >= 2 ? 1 : 0), guards, 1);
  }
}
Plan.kinds.map_cave = CavePlan;
