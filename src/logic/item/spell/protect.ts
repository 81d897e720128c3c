import { log } from "../../run";
import { Item } from "../item";

/** A shell of hearts around the caster, in place of any that is left. */
Item.cast.protect = (_pos, _map, caster, weak, jesterGood) => {
  if (jesterGood) log.minorCutkey("jester_spell_protect_good");
  caster.protect = (weak ? 1 : 2) + (jesterGood ? 1 : 0);
};
