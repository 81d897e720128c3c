import {
  type Atlas,
  type AtlasEntry,
  type AtlasStates,
  cells,
  grid,
  numbered,
  shift,
  sprites,
} from "./entry";

const still = sprites("padded_critters", 24, 24, "soul");
const half = sprites("padded_critters", 12, 24, "misc");
const moving = sprites("animated_critters", 24, 24, "soul");
const at = grid(24, 24, 1);

const fliers = new Set(
  (
    "bat beetle bird butterfly butterfly_2 butterfly_3 butterfly_4 butterfly_5 chicken chicken_white cockatiel " +
    "crow dragonfly duck duck_white eagle finch hawk heron magpie moth mystic owl parrot pelican seagull vulture wasp"
  ).split(" "),
);

/** The names on the sheet. Each row is one creature with its variants. A dot is an empty cell. */
const sheet = `
human human_2
archer archer_lady
cavalier cavalier_lady
shooter shooter_lady
robber robber_lady
sage sage_lady
neanderthal . neanderthal_lady
cat_lady
goblin
medusa
minotaur
mystic
rock rock_brown rock_sand
tree tree_1 tree_2
cactus
toadstool
unanimated_cat unanimated_black_cat unanimated_tabby_cat
unanimated_dog unanimated_dog_sheep
unanimated_snake
unanimated_rat
unanimated_scorpion unanimated_red_scorpion
fungal_spore
table
anvil
organ
throne throne2 throne3
gravestone
chest chest_0 chest_2 chest_3 chest_4
badger
bear
bull
camel
cow cow_holstein
crocodile
deer
elephant
ermine
fox
frog
goat
gorilla
hedgehog
horse
bat
lizard
mole
monkey
moose
panda
panther
pig
rabbit
raccoon brown_raccoon
rhino
salamander
skunk
squirrel
tiger
toad
tortoise
turtle
weasel
wolf
cobra
python
snail
centipede
spider black_widow
. leech
clam
crab hermit_crab
dolphin
jellyfish
lobster
octopus pacific_northwest_tree_octopus
orca
. . piranha
sea_turtle
seal
shark
shrimp
squid
whale
beetle
butterfly
butterfly_2
butterfly_3
butterfly_4
butterfly_5
dragonfly
moth
wasp
bird
finch
chicken
chicken_white
cockatiel
crow
duck
duck_white
eagle
hawk
heron
magpie
owl
parrot
pelican
seagull
vulture`
  .trim()
  .split("\n")
  .flatMap((names, row) => names.split(" ").map((name, column) => [name, column, row] as const))
  .filter(([name]) => name !== ".");

function pose(name: string, column: number, row: number): AtlasStates {
  const idle = at(column, row);
  if (fliers.has(name))
    return { idle, fly_up: at(1, row), fly_down: at(2, row), flying: ["fly_up", "fly_down"] };
  if (name === "hedgehog") return { idle, rolled: at(3, row) };
  if (name === "snail") return { idle, shelled: at(3, row) };
  return { idle };
}

const rest = (count: number): string[] => Array(count).fill("idle");

/** Returns the frames of a motion. They lie side by side on the sheet, starting at the given column. */
const motion = (name: string, frames: number, column: number, row: number) =>
  cells(numbered(`${name}_`, 1, frames), (n) => at(column + n, row));

function cat(row: number): AtlasEntry {
  const paw = (first: number, last = first) => numbered("paw_head_", first, last);
  const idle = at(0, row);
  return moving({
    idle,
    ...motion("paw_head", 21, 0, row),
    wave_tail_1: idle,
    ...cells(numbered("wave_tail_", 2, 12), (n) => at(21 + n, row)),
    paw_head: [
      ...rest(32),
      ...paw(1, 11),
      ...paw(11),
      ...paw(11),
      ...paw(12, 18),
      ...paw(11, 17),
      ...paw(19, 21),
      ...paw(7),
      ...paw(5),
      ...paw(4),
      ...paw(3),
    ],
    wave_tail: numbered("wave_tail_", 1, 12),
  });
}

function dog(row: number, wag: string[]): AtlasEntry {
  const pant = numbered("pant_", 1, 8);
  return moving({ idle: at(0, row), ...motion("pant", 8, 0, row), ...motion("wag", 6, 8, row), pant, wag });
}

/** Creates a beast with one motion. The beast rests for `pause` frames before each repeat. */
const twitcher = (row: number, name: string, pause: number, frames: number): AtlasEntry =>
  moving({
    idle: at(0, row),
    ...motion(name, frames, 1, row),
    [name]: [...rest(pause), ...numbered(`${name}_`, 1, frames)],
  });

const animated: Atlas = {
  cat: cat(0),
  black_cat: cat(1),
  tabby_cat: cat(2),
  dog: dog(3, numbered("wag_", 1, 6)),
  /** The sheepdog's long hair hides its tail, so it pants but never wags. */
  dog_sheep: dog(4, numbered("pant_", 1, 8)),
  snake: moving({
    idle: at(0, 5),
    ...motion("wag_tail", 8, 0, 5),
    ...motion("flick_tongue", 12, 8, 5),
    wag_tail: numbered("wag_tail_", 1, 8),
    flick_tongue: [...rest(17), ...numbered("flick_tongue_", 1, 12)],
  }),
  red_scorpion: twitcher(6, "snap", 32, 6),
  scorpion: twitcher(7, "snap", 28, 6),
  rat: twitcher(8, "sniff", 32, 11),
  fish: twitcher(9, "wave", 8, 13),
  cauldron: moving({ idle: at(1, 10), ...motion("wave", 12, 1, 10), wave: numbered("wave_", 1, 12) }),
};

const faces: [dx: number, dy: number, names: string][] = [
  [
    1,
    0,
    "bat bull centipede elephant frog goat goblin lizard rabbit red_scorpion scorpion tiger tortoise wasp",
  ],
  [1, 0, "whale wolf hedgehog snail fox skunk cow cow_holstein mole pig owl rhino toad shrimp weasel badger"],
  [
    1,
    0,
    "dolphin seal rat cat black_cat tabby_cat dog dog_sheep sea_turtle heron hermit_crab squirrel python",
  ],
  [1, 0, "mystic pelican unanimated_cat unanimated_black_cat unanimated_tabby_cat unanimated_dog"],
  [1, 0, "unanimated_dog_sheep"],
  [1, 1, "crow horse shark magpie chicken chicken_white duck duck_white leech parrot cockatiel vulture deer"],
  [1, 1, "cobra hawk orca"],
  [1, -1, "bear butterfly crocodile spider beetle squid dragonfly piranha cauldron fish"],
  [0, 1, "cat_lady eagle robber robber_lady medusa unanimated_snake"],
  [2, 0, "raccoon camel moose"],
  [-1, 1, "neanderthal neanderthal_lady"],
  [0, -1, "lobster"],
  [2, -1, "panther"],
  [2, -3, "salamander"],
];

/** Beasts, fighting people, and large things that stand on the map, such as rocks and chests. */
export const atlas_critters: Atlas = {
  ...Object.fromEntries(sheet.map(([name, column, row]) => [name, still(pose(name, column, row))])),
  ...animated,
};

const twins = { musketeer: "shooter", chest_1: "chest", throne1: "throne" };
for (const [name, twin] of Object.entries(twins)) atlas_critters[name] = { ...atlas_critters[twin] };

const bear = atlas_critters.bear.states.idle as { x: number; y: number };
atlas_critters.bear_left = half({ idle: bear });
atlas_critters.bear_right = half({ idle: shift(bear, 12) });

/** src/assets/index.ts merges the items later, so in `atlas` the item `mirror` replaces this entry. */
atlas_critters.mirror = sprites("padded_items", 16, 16, "item")({ idle: { x: 128, y: 101 } });

for (const name of Object.keys(atlas_critters))
  if (/^(chest|throne|gravestone)/.test(name)) atlas_critters[name].type = "item";

for (const [dx, dy, names] of faces)
  for (const name of names.split(" ")) atlas_critters[name].faceOffset = [dx, dy];
