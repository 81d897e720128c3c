import { type CreatureRow, creatures } from "../../data/creatures";
import { herosub } from "../../data/herosub";
import { type ItemRow, stuff } from "../../data/stuff";
import type { TerrainName } from "../../data/terrain";
import { itemCategoryDesc, rankDesc } from "../../data/texts/traits/ranks";
import type { Soul, StatKey } from "../soul/soul";
import { rowOf } from "./names";

/** Labels of creature fields, in the order in which players see them. */
export const statTuteOrder: Record<string, string> = {
  human: "human",
  flight: "flying",
  reflex: "reflex",
  fast: "fast",
  coward: "coward",
  steal: "thief",
  stealFood: "food thief",
  slow: "slow",
  pierce: "pierce",
  defense: "armor",
  spikes: "spikey",
  immobile: "immobile",
  contactPoison: "poison skin",
  venomous: "venom",
  leech: "leech",
  pushback: "pushy",
  ranged: "ranged",
  ambush: "ambush",
  tracker: "tracker",
  reactionary: "short fuse",
  asleep: "sleepy",
  camo: "camouflage",
  maneater: "maneater",
  blinding: "blinding",
  landStruggle: "waddle",
  slowLand: "slow on land",
  precise: "accurate",
  stoneGaze: "stone gaze",
  opportunist: "opportunist",
  dig: "digger",
  lazy: "lazy",
  stinky: "stinky",
  swat: "swatter",
  trample: "trample",
  cleave: "cleave",
  spawn: "spawner",
  domestic: "domestic",
  "hates water": "hates water",
  "hates desert": "hates desert",
  "poor climber": "poor climber",
  climb: "climber",
  tame: "tame",
  hidden: "hidden",
  grumpy: "grumpy",
  annoying: "curious",
  firstStun: "first stun",
  steed: "steed",
  beggar: "beggar",
  observant: "see hidden",
  contactHallucinogen: "trippy",
  wide: "wide",
  hard: "hard",
  "very hard": "very hard",
};

/** Labels of item fields, in the order in which players see them. */
export const itemStatTuteOrder: Record<string, string> = {
  consume: "edible",
  long: "long",
  swat: "swat",
  defense: "defence",
  pushback: "push back",
  cleave: "cleave",
  recovery: "slow strike",
  omni: "circle strike",
  backwards: "back strike",
  cool: "cooling",
  hat: "air defence",
  addStruggle: "heavy",
  stun: "stun",
  pierce: "armor pierce",
  precise: "accurate",
  ranged: "ranged",
  cursed: "cursed",
  multiuse: "multiuse",
  humanMultiuse: "multiuse",
  firstBlock: "shield",
  melt: "melts",
  observant: "see hidden",
  "dark vision": "dark vision",
  breathing: "water breathing",
  waterVision: "water vision",
  bladed: "bladed",
  blunt: "blunt",
  fragile: "fragile",
  noSwim: "sink",
  flight: "flight",
  float: "float",
  noPickup: "immobile",
  vegan: "vegan",
  nonvegan: "animal based",
  beg: "beg",
  wide: "wide",
  impressive: "discount",
  relax: "relax",
  blind: "blind",
  steal: "steal",
  waterStruggle: "waterlogged",
  hotArmour: "very hot",
  keepDry: "keep dry",
  tempting: "tempting",
  musical: "musical",
  camo: "camo",
  "early game": "early game",
  "mid game": "mid games",
  "late game": "late game",
  "end game": "end game",
  legendary: "legendary",
};

/**
 * Returns short labels for the strengths and weaknesses of a hero class. With `full`, the list begins with the
 * difficulty if the class is hard to play.
 */
export function heroTraits(heroClass: string, full?: boolean): string[] {
  const { desc = [], difficulty = 0 } = herosub[heroClass];
  const traits = desc.slice(1);
  if (full && difficulty >= 5) traits.unshift(difficulty >= 10 ? "very hard" : "hard");
  return traits;
}

/**
 * Returns the trait labels of a creature type. With `soul`, leaves out traits that this creature has lost. The labels
 * are added to `start`, if given.
 */
export function beastTraits(type: string, start?: string[] | null, soul?: Soul | null): string[] {
  const traits = start ?? [];
  const row = rowOf(creatures, type);
  if (!row) return traits;
  if (row.size === 1) traits.push("tiny");
  if (row.size === 3) traits.push("huge");
  if (!row.aggressive && !row.immortal && !soul?.stat("aggressive") && !soul?.stat("opportunist")) {
    traits.push("peaceful");
  }
  for (const [field, label] of Object.entries(statTuteOrder)) {
    if (row[field as keyof CreatureRow] && (!soul || soul.stat(field as StatKey))) traits.push(label);
  }
  traits.push(...terrainTraits(row));
  return traits;
}

function terrainTraits({ traverse, flight }: CreatureRow): string[] {
  if (!traverse) return [];
  const { affinity = {}, impassable, death } = traverse;
  const shuns = (terrain: TerrainName) => !!(impassable?.[terrain] || death?.[terrain]);
  const waterOnly = !!affinity.water && Object.keys(affinity).length === 1;
  const traits: string[] = [];
  if (waterOnly) traits.push("aquatic");
  else if (shuns("desert")) traits.push("hates desert");
  else if (affinity.water) traits.push("amphibious");
  if (shuns("water") && !flight) traits.push("hates water");
  if (shuns("hill") && !waterOnly) traits.push("poor climber");
  return traits;
}

/** Returns the trait labels of an item type. `noPickup` adds the label "no pickup". */
export function itemTraits(type: string, noPickup?: boolean): string[] {
  const row = rowOf(stuff, type);
  if (!row) return [];
  const { category, level = 0 } = row;
  const traits = [itemCategoryDesc[category] ?? category];
  for (const [field, label] of Object.entries(itemStatTuteOrder)) {
    if (row[field as keyof ItemRow]) traits.push(label);
  }
  if (noPickup) traits.push("no pickup");
  if (level) traits.push(level > 10 ? "legendary" : rankDesc[level]);
  return traits;
}
