import { unbuilt } from "../core/result";
import type { Habitat } from "../map/habitat";
import type { Soul } from "../soul/soul";
import type { Tile } from "../world/tile";
import type { Item } from "./item";
import { ItemRecord } from "./record";

/** Where an item is, and how it shows on the compass. */
export abstract class ItemPlace extends ItemRecord {
  destroy(this: Item): void {
    unbuilt("ItemPlace.destroy");
  }
  destroyed(this: Item): boolean {
    return unbuilt("ItemPlace.destroyed");
  }
  changeMap(this: Item, _oldMap: Habitat, _newMap: Habitat): void {
    unbuilt("ItemPlace.changeMap");
  }
  getPickedup(this: Item, _soul: Soul): void {
    unbuilt("ItemPlace.getPickedup");
  }
  drop(this: Item, _tile: Tile): void {
    unbuilt("ItemPlace.drop");
  }
  removeCompass(this: Item): void {
    unbuilt("ItemPlace.removeCompass");
  }
  resetCompass(this: Item): void {
    unbuilt("ItemPlace.resetCompass");
  }
  addSoulCompass(this: Item, _soul: Soul, _tile: Tile): void {
    unbuilt("ItemPlace.addSoulCompass");
  }
  addMapCompass(this: Item, _tile: Tile): void {
    unbuilt("ItemPlace.addMapCompass");
  }
}
