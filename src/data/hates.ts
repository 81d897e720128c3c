import type { CreatureName, NameSet } from "./creatures";

/**
 * The types that each creature attacks on sight. Keep the order within each set, because random choices depend on it.
 */
// biome-ignore format: one paragraph for each creature
export const creatureHates: Partial<Record<CreatureName, NameSet<CreatureName>>> = {
  fish: {
    butterfly: 1, moth: 1, wasp: 1, centipede: 1, beetle: 1, spider: 1, dragonfly: 1, "black widow": 1,
    snail: 1, leech: 1, shrimp: 1,
  },
  cat: { rat: 1, squirrel: 1, fish: 1, bird: 1 },
  bird: {
    butterfly: 1, moth: 1, wasp: 1, centipede: 1, beetle: 1, dragonfly: 1, spider: 1, "black widow": 1,
    snail: 1,
  },
  parrot: {
    butterfly: 1, moth: 1, wasp: 1, centipede: 1, beetle: 1, dragonfly: 1, spider: 1, "black widow": 1,
    snail: 1,
  },
  duck: {
    frog: 1, wasp: 1, centipede: 1, spider: 1, "black widow": 1, snail: 1, fish: 1, beetle: 1, dragonfly: 1,
    leech: 1, shrimp: 1,
  },
  frog: {
    butterfly: 1, moth: 1, wasp: 1, centipede: 1, beetle: 1, spider: 1, "black widow": 1, snail: 1,
    dragonfly: 1,
  },
  toad: {
    butterfly: 1, moth: 1, wasp: 1, centipede: 1, beetle: 1, spider: 1, "black widow": 1, snail: 1,
    dragonfly: 1,
  },
  pig: { snail: 1 },
  raccoon: {
    rat: 1, squirrel: 1, snake: 1, cobra: 1, fish: 1, frog: 1, lizard: 1, salamander: 1, beetle: 1,
    centipede: 1, snail: 1, shrimp: 1, clam: 1,
  },
  turtle: { centipede: 1, beetle: 1, jellyfish: 1, snail: 1, leech: 1, clam: 1 },
  "sea turtle": { shrimp: 1, crab: 1, lobster: 1, squid: 1, jellyfish: 1, clam: 1 },
  hedgehog: { frog: 1, centipede: 1, spider: 1, "black widow": 1, beetle: 1, snail: 1 },
  leech: {
    rabbit: 1, cat: 1, monkey: 1, dog: 1, goat: 1, wolf: 1, horse: 1, camel: 1, fox: 1, bear: 1, elephant: 1,
    bull: 1, tiger: 1, panther: 1, skunk: 1, pig: 1, deer: 1, badger: 1, gorilla: 1, moose: 1,
  },
  bat: { butterfly: 1, moth: 1, spider: 1, "black widow": 1, wasp: 1, centipede: 1, beetle: 1, dragonfly: 1 },
  dog: { cat: 1, squirrel: 1, bear: 1, skunk: 1, rabbit: 1, raccoon: 1 },
  lizard: { beetle: 1, centipede: 1, snail: 1, dragonfly: 1 },
  salamander: { beetle: 1, centipede: 1, snail: 1, dragonfly: 1 },
  whale: { octopus: 1, squid: 1, lobster: 1, shrimp: 1 },
  orca: { octopus: 1, squid: 1, fish: 1, dolphin: 1, shark: 1, seal: 1 },
  dolphin: { fish: 1, octopus: 1, squid: 1, lobster: 1, crab: 1, shark: 1, shrimp: 1, piranha: 1 },
  seal: { fish: 1, octopus: 1, squid: 1, lobster: 1, crab: 1, clam: 1 },
  snake: { rat: 1, squirrel: 1, rabbit: 1, mole: 1 },
  cobra: { rat: 1, squirrel: 1, rabbit: 1, mole: 1, frog: 1, toad: 1, lizard: 1, salamander: 1 },
  crab: { shrimp: 1 },
  wolf: {
    horse: 1, camel: 1, cat: 1, rabbit: 1, goat: 1, duck: 1, chicken: 1, cow: 1, deer: 1, pig: 1, raccoon: 1,
    weasel: 1, badger: 1, heron: 1, pelican: 1,
  },
  skunk: { rat: 1, lizard: 1, salamander: 1, frog: 1, snake: 1, cobra: 1, centipede: 1 },
  fox: { rabbit: 1, duck: 1, chicken: 1 },
  weasel: {
    rat: 1, squirrel: 1, bird: 1, rabbit: 1, lizard: 1, salamander: 1, snake: 1, cobra: 1, frog: 1, mole: 1,
  },
  owl: {
    fish: 1, rabbit: 1, rat: 1, squirrel: 1, mole: 1, frog: 1, toad: 1, snake: 1, lizard: 1, salamander: 1,
    centipede: 1, spider: 1, "black widow": 1, beetle: 1, snail: 1, wasp: 1, weasel: 1, dragonfly: 1,
  },
  hawk: {
    fish: 1, rabbit: 1, rat: 1, squirrel: 1, snake: 1, cobra: 1, magpie: 1, chicken: 1, bird: 1, bat: 1,
    frog: 1, piranha: 1, lizard: 1, salamander: 1, mole: 1,
  },
  eagle: {
    fish: 1, rabbit: 1, rat: 1, squirrel: 1, snake: 1, cobra: 1, magpie: 1, duck: 1, parrot: 1, chicken: 1,
    bird: 1, bat: 1, raccoon: 1, piranha: 1, weasel: 1, badger: 1,
  },
  heron: {
    fish: 1, crab: 1, piranha: 1, shrimp: 1, frog: 1, toad: 1, lizard: 1, salamander: 1, rat: 1, leech: 1,
    snail: 1, clam: 1,
  },
  pelican: {
    fish: 1, crab: 1, piranha: 1, shrimp: 1, frog: 1, toad: 1, lizard: 1, salamander: 1, rat: 1, turtle: 1,
  },
  crow: {
    rat: 1, frog: 1, toad: 1, lizard: 1, salamander: 1, centipede: 1, spider: 1, "black widow": 1, beetle: 1,
    snail: 1, wasp: 1, dragonfly: 1,
  },
  octopus: { crab: 1, leech: 1, shrimp: 1, jellyfish: 1, clam: 1 },
  squid: { crab: 1, lobster: 1, fish: 1, clam: 1 },
  magpie: {
    lizard: 1, fish: 1, snake: 1, spider: 1, "black widow": 1, snail: 1, centipede: 1, leech: 1, wasp: 1,
    dragonfly: 1,
  },
  beetle: { snail: 1 },
  shark: {
    fish: 1, whale: 1, horse: 1, camel: 1, dog: 1, wolf: 1, goat: 1, monkey: 1, cat: 1, rabbit: 1, duck: 1,
    chicken: 1, fox: 1, leech: 1, deer: 1, pig: 1, raccoon: 1, skunk: 1, squid: 1, piranha: 1, weasel: 1,
    badger: 1, dolphin: 1, seal: 1, heron: 1, pelican: 1, gorilla: 1, moose: 1,
  },
  piranha: {
    rabbit: 1, rat: 1, squirrel: 1, shrimp: 1, fish: 1, cat: 1, toad: 1, frog: 1, monkey: 1, raccoon: 1,
    dog: 1, goat: 1, wolf: 1, fox: 1, deer: 1, horse: 1, elephant: 1, mole: 1, bear: 1, bull: 1, rhino: 1,
    tiger: 1, panther: 1, pig: 1, chicken: 1, cow: 1, weasel: 1, badger: 1, cobra: 1, python: 1, gorilla: 1,
    moose: 1,
  },
  spider: { butterfly: 1, moth: 1, wasp: 1, dragonfly: 1, beetle: 1 },
  "black widow": { butterfly: 1, moth: 1, wasp: 1, dragonfly: 1, beetle: 1 },
  mole: { centipede: 1, snail: 1, beetle: 1, hawk: 1 },
  badger: { centipede: 1, snail: 1, beetle: 1, rat: 1, squirrel: 1 },
  bear: { dog: 1, wolf: 1, fish: 1, cactus: 1 },
  bull: { dog: 1 },
  wasp: { bear: 1 },
  tiger: {
    fish: 1, monkey: 1, goat: 1, horse: 1, camel: 1, bird: 1, magpie: 1, rabbit: 1, duck: 1, owl: 1,
    parrot: 1, chicken: 1, cow: 1, deer: 1, pig: 1, raccoon: 1, badger: 1, heron: 1, pelican: 1,
  },
  panther: {
    fish: 1, monkey: 1, goat: 1, bird: 1, magpie: 1, rabbit: 1, duck: 1, owl: 1, parrot: 1, chicken: 1,
    deer: 1, pig: 1, raccoon: 1, badger: 1, heron: 1, pelican: 1,
  },
  crocodile: {
    python: 1, fish: 1, monkey: 1, goat: 1, horse: 1, camel: 1, duck: 1, rabbit: 1, bull: 1, cow: 1, deer: 1,
    pig: 1, raccoon: 1, piranha: 1, badger: 1, heron: 1, pelican: 1,
  },
  chicken: { centipede: 1, spider: 1, "black widow": 1, beetle: 1, snail: 1, lizard: 1, dragonfly: 1 },
  python: { crocodile: 1, monkey: 1, goat: 1, horse: 1, camel: 1, deer: 1, pig: 1, raccoon: 1, badger: 1 },
  gorilla: {},
  dragonfly: { beetle: 1 },
};
