import type { CreatureName, Traverse } from "./creatures";
import { earlyHeroes } from "./heroes/early";
import { heroForms } from "./heroes/forms";
import { lateHeroes } from "./heroes/late";
import { middleHeroes } from "./heroes/middle";
import type { ItemName } from "./stuff";

/** A set of names, stored as the keys of an object. */
type Names = Record<string, 1>;

/** Condition for unlocking a hero class. All games on the player's account count. */
export interface HeroUnlock {
  /** Description in lower case, such as "3 silver beast medals". */
  desc: string;
  /** Part of the catalogue that the condition refers to. "none" means that the class is available from the start. */
  area: "none" | "hero" | "item" | "beast";
  /** The quantity that must reach `count`. Absent if the class is available from the start. */
  type?: "medal" | "use" | "kill" | "tame" | "losses" | "wins" | "plays" | "action" | "time" | "quest";
  /** The medal that counts. If absent, any medal of an item or beast counts. */
  medal?: "bronze" | "silver" | "gold" | "diamond";
  /** If set, only one kind of action counts: reading scrolls, killing humans or taming water animals. */
  special?: "scroll" | "human" | "aquatic";
  /** Count at which the class is unlocked. */
  count?: number;
}

/** Experience needed for each medal. The menus show these numbers multiplied by ten. */
export interface MedalLevels {
  bronze: number;
  silver: number;
  gold: number;
  diamond: number;
}

/**
 * One hero class, or an animal into which a class can turn. Most fields become stat overrides of the hero, in the
 * order of the row's keys, so stats that affect the inventory must come before `startItems`. Absent flags, false and
 * 0 count as off. Animal forms use false and 0 to switch off what their class can do. Health, attack and defence are
 * in hearts, in multiples of 0.5.
 */
export interface HeroRow {
  // Identity, texts and menus
  /** The hero's own name, or "the " followed by the class. */
  name?: string;
  /** 0 for female, 1 for male, 2 for either. Selects the pronoun in texts about the hero. */
  gender?: 0 | 1 | 2;
  /** A tagline, followed by the hero's trait labels in the order in which they are shown. */
  desc?: string[];
  /** The hero's story. The player can read it after earning the silver medal. */
  bio?: string;
  /** Text size of the bio. If absent, it is "smaller". */
  bioStyle?: "small" | "smaller" | "smallest";
  /** 5 is shown as "hard" and multiplies the score by 1.1. 10 is shown as "very hard" and multiplies it by 1.25. */
  difficulty?: 1 | 5 | 10;
  medalLevels?: MedalLevels;
  /** How the player unlocks the class. */
  unlock?: HeroUnlock;
  /** This is an animal form, not a class that can be played. */
  special?: true;

  // Items and steed at the start
  /** Items that the hero gets at the start, in this order. */
  startItems?: ItemName[];
  /** Coins that the hero has at the start, even if that is more than it can normally carry. */
  startCoins?: number;
  /** Type of the tame creature on which the hero starts the game. */
  startSteed?: CreatureName;

  // Body and movement
  /** The hero's maximum number of hearts. */
  hpMax?: number;
  /** Size of the hero: 1 tiny, 3 huge. If absent, it is 2. */
  size?: 1 | 3;
  /** Damage of the hero's unarmed attacks, in hearts. Replaces the default for all heroes. */
  attack?: number;
  /** Damage that is added to armed and unarmed attacks, in hearts. */
  attackBoost?: number;
  /** How much of the target's defence the hero's unarmed attacks ignore, in hearts. */
  pierce?: number;
  /** The hero's attacks also hit the souls on both sides of the target. */
  cleaveBoost?: number;
  /** The hero always has at least half a heart of defence, but gets hot as if it wore armour. */
  nakedArmour?: number;
  /** The hero can fly. */
  flight?: true | 1;
  /** How terrain affects the hero. Replaces the default, so with an empty object the hero can enter mountains. */
  traverse?: Traverse;
  /** Terrain types on which the hero can hide. */
  camo?: Names;
  /** The hero is usually too wide to step diagonally past a wall. */
  wide?: true;
  /** The hero kills the tiny souls that it steps on. */
  trample?: true;
  /** The hero breathes water and suffocates in air. */
  aquatic?: 1;
  /** While in water, the hero sees what is hidden there. Items that it sees there don't sink, except scrolls. */
  waterVision?: true | 1;
  /** The hero never drowns. */
  breathing?: true;
  /** The hero can't swim, and sinks in any water. */
  noSwim?: true;
  /** Each step on land takes the hero one extra turn. */
  landStruggle?: number;
  /** Each step in water takes the hero one extra turn. */
  waterStruggle?: true;
  /** The world takes two turns for each step of the hero. */
  slow?: true;
  /** On open maps, the hero sees hidden souls and traps, and finds more items. */
  "eagle vision"?: true;
  /** The hero counts as mounted while it wears no armour. */
  naturalMount?: true;
  /** The hero can ride any beast of its own size or larger without a saddle. */
  rider?: boolean;
  /** The hero can only ride with a saddle. */
  noRide?: true;
  /** The hero doesn't breathe, sleep in beds or turn to stone. */
  undead?: boolean;
  /** The hero can't be poisoned. */
  resistPoison?: true;
  /** Fire and water spells hurt the hero less. */
  resistMagic?: true;
  /** The hero casts every scroll as a weak spell. */
  weakMagic?: true;
  /** The hero heals by itself every third turn, but not by resting. */
  regeneration?: boolean;
  /** The hero must rest for 4 turns to gain a heart. */
  slowHeal?: true;
  /** When the hero dies, it comes back to life with its maximum lowered by one heart, unless none would be left. */
  rebirth?: true;
  /** The hero can't sleep in beds. */
  noSleep?: true;
  /** The hero can't rest. */
  restless?: boolean;
  /** The hero can only rest on grass and hills. */
  pastoral?: true;

  // Eating
  /** Foods that an animal form eats as soon as it finds them. */
  eats?: Names;
  /** The hero doesn't eat meat or other animal food. */
  vegan?: true;
  /** The hero doesn't eat vegetables or most other plant food. */
  carnivore?: true;
  /** The hero doesn't eat ordinary food, such as bread or meat. */
  noEat?: boolean;
  /** The hero refuses drinks. No hero class sets this to true. */
  noDrink?: false;
  /** The hero doesn't eat light meals. */
  heartyEater?: true;
  /** Food heals the hero by half a heart less. */
  hungry?: true;
  /** Food heals the hero by one heart less. */
  veryHungry?: true;
  /** Food can heal the hero to one heart above its maximum. */
  "big tummy"?: true;

  // Inventory
  /** Item categories that the hero can't pick up. */
  noPickupCategories?: Names;
  /** Names of item fields. The hero can't pick up items with any of these fields. */
  noPickupStats?: Names;
  /** Item categories that come out of chests and loot less often for this hero. */
  dislikeCategories?: Names;
  /** Names of item fields. Items with any of these fields come out of chests and loot less often for this hero. */
  dislikeStats?: Names;
  /** The hero can hold a second weapon in the armour slot. */
  offhand?: true;
  /** The hero can hold three scrolls. The second and third take the accessory and armour slots. */
  caster?: true;
  /** The hero can wear a second accessory in the armour slot. */
  mechanic?: true;
  /** The hero can carry any number of scrolls. Tapping the armour slot switches to the next one. */
  spellbook?: true;
  /** The hero can carry any number of "misc" items. Tapping the sack drops the top one. */
  sack?: true;
  /**
   * The hero has a cauldron in place of the armour slot. It turns two different items of the category "misc" into a
   * scroll.
   */
  cauldron?: true;
  /** The hero can use only one weapon, piece of armour or accessory at a time. */
  limitGear?: true;
  /** The hero can lift things such as rocks and tables, and throws them with its next attack. */
  throwInert?: true;
  /** The hero can't read scrolls. */
  illiterate?: true;

  // Coins and trade
  /** Without an abacus, the hero can carry only one coin. */
  spartan?: boolean;
  /** The hero can carry up to 9999 coins. */
  bling?: true;
  /** The hero automatically walks to gold and coins next to it, and refuses to drop coins. */
  greedy?: true;
  /** The hero refuses to pay prices of 3 coins or more. */
  stingy?: true;
  /** The hero pays with all of its coins. */
  generous?: true;
  /** The hero can pay some people with scrolls and other items. */
  barter?: true;
  /** The hero can steal goods from shops. */
  rob?: true;
  /** The hero can take items and coins from others. */
  steal?: true;
  /** Coins heal the hero, but resting doesn't. */
  goldLife?: true;
  /** The hero finds better loot, and better chests without cursed items. */
  lucky?: true;
  /** The hero can't tame most beasts with food, and pays higher prices. */
  hated?: true;
  /** The hero can take a coin from most people that it talks to. */
  bully?: true;

  // Combat
  /** Small targets can't dodge the hero's attacks. */
  precise?: boolean;
  /** The hero's attacks poison the target. */
  venomous?: true;
  /** The hero gains the hearts that its attacks take from the target. */
  leech?: true;
  /** Blades do more damage to targets that can't see the hero or can't act. */
  backstab?: true;
  /** Unarmed attacks in a row become stronger. */
  kungfu?: true;
  /** Blunt weapons push the target back and stun it. */
  basher?: true;
  /**
   * After each attack, the hero's second weapon strikes another enemy. The hero also strikes hidden souls that it
   * uncovers.
   */
  fury?: true;
  /** The hero runs away from hidden souls that it uncovers. */
  skittish?: true;
  /** The hero spares beasts of its own size or larger until they attack it. */
  peaceful?: boolean;

  // Relations with others, and special talents
  /** Most peaceful people and beasts are afraid of the hero. */
  feared?: boolean;
  /** Shops have no shopkeeper, because the hero is too frightening. */
  terrifying?: true;
  /** Some people who live in huts hide outside to ambush the hero. */
  ugly?: true;
  /** Man-eating beasts are afraid of the hero. People whose brains it has eaten talk like zombies. */
  gross?: true;
  /** Beasts beg for food that the hero carries, instead of attacking. */
  charming?: boolean;
  /** The hero can't tame beasts with food. */
  loner?: boolean;
  /** Beasts can follow the hero across the map without seeing it. */
  tracked?: true;
  /** The hero can sing its companions to sleep. They can find the hero from anywhere on the map. */
  animalFriend?: true;
  /** The hero can pray and preach, and can commit sins. */
  blessed?: true;
  /** The hero can cast its last spell a second time. */
  arcane?: true;
  /** Some of the hero's actions have random effects. */
  jester?: true;

  // World, level and experience
  /** The game starts up to four levels higher than usual. */
  experienced?: true;
  /** The game level rises faster on the open land, and slower in caves. */
  lightFear?: true;
  /** The game level rises faster in caves. */
  caveFear?: true;
  /** The world has more water. */
  waterWorld?: 1;
  /** The game uses nightmarish tiles, music and people, as it does on Halloween. */
  evilTiles?: true;

  // Animal forms and special actions
  /** The hero turns into a wolf and back, and can't control when. */
  lycanthropy?: true;
  /** The hero can turn into a bear, usually once per level. */
  bearForm?: true;
  /** The hero can turn into a bat at any time. */
  batForm?: true;
  /** The hero turns into a seal in water. */
  sealForm?: true;
  /** The hero must regularly kill or drink blood. Otherwise it loses hearts. */
  bloodthirst?: true;
  /** The hero can become invisible, usually once per level. */
  smokeBomb?: true;
  /** The hero can cast water magic, usually once per level. */
  waterMagic?: true | 1;
  /** The hero can rest until it has one heart more than its maximum. */
  meditate?: true;

  /** Marks the zombie. Unused. */
  rotten?: true;
}

/** Name of a hero class that can be played. */
export type HeroName = keyof typeof earlyHeroes | keyof typeof middleHeroes | keyof typeof lateHeroes;

/** All hero classes, followed by the animal forms. */
export const herosub: Record<string, HeroRow> = {
  ...earlyHeroes,
  ...middleHeroes,
  ...lateHeroes,
  ...heroForms,
};
