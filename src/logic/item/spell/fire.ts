import { building_outside, tile_floor } from "../../core/constants";
import { log } from "../../run";
import type { Soul } from "../../soul/soul";
import { angerVendor, clearTrap, hurt, hurtSteed } from "../effects";
import { Item } from "../item";

/** Terrain that burns down on wooden maps. */
const woodBurn = new Set(["wall", "window", "unlit_torch", "lit_torch", "unlit_fireplace", "lit_fireplace"]);

/** Burns the squares around the caster, and souls and items on them. */
Item.cast.fire = (pos, map, caster, weak, jesterGood) => {
  if (jesterGood) log.minorCutkey("jester_spell_fire_good");
  angerVendor(map, "vendor_fire", caster);
  map.massChangeArea(pos, "fire", caster);
  const damage = (weak ? 1 : 2) + (jesterGood ? 1 : 0);
  for (const tile of map.getAdjacentTiles(pos)) {
    if (map.isWooden() && woodBurn.has(tile.type)) {
      tile.changeType(map.isBuilding() ? building_outside : tile_floor, caster);
    }
    tile.damageDecoration(true);
    const soul = tile.getSoul();
    if (soul && !soul.stat("noMagic")) burn(soul, damage, caster);
    clearTrap(tile);
    tile.check("fire", caster);
  }
};

function burn(soul: Soul, damage: number, caster: Soul): void {
  const { steed } = soul;
  if (steed) {
    hurtSteed(soul, steed, damage, caster);
    steed.freeze = 0;
  }
  let hearts = damage;
  if (soul.stat("resistMagic")) hearts--;
  else if (soul.stat("stinky")) {
    soul.setStatOverride("stinky", 0);
    soul.setStatOverride("explosive", 1);
  }
  if (steed) return;
  const dies = !!soul.stat("slimy") || !!soul.stat("burns");
  hurt(soul, hearts, caster, { killDesc: "A fire spell hit you.", dies });
  soul.freeze = 0;
}
