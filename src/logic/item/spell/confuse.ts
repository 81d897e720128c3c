import { arrayRand } from "../../core/random";
import { log } from "../../run";
import { charm, showNoEffect, showNoEffectIfSeen } from "../effects";
import { Item } from "../item";

/**
 * Confuses all neighbours that have a mind. A weak spell confuses only one of them, and uses a random number even if
 * there is nobody to confuse.
 */
Item.cast.confuse = (pos, map, caster, weak, jesterGood) => {
  const spared = map.getAdjacentSouls(pos).filter((soul) => !soul.stat("inert") && !soul.stat("brainless"));
  const pick = weak ? arrayRand(spared, true, "weak confuse") : null;
  const targets = weak ? (pick ? [pick] : []) : spared.splice(0);
  for (const soul of targets) {
    if (jesterGood) log.minorCutkey("jester_spell_confuse_good");
    if (!soul.strikeConfused()) showNoEffect(soul);
    else if (jesterGood) charm(soul, caster);
    soul.getHit(caster);
  }
  for (const soul of spared) showNoEffectIfSeen(soul);
};
