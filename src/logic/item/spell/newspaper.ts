import { log } from "../../run";
import { showNoEffectIfSeen } from "../effects";
import { Item } from "../item";

/**
 * Puts the people next to the caster to sleep. A weak spell only stuns them. A jester's lucky version affects animals
 * too.
 */
Item.cast.newspaper = (pos, map, caster, weak, jesterGood) => {
  if (jesterGood) log.minorCutkey("jester_spell_newspaper_good");
  caster.deed("newspaper");
  for (const soul of map.getAdjacentSouls(pos)) {
    if (!soul.stat("human") && !jesterGood) continue;
    if (weak) soul.setStun(3);
    else if (!soul.strikeSleep(true)) showNoEffectIfSeen(soul);
  }
};
