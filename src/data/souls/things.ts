import type { CreatureRow, SpawnRule } from "../creatures";

/** Makes the creature that hides inside an object come out when the hero stands next to the object. */
const releaseHiddenCreature: SpawnRule = { style: "heroAdjacent", what: "hidingInside" };

/**
 * Solid objects. They count as souls, so that they can be attacked, pushed and thrown, and so that creatures can hide
 * inside them.
 */
// biome-ignore format: one line for each topic keeps the rows short
export const things = {
  // `special` keeps trees and toadstools out of `baseRandomBeasts`.
  tree: {
    textDesc: "Somebody may be home.",
    strategy: "An axe fells it in one blow. Whoever nests in it comes out to see who is standing there.",
    level: 1, size: 2, hp: 3, hpMax: 3,
    terrain: { forest: 80, grass: 20 },
    hidingPlace: "flight", spawn: releaseHiddenCreature,
    loot: { tree: 1 },
    imageArray: ["tree", "tree_1", "tree_2"],
    special: 1, inert: 1, immobile: 1, brainless: 1, smashable: 1, choppable: 1, burns: 1,
  },
  toadstool: {
    textDesc: "The rent is low. So is the ceiling.",
    strategy: "A kick or two flattens it. Something tiny and surprised may be living underneath.",
    level: 2, size: 2, hp: 1, hpMax: 1,
    terrain: { swamp: 60, forest: 30 },
    hidingPlace: "tiny", spawn: releaseHiddenCreature,
    loot: { tree: 1 },
    special: 1, inert: 1, immobile: 1, brainless: 1, smashable: 1, burns: 1,
  },
  rock: {
    textDesc: "Rolls with the punches.",
    strategy: "Most heroes can roll it, over anyone tiny and into any pit. A blunt weapon just breaks it.",
    size: 2, hp: 3, hpMax: 3,
    hidingPlace: "tiny", spawn: releaseHiddenCreature,
    // The code that places a rock chooses one of these. The last one is for deserts.
    imageArray: ["rock", "rock_brown", "rock_sand"],
    inert: 1, immobile: 1, brainless: 1, smashable: 1, noMagic: 1, pushable: 1, revealer: 1, trample: 1,
  },
  table: {
    textDesc: "Four legs and no hurry.",
    strategy: "Most heroes can shove it aside. Look underneath first, for rats like it there.",
    size: 2, hp: 2, hpMax: 2,
    hidingPlace: "tiny", spawn: releaseHiddenCreature,
    inert: 1, immobile: 1, brainless: 1, smashable: 1, choppable: 1, burns: 1, pushable: 1,
  },
  throne: {
    textDesc: "More impressive than comfortable.",
    strategy: "It makes nobody a king. It does make decent firewood, if you bring a hammer.",
    size: 2, hp: 3, hpMax: 3,
    inert: 1, immobile: 1, brainless: 1, smashable: 1,
  },
  anvil: {
    textDesc: "Has never lost a fight.",
    strategy: "Hitting it is how swords are made, not how anvils are beaten. Walk around.",
    size: 2, hp: 5, hpMax: 5, defense: 3,
    inert: 1, immobile: 1, brainless: 1, noMagic: 1,
  },
  cauldron: {
    textDesc: "Today's special is still moving.",
    strategy: "Too hot to taste, and too heavy for most to tip. Whatever is in there, it is looking at you.",
    size: 2, hp: 5, hpMax: 5, defense: 3,
    animations: ["wave"], inert: 1, immobile: 1, brainless: 1, noMagic: 1,
  },
} satisfies Record<string, CreatureRow>;
