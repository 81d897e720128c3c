import { move_doubledip } from "../../core/constants";
import type { UseHandler } from "../item";
import { Item } from "../item";

/** Lit first and dropped then: a drop into water may be the end of it. */
const bomb: UseHandler = function (pos, map, _user, commit) {
  if (!commit) return 1;
  if (this.igniteBomb(pos, map)) this.animateEvent(map, pos, move_doubledip);
  this.soul?.drop(this, true);
  return 2;
};

Item.logic.bomb = bomb;
Item.logic["lit bomb"] = bomb;
