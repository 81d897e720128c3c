// This folder holds the content of the game in tables: creatures, items, terrain, quests and texts. The rules that use
// them are in src/logic.
import type { CompassPoint } from "../logic/world/compass";
import { withSameFields } from "./even";
import { creatureFears } from "./fears";
import type { Flag } from "./flag";
import { creatureHates } from "./hates";
import type { SoulName } from "./npcs";
import { beasts } from "./souls/beasts";
import { folk } from "./souls/folk";
import { things } from "./souls/things";
import type { ItemName } from "./stuff";
import type { TerrainName } from "./terrain";
import type { HintName } from "./texts/miniTutorialData";
import type { Saykey } from "./texts/npcSayData";

/** A set of names, stored as the keys of an object. Keep their order, because random choices depend on it. */
export type NameSet<Name extends string = string> = { [name in Name]?: 1 };

/** How terrain affects a creature's movement. The keys of each set are terrain types. */
export interface Traverse {
  /** Terrain that the creature can't enter. */
  impassable?: NameSet<TerrainName>;
  /** Deadly terrain, which the creature never enters by itself. */
  death?: NameSet<TerrainName>;
  /**
   * Terrain on which the creature moves without struggling. If water is the only entry, the creature can only live in
   * water.
   */
  affinity?: NameSet<TerrainName>;
  /** The creature moves without struggling on all terrain. */
  fullAffinity?: Flag;
}

/** Things that a creature produces near itself, such as offspring, webs or eggs. */
export interface SpawnRule {
  /** If set, the creature produces something only while it is visible, or only while it is hidden. */
  condition?: "visible" | "hidden";
  /**
   * If set, the creature produces something only while the hero is next to it. With `heroAdjacentChicken`, the
   * product appears on the creature's own tile.
   */
  style?: "heroAdjacent" | "heroAdjacentChicken";
  what: "beast" | "trap" | "item" | "hidingInside";
  /** Type of the creature, trap or item that is produced. */
  type?: string;
  /** Things are only produced on tiles with water. */
  water?: boolean;
  /** Things are only produced on tiles without water. */
  noWater?: boolean;
  /** Repeating schedule. Each time the creature tries to produce something, it succeeds if the next entry is 1. */
  pattern?: (0 | 1)[];
  /**
   * The creature produces something after a random number of attempts from this range. The upper limit is excluded.
   */
  delayRange?: [number, number];
  /** Maximum number of things that one creature produces. */
  cap?: number;
  /** Stat overrides for the offspring. Unused. */
  statOverride?: Record<string, unknown>;
}

/**
 * The stats of one kind of soul: a beast, a person, a solid object, or the hero's base values. Absent fields count as
 * off. Hearts are multiples of 0.5. Chances and weights are percentages.
 */
export interface CreatureRow {
  // Identity and texts
  /** Short description for help texts and first encounters. */
  textDesc?: string;
  /** Advice on how to deal with the creature, for the catalogue and the end screen. */
  strategy?: string;
  /** Name that the player sees, if it differs from the type. */
  name?: string;
  /** Keeps the creature out of random choices, the arena, the catalogue and the medals. */
  special?: Flag;
  /** The creature is a person. */
  human?: Flag;
  /** Short lesson that is offered when the hero first stands next to the creature. */
  miniTutorial?: HintName;

  // Combat
  /** Hearts that the creature has when it is created. */
  hp?: number;
  /** The creature's maximum number of hearts. */
  hpMax?: number;
  /** Damage of the creature's unarmed attacks, in hearts. */
  attack?: number;
  /** Defence of the creature's own body, in hearts. */
  defense?: number;
  /** How much of the target's defence the creature's unarmed attacks ignore, in hearts. */
  pierce?: number;
  /** Damage to anyone who touches the creature, in hearts. */
  spikes?: number;
  /** The creature gains the hearts that its attacks take from the target. */
  leech?: Flag | 0.5;
  /** Animation of an unarmed attack. The sprite's name is "attackAnimation_" followed by this text. */
  attackAnimation?: string;
  /** The creature never misses, however small its target is. */
  precise?: Flag;
  /** The creature's attacks poison the target. */
  venomous?: Flag;
  /** The creature's attacks blind the target. */
  blinding?: Flag;
  /** The creature's first attack on each target stuns it. */
  firstStun?: Flag;
  /** The creature's attacks push the target back. */
  pushback?: Flag;
  /** The creature attacks its neighbours without touching them, and can hit fliers. */
  ranged?: Flag;
  /** Damage to the souls on both sides of the target, in hearts. */
  cleave?: number;
  /** The creature kills tiny souls with one blow, even if they fly. */
  swat?: Flag;
  /** The creature crushes the tiny souls that it steps on. */
  trample?: Flag;
  /** Anyone who touches the creature is poisoned, except creatures that hunt its type. */
  contactPoison?: Flag;
  /** Touching the creature causes hallucinations. */
  contactHallucinogen?: Flag;
  /** Instead of striking, the creature confuses all its neighbours. It does so again when it dies. */
  stinky?: Flag;
  /** Anyone who attacks the creature turns to stone, except the blind. */
  stoneGaze?: Flag;
  /** Salt and fire kill the creature. Its slime destroys scrolls that lie on its tile. */
  slimy?: Flag;
  /** Fire kills the creature, however many hearts it has. */
  burns?: Flag;
  /** An axe cuts the object down with one blow. */
  choppable?: Flag;
  /** The object can be smashed. The damage depends on the attacker's size and tool, not on its strength. */
  smashable?: Flag;
  /** Fire and water spells don't affect the creature. */
  noMagic?: Flag;

  // Size and body
  /** Lowest game level at which the creature appears. */
  level?: number;
  /** Size of the creature: 1 tiny, 2 normal, 3 huge. */
  size?: number;
  /** The creature is too wide to step diagonally past a wall. */
  wide?: Flag;
  /** The creature can fly. */
  flight?: Flag;
  /** The creature can fly, but lands again after one turn in the air. */
  lazy?: Flag;
  /** The creature can fly, but starts on the ground. */
  spawnLanded?: Flag;
  /** The creature easily crosses hills and mountains, and climbs out of pits. */
  climb?: Flag;
  /** The creature acts only every other turn. */
  slow?: Flag;
  /** The creature acts only every other turn, except in water. */
  slowLand?: Flag;
  /** Each step on land takes the creature one extra turn. */
  landStruggle?: Flag;
  /** How terrain affects the creature's movement. */
  traverse?: Traverse;
  /** The creature never moves by itself. */
  immobile?: Flag;
  /** The creature stays where it is, and speaks when the hero moves into it. */
  inactive?: Flag;
  /** This is an object, not a living being. */
  inert?: Flag;
  /** The creature has no mind, so it is neither a friend nor an enemy of anyone. */
  brainless?: Flag;
  /** The creature can't be killed, and all others are afraid of it. */
  immortal?: Flag;
  /** The creature doesn't need eyes, so it can't be blinded. */
  sightless?: Flag;
  /** The creature sees hidden souls and traps. */
  observant?: Flag;
  /** The creature digs a hole in every tile that it crosses. */
  dig?: Flag;

  // Behaviour and attitudes
  /** The creature attacks the hero on sight. */
  aggressive?: Flag;
  /** The creature is peaceful until somebody attacks it, and aggressive from then on. */
  reactionary?: Flag;
  /** The creature attacks everyone that it hates, even without being attacked first. */
  aggression?: Flag;
  /** The creature wanders about when it has no target. */
  wander?: Flag;
  /** The creature avoids difficult terrain on the way to its target. Only 0 switches this off. */
  smartMover?: Flag;
  /** The creature loses track of a hero that it can't see. */
  forgetful?: Flag;
  /** The creature can still act in the turn in which it first notices the hero. */
  reflex?: Flag;
  /** The creature acts twice each turn. */
  fast?: Flag;
  /** The creature flees from the last soul that attacked it. */
  coward?: Flag;
  /** The creature isn't afraid to go near others when it wanders about. */
  fearless?: Flag;
  /** The creature can follow the hero without seeing it. */
  tracker?: Flag;
  /**
   * The occasion on which the hidden creature attacks: when the hero is near (1), is in a trap ("trap"), is in a trap
   * or wounded ("opportunity"), or carries something that the creature can steal ("steal").
   */
  ambush?: Flag | "trap" | "opportunity" | "steal";
  /**
   * The creature seems tame, but turns against anyone who carries food for it ("food") or has lost half of their
   * hearts ("weak").
   */
  opportunist?: Flag | "food" | "weak";
  /** The creature can't be tamed with food, and hates creatures that are `annoying`. */
  grumpy?: Flag;
  /** The creature is curious, and uses the `tempting` items that it finds. */
  annoying?: Flag;
  /** The creature doesn't attack anyone who has food for it. */
  beggar?: Flag;
  /** The creature becomes tame when the hero moves into it, unless it is hostile. */
  eagerFriend?: Flag;
  /** The creature becomes tame whenever the hero moves into it. */
  friend?: Flag;
  /** The creature attacks a hero who has killed at least two of its kind. */
  crazy?: Flag;
  /** The creature spares a hero who has lost this many hearts or more. */
  gentle?: number;
  /** The creature doesn't follow the hero when it is tame. */
  independent?: Flag;
  /** The creature hunts people. */
  maneater?: Flag;
  /** People are afraid of the creature. */
  manfear?: Flag;
  /** The creature steals items instead of dealing damage. */
  steal?: Flag;
  /** The creature steals food that it can eat. */
  stealFood?: Flag;
  /** Beasts that hunt the hero may attack this creature instead. */
  escortHate?: Flag;
  /** Tame beasts attack this creature once it has hit the hero. */
  friendTarget?: Flag;
  /** Types of tame creature with which this one never swaps places. */
  noHit?: NameSet;
  /** The creature acts before ordinary souls in each turn. */
  priorityMove?: Flag;
  /** The creature can swap places with any creature that has `swapSlave`. */
  swapMaster?: Flag;
  /** Any creature that has `swapMaster` can swap places with this one. */
  swapSlave?: Flag;
  /** Beasts can push the creature, and every melee attack pushes it back. */
  pushable?: Flag;
  /** When the creature is pushed, the map around it is revealed, as if the hero had moved there. */
  revealer?: Flag;
  /** The creature can step onto squares that aren't revealed yet. */
  moveReveal?: Flag;
  /** The creature takes no turns of its own, because other code moves it. */
  noTickHandle?: Flag;
  /** The creature reads its scroll when a target is next to it. */
  reader?: Flag;
  /** The creature can't use its ranged attack while it is in water. */
  waterDisableRanged?: Flag;
  /** The creature heals by resting. */
  canHeal?: Flag;
  /** A poisoned creature loses half a heart every `poisonCounter` + 1 turns. */
  poisonCounter?: number;
  /** The creature is drawn and treated like an NPC. */
  npcStyle?: Flag;
  /** The creature can't be tamed. */
  untameable?: Flag;
  /** Types that the creature attacks on sight. Filled in from `creatureHates` below. */
  hate?: NameSet<SoulName>;
  /** Types from which the creature flees. Filled in from `creatureFears` below. */
  fear?: NameSet<SoulName>;
  /** Types that the creature likes. Unused. */
  love?: NameSet;

  // Spawning, hiding and placement
  /** Spawn weight by terrain type. Without this field, the creature never spawns on new tiles. */
  terrain?: Partial<Record<TerrainName, number>>;
  /** Chance that the creature starts hidden, by terrain type. */
  hide?: Partial<Record<TerrainName, number>>;
  /** The creature always starts hidden. */
  hidden?: Flag;
  /** Terrain types on which the creature can't be seen until it is revealed. */
  camo?: NameSet<TerrainName>;
  /** The creature starts asleep if the game level is higher than this number. */
  asleep?: Flag | number;
  /** Above 0 if the creature is aware of the hero from the start. */
  aware?: number;
  /** How many creatures spawn together, by game level. Each number applies from its level on. Needs `terrain`. */
  multispawn?: Record<string, number>;
  /** Things that the creature produces near itself. */
  spawn?: SpawnRule;
  /** Which creatures can hide inside this one: fliers or tiny ones. */
  hidingPlace?: "flight" | "tiny";
  /** The creature lives in caves. */
  cave?: Flag;
  /** The creature lives in the sea. */
  salt?: Flag;
  /** The creature is too large to appear inside a whale. */
  whale?: Flag;
  /** The creature can fight in the arena. */
  gauntlet?: Flag;
  /** The creature lives with people. */
  domestic?: Flag;
  /** The creature is an insect or something similar. */
  bug?: Flag;
  /** The creature starts with one of these items. */
  startItems?: ItemName[];
  /** The compass point that follows the creature from the start. */
  compassDesc?: CompassPoint;
  /** Names of the loot pools from which the creature drops items. */
  loot?: NameSet;
  /** The creature can be caught with a net. */
  net?: Flag;

  // Food, taming, riding and speech
  /** Items that the creature eats, and with which it can be tamed. */
  eats?: NameSet;
  /** Item categories that the creature eats. */
  eatsCategories?: NameSet;
  /** Items on which the creature likes to sit when it has no target. */
  covet?: NameSet;
  /** Eggs hatch four times as fast when the creature sits on them. */
  hatcher?: Flag;
  /** A hero with a bucket can milk the creature. */
  milk?: Flag;
  /** The creature is tame from the start. With `opportunist`, it only seems to be. */
  tame?: Flag;
  /** When tame, the creature carries riders of its own size or smaller. */
  steed?: Flag;
  /** The heat of the desert doesn't harm the creature. */
  cool?: Flag;
  /** Traps that can't hold the creature, and types of poisonous creature that it can safely touch. */
  immune?: { trap?: NameSet; soul?: NameSet };
  /** Text that the creature says when a friendly hero moves into it. */
  saykey?: Saykey;
  /** Text that the creature says when it is placed on the map. */
  spawnSaykey?: Saykey;
  /** Text that the creature may say if it is the first friendly one that the hero meets in a game. */
  tameSaykeysFirst?: Saykey[];
  /** Text that the creature may say if the hero has already met a friendly one in this game. */
  tameSaykeysNext?: Saykey[];
  /** When the creature is tame, a zombie hero can eat its brain. */
  canBrain?: Flag;
  /** A bully can take a coin from the creature when talking to it. */
  canBully?: Flag;
  /** When the creature is tame, a blessed hero can preach to it. */
  canPreach?: Flag;

  // Images and animation
  /** Name of the creature's sprite, if it differs from the type. */
  image?: string;
  /** Several sprites. The soul's `imageId` selects one of them. */
  imageArray?: string[];
  /** Sprite states that are shown at random while the creature is idle. */
  animations?: string[];
  /** Speed of the creature's animation. Higher numbers are slower. */
  framerate?: number;
  /** Sprite state that is shown unless the creature is motionless. If there are several, a random one is shown. */
  state?: string | string[];
  /** The creature uses the same sprite states for walking and turning as an NPC. */
  npcStates?: Flag;
  /** The creature's animation plays only once. */
  singleStateLoop?: Flag;
}

export type CreatureName = keyof typeof beasts | keyof typeof folk | keyof typeof things;

const rows: Record<CreatureName, CreatureRow> = { ...beasts, ...folk, ...things };

const rowsByName: Record<string, CreatureRow> = rows;
for (const [type, hates] of Object.entries(creatureHates)) rowsByName[type].hate = hates;
for (const [type, fears] of Object.entries(creatureFears)) rowsByName[type].fear = fears;

/**
 * Every kind of soul except NPCs. Keep the order of the rows, because the arena, the award list and the pictures of a
 * hallucination depend on it.
 */
export const creatures = withSameFields(rows);
