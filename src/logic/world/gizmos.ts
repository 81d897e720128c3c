import { move_gone, move_shake } from "../core/constants";
import type { Item } from "../item/item";
import type { Habitat } from "../map/habitat";
import { log } from "../run";

/** Number of turns in a row that an item can spend in the desert before it melts. */
const meltingTime = 3;

/** The items of one map that change by themselves, such as lit bombs and melting ice cream. */
export class Gizmos {
  items = new Map<number, Item>();
  map: Habitat;

  constructor(map: Habitat) {
    this.map = map;
  }

  /** Registers an item, so that `tick` updates it each turn. */
  futz(item: Item): void {
    this.items.set(item.id, item);
  }

  /** Unregisters an item. Returns the item if it was registered. */
  kaput(item: Item): Item | undefined {
    const known = this.items.get(item.id);
    this.items.delete(item.id);
    return known;
  }

  changeMap(item: Item, map: Habitat): void {
    if (map.id === this.map.id) return;
    const moved = this.kaput(item);
    if (moved) map.gizmos.futz(moved);
  }

  /** Updates all registered items for one turn. Their ids are sorted as text, so item 10 comes before item 9. */
  tick(): void {
    if (!this.items.size) return;
    for (const id of [...this.items.keys()].map(String).sort()) {
      const item = this.items.get(Number(id));
      if (!item) continue;
      if (item.type === "lit bomb") item.litBomb(this.map);
      if (item.stat("melt")) this.melt(item);
    }
  }

  private melt(item: Item): void {
    const tile = item.getTile();
    if (!tile) return;
    item.melt = tile.type === "desert" ? item.melt + 1 : 0;
    if (item.melt !== meltingTime) return;
    if (item.soul) {
      log.animateEvent(this.map, item.getImage(), tile.pos, move_shake);
      item.soul.unsetItem(item, true);
    } else {
      log.itemMovement(this.map, item, tile.pos, tile.pos, move_gone);
      tile.deleteItem(item, true);
    }
  }
}
