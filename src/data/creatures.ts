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
  /** Terrain that the creature can't enter unless it flies or climbs. */
  impassable?: NameSet<TerrainName>;
  /** Deadly terrain, which the creature never enters by itself except in flight. */
  death?: NameSet<TerrainName>;
  /**
   * Terrain that doesn't make the creature struggle. If water is the only entry, the creature can only live in water.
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
  /** Type of the creature or trap that is produced. Items are always eggs. */
  type?: string;
  /** Things are only produced on tiles with water. */
  water?: boolean;
  /** Things are only produced on tiles without water. */
  noWater?: boolean;
  /** Repeating schedule. Each time the creature tries to produce something, it succeeds if the next entry is 1. */
  pattern?: (0 | 1)[];
  /** Range of the random delay before the creature produces something, in attempts. The upper limit is excluded. */
  delayRange?: [number, number];
  /** Maximum number of things that one creature produces. */
  cap?: number;
  /** Stat overrides for the offspring. Unused. */
  statOverride?: Record<string, unknown>;
}

/**
 * The stats of one kind of soul: a beast, a person, a solid object, or the hero's base values. Absent fields count as
 * off unless noted. Hearts are multiples of 0.5. Chances and weights are percentages.
 */
export interface CreatureRow {
  // Identity and texts
  /** Short description that the player sees. */
  textDesc?: string;
  /** Advice on how to deal with the creature, for the catalogue and the end screen. */
  strategy?: string;
  /** Name that the player sees, if it differs from the type. */
  name?: string;
  /** Keeps the creature out of most random choices, the arena, the catalogue and the medals. */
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
  /** Damage to attackers that touch the creature, in hearts. */
  spikes?: number;
  /** The creature gains the hearts that its attacks take from the target. */
  leech?: Flag | 0.5;
  /** Animation of an unarmed attack. The sprite's name is "attackAnimation_" followed by this text. */
  attackAnimation?: string;
  /** Small targets can't dodge the creature's attacks. */
  precise?: Flag;
  /** The creature's attacks poison the target. */
  venomous?: Flag;
  /** The creature's attacks blind the target, except in water. */
  blinding?: Flag;
  /** The creature's first hit on each target stuns it. */
  firstStun?: Flag;
  /** The creature's attacks push back targets that aren't bigger than itself. */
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
  /** Touching the creature in a fight causes hallucinations. */
  contactHallucinogen?: Flag;
  /** Instead of striking, the creature can confuse its neighbours. It also does so when it dies. */
  stinky?: Flag;
  /** The creature turns most attackers to stone. */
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
  /** Lowest game level at which the creature normally appears. */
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
  /** The creature crosses hills and mountains more easily, and climbs out of pits. */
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
  /** The creature stays where it is, and may speak when the hero moves into it. */
  inactive?: Flag;
  /** This is an object, not a living being. */
  inert?: Flag;
  /** The creature has no mind, so it neither befriends nor attacks anyone. */
  brainless?: Flag;
  /** The creature can't be killed, and other creatures are afraid of it. */
  immortal?: Flag;
  /** The creature doesn't need eyes, so it can't be blinded. */
  sightless?: Flag;
  /** The creature sees hidden souls and traps. */
  observant?: Flag;
  /** The creature digs holes in the ground that it crosses. */
  dig?: Flag;

  // Behaviour and attitudes
  /** The creature attacks the hero on sight. */
  aggressive?: Flag;
  /** The creature becomes aggressive when somebody attacks it. */
  reactionary?: Flag;
  /** The creature attacks everyone that it hates, even without being attacked first. */
  aggression?: Flag;
  /** The creature wanders about when it has nothing else to do. */
  wander?: Flag;
  /** The creature avoids difficult terrain on the way to its target. Only 0 switches this off. */
  smartMover?: Flag;
  /** The creature loses track of a hero that it can't see, unless it is a `tracker`. */
  forgetful?: Flag;
  /** The creature can still act in the turn in which it first notices the hero. */
  reflex?: Flag;
  /** The creature acts twice each turn. */
  fast?: Flag;
  /** The creature flees from the last soul that attacked it. */
  coward?: Flag;
  /** The creature isn't afraid to run into others when it wanders about. */
  fearless?: Flag;
  /** The creature can follow the hero without seeing it. */
  tracker?: Flag;
  /**
   * The occasion on which the hidden creature attacks: when the hero is near (1), is in a trap ("trap"), is in a trap
   * or wounded ("opportunity"), or carries something that the creature can steal ("steal").
   */
  ambush?: Flag | "trap" | "opportunity" | "steal";
  /** The creature turns against a hero who carries food for it ("food") or has lost half of their hearts ("weak"). */
  opportunist?: Flag | "food" | "weak";
  /** The creature can't be tamed with food, and hates creatures that are `annoying`. */
  grumpy?: Flag;
  /** The creature is curious, and uses the `tempting` items that it finds. */
  annoying?: Flag;
  /** The creature usually spares a hero who has food for it. */
  beggar?: Flag;
  /** The creature becomes tame when the hero moves into it, unless it is hostile. */
  eagerFriend?: Flag;
  /** The creature becomes tame whenever the hero moves into it. */
  friend?: Flag;
  /** The creature hates a hero who has killed at least two of its kind. */
  crazy?: Flag;
  /** The creature spares a hero who has lost this many hearts or more. */
  gentle?: number;
  /** The creature doesn't follow the hero when it is tame. */
  independent?: Flag;
  /** The creature hunts people. */
  maneater?: Flag;
  /** People are afraid of the creature. */
  manfear?: Flag;
  /** The creature prefers stealing items to dealing damage. */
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
  /** Beasts can push the creature, and melee attacks push it back. */
  pushable?: Flag;
  /** When the creature moves or is pushed, the map around it is revealed. */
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
  /** A poisoned creature loses half a heart every `poisonCounter` + 1 turns. If absent, it is 1. */
  poisonCounter?: number;
  /** The creature is treated like an NPC in some ways. For example, it doesn't defend the hero. */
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
  /** Spawn weight by terrain type. Without this field, the creature normally doesn't spawn on new tiles. */
  terrain?: Partial<Record<TerrainName, number>>;
  /** Chance that the creature starts hidden, by terrain type. */
  hide?: Partial<Record<TerrainName, number>>;
  /** The creature always starts hidden. */
  hidden?: Flag;
  /** Terrain types on which the creature is hidden until it is revealed. */
  camo?: NameSet<TerrainName>;
  /** The creature starts asleep if the game level is higher than this number. */
  asleep?: Flag | number;
  /** Above 0 if the creature is aware of the hero from the start. */
  aware?: number;
  /** Minimum number of creatures in a group, by game level. Each number applies from its level on. Needs `terrain`. */
  multispawn?: Record<string, number>;
  /** Things that the creature produces near itself. */
  spawn?: SpawnRule;
  /** Which creatures can hide inside this one: fliers or tiny ones. */
  hidingPlace?: "flight" | "tiny";
  /** The creature lives in caves. */
  cave?: Flag;
  /** The creature can live in the sea. */
  salt?: Flag;
  /** The creature isn't chosen as one of the amphibious beasts inside a whale. */
  whale?: Flag;
  /** The creature can fight in the arena. */
  gauntlet?: Flag;
  /** The creature lives with people. */
  domestic?: Flag;
  /** The creature starts with one of these items. */
  startItems?: ItemName[];
  /** The compass point that follows the creature from the start. */
  compassDesc?: CompassPoint;
  /** Names of the loot pools from which the creature drops items. */
  loot?: NameSet;
  /** The creature can be caught with a net. */
  net?: Flag;

  // Food, taming, riding and speech
  /** Items that the creature eats. Most creatures can be tamed with them. */
  eats?: NameSet;
  /** Item categories that the creature eats. */
  eatsCategories?: NameSet;
  /** Items on which the creature likes to sit when it has no target. */
  covet?: NameSet;
  /** Eggs hatch when the creature sits on them, four times as fast as when somebody carries them. */
  hatcher?: Flag;
  /** A hero with a bucket can milk the creature. */
  milk?: Flag;
  /** The creature is tame from the start. With `opportunist`, it only seems to be. */
  tame?: Flag;
  /** When tame, the creature carries riders of its own size or smaller. */
  steed?: Flag;
  /** The heat of the desert doesn't harm the creature. */
  cool?: Flag;
  /** Traps that can't hold the creature, and types of creature whose touch doesn't make it hallucinate. */
  immune?: { trap?: NameSet; soul?: NameSet };
  /** Text that a friendly or `inactive` creature says when the hero moves into it. */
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
 * Every kind of soul except NPCs. Keep the order of the rows, because the arena and the pictures of a hallucination
 * depend on it.
 */
export const creatures = withSameFields(rows);
