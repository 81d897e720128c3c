import type { CompassPoint } from "../logic/world/compass";
import { even } from "./even";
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

/** A set of names, kept as a record so that its order is part of the data. */
export type NameSet<Name extends string = string> = { [name in Name]?: 1 };

/** How terrain treats a creature; the keys of each set are terrain types. */
export interface Traverse {
  /** It can't enter these. */
  impassable?: NameSet<TerrainName>;
  /** These kill it, so it never steps there on its own. */
  death?: NameSet<TerrainName>;
  /** It is at home here: no struggle in or out. Water alone makes it a creature of water only. */
  affinity?: NameSet<TerrainName>;
  /** At home everywhere. */
  fullAffinity?: Flag;
}

/** What a creature makes near itself, turn by turn. */
export interface SpawnRule {
  /** Only while the maker itself is in sight, or only while it hides. */
  condition?: "visible" | "hidden";
  /** Only next to the hero; the chicken's way lays onto its own tile. */
  style?: "heroAdjacent" | "heroAdjacentChicken";
  what: "beast" | "trap" | "item" | "hidingInside";
  /** The creature, trap or item made. */
  type?: string;
  /** Only onto water. */
  water?: boolean;
  /** Never onto water. */
  noWater?: boolean;
  /** Stepped one place a turn; a 1 makes something. */
  pattern?: (0 | 1)[];
  /** Turns between two of them: from the first number to below the second. */
  delayRange?: [number, number];
  /** The most it ever makes. */
  cap?: number;
  /** What the young one is to lack. No rule asks: none of them makes anything. */
  statOverride?: Record<string, unknown>;
}

/**
 * One kind of soul: a beast, a person, a solid thing, or the hero's own base row. An absent field reads as
 * off. Hearts go in steps of a half; sizes are 1 tiny, 2 normal, 3 huge; chances and weights are percentages.
 */
export interface CreatureRow {
  // Identity and texts
  /** What it is like, for help and first sightings. */
  textDesc?: string;
  /** Advice on how to deal with it, for the catalogue and the end screen. */
  strategy?: string;
  /** Shown in place of the type. */
  name?: string;
  /** No ordinary beast: left out of random picks, the arena, the catalogue and the medals. */
  special?: Flag;
  /** A person. */
  human?: Flag;
  /** The short lesson offered when the hero first stands next to one. */
  miniTutorial?: HintName;

  // Combat
  /** Hearts at creation. */
  hp?: number;
  /** Hearts it can heal to. */
  hpMax?: number;
  /** Hearts taken by a bare blow. */
  attack?: number;
  /** Hearts kept off by its hide or shell. */
  defense?: number;
  /** Hearts of defence that its bare blow ignores. */
  pierce?: number;
  /** Hearts lost by whoever touches it. */
  spikes?: number;
  /** It heals by what it bites off. */
  leech?: Flag | 0.5;
  /** The effect of its bare blow: a sprite named "attackAnimation_" and this. */
  attackAnimation?: string;
  /** It never misses small targets. */
  precise?: Flag;
  /** Its blows poison. */
  venomous?: Flag;
  /** Its blows blind. */
  blinding?: Flag;
  /** Its first blow on each target stuns. */
  firstStun?: Flag;
  /** Its blows push back. */
  pushback?: Flag;
  /** It strikes neighbours without stepping at them, fliers too. */
  ranged?: Flag;
  /** Hearts taken from those on both sides of its target. */
  cleave?: number;
  /** It defeats tiny souls in one turn, fliers too. */
  swat?: Flag;
  /** It crushes the tiny souls that it steps on. */
  trample?: Flag;
  /** Touching it poisons, unless one eats its kind. */
  contactPoison?: Flag;
  /** Touching it makes one see things. */
  contactHallucinogen?: Flag;
  /** It confuses its neighbours in place of a blow, and once more as it dies. */
  stinky?: Flag;
  /** Whoever attacks it with open eyes turns to stone. */
  stoneGaze?: Flag;
  /** Salt and fire undo it, and it wets scrolls. */
  slimy?: Flag;
  /** Fire kills it outright. */
  burns?: Flag;
  /** An axe fells it in one blow. */
  choppable?: Flag;
  /** A solid thing that is broken, not fought. */
  smashable?: Flag;
  /** Fire and water spells pass it by. */
  noMagic?: Flag;

  // Size and body
  /** The game level from which it is met. */
  level?: number;
  /** 1 tiny, 2 normal, 3 huge. */
  size?: number;
  /** Too broad to cut a half-blocked corner. */
  wide?: Flag;
  /** A flier. */
  flight?: Flag;
  /** A flier that lands again after a turn in the air. */
  lazy?: Flag;
  /** A flier that starts on the ground. */
  spawnLanded?: Flag;
  /** Hills, mountains and pits don't trouble it. */
  climb?: Flag;
  /** It acts every other turn. */
  slow?: Flag;
  /** Slow, except in water. */
  slowLand?: Flag;
  /** Every step on land costs it a struggle more. */
  landStruggle?: Flag;
  /** How terrain treats it. */
  traverse?: Traverse;
  /** It never moves by itself. */
  immobile?: Flag;
  /** Held in place; it speaks when the hero moves into it. */
  inactive?: Flag;
  /** A thing, not a living being. */
  inert?: Flag;
  /** No mind: neither friend nor foe to anything. */
  brainless?: Flag;
  /** It can't be killed, and everything fears it. */
  immortal?: Flag;
  /** It has no use for eyes. */
  sightless?: Flag;
  /** It sees hidden souls and traps. */
  observant?: Flag;
  /** It digs up every tile that it crosses. */
  dig?: Flag;

  // Behaviour and attitudes
  /** It attacks the hero on sight. */
  aggressive?: Flag;
  /** Peaceful until struck at, then aggressive for life. */
  reactionary?: Flag;
  /** What it hates, it attacks as it would the hero. */
  aggression?: Flag;
  /** It strolls about when nothing drives it. */
  wander?: Flag;
  /** How it closes in: 0 only in a straight line. Absent means 1, unlike every other flag. */
  smartMover?: Flag;
  /** It loses track of a hero out of its sight. */
  forgetful?: Flag;
  /** It isn't startled when it first notices the hero. */
  reflex?: Flag;
  /** It acts twice a turn. */
  fast?: Flag;
  /** It flees whoever last attacked it. */
  coward?: Flag;
  /** It strolls into others without a care. */
  fearless?: Flag;
  /** It follows the hero without seeing it. */
  tracker?: Flag;
  /** When it leaves its hiding place to attack: at once, or on an occasion. */
  ambush?: Flag | "trap" | "opportunity" | "steal";
  /** A false friend, until one carries food or is weak. */
  opportunist?: Flag | "food" | "weak";
  /** Food doesn't tame it, and the annoying annoy it. */
  grumpy?: Flag;
  /** Curious: it grabs what tempts it. */
  annoying?: Flag;
  /** Docile toward who can feed it. */
  beggar?: Flag;
  /** Tamed when the hero moves into it while it is peaceful. */
  eagerFriend?: Flag;
  /** Tamed whenever the hero moves into it. */
  friend?: Flag;
  /** It takes revenge on a hero who killed two of its kind. */
  crazy?: Flag;
  /** It spares a hero who lacks this many hearts. */
  gentle?: number;
  /** Tame, it goes its own ways. */
  independent?: Flag;
  /** It hunts people. */
  maneater?: Flag;
  /** People fear it. */
  manfear?: Flag;
  /** It takes things in place of hearts. */
  steal?: Flag;
  /** It takes food that it eats. */
  stealFood?: Flag;
  /** Beasts that are after the hero turn on it. */
  escortHate?: Flag;
  /** Tame beasts help against it, once it has hit the hero. */
  friendTarget?: Flag;
  /** Tame, it doesn't swap into these types. */
  noHit?: NameSet;
  /** It moves before ordinary souls. */
  priorityMove?: Flag;
  /** It swaps places with a `swapSlave`. */
  swapMaster?: Flag;
  /** It lets a `swapMaster` swap places with it. */
  swapSlave?: Flag;
  /** Beasts may push it about, and every blow pushes it back. */
  pushable?: Flag;
  /** What it comes to see when pushed is revealed as if the hero saw it. */
  revealer?: Flag;
  /** It may step off the edge of the revealed map. */
  moveReveal?: Flag;
  /** The map's turn passes it by; something else moves it. */
  noTickHandle?: Flag;
  /** It reads its scroll at a target next to it. */
  reader?: Flag;
  /** Its ranged attack fails while it is in water. */
  waterDisableRanged?: Flag;
  /** It heals by resting. */
  canHeal?: Flag;
  /** Poison takes half a heart every so many turns. */
  poisonCounter?: number;
  /** Drawn and handled like an NPC. */
  npcStyle?: Flag;
  /** Nothing tames it. */
  untameable?: Flag;
  /** The types that it attacks on sight; filled at load. */
  hate?: NameSet<SoulName>;
  /** The types that it flees from; filled at load. */
  fear?: NameSet<SoulName>;
  /** Whom it likes, in theory: no rule heeds it. */
  love?: NameSet;

  // Spawning, hiding and placement
  /** Spawn weight by terrain; a row without it never comes from new tiles. */
  terrain?: Partial<Record<TerrainName, number>>;
  /** Chance by terrain that it starts hidden. */
  hide?: Partial<Record<TerrainName, number>>;
  /** It always starts hidden. */
  hidden?: Flag;
  /** Terrains on which it stays unseen until revealed. */
  camo?: NameSet<TerrainName>;
  /** Above this level of the game it starts asleep. */
  asleep?: Flag | number;
  /** Awareness of the hero that it starts with. */
  aware?: number;
  /** Group size by the level from which it holds; needs `terrain`. */
  multispawn?: Record<string, number>;
  /** What it makes near itself. */
  spawn?: SpawnRule;
  /** Who may hide inside it: fliers, or the tiny. */
  hidingPlace?: "flight" | "tiny";
  /** It lives in caves. */
  cave?: Flag;
  /** It lives in the sea. */
  salt?: Flag;
  /** Too large to be met inside a whale. */
  whale?: Flag;
  /** It fights in the arena. */
  gauntlet?: Flag;
  /** It lives with people. */
  domestic?: Flag;
  /** An insect or the like. */
  bug?: Flag;
  /** It starts with one of these items. */
  startItems?: ItemName[];
  /** The compass point that follows it from its creation. */
  compassDesc?: CompassPoint;
  /** The loot pools that it drops from. */
  loot?: NameSet;
  /** A net catches it. */
  net?: Flag;

  // Food, taming, riding and speech
  /** The items that it eats, and that tame it. */
  eats?: NameSet;
  /** The item categories that it eats whole. */
  eatsCategories?: NameSet;
  /** Floor items that it sits on when it has no target. */
  covet?: NameSet;
  /** Eggs under it hatch four times as fast. */
  hatcher?: Flag;
  /** A hero with a bucket can milk it. */
  milk?: Flag;
  /** It starts tame; with `opportunist` it only looks so. */
  tame?: Flag;
  /** Tame, it carries any rider of its size or less. */
  steed?: Flag;
  /** Desert heat doesn't trouble it. */
  cool?: Flag;
  /** Traps that don't hold it and souls that it can touch. */
  immune?: { trap?: NameSet; soul?: NameSet };
  /** What it says when the hero moves into it as a friend. */
  saykey?: Saykey;
  /** What it says when it is placed. */
  spawnSaykey?: Saykey;
  /** What such a friend says the first time in a game: one of these. */
  tameSaykeysFirst?: Saykey[];
  /** What such friends say after that: one of these. */
  tameSaykeysNext?: Saykey[];
  /** Tame, it feeds a zombie hero's hunger for brains. */
  canBrain?: Flag;
  /** Tame, a bully takes its coin. */
  canBully?: Flag;
  /** Tame, it listens to a blessed hero. */
  canPreach?: Flag;

  // Images and animation
  /** Its sprite, where that isn't named like the type. */
  image?: string;
  /** Several looks; the soul's image id picks one. */
  imageArray?: string[];
  /** States shown at random while it idles. */
  animations?: string[];
  /** Speed of its animation; higher is slower. */
  framerate?: number;
  /** The state shown while it isn't motionless: this, or one of these. */
  state?: string | string[];
  /** It walks and turns like an NPC. */
  npcStates?: Flag;
  /** Its animation plays once. */
  singleStateLoop?: Flag;
}

export type CreatureName = keyof typeof beasts | keyof typeof folk | keyof typeof things;

const rows: Record<CreatureName, CreatureRow> = { ...beasts, ...folk, ...things };

const known: Record<string, CreatureRow> = rows;
for (const [type, hates] of Object.entries(creatureHates)) known[type].hate = hates;
for (const [type, fears] of Object.entries(creatureFears)) known[type].fear = fears;

/**
 * Every kind of soul but the NPCs. The order of the rows is data: the arena, the award list and the pictures
 * of a hallucination keep it.
 */
export const creatures = even(rows);
