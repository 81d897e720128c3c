import { move_doubledip } from "../../core/constants";
import type { UseHandler } from "../item";
import { Item } from "../item";

/** Lights the bomb, then drops it. The order matters, because a bomb that is dropped into water may be lost. */
const bomb: UseHandler = function (pos, map, _user, commit) {
  if (!commit) return 1;
  if (this.igniteBomb(pos, map)) this.animateEvent(map, pos, move_doubledip);
  this.soul?.drop(this, true);
  return 2;
};

Item.logic.bomb = bomb;
Item.logic["lit bomb"] = bomb;
