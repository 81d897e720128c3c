import { map_inn, move_orbit } from "../../core/constants";
import type { Pos } from "../../core/pos";
import type { Habitat } from "../../map/habitat";
import { log } from "../../run";
import type { Soul } from "../../soul/soul";
import type { Tile } from "../../world/tile";
import { angerVendor, clearTrap, hurt, playMusic } from "../effects";
import { Item } from "../item";

/**
 * Outdoors, raises the ground under the drummer by one step, for example from grass to a hill. Indoors, hurts the
 * neighbours and may cause a cave-in.
 */
Item.logic.drum = (pos, map, user, commit) => {
  const tile = map.getTile(pos) as Tile;
  const raised = tile.stat("canDrum");
  const outside = map.isOpenMap();
  if (outside && !raised) return 0;
  if (!commit) return tile.canPlay(user);
  if (!outside || !raised) return drumInside(pos, map, user);

  if (log.onetime("drum_outside")) log.setCutkey("help_drum");
  user.deed("instrument");
  wakeAll(pos, map);
  tile.deleteTrap();
  tile.changeType(raised, user);
  map.restateArea(pos);
  log.animateEvent(map, "music_note", pos, move_orbit, "spell3");
  return 1;
};

function drumInside(pos: Pos, map: Habitat, user: Soul): 1 {
  playMusic(map, pos, user, "spell3");
  wakeAll(pos, map);
  if (map.riskCaveIn(user, "A drum beat echoes.")) return 1;
  if (map.type === map_inn) angerVendor(map, "vendor_inn_drum");
  for (const tile of map.getAdjacentTiles(pos)) {
    clearTrap(tile);
    const soul = tile.getSoul();
    if (!soul || soul.stat("inert")) continue;
    if (soul.steed?.loseHp(1, true)) soul.killSteed(user);
    hurt(soul, 1, user, { icon: "rock" });
  }
  return 1;
}

function wakeAll(pos: Pos, map: Habitat): void {
  for (const soul of map.getAdjacentSouls(pos)) soul.unsleep();
}
