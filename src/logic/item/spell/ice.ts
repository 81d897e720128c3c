/*
 * Adds the ice handler to `Item.cast`, which visits the adjacent tiles one at a time and leaves
 * the lucky version to the fire handler.
 */
import { tile_water } from "../../core/constants";
import { log } from "../../run";
import { soulUnhide } from "../effects";
import { Item } from "../item";

/** Freezes the neighbours. Those in water die. A jester's lucky version casts fire instead. */
Item.cast.ice = (pos, map, caster, weak, jesterGood) => {
  if (jesterGood) {
    log.setCutkey("jester_spell_ice_good");
    Item.cast.fire(pos, map, caster, false, true);
    return;
  }
  for (const tile of map.getAdjacentTiles(pos)) {
    const soul = tile.getSoul();
    if (!soul || soul.isNpc()) continue;
    if (tile.type === tile_water && !soul.flying() && !soul.stat("immortal") && !soul.stat("inert")) {
      soul.killDesc = "You froze to death.";
      map.choir.killSoul(soul, caster, true);
    } else {
      soul.ice(weak ? 2 : 3);
      soulUnhide(soul, caster);
      log.noop(soul);
    }
    // Runs only for tiles where a soul was killed or frozen, because the `continue` above skips
    // empty tiles and NPCs.
    tile.check("ice", caster);
  }
};
