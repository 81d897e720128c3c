import type { Pos } from "../logic/core/pos";
import type { CreatureRow } from "./creatures";
import type { Flag } from "./flag";
import type { HeroRow } from "./herosub";
import type { QuestType } from "./questData";
import type { ItemName, ItemRow } from "./stuff";
import type { CutsceneOverride } from "./texts/rows";

/** Stats that aren't in the creature table. Quests, plans and events set most of them on individual souls. */
export interface SoulMarks {
  /** When the soul stands next to this square, it moves there. */
  destination?: Pos;
  /** The soul doesn't walk off its map. If this is a quest type, the soul prefers the tiles of that quest. */
  persistent?: QuestType | Flag;
  /** Type of the quest whose tiles the soul avoids. */
  antiquest?: QuestType;
  quest?: QuestType | Flag;
  questSoul?: QuestType;
  /** A quest may require the soul's death, so even a peaceful hero attacks it. */
  questKill?: Flag;
  /** Number that distinguishes the people of the same quest. */
  questNumber?: number;
  /** The soul is the monster of a labyrinth. */
  monster?: Flag;
  maybeKing?: Flag;
  baby?: Flag;
  milky?: Flag;
  /** The hero doesn't have to pay for this horse any more. */
  paid?: Flag;
  /** The icon of the tile is shown above the soul, unless the soul has a more urgent one. */
  showTileStatus?: Flag;
  /** The soul counts as aware of the hero, even if it has never seen the hero. */
  vaguelyAware?: Flag;
  /** The soul avoids squares next to terrain that would kill it. */
  phobicMover?: Flag;
  /** The soul is a farm animal that trusts the hero until the hero attacks it. */
  domesticated?: Flag;
  /** The soul becomes tame the next time the hero touches it. */
  nextTame?: Flag;
  /** The soul has been the hero's companion since the start of the game. */
  familiar?: Flag;
  /** Id of the one soul that this soul likes. */
  likes?: number;
  /** The soul can't produce anything for the time being. */
  spawnBlock?: Flag;
  /** Position from which the soul seems to come when it first appears. */
  animateSpawnFrom?: Pos;
  /** Type of the item that the soul leaves as its loot. */
  forceLoot?: ItemName;
  /** The soul explodes when it dies. */
  explosive?: Flag;
  /** Fields that replace those of the `spawnSaykey` text. */
  spawnSaykeyOverride?: CutsceneOverride;
  /** Number of turns until the soul disappears. */
  vanish?: number;
  /** Number of turns until the soul dies. */
  perish?: number;
  /** The soul is a dog in an inn. Unused. */
  guard?: Flag;
  /** The hero can pray one more time than usual. */
  blessing?: Flag | number;
  /** Nothing sets this stat, so its icons never appear. Vampires have `bloodthirst` instead. */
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

/**
 * Every stat that a soul can have. The value may come from the soul's table row, its hero class, its items or its own
 * overrides.
 */
export type SoulStats = { [K in KeyOf<Rows>]?: ValueOf<Rows, K> };

export type StatKey = keyof SoulStats;

/** Stats of an individual soul that replace those of its row. null, 0 and false switch a stat off. */
export type StatOverrides = { [K in StatKey]?: SoulStats[K] | null | false | 0 };
