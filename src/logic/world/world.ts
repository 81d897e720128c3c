import type { MapName } from "../../data/maps";
import type { Habitat } from "../map/habitat";
import type { HabitatOptions } from "../map/record";
import { Plan } from "../plan/plan";

/**
 * All maps of one game, and the id of the map on which the hero stands. This folder holds what a map consists of: its
 * tiles and traps, the way in which new land appears, and the compass.
 */
export class World {
  maps = new Map<number, Habitat | null>();
  /** Id of the current map. */
  current: number | null = null;

  /** Creates a map and registers it. Without `plan`, the map gets the default plan of its type. */
  createMap(type: MapName, plan?: Plan | null, options: HabitatOptions = {}): Habitat {
    const map = (plan ?? new (Plan.kinds[type] ?? Plan)()).init(options);
    map.init(type, options);
    this.maps.set(map.id, map);
    return map;
  }

  getMap(mapId: number): Habitat | undefined {
    return this.maps.get(mapId) ?? undefined;
  }

  /** Makes a map the current one: deactivates the map that the hero leaves and activates the one it enters. */
  setCurrent(mapId: number): void {
    const next = this.getMap(mapId) as Habitat;
    if (this.current !== null) this.getMap(this.current)?.deactivate(next);
    this.current = mapId;
    next.activate();
  }

  destroyMaps(): void {
    for (const id of [...this.maps.keys()].sort((a, b) => a - b)) {
      this.maps.get(id)?.destroy();
      this.maps.set(id, null);
    }
  }
}
