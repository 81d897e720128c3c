import type { CreatureName, NameSet } from "./creatures";

/** The types from which each creature flees. Keep the order within each set, because random choices depend on it. */
// biome-ignore format: one paragraph for each creature
export const creatureFears: Partial<Record<CreatureName, NameSet<CreatureName>>> = {
  rabbit: {
    hero: 1, shark: 1, wolf: 1, eagle: 1, snake: 1, cobra: 1, dog: 1, crocodile: 1, tiger: 1, panther: 1,
    fox: 1, leech: 1, skunk: 1, owl: 1, piranha: 1, weasel: 1, hawk: 1,
  },
  rat: {
    cat: 1, wolf: 1, eagle: 1, hawk: 1, owl: 1, crow: 1, snake: 1, cobra: 1, dog: 1, tiger: 1, panther: 1,
    skunk: 1, raccoon: 1, piranha: 1, weasel: 1, badger: 1, heron: 1, pelican: 1,
  },
  squirrel: {
    cat: 1, wolf: 1, eagle: 1, snake: 1, cobra: 1, dog: 1, tiger: 1, panther: 1, skunk: 1, owl: 1, raccoon: 1,
    piranha: 1, weasel: 1, badger: 1, hawk: 1,
  },
  shrimp: { fish: 1, piranha: 1, seal: 1, dolphin: 1, heron: 1, pelican: 1, "sea turtle": 1 },
  fish: {
    cat: 1, shark: 1, squid: 1, crocodile: 1, duck: 1, eagle: 1, bear: 1, tiger: 1, panther: 1, owl: 1,
    raccoon: 1, piranha: 1, hawk: 1, seal: 1, dolphin: 1, heron: 1, pelican: 1, orca: 1,
  },
  cat: { shark: 1, dog: 1, wolf: 1, leech: 1, skunk: 1, piranha: 1 },
  bird: { eagle: 1, crow: 1, cat: 1, tiger: 1, panther: 1, weasel: 1, hawk: 1 },
  parrot: { eagle: 1, tiger: 1, panther: 1, skunk: 1 },
  duck: { shark: 1, wolf: 1, tiger: 1, panther: 1, crocodile: 1, eagle: 1, fox: 1, skunk: 1 },
  frog: {
    crow: 1, duck: 1, hedgehog: 1, raccoon: 1, owl: 1, skunk: 1, piranha: 1, weasel: 1, hawk: 1, cobra: 1,
    heron: 1, pelican: 1,
  },
  toad: { raccoon: 1, crow: 1, skunk: 1, piranha: 1, cobra: 1, heron: 1, pelican: 1 },
  pig: {
    wolf: 1, tiger: 1, panther: 1, crocodile: 1, dog: 1, eagle: 1, bear: 1, leech: 1, piranha: 1, python: 1,
  },
  monkey: {
    shark: 1, wolf: 1, snake: 1, cobra: 1, tiger: 1, panther: 1, skunk: 1, leech: 1, piranha: 1, python: 1,
  },
  raccoon: {
    shark: 1, wolf: 1, tiger: 1, panther: 1, crocodile: 1, eagle: 1, dog: 1, skunk: 1, leech: 1, python: 1,
  },
  turtle: { skunk: 1 },
  hedgehog: { skunk: 1 },
  tortoise: { skunk: 1 },
  bat: { eagle: 1, skunk: 1, hawk: 1 },
  dog: { shark: 1, leech: 1, piranha: 1 },
  shark: { orca: 1 },
  dolphin: { orca: 1 },
  seal: { orca: 1, shark: 1 },
  snail: {
    bird: 1, duck: 1, magpie: 1, crow: 1, frog: 1, toad: 1, turtle: 1, chicken: 1, hedgehog: 1, beetle: 1,
    mole: 1, lizard: 1, salamander: 1, pig: 1, owl: 1, raccoon: 1, badger: 1, heron: 1, parrot: 1,
  },
  lizard: {
    eagle: 1, magpie: 1, crow: 1, dog: 1, crocodile: 1, chicken: 1, owl: 1, raccoon: 1, skunk: 1, cobra: 1,
    weasel: 1, hawk: 1, heron: 1, pelican: 1,
  },
  salamander: {
    eagle: 1, crow: 1, dog: 1, crocodile: 1, owl: 1, raccoon: 1, skunk: 1, cobra: 1, weasel: 1, hawk: 1,
    heron: 1, pelican: 1,
  },
  goat: {
    shark: 1, snake: 1, cobra: 1, tiger: 1, panther: 1, wolf: 1, leech: 1, skunk: 1, piranha: 1, crocodile: 1,
  },
  whale: { shark: 1 },
  snake: { eagle: 1, magpie: 1, raccoon: 1, owl: 1, skunk: 1, weasel: 1, hawk: 1 },
  cobra: { eagle: 1, magpie: 1, raccoon: 1, owl: 1, skunk: 1, weasel: 1, hawk: 1, piranha: 1 },
  python: { piranha: 1 },
  crab: { octopus: 1, squid: 1, dolphin: 1, seal: 1, heron: 1, "sea turtle": 1, pelican: 1 },
  lobster: { squid: 1, whale: 1, dolphin: 1, seal: 1, "sea turtle": 1 },
  wolf: { shark: 1, leech: 1, skunk: 1, piranha: 1 },
  skunk: { shark: 1 },
  fox: { shark: 1, wolf: 1, bear: 1, tiger: 1, panther: 1, leech: 1, skunk: 1, piranha: 1 },
  weasel: { eagle: 1, owl: 1, cobra: 1, shark: 1, wolf: 1, leech: 1, skunk: 1, piranha: 1 },
  deer: {
    hero: 1, shark: 1, dog: 1, wolf: 1, crocodile: 1, tiger: 1, panther: 1, leech: 1, skunk: 1, piranha: 1,
    python: 1,
  },
  horse: {
    shark: 1, dog: 1, wolf: 1, snake: 1, cobra: 1, crocodile: 1, bear: 1, tiger: 1, elephant: 1, leech: 1,
    skunk: 1, piranha: 1, python: 1,
  },
  camel: {
    shark: 1, dog: 1, wolf: 1, snake: 1, cobra: 1, crocodile: 1, bear: 1, tiger: 1, elephant: 1, leech: 1,
    skunk: 1, piranha: 1, python: 1,
  },
  owl: { skunk: 1 },
  hawk: { skunk: 1 },
  eagle: { skunk: 1 },
  crow: { skunk: 1 },
  octopus: { whale: 1, orca: 1, shark: 1, seal: 1, dolphin: 1 },
  squid: { shark: 1, orca: 1, whale: 1, seal: 1, dolphin: 1, "sea turtle": 1 },
  magpie: { skunk: 1, eagle: 1 },
  centipede: {
    bird: 1, magpie: 1, crow: 1, frog: 1, toad: 1, fish: 1, chicken: 1, mole: 1, bat: 1, owl: 1, parrot: 1,
    lizard: 1, salamander: 1, raccoon: 1, hedgehog: 1, turtle: 1, badger: 1,
  },
  beetle: {
    bird: 1, magpie: 1, crow: 1, frog: 1, toad: 1, fish: 1, chicken: 1, lizard: 1, salamander: 1, bat: 1,
    mole: 1, turtle: 1, duck: 1, hedgehog: 1, owl: 1, raccoon: 1, badger: 1, spider: 1, "black widow": 1,
    dragonfly: 1,
  },
  dragonfly: {
    bird: 1, magpie: 1, crow: 1, frog: 1, toad: 1, fish: 1, chicken: 1, lizard: 1, salamander: 1, bat: 1,
    duck: 1, owl: 1, spider: 1, "black widow": 1,
  },
  piranha: { shark: 1, crocodile: 1, eagle: 1, hawk: 1, dolphin: 1, heron: 1, pelican: 1 },
  spider: { chicken: 1, bird: 1, parrot: 1, duck: 1, frog: 1, toad: 1, bat: 1, owl: 1, crow: 1 },
  "black widow": { chicken: 1, bird: 1, parrot: 1, duck: 1, frog: 1, toad: 1, bat: 1, owl: 1, crow: 1 },
  elephant: { rat: 1, leech: 1, skunk: 1, piranha: 1 },
  mole: { snake: 1, cobra: 1, owl: 1, skunk: 1, piranha: 1, weasel: 1, hawk: 1 },
  badger: {
    wolf: 1, bear: 1, tiger: 1, panther: 1, eagle: 1, skunk: 1, piranha: 1, leech: 1, crocodile: 1, shark: 1,
    python: 1,
  },
  bear: { wasp: 1, leech: 1, skunk: 1, piranha: 1 },
  bull: { leech: 1, crocodile: 1, skunk: 1, piranha: 1 },
  rhino: { leech: 1, skunk: 1, piranha: 1 },
  tiger: { leech: 1, skunk: 1, piranha: 1 },
  chicken: {
    wolf: 1, tiger: 1, panther: 1, crocodile: 1, dog: 1, eagle: 1, bear: 1, fox: 1, piranha: 1, hawk: 1,
  },
  cow: { leech: 1, dog: 1, tiger: 1, wolf: 1, crocodile: 1, skunk: 1, piranha: 1 },
  heron: { tiger: 1, panther: 1, wolf: 1, crocodile: 1, skunk: 1, shark: 1 },
  pelican: { tiger: 1, panther: 1, wolf: 1, crocodile: 1, skunk: 1, shark: 1 },
  gorilla: { piranha: 1, skunk: 1, shark: 1, leech: 1 },
  moose: { piranha: 1, skunk: 1, shark: 1, leech: 1 },
};
