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

/** A maze's drawing, its open cells and the walls inside it, as (row, column). */
export interface Maze {
  drawing: string[];
  open: Pos[];
  walls: Pos[];
}

/** How much of the open ground holds a thing. */
const caveShares = { beasts: 0.15, treasure: 0.05, traps: 0.075, coins: 0.09 };

/** What the mazes have in common: their stock, how beasts hide, and the work on their inner walls. */
export abstract class DungeonPlan extends MazePlan {
  override preGen = true;

  /** Grows the maze, and the path graph while it is still bare. */
  protected dig(width: number, height: number, diagonal = true): Maze {
    const grid = this.mazeGen(width, height, true);
    this.graph = new PathGraph(grid, diagonal);
    const [drawing, open, walls] = this.mazeProcess(grid);
    return { drawing, open, walls };
  }

  /**
   * How many of each thing a maze of so many cells gets. On a dry one (wetness below 0) the water beasts
   * are fewer than none, and the land has more beasts for it.
   */
  protected stock(cells: number, level: number, wetness: number, big: boolean, shares = caveShares) {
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
   * Cells for all of the stock and some more. Those under water go first, and are taken for the rest. So many steps
   * from the entrance come beasts, rocks and coins, and treasure.
   */
  protected deal<K extends string = never>(
    entrance: Pos,
    open: Pos[],
    stock: ReturnType<DungeonPlan["stock"]>,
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

  /** Map positions of maze cells, the last cell first: the order in which they are filled. */
  protected spots(cells: Pos[]): Pos[] {
    return cells.map((cell) => this.convertFromFPP(cell)).reverse();
  }

  protected place(cells: Pos[], desc: PlanDesc): void {
    for (const pos of this.spots(cells)) this.addDesc(pos, desc);
  }

  protected placeChests(cells: Pos[], boost: number): void {
    for (const pos of this.spots(cells)) this.addDesc(pos, { item: "chest", itemStats: { boost } });
  }

  /** A creature of the caves, of the water or the land; either may live in both. */
  protected caveBeast(inWater: boolean, difficulty = 0): CreatureName | null {
    const mod = prng.nextFloat("cave beast") * 2 + 1 + difficulty;
    return plot.randomBeast({ homes: [inWater ? "water" : "land", "both"], mod, statRequired: "cave" });
  }

  /** A beast moves in, hidden if its kind hides well and chance will have it. */
  protected settle(pos: Pos, type: CreatureName | null, disguise: StatOverrides = { hidden: 1 }): void {
    if (type) this.addDesc(pos, { soul: type });
    const hide = (type && maxHide(type)) || 0;
    if (prng.nextFloat("maze hidden") * 100 < hide) this.addDesc(pos, { statOverride: disguise });
  }

  /** Traps for the level, at most one of them with poisoned spikes. */
  protected setTraps(cells: Pos[], level: number, ...omit: TrapName[]): void {
    for (const pos of this.spots(cells)) {
      const trap = plot.levelTrap(level, omit);
      if (trap === "spike_pit_poison") omit.push(trap);
      this.addDesc(pos, { trap, tile: "floor" });
    }
  }

  /** The walls inside the maze as map positions, in random order. They are used up from the end. */
  protected shuffleWalls(walls: Pos[], reason = "maze.inWalls"): Pos[] {
    return shuffle(
      walls.map((wall) => this.convertFromFPP(wall)),
      reason,
    );
  }

  /** Opens walls: to a dry floor by this chance, else to water. */
  protected breach(walls: Pos[], count: number, dry: number): void {
    for (let i = 0; i < count; i++) {
      this.addDesc(walls.pop(), { tile: prng.nextFloat("maze opening") < dry ? "floor" : "water" });
    }
  }

  /** Puts the same thing on so many of the last walls, while there are any. */
  protected replaceWalls(walls: Pos[], count: number, desc: PlanDesc): void {
    for (let i = 0; i < count; i++) this.addDesc(walls.pop(), desc);
  }

  /** From level 3 on, half of the mazes have a secret door in one of these walls, where one fits. */
  protected hideDoor(walls: Pos[], level: number): void {
    const fit = walls.filter((wall) => this.embedded(wall));
    if (level >= 3 && prng.nextFloat("maze secret door") > 0.5) {
      this.addDesc(fit.pop(), { tile: "closed_door", landmark: 1 });
    }
  }

  /** Every other wall, like the dark fields of a chessboard. */
  protected chequeredWalls(): Pos[] {
    return this.getAllPos().filter((pos) => (pos.x + pos.y) % 2 && this.getDesc(pos)?.tile === "wall");
  }

  /** Places for a few torches: one beside the entrance, if it has a wall, and others anywhere. */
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

  /** Hangs a torch on each wall. A few have gone out, though never beside the entrance. */
  protected hangTorches(walls: Pos[]): void {
    for (const pos of walls.reverse()) {
      const out = prng.nextFloat("cave gen end") > 0.95 && !pos.adjacent(origin);
      this.addDesc(pos, { tile: out ? "unlit_torch" : "lit_torch" });
    }
  }
}
