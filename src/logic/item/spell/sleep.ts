import { log } from "../../run";
import { showNoEffectIfSeen } from "../effects";
import { Item } from "../item";

/** Puts the neighbours to sleep. A weak spell only stuns them. A jester's lucky version kills them. */
Item.cast.sleep = (pos, map, caster, weak, jesterGood) => {
  for (const soul of map.getAdjacentSouls(pos)) {
    if (jesterGood) {
      if (soul.stat("inert")) continue;
      if (soul.stat("immortal")) soul.setStun(3);
      else {
        map.choir.killSoul(soul, caster, true);
        log.minorCutkey("jester_spell_sleep_good");
      }
    } else if (weak) soul.setStun(3);
    else if (!soul.strikeSleep(true) && !soul.stat("brainless")) showNoEffectIfSeen(soul);
  }
};
