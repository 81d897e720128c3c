import { unbuilt } from "../../core/result";
import type { Beast } from "../beast";
import { BeastWays } from "./ways";

/** What a beast brings into the world, and how it shows its mood. */
export abstract class BeastOffspring extends BeastWays {
  canSpawn(this: Beast): true | undefined {
    return unbuilt("BeastOffspring.canSpawn");
  }
  /** True when offspring was produced, or a hiding place tried. */
  spawn(this: Beast): true | undefined {
    return unbuilt("BeastOffspring.spawn");
  }
  override getStatus(this: Beast, _priority?: boolean): string | undefined {
    return unbuilt("BeastOffspring.getStatus");
  }
}
