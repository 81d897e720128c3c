/*
 * Builds the table of map tiles, where the states of a tile are mostly its looks in different
 * surroundings rather than steps of an animation. `inside` yields one cell for each indoor set,
 * `outside` yields the `over` and `evil` pictures, and a tile that occurs in both spreads the two
 * results together, which works because their keys never overlap. Animated tiles such as water
 * give a list of state names instead, and the same entry must then define those names as cells.
 */
import { type Atlas, type AtlasCell, type AtlasStates, cells, grid, numbered, sprites } from "./entry";

const tile = sprites("formatted_tiles", 32, 32, "tile");
const lamp = sprites("misc_sheet", 32, 32, "tile");
const at = grid(32);

/** The first row of each indoor tile set on the sheet. Each set has three rows. */
const bands = { inner: 4, inn: 10, bowels: 17, cave: 31, fungal: 34, hell: 37 };
type Interior = keyof typeof bands;
/**
 * `Object.keys` returns plain strings by type, so the cast restores the names of the sets.
 */
const interiors = Object.keys(bands) as Interior[];

/**
 * `T` is a cell in `inside` and a list of state names in `lit_torch`.
 */
const perInterior = <T>(state: (set: Interior) => T): Record<string, T> =>
  Object.fromEntries(interiors.map((set) => [set, state(set)]));

/**
 * `row` counts within the set, from 0 to 2. For example, `inside(0, 2)` takes the cave picture
 * from column 0, row 31 + 2 = 33.
 */
const inside = (column: number, row = 0) => perInterior((set) => at(column, bands[set] + row));

/** The two pictures of a tile on the open map: the normal one and, 22 rows further down, the evil one. */
const outside = (column: number, row: number) => ({ over: at(column, row), evil: at(column, row + 22) });

/**
 * Returns the pictures of one variant of the floor or wall. The inn has no variants. In the bowels, all variants show
 * the same picture.
 */
function alternate(column: number, plain: number): AtlasStates {
  // Taking `inn` out of the rest leaves the variant without a state for it.
  const { inn, ...states } = inside(column, 2);
  // `bowels` must follow the spread to replace the cell in it. `plain` is the column of the
  // ordinary tile, 0 for floors and 1 for walls, so `floor_alt_1` in the bowels shows column 0,
  // row 19, just like `floor`.
  return { ...states, bowels: at(plain, bands.bowels + 2) };
}

/** The same pictures as `stairs_up`, but without the bowels. */
function stairsToHeaven(): AtlasStates {
  const { bowels, ...states } = inside(4);
  return states;
}

const flames = numbered("burning_", 1, 4);
/**
 * The first flame is the same picture as `idle`, and the others lie to its right. Only the state
 * `inn` runs through them, while `idle` stands still.
 */
const burning = (first: AtlasCell): AtlasStates => ({
  idle: first,
  ...cells(flames, (n) => ({ x: first.x + 32 * n, y: first.y })),
  inn: flames,
});

/**
 * The order matters: the water pictures lie in one row, sorted by frame and then by depth, so
 * `light_2` has index 3 * 1 + 2 = 5 and is at column 5, row 8.
 */
const waves = ["dark", "mid", "light"];
const ripple = (depth: string) => [`${depth}_1`, `${depth}_2`, `${depth}_3`, `${depth}_2`];

/** The sprites of wooden rooms. On the sheet they lie in rows of six, starting at column 10. */
const wooden = `
prettywall_wood_cross prettywall_wood_tee_N prettywall_wood_tee_E prettywall_wood_tee_S prettywall_wood_tee_W prettywall_wood_pillar
prettywall_wood_corner_NW prettywall_wood_corner_NE prettywall_wood_corner_SW prettywall_wood_corner_SE prettywall_wood_vertical prettywall_wood_horizontal
prettywall_wood_end_N prettywall_wood_end_E prettywall_wood_end_S prettywall_wood_end_W pretty_floor pretty_window
pretty_stairs_up pretty_stairs_down pretty_door_closed_horizontal pretty_door_closed_vertical pretty_door_open_horizontal pretty_door_open_vertical
pretty_door_closed_horizontal_decor pretty_door_open_horizontal_decor pretty_unlit_fireplace fireplace_base bed_decoration sign_decoration
bookshelf_decoration hay pretty_poster_thief pretty_poster_pirate pretty_poster_thug pretty_poster_assassin`
  .trim()
  .split("\n")
  .flatMap((names, row) => names.split(" ").map((name, column) => [name, at(10 + column, row)] as const));

/**
 * Several entries reuse cells. `castle` and `gauntlet` look alike, and `cave_alt_1`, `hut_alt_1`
 * and `inn_alt_1` differ from the normal buildings only in `over`, since their `evil` cells in row
 * 22 are the normal ones. `temple` shows one picture, column 1, row 23, in all its states but
 * `over`.
 */
export const atlas_terrain: Atlas = {
  bed: tile(inside(0), "inner"),
  closed_door: tile(inside(1), "inner"),
  open_door: tile(inside(2), "inner"),
  sign: tile({ ...inside(3), ...outside(6, 0) }, "over"),
  stairs_up: tile(inside(4), "inner"),
  stairs_up_heaven: tile(stairsToHeaven(), "inner"),
  stairs_down: tile({ ...inside(5), ...outside(5, 0) }, "over"),
  bookshelf: tile(inside(6), "inner"),
  window: tile(inside(7), "inner"),
  rubble: tile(inside(8), "inner"),
  unlit_torch: tile(inside(0, 1), "inner"),
  lit_torch: tile(
    {
      ...perInterior((set) => [`${set}_1`, `${set}_2`]),
      ...Object.assign(
        {},
        ...interiors.map((set) => cells([`${set}_1`, `${set}_2`], (n) => at(1 + n, bands[set] + 1))),
      ),
    },
    "inner_1",
  ),

  floor: tile({ ...inside(0, 2), ...outside(1, 2) }, "over"),
  wall: tile({ ...inside(1, 2), ...outside(7, 0) }, "inner"),
  floor_alt_1: tile(alternate(2, 0), "inner"),
  floor_alt_2: tile(alternate(3, 0), "inner"),
  floor_alt_3: tile(alternate(4, 0), "inner"),
  wall_alt_1: tile(alternate(5, 1), "inner"),
  wall_alt_2: tile(alternate(6, 1), "inner"),
  wall_alt_3: tile(alternate(7, 1), "inner"),

  desert: tile(outside(0, 2), "over"),
  forest: tile(outside(2, 2), "over"),
  grass: tile(outside(3, 2), "over"),
  heaven: tile(outside(4, 2), "over"),
  hill: tile(outside(5, 2), "over"),
  mountain: tile(outside(6, 2), "over"),
  swamp: tile(outside(7, 2), "over"),

  building: tile(outside(0, 0), "over"),
  cave: tile(outside(1, 0), "over"),
  hut: tile(outside(2, 0), "over"),
  inn: tile(outside(3, 0), "over"),
  shop: tile(outside(4, 0), "over"),
  castle: tile(outside(0, 1), "over"),
  gauntlet: tile(outside(0, 1), "over"),
  library: tile(outside(2, 1), "over"),
  field: tile(outside(3, 1), "over"),
  barn: tile(outside(5, 1), "over"),
  cornfield: tile(outside(6, 1), "over"),
  shack: tile({ over: at(0, 25), evil: at(0, 25) }, "over"),
  cave_alt_1: tile({ over: at(1, 26), evil: at(1, 22) }, "over"),
  hut_alt_1: tile({ over: at(2, 26), evil: at(2, 22) }, "over"),
  inn_alt_1: tile({ over: at(3, 26), evil: at(3, 22) }, "over"),
  temple: tile(
    { over: at(1, 1), ...cells(["evil", "inner", "cave", "fungal", "hell"], () => at(1, 23)) },
    "over",
  ),

  water: {
    ...tile(
      {
        over: ripple("light"),
        inn: ripple("light"),
        inner: ripple("mid"),
        cave: ripple("dark"),
        fungal: ripple("dark"),
        hell: ripple("dark"),
        under: ripple("dark"),
        evil: ripple("dark"),
        ...cells(
          [1, 2, 3].flatMap((frame) => waves.map((depth) => `${depth}_${frame}`)),
          (n) => at(n, 8),
        ),
      },
      "mid_1",
    ),
    synchronizeAnimation: true,
  },

  dark: tile({ over: at(7, 1) }, "over"),
  darker: tile({ over: at(14, 42) }, "over"),

  tiles: tile({ idle: at(2, 13) }),
  lit_fireplace: tile({ idle: at(0, 13) }),
  unlit_fireplace: tile({ idle: at(1, 13) }),

  ...Object.fromEntries(wooden.map(([name, cell]) => [name, tile({ idle: cell })])),
  pretty_lit_fireplace: tile(burning(at(10, 6))),
  pretty_lit_lamp: lamp(burning(at(6, 5))),
  pretty_unlit_lamp: lamp({ idle: at(5, 5) }),
};
