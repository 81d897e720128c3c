import { log } from "../../run";
import { Item } from "../item";

/** Stops time for everyone except the caster, who gets extra turns. */
Item.cast.time = (_pos, _map, caster, weak, jesterGood) => {
  if (jesterGood) log.minorCutkey("jester_spell_time_good");
  caster.extraTurns = jesterGood ? 5 : weak ? 2 : 3;
};
