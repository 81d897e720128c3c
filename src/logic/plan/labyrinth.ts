import { creatures } from "../../data/creatures";
import type { TerrainName } from "../../data/terrain";
import { colour_pink } from "../core/constants";
import { coinPile } from "../core/names";
import { origin, type Pos } from "../core/pos";
import { arrayRand } from "../core/random";
import type { Habitat } from "../map/habitat";
import { LabyrinthHabitat } from "../map/labyrinth";
import type { HabitatOptions } from "../map/record";
import { labyrinthTasks, type QuestOf } from "../quest/sharedFields";
import { player, prng } from "../run";
import { DungeonPlan, type Maze } from "./dungeon";
import { Plan } from "./plan";

type LabyrinthQuest = QuestOf<"labyrinth">;

/** The labyrinth, with its monster, a treasure and sometimes a princess. */
export class LabyrinthPlan extends DungeonPlan {
  override init(options: HabitatOptions = {}): Habitat {
    const quest = options.quest as LabyrinthQuest;
    const flooded = !!player.stat("waterWorld");
    const maze = this.dig(quest.width, quest.height, !creatures[quest.monster].wide);
    const traps = quest.monster === "minotaur" ? 0 : Math.floor(0.1 * maze.open.length);
    const reach = Math.floor((Math.max(quest.width, quest.height) - 1) / 2);

    if (flooded) this.flood(maze, quest, traps, reach);
    else this.fill(maze, quest, traps, reach);

    const inner = this.shuffleWalls(maze.walls, "labyrinth.inWalls");
    const fit = inner.filter((wall) => this.typeSurround(wall)).filter((wall) => this.embedded(wall));
    this.addDesc(fit.pop(), { tile: "closed_door", landmark: 1 });
    return new LabyrinthHabitat(this);
  }

  private fill({ drawing, open }: Maze, quest: LabyrinthQuest, traps: number, reach: number): void {
    const petrified = quest.monster === "medusa";
    const entrance = arrayRand(open, true, "laby origin");
    const things = this.namedPoints(entrance, open, {
      monster: [reach, 1, "soul"],
      treasure: [reach, 1, "item"],
      mirror: [reach, petrified ? 1 : 0, "item"],
      princess: [Math.max(5, Math.floor(reach / 2)), 1, "soul"],
      coins: [3, 5, "item"],
      traps: [1, traps, "terrain"],
      keys: [2, 1, "item"],
      // A hero who is a giant can throw rocks at the monster.
      rocks: [3, petrified && player.subtype === "giant" ? 3 : 0, "rock"],
    });
    this.describeFloorPlan(drawing, entrance, quest);
    this.placeMonster(things.monster, quest);
    this.placeTreasure(things.treasure, quest, "floor", 0);
    for (const pos of this.mapPositions(things.traps)) {
      this.addDesc(pos, { trap: prng.nextFloat("labyrinth trap") > 0.5 ? "hole" : "web" });
    }
    this.place(things.mirror, { item: "mirror" });
    for (const pos of this.mapPositions(things.coins)) {
      this.addDesc(pos, { item: coinPile(Math.floor(prng.nextFloat("labyrinth coin") * 2) + 1) });
    }
    this.place(things.rocks, { soul: "rock" });
    // Place the princess after the rocks, so that no rock takes her place. A rock may take the monster's place, and
    // without a monster, the hero can only win by leading her out.
    if (quest.subQuest === labyrinthTasks.princess) {
      const statOverride = { destination: origin, noBully: true };
      this.place(things.princess, { soul: "princess", questSoul: "labyrinth", statOverride });
    }
    this.place(things.keys, { item: "key" });
  }

  /**
   * Fills the labyrinth with water, for a hero who lives under water. The entrance and the treasure take the place of
   * inner walls, and the monster's path search avoids them.
   */
  private flood({ drawing, open, walls }: Maze, quest: LabyrinthQuest, vermin: number, reach: number): void {
    const entrance = arrayRand(walls, true, "laby origin waterWorld");
    const souls = this.namedPoints(entrance, open, {
      monster: [reach, 1, "soul"],
      vermin: [1, vermin, "soul"],
    });
    const { treasure } = this.namedPoints(entrance, walls, { treasure: [reach, 1, "item"] }, true);
    this.describeFloorPlan(drawing, entrance, quest, "water");
    this.placeMonster(souls.monster, quest);
    // Put the treasure on a swamp, because the flood in this map turns floor into water.
    this.placeTreasure(treasure, quest, "swamp", 1);
    for (const pos of [origin, quest.posTreasure as Pos]) this.updateWeighting(pos, false);
    this.place(souls.vermin, { soul: "shrimp" });
  }

  private placeMonster(cells: Pos[], quest: LabyrinthQuest): void {
    this.place(cells, {
      soul: quest.monster,
      beastClass: "LabyrinthSoul",
      questSoul: "labyrinth",
      statOverride: {
        monster: 1,
        swapMaster: 1,
        aggressive: 1,
        peaceful: 0,
        special: 1,
        untameable: 1,
        compassDesc: { colour: colour_pink, class: "quest", cutkey: "labyrinth_noise", skiptick: 3 },
      },
    });
  }

  private placeTreasure([cell]: Pos[], quest: LabyrinthQuest, tile: TerrainName, boost: number): void {
    const pos = this.convertFromFPP(cell);
    this.addDesc(pos, { tile, item: "chest", itemStats: { boost } });
    quest.posTreasure = pos;
  }
}
Plan.kinds.map_labyrinth = LabyrinthPlan;
