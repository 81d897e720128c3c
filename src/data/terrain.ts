import { even } from "./even";
import type { Flag } from "./flag";
import type { SpellKey } from "./stuff";
import type { Cutkey } from "./texts/cutsceneData";

/** How often the open land deals out a natural terrain, and how it draws its own kind near. */
export interface TerrainChance {
  /** Weight where `levelBase` gives 0. */
  base: number;
  /** [level, weight] pairs in rising level; weights between two pairs lie on the line between them. */
  levelBase?: [level: number, weight: number][];
  /** Added to this type's own weight when the revealing soul stands on this type. */
  revealFrom?: number;
  /** How many rows and columns away `nurtures` and `blocks` are felt. */
  influenceRange: number;
  /** Terrain type to the weight that each neighbour of this type adds to it. */
  nurtures?: Record<string, number>;
  /** Terrain type to the weight that each neighbour of this type takes from it. */
  blocks?: Record<string, number>;
}

/** One type of ground, building or furniture. Absent fields are unset. */
export interface TerrainRow<Name extends string = TerrainName> {
  /** Noun phrase with its article: "a hill". */
  say: string;
  /** What it is or does, in a sentence or two. */
  textDesc: string;
  /** The `say` phrase is plural. */
  plural?: Flag;

  /** Built or placed, never dealt out by the open land. Its presence alone makes a type unnatural. */
  special?: Flag;
  /** Special, yet as good as natural ground for ambushes and finds. */
  notTooSpecial?: Flag;

  /** No soul enters. */
  impassable?: Flag;
  /** Impassable, but not for souls of size 1. */
  tinyPassable?: Flag;
  /** Struggle to move onto it without affinity. */
  hardToEnter?: number;
  /** Struggle to leave it without affinity, whatever lies beyond. */
  hardToExit?: number;
  /** Struggle to leave it for another type without affinity. */
  hardToChange?: number;
  /** Hearts of defence for a soul standing on it. */
  defense?: number;

  /** The type that mining makes of it. */
  mine?: Name;
  /** Stands inside a building: mined there, it gives its `mine` type and not the grass outside. */
  interior?: Flag;
  /** The type that smashing makes of it. */
  smashable?: Name;
  /** Cutscene of the hero's first bump into it. */
  bumpCut?: Cutkey;
  /** What a shovel makes of it: a terrain type beside water, else a hole. */
  canDig?: { water?: Name; general?: "hole" };
  /** The type that a drum raises it to on the open map. */
  canDrum?: Name;
  /** Keeps a hole: bombs leave one, and pits survive a change to it. */
  canHole?: Flag;
  /** Spell to the type that it makes of it. */
  spellChange?: Partial<Record<SpellKey, Name>>;
  /** Replaces `spellChange` on maps that are not open. */
  spellChangeInside?: Partial<Record<SpellKey, Name>>;

  /** Lights its own square and the eight around it. */
  lightens?: Flag;
  /** Hides every soul on foot of size 1 or 2. */
  allhide?: Flag;

  /** Variants of the ground's sprite. */
  imageArray?: string[];
  /** Drawn as a decoration over its ground. */
  asDecoration?: Flag;
  /** Variants of the decoration's sprite. */
  decorationArray?: string[];

  /** How the open land deals it out: natural types only. */
  chance?: TerrainChance;
  /** A natural type that shuns the squares around this one. */
  anathema?: Name;
}

/** What a tile can be asked: its terrain's fields, and those that only a plan gives to a single tile. */
export interface TileStats extends TerrainRow {
  /** Goods lying here are for sale. */
  buyTile?: Flag;
  /** A scroll may be put down here while the library is closed. */
  scrollTile?: Flag;
}

/** The names are the keys, and rows may name only these. */
const table = <Name extends string>(rows: Record<Name, TerrainRow<NoInfer<Name>>>) => even(rows);

/** Every terrain type by name. The seven types without `special` are the natural ones. */
export const terrain = table({
  grass: {
    say: "grass",
    textDesc: "A lovely meadow. Nothing to worry about here!",
    spellChange: { death: "desert", fire: "desert", water: "water" },
    canDig: { water: "water", general: "hole" },
    canDrum: "hill",
    canHole: 1,
    chance: {
      base: 10,
      levelBase: [
        [1, 10],
        [10, 5],
      ],
      influenceRange: 1,
      nurtures: { grass: 1 },
    },
  },
  forest: {
    say: "a forest",
    textDesc: "These woods give a boost to defense!",
    defense: 0.5,
    spellChange: { death: "desert", fire: "desert", water: "swamp" },
    canDig: { water: "swamp" },
    canDrum: "hill",
    chance: {
      base: 2,
      levelBase: [
        [1, 2],
        [10, 5],
      ],
      revealFrom: 5,
      influenceRange: 1,
      nurtures: { forest: 3 },
    },
  },
  hill: {
    say: "a hill",
    textDesc: "It takes two moves to climb up!",
    hardToEnter: 1,
    canDrum: "mountain",
    chance: {
      base: 1,
      levelBase: [
        [1, 1],
        [10, 5],
      ],
      influenceRange: 1,
      nurtures: { hill: 3, mountain: 1 },
    },
  },
  mountain: {
    say: "a mountain",
    textDesc: "Impossible to climb by yourself.",
    hardToEnter: 2,
    mine: "hill",
    chance: {
      base: 0,
      levelBase: [
        [1, 0],
        [2, 1],
        [10, 2],
      ],
      influenceRange: 1,
      nurtures: { hill: 5, mountain: 1 },
    },
  },
  swamp: {
    say: "a swamp",
    textDesc: "Yuck. This mess takes two moves to escape.",
    hardToExit: 1,
    spellChange: { fire: "desert", water: "water" },
    canDig: { water: "water" },
    canDrum: "hill",
    chance: {
      base: 0,
      levelBase: [
        [1, 0],
        [5, 1],
        [10, 3],
      ],
      influenceRange: 2,
      nurtures: { swamp: 2 },
      blocks: { desert: 1 },
    },
  },
  desert: {
    say: "a desert",
    textDesc: "Stay too long and the heat will damage you.",
    spellChange: { water: "water" },
    canDig: { water: "water", general: "hole" },
    canDrum: "hill",
    canHole: 1,
    chance: {
      base: 0,
      levelBase: [
        [1, 0],
        [4, 1],
        [10, 4],
      ],
      revealFrom: 5,
      influenceRange: 1,
      nurtures: { desert: 3 },
      blocks: { swamp: 2 },
    },
  },
  water: {
    say: "water",
    textDesc: "Hard to get out of. Bad for scrolls and heavy armor. In caves you can drown!",
    hardToChange: 1,
    spellChange: { death: "swamp", fire: "swamp" },
    spellChangeInside: { death: "floor", fire: "floor" },
    chance: {
      base: 1,
      levelBase: [
        [1, 1],
        [10, 2],
      ],
      influenceRange: 1,
      nurtures: { water: 7 },
    },
  },
  heaven: {
    say: "heaven",
    textDesc: "The place where you began.",
    special: 1,
    asDecoration: true,
  },
  hut: {
    say: "a hut",
    textDesc: "Humans live inside. There may be a bed.",
    special: 1,
    asDecoration: true,
    imageArray: ["hut", "hut_alt_1"],
    decorationArray: ["hut_decoration", "hut_decoration_alt_1"],
  },
  castle: {
    say: "a castle",
    textDesc: "It was built for royalty.",
    special: 1,
    asDecoration: true,
  },
  gauntlet: {
    say: "a castle",
    textDesc: "It was built for royalty.",
    special: 1,
    asDecoration: true,
  },
  floor: {
    say: "a patch of floor",
    textDesc: "For walking on.",
    special: 1,
    notTooSpecial: 1,
    spellChange: { water: "water" },
    canDrum: "hill",
    canHole: 1,
  },
  tiles: {
    say: "some tiles",
    textDesc: "Makes the floor pretty.",
    plural: true,
    special: 1,
    notTooSpecial: 1,
    spellChange: { water: "water" },
    canDrum: "hill",
    canHole: 1,
  },
  field: {
    say: "a field",
    textDesc: "A place crops might grow.",
    special: 1,
    notTooSpecial: 1,
    spellChange: { death: "desert", fire: "desert", water: "swamp" },
    canDig: { water: "water", general: "hole" },
    canDrum: "hill",
    canHole: 1,
    asDecoration: true,
  },
  stairs_up: {
    say: "stairs up",
    textDesc: "They lead out of this place.",
    plural: true,
    special: 1,
  },
  stairs_up_heaven: {
    say: "escape stairs",
    textDesc: "They lead somewhere close to heaven.",
    plural: true,
    special: 1,
  },
  stairs_down: {
    say: "stairs down",
    textDesc: "They lead to a floor below.",
    plural: true,
    special: 1,
    asDecoration: true,
  },
  cave: {
    say: "a cave",
    textDesc: "Full of traps and treasure. Danger and rewards!",
    special: 1,
    asDecoration: true,
    imageArray: ["cave", "cave_alt_1"],
    decorationArray: ["cave_decoration", "cave_decoration_alt_1"],
  },
  shop: {
    say: "a shop",
    textDesc: "They sell all manner of goods.",
    special: 1,
    asDecoration: true,
  },
  inn: {
    say: "an inn",
    textDesc: "A place to restore yourself.",
    special: 1,
    asDecoration: true,
    imageArray: ["inn", "inn_alt_1"],
    decorationArray: ["inn_decoration", "inn_decoration_alt_1"],
  },
  library: {
    say: "a library",
    textDesc: "A place of knowledge and power.",
    special: 1,
    anathema: "water",
    asDecoration: true,
  },
  closed_door: {
    say: "a closed door",
    textDesc: "Locked. Until you find the key.",
    special: 1,
    impassable: 1,
    spellChange: { fire: "floor", water: "floor" },
    mine: "floor",
    smashable: "floor",
    interior: true,
    bumpCut: "doorBump",
  },
  open_door: {
    say: "an open door",
    textDesc: "So full of possibility.",
    special: 1,
    spellChange: {},
  },
  cornfield: {
    say: "a cornfield",
    textDesc: "Is someone hiding in there?",
    special: 1,
    notTooSpecial: 1,
    spellChange: { death: "field", fire: "desert", water: "swamp" },
    canDrum: "hill",
    allhide: 1,
    asDecoration: true,
  },
  lit_torch: {
    say: "a lit torch",
    textDesc: "Lights up the area.",
    special: 1,
    impassable: 1,
    spellChange: { death: "unlit_torch", water: "unlit_torch" },
    mine: "floor",
    lightens: 1,
  },
  unlit_torch: {
    say: "an unlit torch",
    textDesc: "Darkness makes terrain hard to see.",
    special: 1,
    impassable: 1,
    spellChange: { fire: "lit_torch" },
    mine: "floor",
  },
  lit_fireplace: {
    say: "a blazing fire",
    textDesc: "It merrily warms the area.",
    special: 1,
    impassable: 1,
    spellChange: { death: "unlit_fireplace", water: "unlit_fireplace" },
    mine: "floor",
    lightens: 1,
  },
  unlit_fireplace: {
    say: "a fireplace",
    textDesc: "This fire has been doused.",
    special: 1,
    impassable: 1,
    spellChange: { fire: "lit_fireplace" },
    mine: "floor",
  },
  building: {
    say: "a building",
    textDesc: "A structure of some kind. Seems closed.",
    special: 1,
    impassable: 1,
    spellChange: { fire: "desert" },
    mine: "floor",
    bumpCut: "buildingBump",
    asDecoration: true,
  },
  barn: {
    say: "a barn",
    textDesc: "The farmer's big red barn.",
    special: 1,
    impassable: 1,
    spellChange: { fire: "desert" },
    mine: "floor",
    bumpCut: "barnBump",
    asDecoration: true,
  },
  wall: {
    say: "a wall",
    textDesc: "Just a wall.",
    special: 1,
    notTooSpecial: 1,
    impassable: 1,
    mine: "floor",
  },
  bookshelf: {
    say: "a bookshelf",
    textDesc: "Only tiny heroes and beasts can squeeze past here.",
    special: 1,
    impassable: 1,
    tinyPassable: 1,
    spellChange: { fire: "floor", water: "floor" },
    mine: "floor",
    smashable: "floor",
    interior: true,
    bumpCut: "bookshelfBump",
  },
  rubble: {
    say: "a pile of rubble",
    textDesc: "Only tiny heroes and beasts can squeeze past here.",
    special: 1,
    impassable: 1,
    tinyPassable: 1,
    spellChange: { water: "floor" },
    mine: "floor",
    smashable: "floor",
    interior: true,
    bumpCut: "rubbleBump",
  },
  sign: {
    say: "a sign",
    textDesc: "Read this for useful information.",
    special: 1,
    impassable: 1,
    asDecoration: true,
  },
  window: {
    say: "a window",
    textDesc: "You can see outside.",
    special: 1,
    impassable: 1,
    mine: "floor",
  },
  bed: {
    say: "a bed",
    textDesc: "You can sleep here to restore health.",
    special: 1,
    impassable: 1,
    spellChange: {},
  },
  temple: {
    say: "a temple",
    textDesc: "The home of the goddess.",
    special: 1,
    asDecoration: true,
  },
  shack: {
    say: "a shack",
    textDesc: "A strange little building.",
    special: 1,
  },
});

export type TerrainName = keyof typeof terrain;
