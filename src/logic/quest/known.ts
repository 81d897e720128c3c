import type { CreatureName } from "../../data/creatures";
import type { QuestType } from "../../data/questData";
import type { Pos } from "../core/pos";
import type { Tile } from "../world/tile";
import type { Quest } from "./quest";

/* What other rooms know of single quests. They import it from here: most quests' own files lead back to them. */

/** What they ask the quest itself. A class that lacks some of it can't enter `Quest.kinds`. */
interface Known {
  desert: { subQuest: number; posReservoir: Pos | null };
  gauntlet: { height: number };
  grandma: { grandsonKey?: 1; getDoorTile(): Tile | null | undefined };
  labyrinth: {
    width: number;
    height: number;
    monster: CreatureName;
    subQuest: number;
    /** Written by the plan. */
    posTreasure: Pos | null;
  };
  moria: { caveExit?: Pos };
  ocean: { subQuest: number; firstNpc: boolean };
  picnic: { beastType?: CreatureName };
  potion: { endIntro(): void };
  rats: { size: number; ratCount: number };
  story: { getInfobar(): string };
  tax: { shopkeepers: number };
}

/** The quest of each type. */
export type QuestOf<T extends QuestType> = Quest & (T extends keyof Known ? Known[T] : unknown);

export type Quests = { [T in QuestType]?: QuestOf<T> };

/** Gems to hand over, and the types that count. */
export const gemCount = 3;
export const gemTypes = ["ruby", "sapphire", "emerald", "topaz", "diamond"] as const;

/** Shopkeepers to collect taxes from. */
export const shopVisitCount = 3;

/** What is asked for, by its number in `subQuest`. */
export const desertTasks = { cog: 1, reservoir: 2, redScorpion: 3 } as const;
export const labyrinthTasks = { treasure: 1, princess: 2 } as const;
export const oceanTasks = { fish: 1, treasure: 2, octopus: 3 } as const;
