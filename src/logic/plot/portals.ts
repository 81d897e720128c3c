import { type MapName, maps } from "../../data/maps";
import type { TerrainName } from "../../data/terrain";
import { keys } from "../core/helpers";

/** The tiles of one end of the way into each map. */
function ends(end: "entrance" | "exit"): Partial<Record<MapName, TerrainName>> {
  return Object.fromEntries(keys(maps).flatMap((type) => (maps[type][end] ? [[type, maps[type][end]]] : [])));
}

/** The tile on the parent map that leads into a map of this type. Any other type has a cave. */
export const mapEntrance = ends("entrance");

/** The tile at a map's origin, which leads out of it. */
export const mapExit = ends("exit") as Record<MapName, TerrainName>;

const portals = new Set([...Object.values(mapEntrance), ...Object.values(mapExit)]);

export function getEntrance(mapType: MapName): TerrainName {
  return mapEntrance[mapType] ?? "cave";
}

/** Whether a terrain type leads into or out of some map. */
export function isPortal(tileType: TerrainName): boolean {
  return portals.has(tileType);
}
