import { origin } from "../core/pos";
import { player } from "../run";
import type { Habitat } from "./habitat";

/** Going in by a door or stairs is a sin, once for each of them. Where the ground is blessed it is none. */
export function enterInSin(map: Habitat, sin: "hut" | "cave"): void {
  const entrance = map.getTile(origin)?.getPortalTile();
  if (!entrance) return;
  if (!entrance.sinfree && !entrance.consecrated) player.commitSin(sin);
  entrance.sinfree = true;
}
