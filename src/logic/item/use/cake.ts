import { move_orbit } from "../../core/constants";
import { charm, showNoEffect } from "../effects";
import { Item } from "../item";

/** Heals and tames the neighbours. */
Item.logic.cake = function (pos, map, user, commit) {
  if (!commit) return 1;
  this.animateEvent(map, pos, move_orbit);
  for (const soul of map.getAdjacentSouls(pos)) {
    if (soul.stat("inert")) continue;
    soul.addHp(10);
    if (!charm(soul, user, true)) showNoEffect(soul);
  }
  return 1;
};
