import type { TerrainName } from "../../data/terrain";
import {
  building_outside,
  move_doubledip,
  move_fast,
  move_gone_instant,
  move_instant,
  move_orbit,
  move_shake,
} from "../core/constants";
import type { Pos } from "../core/pos";
import type { Habitat } from "../map/habitat";
import { clientAudio, log, player, plot, prng } from "../run";
import type { Soul } from "../soul/soul";
import type { Tile } from "../world/tile";
import { angerVendor, hurtSteed } from "./effects";
import type { Item } from "./item";

/** Terrain types that an explosion changes, and what they become. */
const bombHash: Partial<Record<TerrainName, TerrainName>> = {
  forest: "grass",
  swamp: "water",
  hill: "grass",
  mountain: "hill",
  open_door: "floor",
  closed_door: "floor",
  wall: "floor",
  window: "floor",
  bookshelf: "floor",
  rubble: "floor",
  lit_torch: "floor",
  unlit_torch: "floor",
  lit_fireplace: "floor",
  unlit_fireplace: "floor",
  cornfield: "field",
};

/** Walls of a building. An explosion replaces them with the ground outside. */
const aboveGroundExit = new Set(["window", "wall", "lit_torch", "unlit_torch"]);
const splinters = new Set(["forest", "closed_door"]);
const bombGoldChance = 0.3;
const damage = 2;

/** Tiles whose terrain is changed or redrawn after all souls have been hurt. */
interface Ground {
  converts: [Tile, TerrainName][];
  restates: Tile[];
}

/** Shows the explosion of a bomb that has already been removed, and applies its effects on and around the tile. */
export function blast(bomb: Item, { map, pos }: Tile): void {
  const present = map.getSoul(pos);
  log.animateEvent(map, "bomb_lit", pos, move_orbit);
  if (player.pos.distanceMoves(pos) <= 3) clientAudio.playSound("spell1");
  for (const to of pos.omniPos()) {
    flame(map, pos, pos, to, move_instant);
    flame(map, pos, to, to, move_fast);
  }

  const ground: Ground = { converts: [], restates: [] };
  for (const tile of map.getAdjacentTiles(pos, true)) hitTile(bomb, pos, tile, ground);
  map.massChangeAreaExecute(ground.converts, ground.restates);
  // The last argument removes the flames even if the explosion has thrown the hero too far away to see them.
  for (const to of pos.omniPos()) flame(map, to, to, to, move_gone_instant, true);

  map.riskCaveIn(present, "A bomb explodes!", true);
  plot.bombBlast(map, present);
  angerVendor(map, "vendor_bomb", player);
}

/** Moves one of the eight flames. Each flame is identified by the square to which it flies. */
function flame(map: Habitat, from: Pos, to: Pos, target: Pos, speed: number, anywhere?: boolean): void {
  log.effect(map, "fire", from, to, speed, { anywhere, alpha: 1, unique: `blast${target}` });
}

function hitTile(bomb: Item, centre: Pos, tile: Tile, ground: Ground): void {
  const { map, pos } = tile;
  const splinter = splinters.has(tile.type) && bomb.getSplinter();
  if (splinter) tile.addItem(bomb.make(splinter, map));
  tile.deleteTrap();
  tile.damageDecoration(true);

  const item = tile.getItem();
  if (item?.type === "bomb") {
    if (item.igniteBomb(pos, map)) item.animateEvent(map, pos, move_doubledip);
  } else if (item?.stat("fragile")) {
    item.animateEvent(map, pos, move_shake);
    tile.deleteItem(item, true);
  }

  const soul = tile.getSoul();
  if (soul?.isNpc()) return;
  breakGround(tile, !!item, ground);
  if (soul) hitSoul(soul, centre);
}

/**
 * Changes the terrain or makes a hole, if the terrain allows it. A coin may turn up in the hole, unless an item lay on
 * the tile.
 */
function breakGround(tile: Tile, littered: boolean, { converts, restates }: Ground): void {
  const wayOut = tile.map.isBuilding() && aboveGroundExit.has(tile.type);
  const becomes = wayOut ? building_outside : bombHash[tile.type];
  const hole = !wayOut && !!tile.stat("canHole");
  if (hole) tile.addTrap("hole", true);
  if (becomes) {
    converts.push([tile, becomes]);
    return;
  }
  if (hole && !littered && prng.nextFloat("bomb gold") < bombGoldChance) tile.dropCoins(1);
  if (tile.visible) restates.push(tile);
}

function hitSoul(soul: Soul, centre: Pos): void {
  soul.jostle();
  soul.unsleep();
  soul.setStun(soul.isHero() ? 1 : 2);
  if (!soul.pos.same(centre) && !hurl(soul, centre)) return;

  soul.getHit();
  if (soul.steed) {
    hurtSteed(soul, soul.steed, damage);
    return;
  }
  let hearts = Math.max(damage - soul.defenseStrength(), 0);
  if (soul.protect > 0) hearts = Math.min(damage, soul.protect);
  else if (soul.stat("inert")) hearts = 10;
  if (!soul.loseHp(hearts, true)) return;
  soul.killDesc = "You got blown up.";
  soul.map.choir.killSoul(soul, null, true);
}

/** Throws a soul one square away from the explosion, if there is room. Returns false if the soul dies. */
function hurl(soul: Soul, centre: Pos): boolean {
  const { map, pos } = soul;
  const tile = map.reveal(centre.nextPos(pos), pos, soul);
  if (tile.impassable(soul) || tile.getSoul()) return true;
  map.spawnTiles(map.moveSoul(soul, tile.pos, soul.isHero(), move_fast), soul);
  if (soul.dead()) return false;
  soul.seeFrom(tile.pos);
  return !tile.check();
}
