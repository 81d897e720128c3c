import { colour_pink } from "../core/constants";
import { aAnDo, aThing, ucfirst, verbOf } from "../core/words";
import type { Habitat } from "../map/habitat";
import { plot } from "../run";
import type { Soul } from "../soul/soul";
import type { Tile } from "../world/tile";
import type { Item } from "./item";
import { ItemRecord } from "./record";

/** The part of `Item` that handles the item's location and its point on the compass. */
export abstract class ItemPlace extends ItemRecord {
  /** Removes the item from the game. The caller must also remove it from its holder or tile. */
  destroy(this: Item): void {
    for (const inside of this.contents ?? []) inside.destroy();
    // An item in a sack on the ground has no tile.
    const map = this.getTile()?.map ?? this.map;
    map?.compass.removePoint(pointOf(this));
    map?.gizmos.kaput(this);
    plot.itemDestroy(this);
    this.soul = null;
    this.tile = null;
  }

  /** Whether the item is neither held by a soul nor on a tile. */
  destroyed(): boolean {
    return !this.soul && !this.tile;
  }

  /** Moves the item's compass point and its registration in `gizmos` to another map. */
  changeMap(this: Item, oldMap: Habitat, newMap: Habitat): void {
    if (!oldMap.same(newMap)) {
      oldMap.gizmos.changeMap(this, newMap);
      oldMap.compass.removePoint(pointOf(this));
    }
    this.map = newMap;
    this.resetCompass();
  }

  getPickedup(this: Item, soul: Soul): void {
    soul.countItemPickup(this);
    this.soul = soul;
    this.tile = null;
    this.resetCompass();
  }

  /** Puts the item on the tile. Only the tile itself may call this. */
  drop(tile: Tile): void {
    this.tile = tile;
    this.soul = null;
    this.resetCompass();
  }

  removeCompass(): void {
    this.compass = null;
    this.getTile()?.map.compass.removePoint(pointOf(this));
  }

  resetCompass(): void {
    const tile = this.getTile();
    if (!tile) return;
    tile.map.compass.removePoint(pointOf(this));
    if (!this.compass) return;
    if (this.soul) this.addSoulCompass(this.soul, tile);
    else this.addMapCompass(tile);
  }

  /** Makes the item's compass point follow the thief who holds the item. */
  addSoulCompass(soul: Soul, tile: Tile): void {
    if (!this.compass || soul.isHero()) return;
    const name = this.displayName();
    const icon = this.getImage();
    // Clear the old position, because it would take precedence over the soul.
    Object.assign(this.compass, { pos: undefined, soulId: soul.id, title: `Stolen ${name}`, icon });
    tile.map.compass.addPoint(pointOf(this), this.compass, "soul_steal", {
      text: `Your ${name} ${verbOf(name, "was", "were")} stolen by ${aAnDo(soul.getName())}!`,
      terrain: tile.type,
      fgChar: soul.getImage(),
      bgChar: icon,
    });
  }

  /** Makes the item's compass point mark the tile on which the item lies. */
  addMapCompass(tile: Tile): void {
    if (!this.compass) return;
    const name = this.displayName();
    const icon = this.getImage();
    Object.assign(this.compass, { pos: tile.pos, title: `Lost ${name}`, icon });
    if (this.stat("quest") && this.stat("lowQuestPriority")) this.compass.colour = colour_pink;
    tile.map.compass.addPoint(pointOf(this), this.compass, "item_compass", {
      text: `${ucfirst(aThing(name))} ${verbOf(name, "lies", "lie")} here.`,
      terrain: tile.type,
      bgChar: icon,
    });
  }
}

function pointOf(item: ItemRecord): string {
  return `item${item.id}`;
}
