import type { ItemName } from "../../../data/stuff";
import type { TerrainName } from "../../../data/terrain";
import { move_singledip } from "../../core/constants";
import type { Pos } from "../../core/pos";
import { shuffle } from "../../core/random";
import { log } from "../../run";
import type { Soul } from "../../soul/soul";
import type { Tile } from "../../world/tile";
import { Item } from "../item";

/** Terrain types that the nature spell changes under an enemy, and what they become. */
const natureHashEnemy: Partial<Record<TerrainName, TerrainName>> = {
  grass: "swamp",
  desert: "swamp",
  field: "swamp",
  cornfield: "swamp",
};

/** Terrain types that the nature spell changes around the caster where no enemy stands, and what they become. */
const natureHashOk: Partial<Record<TerrainName, TerrainName>> = {
  mountain: "hill",
  hill: "grass",
  grass: "forest",
  desert: "grass",
  swamp: "grass",
  field: "grass",
  cornfield: "grass",
};

/**
 * Makes the land greener, but creates swamps and webs where enemies stand. A jester's lucky version casts fire
 * instead.
 */
Item.cast.nature = (pos, map, caster, weak, jesterGood) => {
  if (jesterGood) {
    log.setCutkey("jester_spell_nature_good");
    Item.cast.fire(pos, map, caster, false, true);
    return;
  }
  const waterWorld = !!caster.stat("waterWorld");
  const tiles = map.getAdjacentTiles(pos, true);
  const converts: [Tile, TerrainName][] = [];
  const restates: Tile[] = [];
  const webs: Tile[] = [];
  const spikes: Tile[] = [];
  const fruit: Tile[] = [];
  const fish: Tile[] = [];
  const enemies: Soul[] = [];
  for (const tile of tiles) {
    const { type } = tile;
    const centre = tile.pos.same(pos);
    const enemy = enemyOn(tile, pos);
    if (enemy) enemies.push(enemy);

    let grown: TerrainName | undefined;
    if (centre && !waterWorld && !map.isOpenMap()) {
      if (!map.isSafe() && holdsSpikes(tile)) spikes.push(tile);
    } else if (!map.isSafe() && !tile.stat("special")) {
      if (!centre) grown = (enemy ? natureHashEnemy : natureHashOk)[type];
      else if (waterWorld) grown = type === "water" ? undefined : "water";
      else grown = type === "hill" || type === "mountain" ? undefined : "hill";
    }
    if (grown) converts.push([tile, grown]);
    else restates.push(tile);

    if (enemy && !grown && type !== "water") webs.push(tile);
    else if (!centre && !grown && type === "forest") fruit.push(tile);
    else if (!centre && type === "water") fish.push(tile);
  }
  map.massChangeAreaExecute(converts, restates, caster);

  for (const tile of shuffle(webs, "nature webs")) tile.addTrap("web");
  for (const tile of shuffle(spikes, "nature spikes")) tile.addTrap("spike_pit");
  growFood(fruit, "fruit");
  if (waterWorld) growFood(fish, "fish");
  if (weak) return;

  for (const soul of shuffle(enemies, "nature poison")) {
    soul.land();
    soul.poisoned(false, false, true);
    soul.getHit(caster);
  }
  for (const tile of tiles) tile.check("nature", caster);
};

/** Whether the nature spell can dig a spiked pit here. This doesn't work in water, or on stairs, doors and beds. */
function holdsSpikes(tile: Tile): boolean {
  return tile.type !== "water" && (!tile.stat("special") || !!tile.stat("canHole"));
}

function enemyOn(tile: Tile, pos: Pos): Soul | undefined {
  const soul = tile.getSoul();
  if (!soul || soul.isNpc() || tile.pos.same(pos)) return undefined;
  return soul.stat("tame") || soul.stat("inert") || soul.stat("resistPoison") ? undefined : soul;
}

/** Puts food on half of the tiles (rounded up), chosen at random. */
function growFood(tiles: Tile[], type: ItemName): void {
  shuffle(tiles, `nature ${type}`).forEach((tile, n) => {
    if (n % 2) return;
    tile.addItem(new Item(type, tile.map));
    log.animateEvent(tile.map, "happy", tile.pos, move_singledip, "eat");
  });
}
