import { creatures } from "../../data/creatures";
import { rowOf } from "../core/names";
import type { Category, Item } from "../item/item";
import { oceanTasks } from "../quest/known";
import { player, plot } from "../run";
import { SoulLooks } from "./looks";
import { isTiny } from "./placement";
import type { Soul } from "./soul";

/** The order in which a thief looks for food. */
const carried: Category[] = ["misc", "weapon", "armour", "accessory", "scroll"];

/** What one soul may do to another when they meet. The answers 0 and nothing differ: "never", and "no". */
export abstract class SoulEncounter extends SoulLooks {
  immune(category: string, type: string): 0 | 1 {
    const immune = this.stat("immune") as Record<string, Record<string, unknown>> | undefined;
    return immune?.[category] && type in immune[category] ? 1 : 0;
  }

  /** The swatting item, "NATURAL" for a bare hand, or false. Fish, netted and slimy souls come in any size. */
  swat(soul: Soul): Item | "NATURAL" | false {
    const rod = this.hasItem("rod", true);
    if (rod && rowOf(creatures, soul.type)?.loot?.fish) return rod;
    const net = this.hasItem("net", true);
    if (net && soul.stat("net")) return net;
    const shaker = this.hasItem("salt shaker", true);
    if (shaker && soul.stat("slimy")) return shaker;
    if (!this.canSwat(soul)) return false;
    return net || this.hasItemStat("swat") || (this.stat("swat") ? "NATURAL" : false);
  }

  canSwat(soul: Soul): boolean {
    return isTiny(soul) && !(this.flying() && soul.stat("hat", true));
  }

  /** 1 a theft, 2 a snatch that drops to the ground, an item the stacked food to steal. */
  canSteal(soul: Soul): 1 | 2 | Item | undefined {
    if (this.own.tame && !this.opportunist(soul)) return undefined;
    const flies = this.flying();
    if (flies ? soul.hasItemStat("hat") : soul.flying()) return undefined;
    if (this.own.steal && (soul.coins > 0 || Object.keys(soul.items).length > 0)) return 1;
    if (this.stat("stealFood")) {
      for (const category of carried) {
        const active = soul.items[category];
        if (active && this.canEat(active)) return 1;
        const stacked = soul.stacks[category]?.find((item) => this.canEat(item));
        if (stacked) return stacked;
      }
      return undefined;
    }
    return flies && soul.hasItemStat("flySteal") ? 2 : undefined;
  }

  /** 0 never, 1 bump aside or swap, 2 water bump, nothing: the contact is an attack. */
  canBump(soul: Soul, respectFriends?: boolean): 0 | 1 | 2 | undefined {
    if (!soul.bumpable()) return 0;
    if (!this.swat(soul)) {
      if (!this.flying() && soul.flying()) return 1;
      if (soul.tile.type === "water" && this.own.size === 3 && soul.own.size === 1) return 2;
    }
    return !respectFriends && this.swappy(soul) ? 1 : undefined;
  }

  bumpable(): boolean {
    return !this.isNpc() && !this.own.inactive;
  }

  /** With `now`, a struggle on the way there rules the attack out. */
  canAttack(this: Soul, soul: Soul, now?: boolean): boolean {
    if (this.stat("ranged", true, true) && soul.canBeShot()) return true;
    const step = this.traverse(this.tile, soul.tile, soul.pos);
    if (now ? step !== 2 : step === 0) return false;
    // Whoever walks pushes fliers aside and can't strike them.
    return !!this.swat(soul) || !this.canBump(soul);
  }

  damagingAttack(): boolean {
    return !!(this.stat("attack", true, true) || this.stat("venomous", true, true) || this.stat("blinding"));
  }

  canBeShot(): boolean {
    return !this.own.inert;
  }

  hated(_soul?: Soul): boolean {
    return !!this.own.hated || !!this.hasItem("mask", true);
  }

  feared(): boolean {
    return !!this.stat("feared") || !!this.hasItem("mask", true) || this.enraged > 0;
  }

  /** Whether the hero may shake it down, as it may each soul once. */
  canBully(): boolean {
    const bully = player.stat("bully") || player.stat("busk", true);
    return !!bully && !this.stat("noBully") && !plot.bullied.has(this.id);
  }

  canPreach(): boolean {
    return !!player.stat("blessed") && !this.stat("noPreach") && !plot.preached.has(this.id);
  }

  canBrain(): boolean {
    return !this.stat("noBrain") && !plot.preached.has(this.id);
  }

  /** The same question, but beasts answer it without a rule of their own. */
  canDrinkBlood(): boolean {
    return !this.stat("noBrain") && !plot.preached.has(this.id);
  }

  /** A shield that has not blocked this attacker yet. With consume it now has, for the whole game. */
  getShield(soul: Soul, consume?: boolean): Item | undefined {
    const shield = this.hasItemsStat("firstBlock").find(({ id }) => !this.shieldBlocks[id]?.[soul.id]);
    if (shield && consume) {
      this.shieldBlocks[shield.id] ??= {};
      this.shieldBlocks[shield.id][soul.id] = true;
    }
    return shield;
  }

  /** Whether touching this soul poisons the other. Who preys on its kind is used to it. */
  contactPoison(soul: Soul): boolean | undefined {
    if (!this.stat("contactPoison", true)) return undefined;
    return !soul.own.hate?.[this.type];
  }

  /** Whether it swaps places with the soul instead of striking it. */
  swappy(soul: Soul): boolean {
    return !this.enemyCheck(soul);
  }

  canPoison(soul: Soul): boolean {
    const venom = this.stat("venomous") || this.hasItem("vial of poison", true);
    return !!venom && !soul.stat("resistPoison", true);
  }

  /** Why the hero won't drop its coins: 1 greed, 2 generosity, 3 the fisherman's price. */
  noDropCoins(): 1 | 2 | 3 | undefined {
    if (this.stat("greedy") || this.stat("stingy")) return 1;
    if (this.stat("generous")) return 2;
    return plot.getActiveQuest() === "ocean" && fishPending() ? 3 : undefined;
  }

  /** A closed library takes scrolls only on its shelves, or in exchange for one. */
  noDropCategory(category: Category): 1 | undefined {
    const map = this.map as typeof this.map & { opened?: 0 | 1 };
    if (category !== "scroll" || map.type !== "map_library" || map.opened) return undefined;
    if (this.tile.stat("scrollTile") || this.tile.getItem()?.stat("category") === "scroll") return undefined;
    return 1;
  }
}

/** The fish of the ocean quest must still be paid for. */
function fishPending(): boolean {
  const { ocean } = plot.quests;
  return ocean?.subQuest === oceanTasks.fish && !ocean.firstNpc;
}
