import { move_orbit } from "../../core/constants";
import { charm } from "../effects";
import { Item } from "../item";

/** Tames and confuses the neighbours. */
Item.logic.elixer = function (pos, map, user, commit) {
  if (!commit) return 1;
  this.animateEvent(map, pos, move_orbit);
  for (const soul of map.getAdjacentSouls(pos)) {
    if (soul.stat("inert")) continue;
    charm(soul, user, true);
    soul.strikeConfused(undefined, true);
  }
  return 1;
};
