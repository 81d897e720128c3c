import { creatures } from "../../data/creatures";
import { rowOf } from "../core/names";
import type { Category, Item } from "../item/item";
import { oceanTasks } from "../quest/sharedFields";
import { player, plot } from "../run";
import { SoulLooks } from "./looks";
import { isTiny } from "./placement";
import type { Soul } from "./soul";

/** Item categories in the order in which a thief searches them for food. */
const carried: Category[] = ["misc", "weapon", "armour", "accessory", "scroll"];

/** What one soul can do to another when they meet: attack, steal, push it aside, preach to it and so on. */
export abstract class SoulEncounter extends SoulLooks {
  immune(category: string, type: string): 0 | 1 {
    const immune = this.stat("immune") as Record<string, Record<string, unknown>> | undefined;
    return immune?.[category] && type in immune[category] ? 1 : 0;
  }

  /**
   * Returns the item with which this soul can swat the other one, "NATURAL" if it needs no item, or false. The victim
   * must be tiny, but a rod catches fish of any size, and nets and salt shakers also work on some bigger creatures.
   */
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

  /**
   * Returns 1 if this soul can steal an item from the other one, and 2 if it can only make the item drop to the
   * ground. If it can only steal food from a stack, returns that food.
   */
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

  /**
   * Returns 0 if the other soul can't be moved, 1 if it is pushed aside or swaps places, and 2 if it is pushed aside
   * in water. Returns undefined in other cases, for example if this soul attacks it instead.
   */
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

  /** Whether this soul can attack the other. With `now`, a melee attacker must be able to step there at once. */
  canAttack(this: Soul, soul: Soul, now?: boolean): boolean {
    if (this.stat("ranged", true, true) && soul.canBeShot()) return true;
    const step = this.traverse(this.tile, soul.tile, soul.pos);
    if (now ? step !== 2 : step === 0) return false;
    // A soul on foot pushes fliers aside instead of attacking them, unless it can swat them.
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

  /** Whether the hero can get a coin from this soul by threats, music or dice. This works once for each soul. */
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

  /** Same test as `canBrain`. This is a separate method because beasts override only `canBrain`. */
  canDrinkBlood(): boolean {
    return !this.stat("noBrain") && !plot.preached.has(this.id);
  }

  /**
   * Returns a shield that hasn't blocked this attacker yet. With `consume`, the shield won't block this attacker
   * again.
   */
  getShield(soul: Soul, consume?: boolean): Item | undefined {
    const shield = this.hasItemsStat("firstBlock").find(({ id }) => !this.shieldBlocks[id]?.[soul.id]);
    if (shield && consume) {
      this.shieldBlocks[shield.id] ??= {};
      this.shieldBlocks[shield.id][soul.id] = true;
    }
    return shield;
  }

  /** Whether touching this soul poisons the other one. Creatures that hunt this kind of soul are immune. */
  contactPoison(soul: Soul): boolean | undefined {
    if (!this.stat("contactPoison", true)) return undefined;
    return !soul.own.hate?.[this.type];
  }

  /** Whether this soul swaps places with the other one instead of attacking it. */
  swappy(soul: Soul): boolean {
    return !this.enemyCheck(soul);
  }

  canPoison(soul: Soul): boolean {
    const venom = this.stat("venomous") || this.hasItem("vial of poison", true);
    return !!venom && !soul.stat("resistPoison", true);
  }

  /**
   * Returns the reason why the hero can't drop coins: 1 if it is greedy or stingy, 2 if it is generous, 3 if it must
   * get fish for the ocean quest.
   */
  noDropCoins(): 1 | 2 | 3 | undefined {
    if (this.stat("greedy") || this.stat("stingy")) return 1;
    if (this.stat("generous")) return 2;
    return plot.getActiveQuest() === "ocean" && fishPending() ? 3 : undefined;
  }

  /**
   * Returns 1 if the soul can't drop an item of this category here. In the library, a hero without permanent access
   * can only put scrolls on a shelf or exchange them for other scrolls.
   */
  noDropCategory(category: Category): 1 | undefined {
    const map = this.map as typeof this.map & { opened?: 0 | 1 };
    if (category !== "scroll" || map.type !== "map_library" || map.opened) return undefined;
    if (this.tile.stat("scrollTile") || this.tile.getItem()?.stat("category") === "scroll") return undefined;
    return 1;
  }
}

/** Whether the hero must get fish for the ocean quest. */
function fishPending(): boolean {
  const { ocean } = plot.quests;
  return ocean?.subQuest === oceanTasks.fish && !ocean.firstNpc;
}
