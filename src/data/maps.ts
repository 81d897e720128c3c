import type { Flag } from "./flag";
import type { TerrainName } from "./terrain";

/** Properties that all maps of one type have in common. */
export interface MapRow {
  /** Type of the tile at the map's origin, usually an exit. */
  exit: TerrainName;
  /**
   * Type of the tile on the parent map that leads to this map, unless the code that places the entrance chooses
   * another one. If absent, the tile is a cave.
   */
  entrance?: TerrainName;
  cave?: Flag;
  /** Walls, doors and furniture look wooden, as they do in stores. */
  wooden?: Flag;
  /**
   * The whole map is visible from the start. A hero who steps onto a door or stairs leaves immediately. Stores always
   * work like this.
   */
  safe?: Flag;
  /** The map is a floor of the house in the `grandma` quest. */
  grandma?: Flag;
}

const rows = {
  map_farwander: { exit: "heaven" },
  map_underworld: { exit: "stairs_up", entrance: "stairs_down" },
  map_cave: { exit: "stairs_up", entrance: "cave", cave: 1 },
  map_hut: { exit: "open_door", wooden: 1 },
  map_inn: { exit: "open_door", entrance: "inn" },
  map_shop: { exit: "open_door", entrance: "shop" },
  map_library: { exit: "open_door", entrance: "library" },
  map_escort: { exit: "open_door", safe: 1 },
  map_gauntlet: { exit: "open_door" },
  map_blacksmith: { exit: "open_door", wooden: 1, safe: 1 },
  map_potion: { exit: "open_door", wooden: 1, safe: 1 },
  map_grandma: { exit: "open_door", grandma: 1, wooden: 1, safe: 1 },
  map_midfloor: { exit: "stairs_down", grandma: 1, wooden: 1 },
  map_topfloor: { exit: "stairs_down", grandma: 1, wooden: 1, safe: 1 },
  map_anteroom: { exit: "stairs_up", entrance: "temple", wooden: 1, safe: 1 },
  map_temple: { exit: "stairs_up", entrance: "stairs_down", safe: 1 },
  map_rats: { exit: "stairs_up", cave: 1, wooden: 1 },
  map_gems: { exit: "stairs_up", cave: 1 },
  map_moria: { exit: "stairs_up", cave: 1 },
  map_labyrinth: { exit: "stairs_up", cave: 1 },
  map_whale: { exit: "stairs_up", cave: 1 },
  map_gubbin: { exit: "stairs_up" },
  map_story1: { exit: "bed", wooden: 1 },
  map_story2: { exit: "stairs_up", wooden: 1, safe: 1 },
} satisfies Record<string, MapRow>;

export type MapName = keyof typeof rows;

export const maps: Record<MapName, MapRow> = rows;
