import { move_orbit } from "../../core/constants";
import { Item } from "../item";

/** Stuns the neighbours with the camera's flash. */
Item.logic.camera = function (pos, map, _user, commit) {
  if (!commit) return 1;
  this.animateEvent(map, pos, move_orbit, "music");
  for (const soul of map.getAdjacentSouls(pos)) soul.setStun(1);
  return 1;
};
