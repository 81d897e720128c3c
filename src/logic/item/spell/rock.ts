import type { TerrainName } from "../../../data/terrain";
import { building_outside, move_gone_instant } from "../../core/constants";
import { log } from "../../run";
import { Beast } from "../../soul/beast";
import type { Soul } from "../../soul/soul";
import type { Tile } from "../../world/tile";
import { angerVendor } from "../effects";
import { Item } from "../item";

/**
 * Casts the earth spell: breaks walls and drops rocks on the neighbouring squares. A weak spell leaves out the
 * diagonals.
 */
Item.cast.rock = (pos, map, caster, weak, jesterGood) => {
  if (jesterGood) log.minorCutkey("jester_spell_rock_good");
  angerVendor(map, "vendor_rock", caster);
  const tiles = pos.omniPos().flatMap((at) => {
    const tile = pos.adjacent(at, weak) ? map.getTile(at) : null;
    return tile && !tile.getSoul()?.isNpc() ? tile : [];
  });

  const converts: [Tile, TerrainName][] = [];
  const restates: Tile[] = [];
  for (const tile of tiles) {
    const mined = map.isBuilding() && tile.type === "wall" ? building_outside : tile.stat("mine");
    if (mined) converts.push([tile, mined]);
    else restates.push(tile);
  }
  map.massChangeAreaExecute(converts, restates, caster);

  for (const tile of tiles) {
    if (tile.stat("impassable") || !makeRoom(tile, caster)) continue;
    if (!tile.outsideBuilding()) {
      const rock = new Beast("rock", map);
      map.spawnSoul(tile.pos, rock);
      tile.bumpCommit(rock);
    }
    if (jesterGood && !tile.getItem()) tile.addItem(new Item("coin3", map));
    tile.check("rock", caster);
  }
};

/**
 * Clears a tile for a falling rock. Fliers are pushed aside, and other souls are crushed. Returns false if the tile
 * stays occupied.
 */
function makeRoom(tile: Tile, caster: Soul): boolean {
  const { map, pos } = tile;
  const soul = tile.getSoul();
  if (!soul) return true;
  if (soul.stat("immortal")) {
    soul.setStun(1);
    return false;
  }
  if (soul.type === "rock") return false;
  if (soul.flying()) {
    soul.getHit(caster);
    tile.bumpPrep(soul);
    return true;
  }
  soul.killDesc = "A rock fell on you.";
  log.soulMovement(map, soul, pos, pos, move_gone_instant);
  map.choir.killSoul(soul, caster, true, { quiet: true });
  // If another soul was hiding inside the crushed one, it now stands here.
  return tile.getSoul() === soul || makeRoom(tile, caster);
}
