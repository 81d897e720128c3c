import { move_orbit } from "../../core/constants";
import { Item } from "../item";

/** Casts the home spell, and wakes all neighbours. */
Item.logic.whistle = function (pos, map, user, commit) {
  if (!commit) return user.tile.canPlay(user);
  this.animateEvent(map, pos, move_orbit, "music");
  user.deed("instrument");
  for (const soul of map.getAdjacentSouls(pos)) soul.unsleep();
  Item.cast.home(pos, map, user);
  return 1;
};
