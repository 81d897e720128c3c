import { playMusic, showNoEffectIfSeen } from "../effects";
import { Item } from "../item";

/** Puts the neighbours to sleep. */
Item.logic.flute = (pos, map, user, commit) => {
  if (!commit) return user.tile.canPlay(user);
  playMusic(map, pos, user);
  for (const soul of map.getAdjacentSouls(pos)) {
    if (!soul.strikeSleep() && !soul.stat("brainless")) showNoEffectIfSeen(soul);
  }
  return 1;
};
