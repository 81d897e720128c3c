import { origin } from "../core/pos";
import { player } from "../run";
import type { Habitat } from "./habitat";

/**
 * Makes the hero commit the sin of entering a hut or cave. Each entrance counts only once, and a consecrated one
 * never does.
 */
export function enterInSin(map: Habitat, sin: "hut" | "cave"): void {
  const entrance = map.getTile(origin)?.getPortalTile();
  if (!entrance) return;
  if (!entrance.sinfree && !entrance.consecrated) player.commitSin(sin);
  entrance.sinfree = true;
}
