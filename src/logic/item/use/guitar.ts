import { charm, playMusic } from "../effects";
import { Item } from "../item";

/** Wakes all neighbours, and tames the people among them. */
Item.logic.guitar = (pos, map, user, commit) => {
  if (!commit) return user.tile.canPlay(user);
  playMusic(map, pos, user);
  for (const soul of map.getAdjacentSouls(pos)) {
    soul.unsleep();
    if (soul.stat("human")) charm(soul, user);
  }
  return 1;
};
