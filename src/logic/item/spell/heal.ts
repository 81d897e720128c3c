import { log } from "../../run";
import { showIcon } from "../effects";
import { Item } from "../item";

/** Heals the caster and the neighbours. A jester's lucky version gives more hearts, but only to the caster. */
Item.cast.heal = (pos, map, caster, weak, jesterGood) => {
  if (jesterGood) {
    log.minorCutkey("jester_spell_heal_good");
    caster.addHp(10, 2);
    return;
  }
  for (const soul of map.getAdjacentSouls(pos, true)) {
    if (soul.stat("inert")) continue;
    const { hp } = soul;
    const self = soul.same(caster);
    soul.heal(self && !weak ? 1 : 0, true);
    if (!self && soul.hp > hp) showIcon(soul, "heart", "heal");
  }
};
