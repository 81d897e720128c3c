import { type MapName, maps } from "../../data/maps";
import type { TerrainName } from "../../data/terrain";
import { keys } from "../core/helpers";

/** Returns the entrance or exit tile of each map type. */
function portalTiles(end: "entrance" | "exit"): Partial<Record<MapName, TerrainName>> {
  return Object.fromEntries(keys(maps).flatMap((type) => (maps[type][end] ? [[type, maps[type][end]]] : [])));
}

/**
 * The tile on the parent map that leads into maps of each type. Types that are missing here have a cave, unless
 * the code that places the entrance chooses another tile.
 */
export const mapEntrance = portalTiles("entrance");

/** The tile at the origin of each map type, which is usually its exit. */
export const mapExit = portalTiles("exit") as Record<MapName, TerrainName>;

const portals = new Set([...Object.values(mapEntrance), ...Object.values(mapExit)]);

export function getEntrance(mapType: MapName): TerrainName {
  return mapEntrance[mapType] ?? "cave";
}

/** Whether the table of maps lists this terrain as an entrance or exit. */
export function isPortal(tileType: TerrainName): boolean {
  return portals.has(tileType);
}
