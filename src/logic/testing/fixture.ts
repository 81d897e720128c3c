import type { MapName } from "../../data/maps";
import type { StatOverrides } from "../../data/stats";
import type { ItemName } from "../../data/stuff";
import type { TerrainName } from "../../data/terrain";
import { Pos } from "../core/pos";
import { Item } from "../item/item";
import { Habitat } from "../map/habitat";
import { Plan } from "../plan/plan";
import { setRun } from "../run";
import { Hero } from "../soul/hero";
import type { Soul } from "../soul/soul";
import { Tile } from "../world/tile";

const terrains: Record<string, TerrainName> = {
  ".": "grass",
  "~": "water",
  s: "swamp",
  d: "desert",
  n: "hill",
  "^": "mountain",
  f: "forest",
  c: "cornfield",
  "#": "wall",
  _: "floor",
};

/**
 * Creates a small map from a drawing with one letter per tile. North is at the top, and the north-west corner is at
 * (0, 0). Call `stage` first.
 */
export function ground(rows: string[], type: MapName = "map_farwander"): Habitat {
  const map = new Habitat(new Plan());
  map.type = type;
  rows.forEach((row, x) => {
    [...row].forEach((letter, y) => {
      const pos = new Pos(x, y);
      const tile = new Tile(terrains[letter], pos, map);
      tile.visible = true;
      map.setContent(pos, tile);
    });
  });
  return map;
}

/** Puts a soul on a square, without the effects of a real move. */
export function put<S extends Soul>(soul: S, map: Habitat, x = 0, y = 0): S {
  const pos = new Pos(x, y);
  const tile = map.getTile(pos) as Tile;
  soul.tile?.deleteSoul(soul);
  soul.setPos(pos, tile, map, 0, true, true);
  tile.addSoul(soul);
  return soul;
}

/** Creates a real hero, puts it on the map and makes it the hero of the current game. */
export function enter(map: Habitat, stats: StatOverrides = {}, x = 0, y = 0): Hero {
  const hero = new Hero(1);
  hero.subtype = "human";
  setRun({ player: hero });
  return put(alter(hero, stats), map, x, y);
}

/** Changes some of a soul's stats. */
export function alter<S extends Soul>(soul: S, stats: StatOverrides): S {
  soul.setStatOverrides(stats);
  return soul;
}

/** Gives new items of these types to a soul, one after the other. */
export function give(soul: Soul, ...types: ItemName[]): Item[] {
  return types.map((type) => {
    const item = new Item(type, soul.map);
    soul.receiveItem(item);
    return item;
  });
}
