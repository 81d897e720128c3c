import type { ItemName } from "../../data/stuff";
import type { TerrainName } from "../../data/terrain";
import { arrayRandExternal } from "../core/random";
import type { Quests } from "../quest/sharedFields";
import { player } from "../run";
import type { Asura } from "../soul/asura";
import type { Npc } from "../soul/npc";
import { forcesBuilding } from "./forcing";
import { getEntrance, isPortal, mapEntrance, mapExit } from "./portals";

/** A period of the game in which new land is more often water, or more often desert. */
export interface Era {
  /** Level at which the era can begin. The era ends when `reveals` and `entries` are both 0. */
  level: number;
  /** Number of tiles of this terrain that the hero must still reveal before the era can end. */
  reveals: number;
  /** Number of steps onto this terrain that the hero must still take before the era can end. */
  entries: number;
}

export type Building = "vendor" | "hut" | "cave" | "underworld";

/** The state of the plot: its counters, its quests, and the buildings that come next. */
export abstract class PlotRecord {
  static caveTypes = ["map_cave"];
  static vendorTypes = ["map_inn", "map_shop", "map_library"];
  static shortDistance = 1;
  static veryShortWait = 1;
  static shopLevel = 2;
  static caveLevel = 2;
  static hutLevel = 4;
  static underworldLevel = 1;
  static mapEntrance = mapEntrance;
  static mapExit = mapExit;
  static getEntrance = getEntrance;
  static isPortal = isPortal;

  /** A new vendor or cave has no entrance of the same type within this distance, in squares. */
  mediumDistance = 6;
  /** Minimum distance between vendors of the same type, in squares. */
  longDistance = 10;
  /** Usual waiting time before the next quest or building can appear, in actions. */
  shortWait = 2;
  /** Waiting time before another vendor of the same type can appear, in turns. For caves, it begins with a visit. */
  longWait = 20;
  /**
   * Quests by type, in the order in which they began. The active quest is the first one, apart from `underworld`, that
   * isn't complete.
   */
  quests: Quests = {};
  /** Number of recorded inputs. Resting by a tap on the hero counts twice, here and in `actionCount`. */
  tapCount = 0;
  /**
   * Number of actions, which are all accepted moves, and other inputs that used a turn. The plot measures the time
   * between events in actions.
   */
  actionCount = 0;
  unsafeActionCount = 0;
  /** Number of tiles that the hero has discovered. */
  exploreCount = 0;
  /** Number of tiles that the hero has seen on open maps. */
  outerExploreCount = 0;
  lastMapActionCount = 0;
  questCount = 0;
  lastQuestStartActionCount = 0;
  lastQuestEndActionCount = 0;
  lastQuestEndExploreCount = 0;
  lastQuestEndOuterExploreCount = 0;
  lastQuestXP = 0;
  /** Buildings that will appear next, in this order. */
  schedule: Building[] = [];
  /** Number of failed attempts to place a building, in the whole game. */
  repeatGuard = 0;
  successQuestCount = 0;
  /** If true, chests no longer contain items that the hero can't or won't take. Never reset. */
  chestFilter = false;
  /** If true, chests no longer contain cursed items. Never reset. */
  cursedFilter = false;
  /** How often each event of `postQuestData` was chosen. */
  postQuests = new Map<string, number>();
  /** Ids of the souls from which the hero has got a coin by threats, music or dice. */
  bullied = new Map<number, 1>();
  /** Ids of the souls that the hero has preached to, or whose brain or blood the hero has consumed. */
  preached = new Map<number, 1>();
  asura: Asura | null = null;
  asuraActions: number | null = null;
  eras = new Map<TerrainName, Era>();
  /** Amounts of experience at which a rock appears instead of an ordinary creature. */
  rockSpawn: number[] = [];
  undergroundCounter = -1;
  /** Types of scrolls that the hero has identified. */
  readScrolls = new Map<string, 1>();
  /**
   * Experience from the hero's deeds, except for moves on open maps and in caves. `countXp` adds the value of these
   * moves. They are worth more in surroundings that the hero fears.
   */
  deedXp = 0;
  /** Highest experience so far. Sleeping lowers `deedXp`, but never this value. */
  maxXp = 0;
  robCount = 0;
  asuraCaveInBuffer = 0;
  grabBagMemory = new Map<string, number[]>();
  lootRepeats: { creature: Record<string, ItemName>; chest: ItemName | ""; creatureNoPickup: boolean } = {
    creature: {},
    chest: "",
    creatureNoPickup: false,
  };
  /** Maps whose id modulo 6 is `posterIndex` can show a wanted poster of the robber `posterHero`. */
  posterIndex: number;
  posterHero: string;
  /** 1 if the hero has found the relic of a cave. */
  caveQuest?: 1;
  /** Guan Yin, who appears when the hero finds a relic, and disappears at the next map tick. */
  caveGuanYin?: Npc;
  /** Terrains that can surround the castle of the escort quest up to level 2, in random order. */
  earlyTerrainTypes?: TerrainName[];
  /** Terrains that can surround the castle of the escort quest from level 3 on, in random order. */
  lateTerrainTypes?: TerrainName[];

  constructor(subtype: string) {
    if (forcesBuilding()) {
      Object.assign(this, { mediumDistance: 2, longDistance: 2, shortWait: 2, longWait: 2 });
    }
    this.posterIndex = arrayRandExternal([3, 4, 5]);
    const robbers = ["thief", "pirate", "assassin", "thug"];
    const robber = arrayRandExternal(robbers, true);
    this.posterHero = robber === subtype ? arrayRandExternal(robbers, true) : robber;
  }

  /** Returns the hero's age in turns. */
  time(): number {
    return player.getDeed("lifetime");
  }
}
