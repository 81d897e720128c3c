import { move_singledip } from "../../core/constants";
import { Item } from "../item";

/** Digs a ditch if there is water next to the tile, otherwise a hole if the ground allows it. */
Item.logic.shovel = function (pos, map, user, commit) {
  const { tile } = user;
  const digs = tile.stat("canDig");
  if (!commit) return digs;
  if (digs?.water && map.surroundings(pos, null, true).water) {
    tile.changeType(digs.water, user);
    map.restateArea(pos);
    this.animateEvent(map, pos, move_singledip, "struggle");
    user.wetCheck();
  } else if (digs?.general === "hole") {
    this.animateEvent(map, pos, move_singledip, "struggle");
    if (tile.trap) tile.deleteTrap();
    else tile.dig(user);
  } else user.drop(this, true);
  return 1;
};
