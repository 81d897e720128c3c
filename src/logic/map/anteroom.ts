import { map_farwander } from "../core/constants";
import { plot } from "../run";
import { Habitat } from "./habitat";

/** The room before the temple. Whoever leaves it has had the blessing. */
export class AnteroomHabitat extends Habitat {
  override threadBlock(): boolean {
    return true;
  }

  /** The stranger is gone, and out in the open the blessing with it. The plot is not told of the leaving. */
  override deactivate(newMap?: Habitat): void {
    const keeper = this.choir.findNpc("temple");
    if (keeper) this.choir.killSoul(keeper);
    const { temple } = plot.quests;
    if (temple && newMap?.type === map_farwander) temple.state = 3;
  }
}
