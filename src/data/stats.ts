import type { Pos } from "../logic/core/pos";
import type { CreatureRow } from "./creatures";
import type { Flag } from "./flag";
import type { HeroRow } from "./herosub";
import type { QuestType } from "./questData";
import type { ItemName, ItemRow } from "./stuff";
import type { CutsceneOverride } from "./texts/rows";

/** Marks that no row holds: quests, plans and events set them on single souls. */
export interface SoulMarks {
  /** A square it steps into whenever it stands next to it. */
  destination?: Pos;
  /** The quest whose tiles it keeps to; it never leaves its map. */
  persistent?: QuestType | Flag;
  /** The quest whose tiles it keeps off. */
  antiquest?: QuestType;
  quest?: QuestType | Flag;
  questSoul?: QuestType;
  /** Part of a quest's kill, so nobody makes peace with it. */
  questKill?: Flag;
  /** Which of a quest's people it is. */
  questNumber?: number;
  /** The monster of a labyrinth. */
  monster?: Flag;
  maybeKing?: Flag;
  baby?: Flag;
  milky?: Flag;
  /** Bought from its stall. */
  paid?: Flag;
  /** The status of its tile is shown in place of its own. */
  showTileStatus?: Flag;
  /** It senses the hero once, without seeing it. */
  vaguelyAware?: Flag;
  /** It keeps away from squares that border what kills it. */
  phobicMover?: Flag;
  /** A farm animal, at peace with the hero. */
  domesticated?: Flag;
  /** The next touch tames it. */
  nextTame?: Flag;
  /** A companion from the start of the game. */
  familiar?: Flag;
  /** The id of the one soul that it likes. */
  likes?: number;
  /** It makes nothing for now. */
  spawnBlock?: Flag;
  /** Where it comes from when it is first seen. */
  animateSpawnFrom?: Pos;
  /** The item type that it always drops. */
  forceLoot?: ItemName;
  /** It goes off when it dies. */
  explosive?: Flag;
  /** Overrides for the speech at its placing. */
  spawnSaykeyOverride?: CutsceneOverride;
  /** Map turns until it disappears. */
  vanish?: number;
  /** Map turns until it dies. */
  perish?: number;
  /** A dog that watches over a hut. */
  guard?: Flag;
  /** Holds what lets it pray once more. */
  blessing?: Flag | number;
  bloodthirsty?: Flag;
  blind?: Flag;
  hat?: Flag;
  busk?: Flag;
  noBully?: Flag;
  noPreach?: Flag;
  noBrain?: Flag;
  addStruggle?: Flag | number;
  noWaterStruggle?: Flag;
  float?: Flag;
  parachute?: Flag;
  armour?: number;
  npcType?: string;
  gender?: number;
  taxable?: Flag;
}

type Rows = CreatureRow | HeroRow | ItemRow | SoulMarks;
type KeyOf<R> = R extends unknown ? keyof R : never;
type ValueOf<R, K extends PropertyKey> = R extends unknown ? (K extends keyof R ? R[K] : never) : never;

/** Every stat that a soul can be asked for, from its row, its class, its items or its own overrides. */
export type SoulStats = { [K in KeyOf<Rows>]?: ValueOf<Rows, K> };

export type StatKey = keyof SoulStats;

/** What a single soul holds in place of its row's values; null, 0 and false switch a stat off. */
export type StatOverrides = { [K in StatKey]?: SoulStats[K] | null | false | 0 };
