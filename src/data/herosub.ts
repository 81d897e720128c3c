import type { CreatureName, Traverse } from "./creatures";
import { earlyHeroes } from "./heroes/early";
import { heroForms } from "./heroes/forms";
import { lateHeroes } from "./heroes/late";
import { middleHeroes } from "./heroes/middle";
import type { ItemName } from "./stuff";

/** A set of type or field names, tested by key. */
type Names = Record<string, 1>;

/** What a player must have done, over all games of the account, to open a class. */
export interface HeroUnlock {
  /** lower-case text of the catalogue: "3 silver beast medals" */
  desc: string;
  /** the roster that the count is taken from; "none": open from the start */
  area: "none" | "hero" | "item" | "beast";
  /** what is counted; absent on the class that is open from the start */
  type?: "medal" | "use" | "kill" | "tame" | "losses" | "wins" | "plays" | "action" | "time" | "quest";
  /** the medal that counts; absent: any */
  medal?: "bronze" | "silver" | "gold" | "diamond";
  /** counts only scrolls read, humans killed or water beasts tamed */
  special?: "scroll" | "human" | "aquatic";
  /** the amount needed */
  count?: number;
}

/** Experience at which a class holds each medal; menus print it times ten. */
export interface MedalLevels {
  bronze: number;
  silver: number;
  gold: number;
  diamond: number;
}

/**
 * One hero class, or one animal form that a class turns into. Each field becomes a stat override of the
 * hero, in the row's key order, so stats that shape the inventory must stand before `startItems`.
 * Absent, false and 0 all read as "off"; forms hold false or 0 to switch off what their class can do.
 * Health, attack and defence are in hearts, in steps of a half.
 */
export interface HeroRow {
  // Identity, texts and menus
  /** a character's name, or "the " and the class */
  name?: string;
  /** 0 female, 1 male, 2 either: the pronoun of the bio invitation */
  gender?: 0 | 1 | 2;
  /** the tagline, then the trait labels in order */
  desc?: string[];
  /** the hero's story, shown from the silver medal on */
  bio?: string;
  /** text size of the bio; absent: "smaller" */
  bioStyle?: "small" | "smaller" | "smallest";
  /** 5 scores x 1.1 and reads "hard", 10 scores x 1.25 and reads "very hard" */
  difficulty?: 1 | 5 | 10;
  medalLevels?: MedalLevels;
  /** how the class is opened */
  unlock?: HeroUnlock;
  /** an animal form, no playable class */
  special?: true;

  // Start
  /** items given at the start, in this order */
  startItems?: ItemName[];
  /** coins held at the start, over any limit */
  startCoins?: number;
  /** a tame creature of this type, already mounted */
  startSteed?: CreatureName;

  // Body and movement
  /** most health */
  hpMax?: number;
  /** 1 tiny, 3 huge; absent: 2 */
  size?: 1 | 3;
  /** bare attack, in place of the base hero's */
  attack?: number;
  /** added to every attack, armed or bare */
  attackBoost?: number;
  /** bare attacks ignore that much defence */
  pierce?: number;
  /** attacks also strike the squares beside the target */
  cleaveBoost?: number;
  /** least defence, worn or not; overheats as in armour */
  nakedArmour?: number;
  /** flies as flying creatures do */
  flight?: true | 1;
  /** terrain rules in place of the base hero's; an empty record lifts its limits */
  traverse?: Traverse;
  /** terrain on which the hero is hidden */
  camo?: Names;
  /** no diagonal step past an impassable corner, indoors */
  wide?: true;
  /** kills the tiny by walking on them */
  trample?: true;
  /** breathes water and suffocates in air */
  aquatic?: 1;
  /** in water, sees what hides there, and sunk items are not lost */
  waterVision?: true | 1;
  /** never drowns */
  breathing?: true;
  /** counts as submerged in any water */
  noSwim?: true;
  /** one more struggle step from land to land */
  landStruggle?: number;
  /** one more struggle step from water to water */
  waterStruggle?: true;
  /** the world takes a second turn after each move */
  slow?: true;
  /** on the open map, sees hidden souls and traps and finds more items */
  "eagle vision"?: true;
  /** counts as mounted while wearing no armour */
  naturalMount?: true;
  /** rides any tame beast of its size without a saddle */
  rider?: boolean;
  /** rides only with a saddle */
  noRide?: true;
  /** does not breathe, sleep in beds or turn to stone */
  undead?: boolean;
  /** cannot be poisoned */
  resistPoison?: true;
  /** fire and water spells hurt less */
  resistMagic?: true;
  /** casts every scroll as a weak spell */
  weakMagic?: true;
  /** heals by itself every third tick, and never by rest */
  regeneration?: boolean;
  /** a heart of rest takes 4 turns */
  slowHeal?: true;
  /** wakes from death with one heart less at most */
  rebirth?: true;
  /** beds refuse it */
  noSleep?: true;
  /** cannot rest */
  restless?: boolean;
  /** rests only on grass and hills */
  pastoral?: true;

  // Eating
  /** the only foods of an animal form, eaten on sight */
  eats?: Names;
  /** refuses meat and its like */
  vegan?: true;
  /** refuses vegetables and their like */
  carnivore?: true;
  /** refuses all solid food */
  noEat?: boolean;
  /** would refuse drinks; only ever false */
  noDrink?: false;
  /** refuses light meals */
  heartyEater?: true;
  /** food heals half a heart less */
  hungry?: true;
  /** food heals one heart less */
  veryHungry?: true;
  /** food can heal one heart above the most */
  "big tummy"?: true;

  // Inventory
  /** item categories that the hero can neither take nor hold */
  noPickupCategories?: Names;
  /** the same for items that have any of these fields */
  noPickupStats?: Names;
  /** item categories that are kept out of chests and loot */
  dislikeCategories?: Names;
  /** the same for items that have any of these fields */
  dislikeStats?: Names;
  /** a second weapon in place of armour */
  offhand?: true;
  /** three scrolls, the stacked two in the accessory and armour slots */
  caster?: true;
  /** a second accessory in place of armour */
  mechanic?: true;
  /** any number of scrolls, turned like pages in the armour slot */
  spellbook?: true;
  /** any number of misc items, the top one in use */
  sack?: true;
  /** two misc items mix into a scroll in the armour slot */
  cauldron?: true;
  /** one item among weapon, armour and accessory */
  limitGear?: true;
  /** lifts rocks and tables, and throws them with the next attack */
  throwInert?: true;
  /** cannot read scrolls */
  illiterate?: true;

  // Coins and trade
  /** carries one coin */
  spartan?: boolean;
  /** carries up to 9999 coins */
  bling?: true;
  /** walks to gold and coins beside it, and drops none */
  greedy?: true;
  /** pays no price of 3 coins or more */
  stingy?: true;
  /** pays with all its coins */
  generous?: true;
  /** pays some people with scrolls and goods */
  barter?: true;
  /** snatches goods from shops */
  rob?: true;
  /** takes items and coins from others */
  steal?: true;
  /** coins heal, rest does not */
  goldLife?: true;
  /** better chests and loot, no curses */
  lucky?: true;
  /** no taming by food, higher prices, angrier beasts */
  hated?: true;
  /** people hand over a coin on first sight */
  bully?: true;

  // Combat
  /** never misses for size */
  precise?: boolean;
  /** every hit poisons */
  venomous?: true;
  /** damage dealt heals */
  leech?: true;
  /** blades hurt the unaware more */
  backstab?: true;
  /** bare attacks grow along a chain */
  kungfu?: true;
  /** blunt weapons push back and stun */
  basher?: true;
  /** strikes a second enemy with the second weapon, and whoever jumps out of hiding */
  fury?: true;
  /** flees from whoever jumps out of hiding */
  skittish?: true;
  /** strikes no beast that leaves it in peace */
  peaceful?: boolean;

  // Other souls and people
  /** peaceful beasts and all people fear it */
  feared?: boolean;
  /** shops stand deserted */
  terrifying?: true;
  /** people outdoors lie in ambush */
  ugly?: true;
  /** man-eaters fear it, and people whose brain it ate talk accordingly */
  gross?: true;
  /** beasts beg for food instead of attacking */
  charming?: boolean;
  /** no taming by food */
  loner?: boolean;
  /** beasts can follow it across the map */
  tracked?: true;
  /** sings companions to sleep, and they find their way after it */
  animalFriend?: true;
  /** prays, preaches and sins */
  blessed?: true;
  /** can cast the last spell once more */
  arcane?: true;
  /** plays by the jester's whims */
  jester?: true;

  // World, level and experience
  /** starts 4 levels higher */
  experienced?: true;
  /** the level rises faster under the open sky, slower in caves */
  lightFear?: true;
  /** the level rises faster in caves */
  caveFear?: true;
  /** the world leans to water */
  waterWorld?: 1;
  /** the nightmare's tiles, music and people */
  evilTiles?: true;

  // Animal forms and special actions
  /** turns into the wolf and back at each level */
  lycanthropy?: true;
  /** can turn into the bear once per level */
  bearForm?: true;
  /** can turn into the bat at will */
  batForm?: true;
  /** turns into the seal in water */
  sealForm?: true;
  /** must kill or drink before thirst bites */
  bloodthirst?: true;
  /** can vanish from all eyes once per level */
  smokeBomb?: true;
  /** can call the water once per level */
  waterMagic?: true | 1;
  /** rests to one heart above the most */
  meditate?: true;

  /** tells the zombie apart; no rule reads it */
  rotten?: true;
}

/** A class that can be played. */
export type HeroName = keyof typeof earlyHeroes | keyof typeof middleHeroes | keyof typeof lateHeroes;

/** Hero classes in the order of the roster, then the animal forms. */
export const herosub: Record<string, HeroRow> = {
  ...earlyHeroes,
  ...middleHeroes,
  ...lateHeroes,
  ...heroForms,
};
