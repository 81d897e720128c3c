import { map_farwander } from "../core/constants";
import { plot } from "../run";
import { Habitat } from "./habitat";

/** The room in front of the temple, where a stranger meets the hero. */
export class AnteroomHabitat extends Habitat {
  override threadBlock(): boolean {
    return true;
  }

  /**
   * Removes the stranger. A hero who goes back to the open land can't get a blessing any more. Doesn't call the base
   * method, so quests don't notice that the hero leaves.
   */
  override deactivate(newMap?: Habitat): void {
    const keeper = this.choir.findNpc("temple");
    if (keeper) this.choir.killSoul(keeper);
    const { temple } = plot.quests;
    if (temple && newMap?.type === map_farwander) temple.state = 3;
  }
}
