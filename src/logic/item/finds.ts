import { move_shake_slow } from "../core/constants";
import { arrayRand } from "../core/random";
import { plot, prng } from "../run";
import type { Soul } from "../soul/soul";
import { ItemBombs } from "./bombs";

const splinters = ["", "club", "staff"] as const;

/** What comes of breaking, digging and hatching. */
export abstract class ItemFinds extends ItemBombs {
  /** What is left of blasted wood, in turn. The first splinter of a game draws where the turn begins. */
  getSplinter(): "" | "club" | "staff" {
    if (ItemFinds.splinter === -1) ItemFinds.splinter = Math.floor(prng.nextFloat("bomb splinter") * 3);
    ItemFinds.splinter = (ItemFinds.splinter + 1) % 3;
    return splinters[ItemFinds.splinter];
  }

  /** Whether this dig turns up a coin: every fourth or fifth does. */
  static digGold(): boolean {
    if (plot.undergroundCounter === -1) plot.undergroundCounter = Math.floor(prng.nextFloat("shovel 1") * 3);
    plot.undergroundCounter++;
    if (plot.undergroundCounter < 5) return false;
    plot.undergroundCounter = Math.floor(prng.nextFloat("shovel 2") * 2);
    return true;
  }

  /** Out of the egg comes a beast that is fond of whoever kept it warm. */
  hatch(): void {
    const tile = this.getTile();
    const keeper = tile?.getSoul();
    if (!tile || !keeper) return;
    const { map, pos } = tile;
    // Any animal that lays eggs and lives on land may have laid it. The pick is drawn even without room.
    const type = this.meaty || plot.randomBeast({ homes: ["land", "both"], oviparous: true, active: true });
    const free = map
      .getAdjacentTiles(pos, false, 1, true)
      .filter((near) => !near.getSoul() && !near.stat("impassable"));
    if (!type || !free.length) return;

    this.animateEvent(map, pos, move_shake_slow);
    const nest = arrayRand(free, false, "egg hatch");
    const { make } = keeper.constructor as typeof Soul;
    const statOverride = { hidden: null, hide: null, animateSpawnFrom: pos };
    const chick = make.beast(type, map, { statOverride });
    map.spawnSoul(nest.pos, chick, true);
    chick.tame(keeper, true);
    // It hatched outside the building, and is gone.
    if (chick.dead()) keeper.removeTame(chick);
    chick.setStatOverride("likes", keeper.id);

    const holder = this.soul;
    if (!holder) {
      tile.deleteItem(this, true);
      return;
    }
    if (holder.isHero()) tile.freeSpacePickup(holder, "misc");
    holder.unsetItem(this, true);
  }
}
