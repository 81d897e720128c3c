import type { TerrainName } from "../../../data/terrain";
import { move_fast, move_in_bounce, move_out_bounce } from "../../core/constants";
import type { Pos } from "../../core/pos";
import type { Habitat } from "../../map/habitat";
import { log } from "../../run";
import type { Soul } from "../../soul/soul";
import type { Tile } from "../../world/tile";
import { Item } from "../item";

const windHash: Partial<Record<TerrainName, TerrainName>> = {
  lit_torch: "unlit_torch",
  lit_fireplace: "unlit_fireplace",
};

const reach = 99;

/**
 * Blows the neighbours away until they land or hit something. If the hero casts the spell, they can fly over other
 * souls.
 */
Item.cast.wind = (pos, map, caster, weak, jesterGood) => {
  if (jesterGood) log.minorCutkey("jester_spell_wind_good");
  // How long the previous soul was stunned, in turns. The next soul remembers the caster for just as long.
  let stun = 0;
  for (const from of pos.omniPos()) {
    const tile = map.getTile(from);
    if (!tile) continue;
    const blownOut = windHash[tile.type];
    if (blownOut) tile.changeType(blownOut, caster);
    const soul = tile.getSoul();
    if (!soul || soul.isNpc()) continue;

    const { landing, wall } = findLanding(map, soul, from.diff(pos), caster.isHero(), jesterGood ? 2 : 0);
    if (wall) {
      stun = soul.isHero() ? 1 : weak ? 3 : 4;
      soul.setStun(stun);
      bounce(map, soul, wall);
    }
    if (!landing) continue;

    const at = landing.pos;
    map.spawnTiles(map.moveSoul(soul, at, soul.isHero(), move_fast), soul);
    if (soul.dead() || landing.check("wind", caster)) continue;
    soul.getHit(caster);
    if (at.adjacent(from)) soul.setSpot(from, caster, stun);
    if (soul.isHero()) {
      landing.freeSpacePickup(soul);
      soul.seeFrom(at);
      map.initPortal(landing);
    } else {
      stun = weak ? 1 : 2;
      soul.setStun(stun);
    }
  }
};

/**
 * Returns the tile on which the soul lands, or the position of the obstacle that stops it. Returns an empty object if
 * there is neither within reach.
 */
function findLanding(
  map: Habitat,
  soul: Soul,
  stride: Pos,
  overSouls: boolean,
  passes: number,
): { landing?: Tile; wall?: Pos } {
  let at = soul.pos;
  let left = passes;
  for (let step = 0; step < reach; step++) {
    const tile = map.reveal(at.add(stride), at, soul);
    const taken = !!tile.getSoul();
    if (tile.impassable(soul) || (taken && !overSouls)) return { wall: tile.pos };
    if (!taken && left-- <= 0) return { landing: tile };
    at = tile.pos;
  }
  return {};
}

function bounce(map: Habitat, soul: Soul, wall: Pos): void {
  const half = soul.pos.animHalfPos(wall);
  log.soulMovement(map, soul, soul.pos, half, move_in_bounce);
  log.soulMovement(map, soul, soul.pos, half, move_out_bounce);
}
