import type { CaveHabitat } from "../../map/cave";
import { log } from "../../run";
import type { Soul } from "../../soul/soul";
import type { Tile } from "../../world/tile";
import { angerVendor, hurt, hurtSteed } from "../effects";
import { Item } from "../item";

/**
 * Floods the ground around the caster and hurts the neighbours. If the caster is in a cave, the whole cave starts to
 * flood.
 */
Item.cast.water = (pos, map, caster, weak, jesterGood) => {
  if (jesterGood) log.minorCutkey("jester_spell_water_good");
  angerVendor(map, "vendor_water", caster);
  caster.drink();
  caster.refillBuckets();
  caster.lightBombs(true);
  map.massChangeArea(pos, "water", caster, caster.stat("waterWorld"));

  const centre = map.getTile(pos) as Tile;
  for (const tile of [centre, ...map.getAdjacentTiles(pos)]) {
    const soul = tile.getSoul();
    // A soul that dies here counts as its own killer.
    if (tile.check(tile === centre ? null : "water", soul) || !soul) continue;
    soul.wetCheck();
    if (tile !== centre) hurtByWater(soul, weak ? 0.5 : 1, caster);
  }

  const cave = caster.map as CaveHabitat;
  if (cave.isCave() && !cave.flood) {
    cave.flood = 2;
    if (caster.isHero()) log.minorCutkey(caster.breather() ? "flood_start" : "flood_start_nodrown");
  }
  if (jesterGood) Item.cast.wind(pos, map, caster);
};

function hurtByWater(soul: Soul, damage: number, caster: Soul): void {
  if (soul.stat("dry", true) || soul.stat("airtight", true) || soul.stat("noMagic")) return;
  if (soul.steed) {
    hurtSteed(soul, soul.steed, damage, caster);
    return;
  }
  const hearts = damage - (soul.stat("resistMagic") ? 0.5 : 0);
  if (hearts > 0) hurt(soul, hearts, caster, { killDesc: "A water spell hit you." });
}
