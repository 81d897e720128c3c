import type { Flag } from "./flag";

/** When the plot may start a kind of quest. */
export interface QuestRow {
  /** Lowest plot level at which it is offered; 0 sets no minimum. */
  level?: number;
  /** Highest plot level at which it is offered. */
  maxLevel?: number;
  /** Not offered in an easy game. */
  notEasy?: Flag;
  /** Needs a site near newly revealed ground. */
  regional: 0 | 1;
  /** 1 for a map of its own, 0 for the open land. Absent is neither, and differs from 0. */
  interior?: 0 | 1;
  /** Takes no part in the alternation of inside and outside. */
  flexibleInterior?: Flag;
  /** Its start changes the look of the ground around its site. */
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

/** Every kind of quest, and the story, by name. */
export const questData: Record<QuestType, QuestRow> = rows;
