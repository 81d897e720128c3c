import { colour_pink } from "../core/constants";
import { aAnDo, aThing, ucfirst, verbOf } from "../core/words";
import type { Habitat } from "../map/habitat";
import { plot } from "../run";
import type { Soul } from "../soul/soul";
import type { Tile } from "../world/tile";
import type { Item } from "./item";
import { ItemRecord } from "./record";

/** Where an item is, and how it shows on the compass. */
export abstract class ItemPlace extends ItemRecord {
  /** Ends the item. Whoever holds it, or the tile, lets go of it separately. */
  destroy(this: Item): void {
    for (const inside of this.contents ?? []) inside.destroy();
    // What is packed in a sack has no tile.
    const map = this.getTile()?.map ?? this.map;
    map?.compass.removePoint(pointOf(this));
    map?.gizmos.kaput(this);
    plot.itemDestroy(this);
    this.soul = null;
    this.tile = null;
  }

  /** Neither held nor on a tile. */
  destroyed(): boolean {
    return !this.soul && !this.tile;
  }

  /** Its holder has gone to another map: its ticking and its mark on the compass follow. */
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

  /** Lies on the tile now. Only the tile itself calls it. */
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

  /** Points at the thief. */
  addSoulCompass(soul: Soul, tile: Tile): void {
    if (!this.compass || soul.isHero()) return;
    const name = this.displayName();
    const icon = this.getImage();
    // Where it lay before would win over the thief.
    Object.assign(this.compass, { pos: undefined, soulId: soul.id, title: `Stolen ${name}`, icon });
    tile.map.compass.addPoint(pointOf(this), this.compass, "soul_steal", {
      text: `Your ${name} ${verbOf(name, "was", "were")} stolen by ${aAnDo(soul.getName())}!`,
      terrain: tile.type,
      fgChar: soul.getImage(),
      bgChar: icon,
    });
  }

  /** Points at where it lies. */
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
