import type { Flag } from "./flag";

/** The conditions under which the plot may start a type of quest. */
export interface QuestRow {
  /** Lowest game level at which the quest is offered. 0 means that there is no minimum. */
  level?: number;
  /** Highest game level at which the quest is offered. */
  maxLevel?: number;
  /** The quest isn't offered in an easy game. */
  notEasy?: Flag;
  /** 1 if the plot can choose the quest at random when the hero reveals new ground. */
  regional: 0 | 1;
  /**
   * 1 if the quest counts as indoors, 0 if it counts as outdoors. Don't replace a missing value by 0, because the
   * choice of quests treats the two differently.
   */
  interior?: 0 | 1;
  /** The quest can start even when the plot requires one indoors, or one outdoors. */
  flexibleInterior?: Flag;
  /** 1 if the quest changes the terrain around it when it starts. */
  terrainChange: 0 | 1;
}

const rows = {
  underworld: { level: 1, regional: 0, terrainChange: 0 },
  rats: { level: 2, maxLevel: 5, regional: 1, interior: 1, terrainChange: 0 },
  escort: { level: 2, regional: 1, interior: 0, terrainChange: 0 },
  farm: { level: 2, maxLevel: 3, regional: 1, interior: 0, terrainChange: 1 },
  godzilla: { level: 2, regional: 1, interior: 0, terrainChange: 1 },
  temple: { level: 2, notEasy: 1, regional: 1, flexibleInterior: 1, terrainChange: 0 },
  letter: { level: 2, maxLevel: 7, notEasy: 1, regional: 1, interior: 0, terrainChange: 0 },
  desert: { level: 2, maxLevel: 9, notEasy: 1, regional: 1, interior: 0, terrainChange: 1 },
  ocean: { level: 2, notEasy: 1, regional: 1, interior: 0, terrainChange: 1 },
  gubbin: { level: 2, maxLevel: 9, notEasy: 1, regional: 1, interior: 1, terrainChange: 0 },
  labyrinth: { level: 3, regional: 1, interior: 1, terrainChange: 0 },
  grandma: { level: 4, notEasy: 1, regional: 1, interior: 1, terrainChange: 0 },
  blacksmith: { level: 2, regional: 1, flexibleInterior: 1, terrainChange: 0 },
  gauntlet: { level: 3, notEasy: 1, regional: 1, interior: 1, terrainChange: 0 },
  whale: { level: 4, notEasy: 1, regional: 1, interior: 1, terrainChange: 0 },
  picnic: { level: 2, regional: 1, interior: 0, terrainChange: 0 },
  gems: { level: 3, regional: 1, interior: 1, terrainChange: 0 },
  moria: { level: 4, notEasy: 1, regional: 1, interior: 1, terrainChange: 0 },
  potion: { level: 2, regional: 1, flexibleInterior: 1, terrainChange: 0 },
  tax: { level: 4, regional: 1, interior: 0, terrainChange: 0 },
  story: { level: 0, regional: 0, terrainChange: 0 },
} satisfies Record<string, QuestRow>;

export type QuestType = keyof typeof rows;

export const questData: Record<QuestType, QuestRow> = rows;
