import { log } from "../../run";
import { Item } from "../item";

/** Gives the caster extra hearts that absorb damage. They replace those left from an earlier spell. */
Item.cast.protect = (_pos, _map, caster, weak, jesterGood) => {
  if (jesterGood) log.minorCutkey("jester_spell_protect_good");
  caster.protect = (weak ? 1 : 2) + (jesterGood ? 1 : 0);
};
