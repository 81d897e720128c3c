import type { CreatureName } from "../../../data/creatures";
import type { SoulStats } from "../../../data/stats";
import type { ItemName } from "../../../data/stuff";
import { move_instant } from "../../core/constants";
import { lovers } from "../../core/helpers";
import type { Pos } from "../../core/pos";
import { arrayRand } from "../../core/random";
import { Item } from "../../item/item";
import type { Habitat } from "../../map/habitat";
import { log, player } from "../../run";
import type { SoulDescriptor, StatKey } from "../record";
import { Soul } from "../soul";

/** A soul last seen leaving a square next to the beast. */
export interface Spot {
  oldPos: Pos;
  soul: Soul;
  /** Turns it stays remembered beyond the current one. */
  persist: number;
}

/** A flight out of fear. */
export interface Flight {
  /** The square fled from. */
  at: Pos;
  /** The feared square. */
  from: Pos;
}

/** A beast's fields, its turn, and what it remembers. */
export abstract class BeastRecord extends Soul {
  declare type: CreatureName;
  spot: Spot | null = null;
  /** Set by a flight until the next tick, so that a second action of the same turn flees on. */
  flee: Flight | null = null;
  /** Position in the offspring pattern, or countdown of the delay. */
  spawnPattern = -1;
  spawnCount = 0;
  /** Alternates for a slow beast. */
  slowBeast: 0 | 1 = 0;
  /** The maps on which it has counted as tamed. */
  readonly tamedOn = new Set<Habitat>();

  abstract interested(soul: Soul): number;

  constructor(type: CreatureName, map: Habitat, descriptor?: SoulDescriptor | null) {
    super(type, map, descriptor);
    this.aware = this.stat("aware") || 0;
    const startItems = this.stat("startItems");
    if (startItems) this.setItem(new Item(arrayRand(startItems, false, "start items"), map));
    if (player.stat("tracked")) this.setStatOverride("tracker", 1);
  }

  /** Only thieves make use of what they carry. */
  override stat<K extends StatKey>(
    key: K,
    includeItems?: boolean,
    activeItemsOnly?: boolean,
  ): SoulStats[K] | undefined {
    if (includeItems && this.own.steal && this.holdsItem()) return super.stat(key, true, activeItemsOnly);
    return this.ownStat(key);
  }

  override holdsStat(stat: StatKey): boolean {
    return !!this.own.steal && super.holdsStat(stat);
  }

  holdsItem(): boolean {
    for (const _ in this.items) return true;
    return false;
  }

  override hasItem(type: ItemName, operationalOnly?: boolean): Item | undefined {
    return this.holdsItem() ? super.hasItem(type, operationalOnly) : undefined;
  }

  /** Whether it carries anything, coins included. */
  laden(): boolean {
    return this.coins > 0 || this.holdsItem();
  }

  /** Most beasts have no wings, and that is soon told. */
  override flying(generally?: boolean, ignoreMap?: boolean): boolean {
    return !!(this.own.flight || this.steed || this.holdsItem()) && super.flying(generally, ignoreMap);
  }

  /** True on the skipped half of a slow beast's turns. */
  slowBeastCheck(): boolean {
    if (!this.isSlow() || this.incapacitated()) return false;
    this.slowBeast = this.slowBeast ? 0 : 1;
    return !this.slowBeast;
  }

  /** What `aware` becomes when it notices the hero. */
  override awareness(): number {
    return this.isSlow() ? 3 : 2;
  }

  override tick(rider?: Soul): boolean | undefined {
    this.stunRecover();
    if (this.aware > 0) {
      if (this.sleep) this.aware = 0;
      else if (this.stat("forgetful") && !this.own.tracker && !this.canSee(player)) this.aware--;
    }
    if (this.canSee(player) && this.aggression(player)) this.exposeHero();
    if (this.spot) {
      if (this.spot.persist > 0) this.spot.persist--;
      else this.spot = null;
    }
    if (this.aggressor && !lovers(this, this.aggressor)) this.aggressor = null;
    this.flee = null;
    return super.tick(rider);
  }

  /** A hero under the eyes of an enemy isn't hidden. */
  exposeHero(): void {
    if (player.unhide(this)) log.soulMovement(player.map, player, player.pos, player.pos, move_instant);
  }

  /** Slow beasts remember for longer. Who interests it more than the newcomer stays in its mind. */
  override setSpot(pos: Pos, soul: Soul, persist = 0): void {
    if (lovers(this, soul) && !this.canSee(soul)) return;
    if (soul.isHero()) this.aware = this.awareness();
    const interest = this.interested(soul);
    if (!interest || (this.spot && this.interested(this.spot.soul) > interest)) return;
    this.spot = { oldPos: pos, soul, persist: this.isSlow() ? persist + 2 : persist };
  }
}
