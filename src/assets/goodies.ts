import {
  type Atlas,
  type AtlasCell,
  type AtlasEntry,
  type AtlasStates,
  cells,
  grid,
  numbered,
  shift,
  sprites,
} from "./entry";

const person = sprites("formatted_sprites", 24, 24, "soul");
const god = sprites("padded_gods", 24, 24, "soul");
/** The giant is taller than a tile. */
const giant = sprites("formatted_sprites_giant", 36, 36, "soul");
const at = grid(24, 24, 1);

const directions = ["south", "north", "west", "east"];

/**
 * The poses of a character, each with its row in the character's block on the sheet. Every row has a column for each
 * direction.
 */
type Rows = Record<string, number>;
const steps: Rows = { still: 0, walk1: 1, walk2: 2 };
const blows: Rows = { attack1: 3, attack2: 4 };
const monk: Rows = { punch: 4, kick: 5, bow: 6 };
const wings: Rows = { fly1: 5, fly2: 6, fly_attack1: 7, fly_attack2: 8, fly_attack3: 9, fly_attack4: 10 };

function walker(column: number, row: number, more: Rows = {}, place = at): AtlasStates {
  const rows = { ...steps, ...more };
  const states: AtlasStates = {};
  directions.forEach((direction, n) => {
    for (const [pose, offset] of Object.entries(rows))
      states[`${direction}_${pose}`] = place(column + n, row + offset);
    for (const list of ["walk", "fly"])
      if (`${list}1` in rows) states[`${direction}_${list}`] = numbered(`${direction}_${list}`, 1, 2);
  });
  return states;
}

const stands = "south_still";
const people = (rows: Rows, places: [name: string, column: number, row: number][]): Atlas =>
  Object.fromEntries(places.map(([name, column, row]) => [name, person(walker(column, row, rows), stands)]));

/**
 * Creates the characters in the lower part of the sheet. Their blocks lie in rows of six; `first` is the number of
 * the first block.
 */
function below(names: string, first: number, rows: Rows): Atlas {
  return people(
    rows,
    names.split(" ").map((name, n) => {
      const block = first + n;
      return [name, 4 * (block % 6), 30 + 5 * Math.floor(block / 6)];
    }),
  );
}

/** Adds a motion to a character who faces south. Its four frames lie in one row, below the walking poses. */
function habit({ states }: AtlasEntry, name: string, row: number, list: string[]): void {
  const first = shift(states[stands] as AtlasCell, 0, 25 * row);
  Object.assign(
    states,
    cells(numbered(`${name}_`, 1, 4), (n) => shift(first, 25 * n)),
    { [name]: list },
  );
}

/** Repeats each frame of a motion as often as `beats` says. */
const held = (name: string, beats: number[]) =>
  beats.flatMap((count, n) => Array<string>(count).fill(`${name}_${n + 1}`));

export const atlas_goodies: Atlas = {
  ...people(blows, [
    ["hero", 0, 0],
    ["hero_lady", 0, 5],
    ["hero_barbarian", 20, 0],
    ["hero_cleric", 4, 10],
    ["hero_dwarf", 8, 10],
    ["hero_elf", 12, 10],
    ["hero_halfling", 16, 10],
    ["hero_orc", 0, 15],
    ["hero_ranger", 4, 15],
    ["hero_troll", 8, 15],
    ["hero_wizard", 12, 15],
    ["hero_naga", 0, 20],
    ["hero_gnome", 4, 20],
    ["hero_witch", 8, 20],
    ["hero_thug", 12, 20],
    ["hero_centaur", 4, 25],
    ["hero_samurai", 8, 25],
    ["hero_werewolf", 12, 25],
    ["bunny_girl", 0, 10],
  ]),
  ...people({ ...blows, ...monk }, [["hero_monk", 20, 10]]),
  ...people({ ...blows, ...wings }, [["hero_fairy", 16, 15]]),
  ...people({}, [
    ["npc_male_1", 4, 0],
    ["npc_female_2", 4, 5],
    ["shopkeeper", 8, 0],
    ["innkeeper", 8, 5],
    ["npc_male_2", 12, 0],
    ["npc_female_1", 12, 5],
    ["prince", 16, 0],
    ["princess", 16, 5],
  ]),
  hero_random: person({ [stands]: at(1, 25) }, stands),
  grandma: person({ [stands]: at(2, 25) }, stands),
  farmer: person({ [stands]: at(3, 25) }, stands),

  ...below(
    "hero_assassin hero_druid hero_jester hero_leprechaun hero_mermaid hero_paladin hero_pirate hero_shepherd " +
      "hero_sorcerer hero_thief hero_tourist hero_vampire hero_zombie",
    0,
    blows,
  ),
  ...below(
    "gatekeeper guan_yin shopkeeper2 librarian fishmonger young_boy blacksmith grand_witch king queen mayor " +
      "black_wizard north_pirate black_pirate jester_3 grey_humanoid tourist_lady dwarf_girl goth_lady red_naga " +
      "sand_ranger ghost imp skeleton plague_doctor azure_armour pumpkin_head",
    13,
    {},
  ),
  ...below("hero_garuda", 40, { ...blows, ...wings }),
  hero_giant: giant(walker(0, 0, blows, grid(36, 36, 1)), stands),
  asura: god(walker(0, 0, blows), stands),
};

/** On land, a selkie looks like any other woman. */
atlas_goodies.hero_selkie = atlas_goodies.hero_lady;
/** The compass and the quest "potion" use this name for the witch who brews the potion. */
atlas_goodies.potion = atlas_goodies.grand_witch;

const { hero_leprechaun, gatekeeper, guan_yin } = atlas_goodies;

/** The leprechaun's dance in `src/render/menu/dances.ts` asks for this state, which has no picture of its own. */
hero_leprechaun.states.east_attack0 = hero_leprechaun.states.east_still;

const pause: string[] = Array(24).fill(stands);
const shake = held("head_shake", [3, 2, 3, 2]);
habit(gatekeeper, "key_slam", 3, [...pause, ...held("key_slam", [3, 5, 1, 6])]);
habit(gatekeeper, "head_shake", 4, [...pause, ...shake, ...shake]);
habit(guan_yin, "wind_left", 3, numbered("wind_left_", 1, 4));
