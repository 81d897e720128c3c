import type { TerrainName } from "../../data/terrain";
import type { MapName } from "../../data/texts/generalMapInfo";

/** The tile on the parent map that leads into a map of this type. Any other type has a cave. */
export const mapEntrance: Partial<Record<MapName, TerrainName>> = {
  map_inn: "inn",
  map_shop: "shop",
  map_library: "library",
  map_underworld: "stairs_down",
  map_cave: "cave",
  map_anteroom: "temple",
  map_temple: "stairs_down",
};

/** The tile at a map's origin, which leads out of it. */
export const mapExit: Record<MapName, TerrainName> = {
  map_farwander: "heaven",
  map_inn: "open_door",
  map_shop: "open_door",
  map_library: "open_door",
  map_hut: "open_door",
  map_escort: "open_door",
  map_grandma: "open_door",
  map_blacksmith: "open_door",
  map_potion: "open_door",
  map_gauntlet: "open_door",
  map_underworld: "stairs_up",
  map_cave: "stairs_up",
  map_labyrinth: "stairs_up",
  map_rats: "stairs_up",
  map_gems: "stairs_up",
  map_moria: "stairs_up",
  map_gubbin: "stairs_up",
  map_anteroom: "stairs_up",
  map_temple: "stairs_up",
  map_whale: "stairs_up",
  map_story2: "stairs_up",
  map_topfloor: "stairs_down",
  map_midfloor: "stairs_down",
  map_story1: "bed",
};

const portals = new Set([...Object.values(mapEntrance), ...Object.values(mapExit)]);

export function getEntrance(mapType: MapName): TerrainName {
  return mapEntrance[mapType] ?? "cave";
}

/** Whether a terrain type leads into or out of some map. */
export function isPortal(tileType: TerrainName): boolean {
  return portals.has(tileType);
}
