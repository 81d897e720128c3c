import { origin } from "../core/pos";
import type { Result } from "../core/result";
import { player } from "../run";
import { Beast } from "./beast";
import { Soul } from "./soul";

/** The monster of the labyrinth, which takes the shortest path to the hero. */
export class LabyrinthSoul extends Beast {
  override ai(): Result | undefined {
    if (this.incapacitated() || this.stat("tame")) return undefined;
    if (this.isStaggering()) return super.ai();
    const { plan } = this.map;
    const { graph } = plan;
    if (!graph) return undefined;
    let goal = graph.node(plan.convertToFPP(player.pos));
    // If the monster can't enter the hero's square, it walks to the hero's previous square.
    if (!goal?.weight && player.posLast && !player.pos.same(origin)) {
      goal = graph.node(plan.convertToFPP(player.posLast));
    }
    const [step] = graph.search(graph.node(plan.convertToFPP(this.pos)), goal);
    return step && this.map.move(this, plan.convertFromFPP(step));
  }
}

Soul.dynamicSouls.LabyrinthSoul = LabyrinthSoul;
