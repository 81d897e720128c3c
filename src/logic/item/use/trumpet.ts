import { playMusic } from "../effects";
import { Item } from "../item";

/** Blows the neighbours away, like a weak wind spell. */
Item.logic.trumpet = (pos, map, user, commit) => {
  if (!commit) return user.tile.canPlay(user);
  playMusic(map, pos, user);
  Item.cast.wind(pos, map, user, true);
  return 1;
};
