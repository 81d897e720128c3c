import type { CreatureName } from "../../data/creatures";
import type { StatOverrides } from "../../data/stats";
import type { TrapName } from "../../data/trapdata";
import { maxHide } from "../core/habits";
import { PathGraph } from "../core/path";
import { origin, type Pos } from "../core/pos";
import { arrayRand, shuffle } from "../core/random";
import { plot, prng } from "../run";
import { MazePlan, type PointRequest } from "./maze";
import type { PlanDesc } from "./plan";

/** A new maze: its drawing, its open cells and its inner walls. Cells are given as (row, column). */
export interface Maze {
  drawing: string[];
  open: Pos[];
  walls: Pos[];
}

/** Number of beasts, treasures, traps and coins per open cell. */
const caveShares = { beasts: 0.15, treasure: 0.05, traps: 0.075, coins: 0.09 };

/**
 * Base class of the mazes with beasts and treasure. Decides how many beasts, traps and items a maze gets and where
 * they go, and changes its inner walls.
 */
export abstract class DungeonPlan extends MazePlan {
  override preGen = true;

  /** Makes a new maze and the graph for finding paths through it. */
  protected dig(width: number, height: number, diagonal = true): Maze {
    const grid = this.mazeGen(width, height, true);
    this.graph = new PathGraph(grid, diagonal);
    const [drawing, open, walls] = this.mazeProcess(grid);
    return { drawing, open, walls };
  }

  /**
   * Decides how many beasts, traps, coins and other things a maze gets. With a `wetness` below 0, `waterBeasts` is
   * negative, and `beasts` is larger by the same number.
   */
  protected countContents(cells: number, level: number, wetness: number, big: boolean, shares = caveShares) {
    let beasts = Math.floor(shares.beasts * cells);
    let traps = Math.floor(shares.traps * cells);
    let coins = Math.floor(shares.coins * cells);
    const treasure = Math.floor(shares.treasure * cells);
    const rocks = prng.nextFloat("maze rock") * 2 > 1 ? 1 : 0;
    if (level <= 2) traps = level;
    else if (level >= 6) traps = Math.round(traps * (1 + (level - 5) / 10));
    let water = 0;
    if (wetness > 0) {
      water = Math.floor((cells * Math.min(wetness, big ? 10 : 9)) / 20);
      beasts += Math.ceil(wetness / 4);
      if (big) coins += 1;
      traps = Math.max(traps, 2);
    }
    const waterBeasts = Math.floor((beasts * wetness) / 10);
    return { water, waterBeasts, beasts: beasts - waterBeasts, traps, rocks, treasure, coins };
  }

  /**
   * Chooses cells for everything that `countContents` has counted, and for the groups in `more`. Cells under water
   * are chosen first and can't be used again. If possible, beasts, rocks and coins are at least `near` squares from
   * the entrance, and treasure at least `far`.
   */
  protected chooseCells<K extends string = never>(
    entrance: Pos,
    open: Pos[],
    stock: ReturnType<DungeonPlan["countContents"]>,
    [near, far] = [1, 1],
    more = {} as Record<K, PointRequest[string]>,
  ) {
    const water = { water: [1, stock.water, "water"], beasts: [near, stock.waterBeasts, "water"] } as const;
    const wet = this.namedPoints(entrance, open, water, true);
    const things = this.namedPoints(entrance, open, {
      traps: [1, stock.traps, "terrain"],
      beasts: [near, stock.beasts, "soul"],
      rocks: [near, stock.rocks, "soul"],
      treasure: [far, stock.treasure, "item"],
      coins: [near, stock.coins, "item"],
      ...more,
    });
    return { wet, things };
  }

  /** Converts cells of the maze to map positions, last cell first. Callers fill the positions in this order. */
  protected mapPositions(cells: Pos[]): Pos[] {
    return cells.map((cell) => this.convertFromFPP(cell)).reverse();
  }

  protected place(cells: Pos[], desc: PlanDesc): void {
    for (const pos of this.mapPositions(cells)) this.addDesc(pos, desc);
  }

  protected placeChests(cells: Pos[], boost: number): void {
    for (const pos of this.mapPositions(cells)) this.addDesc(pos, { item: "chest", itemStats: { boost } });
  }

  /** Picks a random cave creature that can live in water or on land, as needed. */
  protected caveBeast(inWater: boolean, difficulty = 0): CreatureName | null {
    const mod = prng.nextFloat("cave beast") * 2 + 1 + difficulty;
    return plot.randomBeast({ homes: [inWater ? "water" : "land", "both"], mod, statRequired: "cave" });
  }

  /** Places a beast. Depending on its kind, it may be hidden at first. */
  protected placeBeast(pos: Pos, type: CreatureName | null, disguise: StatOverrides = { hidden: 1 }): void {
    if (type) this.addDesc(pos, { soul: type });
    const hide = (type && maxHide(type)) || 0;
    if (prng.nextFloat("maze hidden") * 100 < hide) this.addDesc(pos, { statOverride: disguise });
  }

  /** Places traps for this level. At most one of them has poisoned spikes. */
  protected setTraps(cells: Pos[], level: number, ...omit: TrapName[]): void {
    for (const pos of this.mapPositions(cells)) {
      const trap = plot.levelTrap(level, omit);
      if (trap === "spike_pit_poison") omit.push(trap);
      this.addDesc(pos, { trap, tile: "floor" });
    }
  }

  /**
   * Returns the walls inside the maze as map positions, in random order. Callers take them from the end of the list.
   */
  protected shuffleWalls(walls: Pos[], reason = "maze.inWalls"): Pos[] {
    return shuffle(
      walls.map((wall) => this.convertFromFPP(wall)),
      reason,
    );
  }

  /** Opens `count` walls. Each becomes floor with the probability `dry`, and water otherwise. */
  protected openWalls(walls: Pos[], count: number, dry: number): void {
    for (let i = 0; i < count; i++) {
      this.addDesc(walls.pop(), { tile: prng.nextFloat("maze opening") < dry ? "floor" : "water" });
    }
  }

  /** Replaces the last `count` walls of the list, or all of them if there are fewer. */
  protected replaceWalls(walls: Pos[], count: number, desc: PlanDesc): void {
    for (let i = 0; i < count; i++) this.addDesc(walls.pop(), desc);
  }

  /** From level 3 on, half of the mazes get a locked door in one of these walls, if it fits anywhere. */
  protected hideDoor(walls: Pos[], level: number): void {
    const fit = walls.filter((wall) => this.embedded(wall));
    if (level >= 3 && prng.nextFloat("maze secret door") > 0.5) {
      this.addDesc(fit.pop(), { tile: "closed_door", landmark: 1 });
    }
  }

  /** Returns every other wall, like the dark squares of a chessboard. */
  protected chequeredWalls(): Pos[] {
    return this.getAllPos().filter((pos) => (pos.x + pos.y) % 2 && this.getDesc(pos)?.tile === "wall");
  }

  /**
   * Chooses up to `limit` walls for torches. One of them is next to the entrance, if there is a wall there. The
   * others aren't.
   */
  protected scatteredWalls(limit: number, ...tiles: string[]): Pos[] {
    const walls = this.getAllPos().filter((pos) => tiles.includes(this.getDesc(pos)?.tile as string));
    const near = walls.filter((pos) => pos.adjacent(origin));
    const far = walls.filter((pos) => !pos.adjacent(origin));
    const chosen = near.length ? [arrayRand(near, true, "cave start torch")] : [];
    while (chosen.length < limit && far.length) {
      chosen.push(arrayRand(far, true, "cave possible torch points"));
    }
    return chosen;
  }

  /** Hangs a torch on each wall. A few have gone out, but never one next to the origin. */
  protected hangTorches(walls: Pos[]): void {
    for (const pos of walls.reverse()) {
      const out = prng.nextFloat("cave gen end") > 0.95 && !pos.adjacent(origin);
      this.addDesc(pos, { tile: out ? "unlit_torch" : "lit_torch" });
    }
  }
}
