/* Terrain types of tiles. They are keys of the terrain table. */
export const tile_grass = "grass";
export const tile_forest = "forest";
export const tile_swamp = "swamp";
export const tile_hill = "hill";
export const tile_mountain = "mountain";
export const tile_desert = "desert";
export const tile_water = "water";
export const tile_heaven = "heaven";
export const tile_stairs_up = "stairs_up";
export const tile_stairs_up_heaven = "stairs_up_heaven";
export const tile_stairs_down = "stairs_down";
export const tile_cave = "cave";
export const tile_shop = "shop";
export const tile_library = "library";
export const tile_inn = "inn";
export const tile_bed = "bed";
export const tile_wall = "wall";
export const tile_floor = "floor";
export const tile_open_door = "open_door";
export const tile_closed_door = "closed_door";
export const tile_hut = "hut";
export const tile_castle = "castle";
export const tile_temple = "temple";
export const tile_building = "building";
export const tile_window = "window";

/** On a building's map, grass tiles are the outside. Stepping on one means leaving the building. */
export const building_outside = tile_grass;

/* Types of maps. */
export const map_farwander = "map_farwander";
export const map_underworld = "map_underworld";
export const map_cave = "map_cave";
export const map_shop = "map_shop";
export const map_library = "map_library";
export const map_inn = "map_inn";
export const map_rats = "map_rats";
export const map_gems = "map_gems";
export const map_moria = "map_moria";
export const map_labyrinth = "map_labyrinth";
export const map_escort = "map_escort";
export const map_grandma = "map_grandma";
export const map_topfloor = "map_topfloor";
export const map_midfloor = "map_midfloor";
export const map_blacksmith = "map_blacksmith";
export const map_potion = "map_potion";
export const map_gauntlet = "map_gauntlet";
export const map_whale = "map_whale";
export const map_gubbin = "map_gubbin";
export const map_hut = "map_hut";
export const map_anteroom = "map_anteroom";
export const map_temple = "map_temple";
export const map_story1 = "map_story1";
export const map_story2 = "map_story2";

/*
 * Movement codes. The `speed` of each render event is one of them. It selects the animation, and so also decides how
 * long it takes.
 * - Negative codes are instant changes, pauses and shakes.
 * - 0 to 8 move, bounce or remove an object.
 * - 101 to 112 are effects.
 * - 200 to 205 make an item fly into the inventory.
 */
export const move_none_brief = -12;
export const move_screen_shake_long = -11;
export const move_none_slow = -10;
export const move_screen_shake_slow = -9;
export const move_screen_shake = -8;
export const move_shake = -7;
export const move_none = -6;
export const move_state = -5;
export const move_gone_instant = -4;
export const move_appear_instant = -3;
export const move_instant = -2;
export const move_invisible = -1;
export const move_in_fail = 0;
export const move_out_fail = 1;
export const move_in_attack = 2;
export const move_out_attack = 3;
export const move_slow = 4;
export const move_fast = 5;
export const move_gone = 6;
export const move_in_bounce = 7;
export const move_out_bounce = 8;
export const move_doubledip = 101;
export const move_singledip = 102;
export const move_orbit = 103;
export const move_shake_slow = 104;
export const move_spell_38 = 105;
export const move_spell_41 = 106;
export const move_spell_45 = 107;
export const move_spell_50 = 108;
export const move_doubledip_slow = 109;
export const move_shake_short = 110;
export const move_spell_40 = 111;
export const move_spell_28 = 112;
export const move_inventory_1 = 200;
export const move_inventory_2 = 201;
export const move_inventory_3 = 202;
export const move_inventory_4 = 203;
export const move_inventory_5 = 204;
export const move_inventory_6 = 205;

/**
 * The `unique` id of figures that appear only in a story scene, such as the innkeeper. They aren't on the map, so
 * only render events move or remove them.
 */
export const sceneFigureId = "extra";

/* Colours of compass points and of texts on the HUD. */
export const colour_red = "#FF0000";
export const colour_orange = "#FF8800";
export const colour_pink = "#FF8080";
export const colour_black = "#000000";
export const colour_white = "#FFFFFF";
export const colour_darkgrey = "#414141";
export const colour_purple = "#800080";
export const colour_cyan = "#00FFFF";

/** Full names of the directions. The names of sprite states contain them, such as "north_still". */
export const shortDirLong = {
  n: "north",
  s: "south",
  e: "east",
  w: "west",
  nw: "northwest",
  ne: "northeast",
  se: "southeast",
  sw: "southwest",
} as const;

export type Direction = keyof typeof shortDirLong;
export type DirectionWord = (typeof shortDirLong)[Direction];

/** Constants that the page makes global, so that they can be used in the browser's console. */
export const consoleHelpers = {
  move_none_brief,
  move_screen_shake_long,
  move_none_slow,
  move_screen_shake_slow,
  move_screen_shake,
  move_shake,
  move_none,
  move_state,
  move_gone_instant,
  move_appear_instant,
  move_instant,
  move_invisible,
  move_in_fail,
  move_out_fail,
  move_in_attack,
  move_out_attack,
  move_slow,
  move_fast,
  move_gone,
  move_in_bounce,
  move_out_bounce,
  move_doubledip,
  move_singledip,
  move_orbit,
  move_shake_slow,
  move_spell_38,
  move_spell_41,
  move_spell_45,
  move_spell_50,
  move_doubledip_slow,
  move_shake_short,
  move_spell_40,
  move_spell_28,
  move_inventory_1,
  move_inventory_2,
  move_inventory_3,
  move_inventory_4,
  move_inventory_5,
  move_inventory_6,
  colour_red,
  colour_orange,
  colour_pink,
  colour_black,
  colour_white,
  colour_darkgrey,
  colour_purple,
  colour_cyan,
};
