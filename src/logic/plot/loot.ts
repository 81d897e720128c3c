import { type ItemName, type ItemRow, stuff } from "../../data/stuff";
import { globals } from "../../globals";
import { keys } from "../core/helpers";
import { arrayRand } from "../core/random";
import { Item } from "../item/item";
import { log, player } from "../run";
import type { Tile } from "../world/tile";
import { PlotLevel } from "./level";

/** Chooses what chests contain, and remembers the latest loot so that it doesn't repeat. */
export abstract class PlotLoot extends PlotLevel {
  /** Returns the item in a chest on this tile, or one that the hero notices there. */
  chest(tile: Tile, lucky?: boolean): Item | undefined {
    log.achievement("UntoldRiches", 1);
    log.analyticInc("openChest", "filled");
    if (globals.global_storymode && player.map.type === "map_story1") return new Item("fish", player.map);
    if (player.subtype === "pirate" && !player.hasItem("pegleg")) return new Item("pegleg", player.map);
    const chest = tile.getItem();
    if (chest && chest.type !== "chest") return undefined;

    const easy = globals.global_playmode <= 1;
    const fortunate = !!(lucky || player.stat("lucky", true));
    let boost = chest?.stat("boost") || 0;
    if (fortunate) boost += 3;
    if (player.stat("jester")) boost += [0, -10, 3][this.grabBag("jesterChest", 3)];
    if (easy) boost = 3;

    const type = this.chooseLoot(
      Math.max(1, boost + this.level()),
      boost !== 0,
      fortunate,
      omittedCategory(tile, chest),
    );
    if (!type) return undefined;
    this.logChestLoot(type);
    const item = new Item(type, player.map);
    const { categories, stats } = unwelcome();
    if (categories.has(item.stat("category") as string) || stats.some((stat) => item.stat(stat))) {
      this.chestFilter = true;
    }
    if (item.stat("cursed")) this.cursedFilter = true;
    return item;
  }

  private chooseLoot(level: number, boosted: boolean, lucky: boolean, omit?: string): ItemName | null {
    const strict = this.chestFilter || boosted || globals.global_playmode <= 2;
    const last = this.getChestLoot();
    const { categories, stats } = unwelcome();
    const weapons: ItemName[] = [];
    let candidates = keys(stuff).filter((type) => {
      const row = stuff[type];
      if (row.noChest || row.special || row.category === omit) return false;
      if (strict && (categories.has(row.category) || stats.some((stat) => row[stat]))) return false;
      if (row.level !== undefined && row.level > level) return false;
      // If the hero needs a weapon and no candidate remains, any weapon that has passed the tests so far will do.
      if (row.category === "weapon") weapons.push(type);
      if (type === last) return false;
      if (row.level !== undefined && row.level < Math.min(10, level - 4)) return false;
      if (row.cursed && (lucky || this.cursedFilter)) return false;
      if (!row.loot?.includes("human")) return false;
      return !player.hasItem(type) || player.freeSpace(type);
    });
    if (player.needWeapon()) {
      const barred = Object.keys(player.stat("noPickupStats") ?? {}) as (keyof ItemRow)[];
      candidates = candidates.filter(
        (type) => stuff[type].category === "weapon" && !barred.some((stat) => stuff[type][stat]),
      );
      if (!candidates.length) candidates = weapons;
    } else if (candidates.length <= 2) candidates.push("coin2");
    return arrayRand(candidates, false, "plot.chest");
  }

  logChestLoot(type: ItemName): void {
    const { category } = stuff[type];
    this.lootRepeats.chest = category === "misc" || category === "scroll" ? "" : type;
  }

  getChestLoot(): ItemName | "" {
    return this.lootRepeats.chest;
  }

  logCreatureLoot(creatureType: string, type: ItemName): void {
    this.lootRepeats.creatureNoPickup = Item.isNoPickupFor(type, player);
    if (stuff[type].common || stuff[type].category === "scroll") this.lootRepeats.creature = {};
    else this.lootRepeats.creature[creatureType] = type;
  }

  getCreatureLoot(creatureType: string): ItemName | "" {
    return this.lootRepeats.creature[creatureType] ?? "";
  }
}

/** Returns the item categories and item stats that the hero can't or won't take. */
function unwelcome(): { categories: Set<string>; stats: (keyof ItemRow)[] } {
  const categories = { ...player.stat("noPickupCategories"), ...player.stat("dislikeCategories") };
  const stats = { ...player.stat("noPickupStats"), ...player.stat("dislikeStats") };
  return {
    categories: new Set(Object.keys(categories)),
    stats: Object.keys(stats) as (keyof ItemRow)[],
  };
}

/**
 * Returns the item category that a chest can't contain: the one in its stats, or scrolls in a very wet cave. On water
 * the result is "water", which excludes nothing, because no item has that category.
 */
function omittedCategory(tile: Tile, chest: Item | null | undefined): string | undefined {
  const scrollsDrown = chest && (player.map.aquaticAbove ?? 0) > 2;
  return (
    chest?.stat("omitCategory") ||
    (scrollsDrown ? "scroll" : undefined) ||
    (tile.type === "water" ? "water" : undefined)
  );
}
