import { map_whale } from "../../core/constants";
import { origin } from "../../core/pos";
import { log } from "../../run";
import { Item } from "../item";

/**
 * Takes the hero back to the starting point on the open land or, for example if the spell is weak, only to the first
 * map below it. This function only sets the target, and the engine then moves the hero.
 */
Item.cast.home = (_pos, map, caster, weak, jesterGood) => {
  if (jesterGood) log.minorCutkey("jester_spell_home_good");
  if (!caster.isHero()) return;
  const swallowed = map.type === map_whale;
  if (jesterGood && !swallowed) caster.protect = 2;
  const near = weak || swallowed;
  const target = !map.parent ? map : near ? map.getRootMinusOne() : map.getRoot();
  caster.teleportTarget = { map: target, pos: origin };
};
