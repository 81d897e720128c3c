import type { MapName } from "../../data/maps";
import type { ItemName } from "../../data/stuff";
import { terrain } from "../../data/terrain";
import type { Saykey } from "../../data/texts/npcSayData";
import type { CutsceneOverride } from "../../data/texts/rows";
import { move_doubledip } from "../core/constants";
import type { Pos } from "../core/pos";
import { arrayRandExternal } from "../core/random";
import type { Result } from "../core/result";
import { type BuiltKey, builtKey } from "../core/texts";
import { aThing, ucfirst } from "../core/words";
import { Item } from "../item/item";
import { log, player, plot } from "../run";
import type { Hero } from "../soul/hero";
import type { Npc } from "../soul/npc";
import type { Soul } from "../soul/soul";
import type { Tile } from "../world/tile";
import { Habitat } from "./habitat";
import type { MoveFlags } from "./move/step";
import type { HabitatOptions } from "./record";

/** Turns between two deliveries, at first. */
const deliveryWait = 40;

/**
 * A store. It sells what lies on its buy slots, the first for 1 coin, the second for 2, the third for 3.
 *
 * - A step onto goods buys them. Without the money, a barterer who has bought something on this visit gives
 *   something of the same kind; a robber, or whoever holds a rod, takes them, if there is room in the bag. Nobody
 *   steals what he can pay for.
 * - Nobody asks for money where the keeper fears the hero, is dead, or was never there.
 * - Whoever has bought something talks to the keeper, who fills the empty slots from the storeroom: as often
 *   as the storeroom has slots. The hero's own things are put aside there.
 * - New goods come while the hero is away. Until then the door says "zzz".
 *
 * Why did he close? The hero stole; it smashed or mined the house; a bomb, a spell or a drum shook it; its pet ate
 * the goods; the inn's cow is gone; or a jester paid with a joke. A store that has closed never opens again. Masks
 * stay outside, and a hero who has robbed three stores is known in all of them: they let it in only for their taxes.
 */
export abstract class VendorHabitat extends Habitat {
  /** The keeper is angry and serves no more. */
  closed: 0 | 1 = 0;
  /** The tax quest has collected here. */
  tax: 0 | 1 = 0;
  /** What was bought on this visit. */
  currentBuys: Item[] = [];
  /** Refills since the last delivery. */
  manualRefillCounter = 0;
  /** Goods that such refills have put out. */
  itemRefillCounter = 0;
  /** What is for sale. Anything else that lies here is the hero's, or nobody's. */
  private readonly goods = new Set<Item>();
  /** The keeper has promised to fill the slots, and waits for the hero to step off them. */
  private refillDue = false;
  private robbed = false;
  /** The plot's time at the last delivery; none has come to a new shop. */
  private lastRefill?: number;
  private regenWait = 0;

  override isVendor(): boolean {
    return true;
  }

  override init(type: MapName, options?: HabitatOptions): void {
    super.init(type, options);
    for (const tile of this.slots) {
      const ware = tile.getItem();
      if (ware) this.goods.add(ware);
    }
  }

  override activate(): void {
    super.activate();
    if (this.fresh()) {
      this.goodsToStorage();
      this.fillBuys();
      this.setLastRefill();
    }
    if (!this.getVendor()) return;
    const broke = this.charges() && !player.coins && !player.hasItemStat("billPay");
    log.tutorialCutscene(player, broke ? "vendor_broke" : builtKey(`vendor_${this.type}`));
  }

  override deactivate(newMap?: Habitat): void {
    super.deactivate(newMap);
    this.refill();
    this.currentBuys = [];
  }

  override tick(): void {
    super.tick();
    this.refill();
  }

  override move(attacker: Soul, posDest: Pos, flags: MoveFlags = {}): Result {
    if (!attacker.isHero()) return super.move(attacker, posDest, flags);
    const keeper = this.getVendor();
    const talks = keeper?.same(this.getSoul(posDest));
    return (talks ? this.restock(keeper as Npc) : this.deal(posDest, flags)) ?? this.step(posDest, flags);
  }

  /** The hero's ordinary step, and what the keeper thinks of it. */
  private step(posDest: Pos, flags: MoveFlags): Result {
    const tile = this.getTile(posDest);
    const before = tile?.type;
    const result = super.move(player, posDest, flags);
    const { smashable, mine } = before ? terrain[before] : {};
    if (tile && tile.type !== before && tile.type !== "open_door" && (smashable || mine)) {
      this.close(smashable ? "vendor_smash" : "vendor_pickaxe");
    }
    return result;
  }

  // Whose things are.

  /** The hero gets goods by paying, or steals what it can't pay for. Its steed has to wait for that. */
  override claim(soul: Soul, { pos, item }: Tile, steals?: boolean): boolean {
    const price = this.getPosCost(pos);
    if (price && soul.isHero(true) && (!steals || this.sells(price))) return false;
    if (item) this.goods.delete(item);
    if (!price) return true;
    if (steals) {
      this.getRobbed();
      this.says("vendor_steal");
    } else if (soul.stat("tame") && !soul.stat("independent")) this.close("vendor_petate");
    else this.says("vendor_soulate");
    return true;
  }

  /** Whether the hero could have something for that price. */
  private sells(price: number): boolean {
    return !this.closed && affords(price);
  }

  /** Whether the hero is asked for money here. */
  protected charges(): boolean {
    return !!this.getVendor() && !player.feared();
  }

  /** What the hero is asked for the goods at a position, in coins; nothing where it may just take what lies there. */
  getPosCost(pos: Pos): number | undefined {
    const item = this.getTile(pos)?.getItem();
    return item && this.goods.has(item) && this.charges() ? this.slotAt(pos) + 1 : undefined;
  }

  override isPurchaseTile(pos: Pos): boolean {
    return this.plan.getDesc(pos)?.buy !== undefined;
  }

  override isUnpurchasedTile(pos: Pos): boolean {
    return !!this.getPosCost(pos);
  }

  // Buying.

  /** The hero steps onto goods. Nothing when they are no matter of money, and the step is like any other. */
  private deal(pos: Pos, flags: MoveFlags): Result | undefined {
    const price = this.getPosCost(pos);
    const tile = this.getTile(pos);
    const ware = tile?.getItem();
    // Where somebody stands on them, the step is about him.
    if (!price || !tile || !ware || tile.getSoul()) return undefined;
    if (player.traverse(player.tile, tile, pos) !== 2) return undefined;
    // Nobody shops while stumbling about or running away.
    if (flags.specialMove || flags.staggering || flags.fleeing || flags.berserk) return 0;

    if (plot.getActiveQuest() === "tax") return this.refuse("vendor_tax_time");
    if (this.closed) return this.steal(tile) ?? this.refuse("vendor_rejectsale");
    if (Item.isNoPickupFor(ware.type, player)) return this.refuse("vendor_barternopickup");
    if (player.stat("jester") && affords(price) && plot.grabBag("jesterVendor", 5) === 1) return this.jest();

    const [cost, paid] = player.spendMod(price, true, pos);
    if (!paid && !this.barter(ware)) {
      const stolen = this.steal(tile);
      if (stolen !== undefined) return stolen;
      if (!player.stat("stingy") || cost < 3) return this.refuse("vendor_notenoughmoney");
      dwarvenOutrageCutscene(player, cost, ware.displayName());
      return 2;
    }
    this.goods.delete(ware);
    this.currentBuys.push(ware);
    // With a rod in hand it would else be fished out.
    return this.step(pos, { ...flags, specialMove: true });
  }

  /** A word from the keeper takes no time. */
  private refuse(saykey: Saykey): 2 {
    this.says(saykey);
    return 2;
  }

  /** Whether the hero had something of the same kind to give, after it has spent money. */
  private barter(ware: Item): boolean {
    if (!player.stat("barter") || !this.currentBuys.length) return false;
    const item = player.getItem(ware.stat("category") as "misc");
    if (!item || item.stat("quest")) return false;
    item.animateEvent(this, (this.getVendor() as Npc).pos, move_doubledip, "coin");
    player.unsetItem(item, true);
    return true;
  }

  /** One joke in five is not appreciated. */
  private jest(): 1 {
    const joke = plot.grabBag("jester_vendor_close", 3, true);
    log.setCutkey(builtKey(`jester_vendor_close_${joke}`), {
      bgChar: this.getVendor()?.getImage(),
      bgState: "south_still",
    });
    this.closed = 1;
    return 1;
  }

  // Theft.

  /** A robber's way, and the rod's. Nothing for honest heroes. */
  private steal(tile: Tile): 0 | 2 | undefined {
    const { type } = tile.getItem() as Item;
    if (!player.stat("rob") && !player.hasItemStat("steal")) return undefined;
    if (!Item.isNoPickupFor(type, player) && !player.freeSpace(type, true)) {
      log.setCutkey("vendor_inventory_steal_fail");
      return 0;
    }
    return player.tileSteal(tile) && 2;
  }

  /** The hero robs this store: it won't get in again. */
  override getRobbed(): void {
    if (!this.robbed) {
      this.robbed = true;
      player.deed("ban");
      // Only robbers get a poster.
      if (player.stat("rob")) plot.robCount++;
    }
    this.closed = 1;
    player.commitSin("steal");
  }

  // The keeper.

  override getVendor(): Npc | undefined {
    const keeper = this.choir.npcRegistry[0];
    return keeper?.dead() ? undefined : keeper;
  }

  /** What the keeper would say; nothing in a deserted store. */
  protected says(saykey: Saykey | BuiltKey | undefined, override?: CutsceneOverride): void {
    this.getVendor()?.saySaykey(saykey, override);
  }

  private close(saykey: Saykey): void {
    if (this.closed || !this.getVendor()) return;
    this.closed = 1;
    this.says(saykey);
  }

  /** Whether anybody serves the hero here. A store that owes its tax lets it in whatever it has robbed elsewhere. */
  private serves(): boolean {
    if (!this.getVendor() || this.closed) return false;
    return !player.banned() || (!this.tax && plot.getActiveQuest() === "tax");
  }

  /** Whether the tax quest still has something to collect here, from somebody who serves the hero. */
  owesTax(): boolean {
    return !this.tax && this.serves();
  }

  override isClosedTo(soul: Soul): boolean {
    return !!this.getVendor() && (!this.serves() || !!soul.hasItem("mask", true));
  }

  // Restocking.

  /** The buy slots, first slot first. */
  private get slots(): Tile[] {
    return this.tiles(this.plan.buy);
  }

  private tiles(positions: Pos[] = []): Tile[] {
    return positions.map((pos) => this.getTile(pos) as Tile);
  }

  private slotAt(pos: Pos): number {
    return this.plan.getDesc(pos)?.buy as number;
  }

  /** A delivery is due. Nobody brings new goods to a store without a keeper. */
  override fresh(): boolean {
    if (this.lastRefill === undefined) return true;
    return !!this.getVendor() && plot.time() - this.lastRefill >= this.regenWait;
  }

  /** Records a delivery now. The more went out of the storeroom, the longer the next one takes. */
  setLastRefill(): void {
    this.lastRefill = plot.time();
    this.regenWait = this.createRegenWait() ?? deliveryWait + this.itemRefillCounter;
  }

  /** The storeroom gives no more until the next delivery. */
  tappedOut(): boolean {
    return this.manualRefillCounter >= this.plan.storeSlots;
  }

  /** A slot is empty, or can be cleared. The keeper does neither for a hero he fears. */
  override slotsToFill(): boolean {
    if (this.refillDue || !this.charges()) return false;
    return this.slots.some((tile) => !tile.getItem() || this.clearable(tile));
  }

  private freeStorage(): Tile | undefined {
    return this.tiles(this.plan.store).find((tile) => !tile.getItem());
  }

  /** The hero left something of its own there, and the storeroom has room for it. */
  private clearable(tile: Tile): boolean {
    const item = tile.getItem();
    return !!item && !this.goods.has(item) && tile !== player.tile && !!this.freeStorage();
  }

  /** Puts the hero's things aside. Whether there were any. */
  goodsToStorage(): boolean {
    const left = this.slots.filter((tile) => this.clearable(tile));
    for (const tile of left) {
      const item = tile.getItem() as Item;
      const room = this.freeStorage();
      if (!room) break;
      tile.deleteItem(item);
      room.addItem(item);
    }
    return left.length > 0;
  }

  /** The hero talks to the keeper of a store that has sold something. Nothing when there is nothing to fill. */
  protected restock(keeper: Npc): Result | undefined {
    if (!this.slotsToFill() || this.closed) return undefined;
    if (plot.getActiveQuest() === "tax") return undefined;
    const answer = plot.characterInteract(keeper);
    if (answer) return answer;

    log.soulFacePos(player, keeper.pos);
    const moved = this.goodsToStorage();
    if (this.tappedOut()) {
      this.says(moved ? "vendor_movestuff" : keeper.getSaykeyFromSuffix("noRestock"));
      return 1;
    }
    player.deed("restock");
    this.says("vendor_restock");
    this.refillDue = true;
    return 1;
  }

  /** Does what was promised, but nobody puts goods under the hero's feet. */
  private refill(): void {
    if (!this.refillDue || this.slots.includes(player.tile)) return;
    this.refillDue = false;
    this.fillBuys(true);
  }

  /**
   * Puts goods on the slots; the last one is the answer. A delivery replaces them all. By hand, the keeper only
   * fills the gaps.
   */
  fillBuys(manualRestock?: boolean): Item | undefined {
    const delivery = this.fresh() && !manualRestock;
    if (delivery) this.manualRefillCounter = 0;
    else if (this.tappedOut()) return undefined;
    else this.manualRefillCounter++;

    const placed: Item[] = [];
    for (const tile of this.slots) {
      const old = tile.getItem();
      if (old && delivery) tile.deleteItem(old, true);
      const type = tile.getItem() ? undefined : this.chooseGoods(this.slotAt(tile.pos), delivery);
      if (!type) continue;
      const ware = new Item(type, this);
      tile.addItem(ware);
      this.goods.add(ware);
      placed.push(ware);
    }
    if (manualRestock) this.itemRefillCounter += placed.length;
    return placed.at(-1);
  }

  /** What goes onto a slot: fresh from a delivery, or out of the storeroom. */
  protected chooseGoods(_slot: number, delivery: boolean): ItemName | undefined {
    return delivery ? this.freshLoot() : this.staleLoot();
  }

  // What each kind of store supplies.

  freshLoot(_omit?: ItemName[]): ItemName | undefined {
    return undefined;
  }

  staleLoot(): ItemName | undefined {
    return undefined;
  }

  /** Turns until the next delivery, where they are not the usual ones. */
  createRegenWait(): number | undefined {
    return undefined;
  }
}

/** Whether the hero could pay a price, if it wanted to. */
function affords(price: number): boolean {
  const [cost] = player.spendMod(price);
  return cost <= 0 || player.coins >= cost || !!player.hasItemStat("billPay");
}

const outrage = [
  "outrageous",
  "preposterous",
  "ludicrous",
  "untenable",
  "appalling",
  "reprehensible",
  "over my dead body",
  "not bloody likely",
  "not on your life",
];

/** A stingy hero is told the price of a thing. */
export function dwarvenOutrageCutscene(_player: Hero, cost: number, thing: string): void {
  const word = ucfirst(arrayRandExternal(outrage));
  log.setCutkey("dwarven_outrage", { text: `${cost} coins for ${aThing(thing)}? ${word}!` });
}
