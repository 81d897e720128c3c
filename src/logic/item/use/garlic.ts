import { move_orbit } from "../../core/constants";
import { log } from "../../run";
import { showNoEffectIfSeen, soulUnhide } from "../effects";
import { Item } from "../item";

/** Poisons the neighbours. */
Item.logic.garlic = (pos, map, user, commit) => {
  if (!commit) return 1;
  log.animateEvent(map, "poison", pos, move_orbit, "music");
  for (const soul of map.getAdjacentSouls(pos)) {
    if (soul.stat("inert")) continue;
    soul.unsleep();
    if (soul.poisoned()) soulUnhide(soul, user);
    else showNoEffectIfSeen(soul);
  }
  return 1;
};
