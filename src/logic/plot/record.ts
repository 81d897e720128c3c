import type { ItemName } from "../../data/stuff";
import type { TerrainName } from "../../data/terrain";
import { arrayRandExternal } from "../core/random";
import type { Quests } from "../quest/known";
import { player } from "../run";
import type { Asura } from "../soul/asura";
import type { Npc } from "../soul/npc";
import { forcesBuilding } from "./forcing";
import { getEntrance, isPortal, mapEntrance, mapExit } from "./portals";

/** A stretch of the run in which the open land holds more water, or more desert. */
export interface Era {
  /** On from this level, until both budgets are spent. */
  level: number;
  /** Tiles of the terrain that it may still help choose. */
  reveals: number;
  /** Steps of the hero onto the terrain that it still lasts. */
  entries: number;
}

export type Building = "vendor" | "hut" | "cave" | "underworld";

/** What the run's director remembers. */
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

  /** Distances between places on the open map. */
  mediumDistance = 6;
  longDistance = 10;
  /** Actions, or for the long one ticks of the hero's life, between events. */
  shortWait = 2;
  longWait = 20;
  /** By type, in the order in which they began: the first incomplete one is the active quest. */
  quests: Quests = {};
  /** Recorded inputs. */
  tapCount = 0;
  /** Inputs that used a turn: the clock of all pacing. */
  actionCount = 0;
  unsafeActionCount = 0;
  /** Tiles seen for the first time, and those of them on open maps. */
  exploreCount = 0;
  outerExploreCount = 0;
  lastMapActionCount = 0;
  questCount = 0;
  lastQuestStartActionCount = 0;
  lastQuestEndActionCount = 0;
  lastQuestEndExploreCount = 0;
  lastQuestEndOuterExploreCount = 0;
  lastQuestXP = 0;
  /** Buildings to come; the first is being placed. */
  schedule: Building[] = [];
  /** Failed tries to place a building, over the whole run. */
  repeatGuard = 0;
  successQuestCount = 0;
  /** Chest filters that switch on once and stay on. */
  chestFilter = false;
  cursedFilter = false;
  /** How often each post-quest event came. */
  postQuests = new Map<string, number>();
  /** Ids of souls that were bullied, and of those preached to, brain-eaten or bitten. */
  bullied = new Map<number, 1>();
  preached = new Map<number, 1>();
  asura: Asura | null = null;
  asuraActions: number | null = null;
  eras = new Map<TerrainName, Era>();
  /** Experience at which the next immobile spawn becomes a rock. */
  rockSpawn: number[] = [];
  undergroundCounter = -1;
  /** Scroll types identified by reading. */
  readScrolls = new Map<string, 1>();
  /** What the hero's deeds add up to, but for its steps: their worth depends on its fears. */
  deedXp = 0;
  /** Most experience earned so far: sleep doesn't take it back. */
  maxXp = 0;
  robCount = 0;
  asuraCaveInBuffer = 0;
  grabBagMemory = new Map<string, number[]>();
  lootRepeats: { creature: Record<string, ItemName>; chest: ItemName | ""; creatureNoPickup: boolean } = {
    creature: {},
    chest: "",
    creatureNoPickup: false,
  };
  /** Where the robber's poster hangs, and whom it shows. For the eye only. */
  posterIndex: number;
  posterHero: string;
  /** 1 once the relic of a cave was found. */
  caveQuest?: 1;
  /** Guan Yin's appearance over it, until the next tick. */
  caveGuanYin?: Npc;
  /** Terrains of the escort quest's way. */
  earlyTerrainTypes?: TerrainName[];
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

  /** The run's clock. */
  time(): number {
    return player.getDeed("lifetime");
  }
}
