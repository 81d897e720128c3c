import type { MapName } from "../../data/maps";
import type { Habitat } from "../map/habitat";
import type { HabitatOptions } from "../map/record";
import { Plan } from "../plan/plan";

/** Every map of one game, and the one on which the hero stands. */
export class World {
  maps = new Map<number, Habitat | null>();
  /** Id of the current map. */
  current: number | null = null;

  /** Makes and registers a map; without a plan it gets the one of its type. */
  createMap(type: MapName, plan?: Plan | null, options: HabitatOptions = {}): Habitat {
    const map = (plan ?? new (Plan.kinds[type] ?? Plan)()).init(options);
    map.init(type, options);
    this.maps.set(map.id, map);
    return map;
  }

  getMap(mapId: number): Habitat | undefined {
    return this.maps.get(mapId) ?? undefined;
  }

  /** The hero leaves one map and arrives on another. */
  setCurrent(mapId: number): void {
    const next = this.getMap(mapId) as Habitat;
    if (this.current !== null) this.getMap(this.current)?.deactivate(next);
    this.current = mapId;
    next.activate();
  }

  /** The end of a game. */
  destroyMaps(): void {
    for (const id of [...this.maps.keys()].sort((a, b) => a - b)) {
      this.maps.get(id)?.destroy();
      this.maps.set(id, null);
    }
  }
}
