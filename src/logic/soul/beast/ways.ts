import { creatures } from "../../../data/creatures";
import { type ItemName, stuff } from "../../../data/stuff";
import type { TerrainName } from "../../../data/terrain";
import { globals } from "../../../globals";
import { move_orbit, move_spell_45 } from "../../core/constants";
import { aquaticSoul, mainDigs } from "../../core/habits";
import { filter, keys } from "../../core/helpers";
import { arrayRand } from "../../core/random";
import { Item } from "../../item/item";
import type { Habitat } from "../../map/habitat";
import { log, player, plot, prng } from "../../run";
import type { Soul } from "../soul";
import { BeastJudgement } from "./judgement";

/**
 * Item types for each combination of loot pools, in table order. An entry is added when its combination is first
 * needed.
 */
const lootOf = new Map<string, ItemName[]>();

function lootTypes(pools: string[]): ItemName[] {
  const set = pools.join();
  let types = lootOf.get(set);
  if (!types) {
    types = keys(stuff).filter((type) => stuff[type].loot?.some((pool) => pools.includes(pool)));
    lootOf.set(set, types);
  }
  return types;
}

/** How a beast is tamed, what loot it leaves, how it hides, and how it reacts to being hurt. */
export abstract class BeastWays extends BeastJudgement {
  override canTame(soul: Soul, force?: boolean): boolean {
    return soul.isHero() && (!!force || !this.heroHit) && this.canTameInternal(soul, force);
  }

  canTameInternal(soul: Soul, force?: boolean): boolean {
    if (this.own.tame || this.own.brainless) return false;
    if (this.own.immortal || this.stat("untameable")) return false;
    if (force || this.stat("nextTame") || this.stat("friend")) return true;
    return !soul.stat("loner") && !this.own.grumpy && !this.hate(soul, true);
  }

  override tame(soul: Soul, force?: boolean): 1 | undefined {
    if (!this.canTame(soul, force)) return undefined;
    this.tameTransition(soul);
    this.aware = 1;
    // A hero with glasses, for example, can tame a hidden beast. It must come out to follow the hero.
    if (this.hidden) {
      this.hidden = 0;
      log.noop(this);
    }
    return 1;
  }

  /**
   * Makes the beast the soul's companion. Also called when a companion is put on a map again, such as after a ride.
   */
  override tameTransition(soul: Soul, map: Habitat = this.map): void {
    const wasTame = !!this.own.tame;
    this.setStatOverride("tame", 1);
    this.setStatOverride("phobicMover", 0);
    this.setStatOverride("nextTame", 0);
    this.setStatOverride("reader", 0);
    this.setStatOverride("inactive", 0);
    this.setStatOverride("wander", 1);
    this.setStatOverride("showTileStatus", 0);
    this.setStatOverride("forgetful", 0);
    // The companion keeps a thing that would get lost here, and brings it to the hero later.
    if (!wasTame) this.dropLoad(true);
    this.tameCompass(map);
    // A companion counts as tamed once on each map that it visits, but an `opportunist` only once per game.
    const { tamedOn } = this;
    const known = tamedOn.has(map) || (this.own.opportunist && tamedOn.size);
    soul.countTame(this, !(wasTame && known));
    tamedOn.add(map);
    plot.tame(map, this, soul);
  }

  tameCompass(map: Habitat = this.map): void {
    const icon = this.getImage();
    const point = { colour: "#FFFF00", soulId: this.id, class: "tame", title: "Friend", icon };
    map.compass.addPoint(
      `soul${this.id}`,
      this.stat("special") ? point : { ...point, distance: 3 },
      "soul_tame",
      { terrain: mainDigs(this.type), bgChar: icon },
    );
  }

  /**
   * Returns what the beast leaves if it dies without carrying anything. The item is chosen and recorded even if there
   * is no room for it.
   */
  override loot(): Item | undefined {
    const forced = globals.DEBUGLOOT || this.stat("forceLoot");
    if (forced) return new Item(forced, this.map);

    const luck = player.stat("lucky", true) ? 3 : 0;
    const potion = plot.getActiveQuest() === "potion";
    const own = creatures[this.type].loot ?? {};
    const pools = jesterPools(own);
    let types = this.lootFrom(pools, (this.stat("level") ?? plot.level()) + luck);
    const last = plot.getCreatureLoot(this.type);
    types = filter(types, (type) => type !== last, true);
    if (potion) {
      types = types.filter((type) => stuff[type].category === "misc");
      if (!this.own.brainless) {
        types.push("eye");
        if ((this.own.size ?? 0) >= 2) types.push("organ");
      }
    }
    types = withinLevel(types, plot.level() + luck);

    const type = types.length ? arrayRand(types, false, "beast loot") : null;
    if (!type) {
      if (!potion && player.stat("jester") && this.seen()) this.mockEmptyPockets(!!own.human);
      return undefined;
    }
    plot.logCreatureLoot(this.type, type);
    const item = new Item(type, this.map);
    if (stuff[type].meaty) item.meaty = this.type;
    const floor = this.own.inert && this.tile.getItem();
    return floor && floor.stat("category") !== "coin" ? undefined : item;
  }

  /**
   * Returns item types from these loot pools. Types from the pool `human` are left out if they are above the given
   * level.
   */
  private lootFrom(pools: Record<string, unknown>, level: number): ItemName[] {
    const open = Object.keys(pools).filter((pool) => pools[pool]);
    if (!open.length) return [];
    const picky = plot.lootRepeats.creatureNoPickup && !player.animalLock();
    return lootTypes(open).filter((type) => {
      const { loot, level: least } = stuff[type];
      if (loot?.includes("human") && least !== undefined && least > level) return false;
      return !picky || !Item.isNoPickupFor(type, player, true);
    });
  }

  /** Shows a comment when a jester's victim leaves nothing. Each comment is shown only once. */
  private mockEmptyPockets(human: boolean): void {
    const bgChar = this.getImage();
    if (this.own.tame && log.onetime("jester_no_loot_ally")) {
      log.minorCutkey("jester_no_loot_ally", { bgChar });
    } else if (human && log.onetime("jester_no_loot_human")) {
      const text = "You turn out your enemy's pockets. Nothing!";
      this.say({}, { bgChar, text, thought1: "skull", thought2: "happy" }, true);
    } else if (log.onetime("jester_no_loot")) log.minorCutkey("jester_no_loot");
  }

  override swatLoot(item: Item): Item | undefined {
    const net = item.type === "net";
    if (!net && item.type !== "rod") return undefined;
    let type: ItemName | undefined;
    if (creatures[this.type].loot?.fish) type = "fish";
    else if ((this.own.size ?? 0) >= 2) type = "meat";
    else if (net) type = "coin1";
    return type ? new Item(type, this.map) : undefined;
  }

  /** Decides whether the beast starts hidden on the terrain. Returns 1 if it does. */
  hide(terrain: TerrainName): 0 | 1 {
    const hidden = this.stat("hidden") || this.hidesOn(terrain) || globals.DEBUGHIDE ? 1 : 0;
    this.hidden = hidden;
    if (hidden) this.landed = 1;
    return hidden;
  }

  /**
   * Whether the beast hides on this terrain. Keep the order of the checks, because `specialSpawn` can use up a rock
   * that is waiting to be placed.
   */
  private hidesOn(terrain: TerrainName): boolean {
    if (this.sleep && !this.map.isOpenMap()) return false;
    if (plot.specialSpawn(terrain) === this.type) return false;
    const chance = this.stat("hide")?.[terrain];
    return chance !== undefined && prng.nextFloat("beast.hidden") * 100 < chance;
  }

  /** Confuses neighbours, except those without a mind (`brainless`) and other stinking beasts. */
  stink(): void {
    log.animateEvent(this.map, "confuse_spell", this.pos, move_spell_45, "spell3");
    for (const tile of this.map.getAdjacentTiles(this.pos)) {
      const soul = tile.getSoul();
      if (soul && !soul.own.brainless && !soul.stat("stinky")) soul.strikeConfused();
    }
  }

  explode(): void {
    log.animateEvent(this.map, "fire", this.pos, move_orbit);
    Item.cast.fire(this.pos, this.map, this);
  }

  /** A farm animal no longer trusts a hero who attacks it. */
  override swungAtBy(soul: Soul): void {
    if (soul.isHero() && this.own.domesticated) {
      soul.commitSin("innocent");
      this.setStatOverride("domesticated", 0);
    }
    super.swungAtBy(soul);
  }

  override agitate(): void {
    if (this.own.reactionary) this.setStatOverride("aggressive", 1);
  }

  override malign(soul: Soul): void {
    if (soul.isHero()) this.heroHit = true;
  }

  override strikeHallucinate(): 0 | 1 | undefined {
    return this.forgetHero(super.strikeHallucinate());
  }

  override strikeBlind(): 0 | 1 | undefined {
    return this.forgetHero(super.strikeBlind());
  }

  override strikeConfused(duration?: number, skipAnimation?: boolean): 0 | 1 | undefined {
    return this.forgetHero(super.strikeConfused(duration, skipAnimation));
  }

  override strikeSleep(skipAnimation?: boolean): 0 | 1 | undefined {
    return this.forgetHero(super.strikeSleep(skipAnimation));
  }

  /** Makes the beast forget the hero if a condition such as sleep has taken effect. */
  private forgetHero(tookHold: 0 | 1 | undefined): 1 | undefined {
    if (!tookHold) return undefined;
    this.aware = 0;
    return 1;
  }

  /** Poison and exposure hurt beasts even on safe maps. */
  override timeSafe(): boolean {
    return false;
  }

  /** Whether the terrain kills the beast. Tiny fliers drown if they land on water. */
  override deadly(terrain: TerrainName): boolean {
    if (terrain === "water") {
      if (this.own.size === 1 && this.own.flight && !this.flying()) return true;
    } else if (aquaticSoul(this.type, true)) return true;
    return super.deadly(terrain);
  }

  lowOnAir(): boolean {
    return this.air >= 2 && this.drowning();
  }

  override getAlpha(): number {
    if (!this.seen()) return 0;
    return this.getHidden() ? 0.7 : 1;
  }
}

/**
 * Changes the loot pools if the hero is a jester. Sometimes beasts with the pool `human` then leave nothing, and other
 * beasts can leave items from that pool.
 */
function jesterPools(pools: Record<string, unknown>): Record<string, unknown> {
  if (!player.stat("jester")) return pools;
  if (pools.human) return plot.grabBag("jesterHumanLoot", 3) === 1 ? { cursed: 1 } : pools;
  return plot.grabBag("jesterAnimalLoot", 5) === 1 ? { ...pools, human: 1 } : pools;
}

/** Returns the types up to the given level. If there are none, returns those of the next level that has any. */
function withinLevel(types: ItemName[], level: number): ItemName[] {
  let passed: ItemName[] = [];
  for (let within = level; types.length && !passed.length && within < 99; within++) {
    passed = types.filter((type) => (stuff[type].level ?? within) <= within);
  }
  return passed;
}
