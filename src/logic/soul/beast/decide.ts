import type { Result } from "../../core/result";
import type { Beast } from "../beast";
import { Decision, type Stage } from "./choice";
import * as hunt from "./hunt";
import * as reflex from "./reflexes";
import { wander } from "./stroll";
import { explore, survey } from "./survey";

/**
 * The stages of a beast's decision. The first one that returns a result ends the decision. Changing their order needs
 * a new `global_version`, because some stages narrow the options for later ones, and some use random numbers.
 */
const stages: readonly Stage[] = [
  survey,
  reflex.keepToGround,
  reflex.stagger,
  reflex.keepScrollDry,
  reflex.shyAway,
  reflex.fleeFromFear,
  reflex.strike,
  hunt.chooseTarget,
  hunt.eatHere,
  hunt.fetchFood,
  hunt.deliver,
  hunt.brood,
  hunt.lurk,
  hunt.breed,
  hunt.attack,
  hunt.struggleOn,
  hunt.pursue,
  wander,
];

/** Chooses and carries out one action of a beast. */
export function decide(beast: Beast): Result | undefined {
  beast.surprise = false;
  if (beast.heldFast()) return undefined;
  const slow = beast.slowBeastCheck();
  const gotStuff = beast.laden() ? beast.anyItem(true) : undefined;
  if (gotStuff && beast.willUse(gotStuff)) {
    gotStuff.action(beast, beast.map);
    return 1;
  }
  const goal = beast.own.destination;
  if (goal && beast.pos.adjacent(goal)) {
    const soul = beast.map.getSoul(goal);
    if (!soul || !beast.canSee(soul)) return beast.map.move(beast, goal);
  }
  const choice = new Decision(beast, slow, gotStuff, explore);
  for (const stage of stages) {
    const outcome = stage(choice);
    if (outcome !== undefined) return outcome ?? undefined;
  }
  return undefined;
}
