import { arrayRand } from "../../core/random";
import { log } from "../../run";
import type { Soul } from "../../soul/soul";
import { charm, showNoEffectIfSeen } from "../effects";
import { Item } from "../item";

/**
 * Tames all neighbours that can be tamed. A weak spell tames only one of them, and uses no random number if there is
 * nobody to tame.
 */
Item.cast.love = (pos, map, caster, weak, jesterGood) => {
  let targets: Soul[] = [];
  const spared: Soul[] = [];
  for (const soul of map.getAdjacentSouls(pos)) {
    if (soul.stat("tame") || soul.stat("inert")) continue;
    const open = soul.canTame(caster, true) && !soul.stat("brainless");
    (open ? targets : spared).push(soul);
  }
  if (weak && targets.length) {
    const pick = arrayRand(targets, true, "weak love");
    spared.push(...targets);
    targets = [pick];
  }
  for (const soul of targets) {
    if (jesterGood) log.minorCutkey("jester_spell_love_good");
    if (charm(soul, caster) && jesterGood) soul.addHp(3, 1);
  }
  for (const soul of spared) showNoEffectIfSeen(soul);
};
