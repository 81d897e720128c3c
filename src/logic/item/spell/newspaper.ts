import { log } from "../../run";
import { resistIfSeen } from "../effects";
import { Item } from "../item";

/** Bores people to sleep; weak, into a stupor. A jester's headlines work on animals too. */
Item.cast.newspaper = (pos, map, caster, weak, jesterGood) => {
  if (jesterGood) log.minorCutkey("jester_spell_newspaper_good");
  caster.deed("newspaper");
  for (const soul of map.getAdjacentSouls(pos)) {
    if (!soul.stat("human") && !jesterGood) continue;
    if (weak) soul.setStun(3);
    else if (!soul.strikeSleep(true)) resistIfSeen(soul);
  }
};
