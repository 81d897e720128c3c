import { terrain } from "../../data/terrain";
import type { Saykey } from "../../data/texts/npcSayData";
import type { CutsceneOverride } from "../../data/texts/rows";
import { move_doubledip } from "../core/constants";
import type { Pos } from "../core/pos";
import type { Result } from "../core/result";
import { dwarvenOutrageCutscene } from "../core/search";
import { type BuiltKey, builtKey } from "../core/texts";
import { Item } from "../item/item";
import { log, player, plot } from "../run";
import type { Npc } from "../soul/npc";
import type { Soul } from "../soul/soul";
import type { Tile } from "../world/tile";
import { Habitat } from "./habitat";
import type { MoveFlags } from "./move/step";
import type { HabitatOptions } from "./record";

/** Turns between two deliveries, at first. */
const deliveryWait = 40;

/** Stores that a hero can rob before no store lets it in. */
const patience = 3;

/**
 * A store. It sells what lies on its buy slots, the first for 1 coin, the second for 2, the third for 3.
 *
 * - A step onto goods buys them. Without the money, a barterer who has bought something on this visit gives
 *   something of the same kind; a robber, or whoever holds a rod, takes them, if there is room in the bag. Nobody
 *   steals what he can pay for.
 * - Nobody asks for money where the keeper fears the hero, or where there is none.
 * - Whoever has bought something talks to the keeper, who fills the empty slots from the storeroom: as often
 *   as the storeroom has slots. The hero's own things are put aside there.
 * - New goods come while the hero is away. Until then the door says "zzz".
 *
 * Why did he close? The hero stole, or left without paying; it smashed or mined the house; a bomb, a spell or a
 * drum shook it; a pet ate the goods; the inn's cow is gone; or a jester paid with a joke. A store that has closed
 * never opens again. Masks stay outside, and a hero who has robbed three stores is known in all of them.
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
  /** What is for sale, by slot. Anything else that lies there is the hero's. */
  private goods: (Item | null)[] = [];
  private robbed = false;
  /** The plot's time at the last delivery; none has come to a new shop. */
  private lastRefill?: number;
  private regenWait = 0;

  override isVendor(): boolean {
    return true;
  }

  override init(type: string, options?: HabitatOptions): void {
    super.init(type, options);
    this.goods = this.slots.map((pos) => this.tileAt(pos).getItem());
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
    log.tutorialCutscene(player, broke ? "vendor_broke" : `vendor_${this.type}`);
  }

  override deactivate(newMap?: Habitat): void {
    if (this.goods.some((ware) => this.owes(ware))) this.getRobbed();
    super.deactivate(newMap);
    this.currentBuys = [];
  }

  override tick(): void {
    super.tick();
    this.countGoods();
  }

  override move(attacker: Soul, posDest: Pos, flags: MoveFlags = {}): Result {
    if (!attacker.isHero()) {
      const result = super.move(attacker, posDest, flags);
      this.countGoods(attacker);
      return result;
    }
    const keeper = this.getVendor();
    const talks = keeper?.same(this.getSoul(posDest));
    const answer = this.putBack() ?? (talks ? this.restock(keeper as Npc) : this.deal(posDest, flags));
    return answer ?? this.step(posDest, flags);
  }

  /** The hero's ordinary step, and what the keeper thinks of it. */
  private step(posDest: Pos, flags: MoveFlags): Result {
    const tile = this.getTile(posDest);
    const before = tile?.type ?? "";
    const result = super.move(player, posDest, flags);
    const { smashable, mine } = terrain[before] ?? {};
    if (tile && tile.type !== before && tile.type !== "open_door" && (smashable || mine)) {
      this.close(smashable ? "vendor_smash" : "vendor_pickaxe");
    }
    if (result) this.countGoods();
    return result;
  }

  // Buying.

  private get slots(): Pos[] {
    return this.plan.buy ?? [];
  }

  private tileAt(pos: Pos): Tile {
    return this.getTile(pos) as Tile;
  }

  /** The slot at a position whose goods still lie there, else -1. */
  private slotOf(pos: Pos): number {
    const slot = this.plan.getDesc(pos)?.buy ?? -1;
    return this.goods[slot]?.same(this.getTile(pos)?.getItem()) ? slot : -1;
  }

  /** Whether the hero is asked for money here. */
  private charges(): boolean {
    return !!this.getVendor() && !player.feared();
  }

  /** The price of the goods at a position, in coins. */
  getPosCost(pos: Pos): number | undefined {
    const slot = this.plan.getDesc(pos)?.buy;
    return slot === undefined ? undefined : slot + 1;
  }

  override isPurchaseTile(pos: Pos): boolean {
    return this.plan.getDesc(pos)?.buy !== undefined;
  }

  override isUnpurchasedTile(pos: Pos): boolean {
    return this.slotOf(pos) >= 0 && this.charges();
  }

  /** The hero steps onto goods. Nothing when they are no matter of money, and the step is like any other. */
  private deal(pos: Pos, flags: MoveFlags): Result | undefined {
    const slot = this.slotOf(pos);
    const ware = this.goods[slot];
    const tile = this.getTile(pos);
    // Where somebody stands on them, the step is about him.
    if (!ware || !tile || tile.getSoul() || !this.charges()) return undefined;
    if (player.traverse(player.tile, tile, pos) !== 2) return undefined;
    // Nobody shops while stumbling about or running away.
    if (flags.specialMove || flags.staggering || flags.fleeing || flags.berserk) return 0;

    if (plot.getActiveQuest() === "tax") return this.refuse("vendor_tax_time");
    if (this.closed) return this.steal(tile) ?? this.refuse("vendor_rejectsale");
    if (Item.isNoPickupFor(ware.type, player)) return this.refuse("vendor_barternopickup");
    const price = this.getPosCost(pos) as number;
    if (player.stat("jester") && affords(price) && plot.grabBag("jesterVendor", 5) === 1) return this.jest();

    const [cost, paid] = player.spendMod(price, true, pos);
    if (!paid && !this.barter(ware)) {
      const stolen = this.steal(tile);
      if (stolen !== undefined) return stolen;
      if (!player.stat("stingy") || cost < 3) return this.refuse("vendor_notenoughmoney");
      dwarvenOutrageCutscene(player, cost, ware.displayName());
      return 2;
    }
    this.sell(slot, ware);
    // With a rod in hand it would else be fished out.
    return this.step(pos, { ...flags, specialMove: true });
  }

  private sell(slot: number, ware: Item): void {
    this.goods[slot] = null;
    this.currentBuys.push(ware);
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
    if (!player.tileSteal(tile)) return undefined;
    this.getRobbed();
    this.says("vendor_steal");
    this.countGoods();
    return 2;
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

  /** Whether the hero carries these goods about without having paid. */
  private owes(ware: Item | null): boolean {
    return !!ware?.soul?.isHero() && !this.closed && this.charges();
  }

  /** Goods can get into the hero's hands by a swap. It puts them back before it goes on. */
  private putBack(): 2 | undefined {
    const slot = this.goods.findIndex((each) => this.owes(each));
    const ware = this.goods[slot];
    if (!ware) return undefined;
    const tile = this.tileAt(this.slots[slot]);
    if (player.tile === tile) player.drop(ware, true);
    else {
      player.unsetItem(ware);
      tile.addItem(ware);
    }
    return this.refuse("vendor_steal");
  }

  /** Finds out what is gone, and whose fault it was. What was only lost is written off. */
  private countGoods(culprit?: Soul): void {
    this.goods.forEach((ware, slot) => {
      if (!ware || ware.same(this.tileAt(this.slots[slot]).getItem())) return;
      if (this.owes(ware)) return;
      this.goods[slot] = null;
      const thief = culprit ?? ware.soul;
      if (!thief || this.closed || !this.charges()) return;
      if (thief.isHero()) {
        this.getRobbed();
        this.says("vendor_steal");
      } else if (thief.stat("tame")) this.close("vendor_petate");
      else this.says("vendor_soulate");
    });
  }

  /** Something is eaten or used, perhaps what was for sale. */
  override itemUse(soul: Soul, item?: Item): void {
    if (this.closed || !this.charges()) return;
    if (this.goods.some((ware) => ware?.same(item))) this.countGoods(soul);
  }

  // The keeper.

  override getVendor(): Npc | undefined {
    return this.choir.npcRegistry[0];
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

  override isClosedTo(soul: Soul): boolean {
    if (!this.getVendor()) return false;
    return !!this.closed || !!soul.hasItem("mask", true) || player.getDeed("ban") >= patience;
  }

  // Restocking.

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
    return this.charges() && this.slots.some((pos) => !this.tileAt(pos).getItem() || this.clearable(pos));
  }

  private freeStorage(): Tile | undefined {
    return this.plan.store?.map((pos) => this.tileAt(pos)).find((tile) => !tile.getItem());
  }

  /** The hero left something of its own there, and the storeroom has room for it. */
  private clearable(pos: Pos): boolean {
    const owned = !!this.tileAt(pos).getItem() && this.slotOf(pos) < 0;
    return owned && !player.pos.same(pos) && !!this.freeStorage();
  }

  /** Puts the hero's things aside. Whether there were any. */
  goodsToStorage(): boolean {
    const left = this.slots.filter((pos) => this.clearable(pos));
    for (const pos of left) {
      const item = this.tileAt(pos).getItem() as Item;
      const room = this.freeStorage();
      if (!room) break;
      this.tileAt(pos).deleteItem(item);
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
    this.fillBuys(true);
    player.deed("restock");
    this.says("vendor_restock");
    return 1;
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
    this.slots.forEach((pos, slot) => {
      const tile = this.tileAt(pos);
      const old = tile.getItem();
      if (old && delivery) tile.deleteItem(old, true);
      const type = tile.getItem() ? undefined : this.chooseGoods(slot, delivery);
      if (!type) return;
      const ware = new Item(type, this);
      tile.addItem(ware);
      this.goods[slot] = ware;
      placed.push(ware);
    });
    if (manualRestock) this.itemRefillCounter += placed.length;
    return placed.at(-1);
  }

  /** What goes onto a slot: fresh from a delivery, or out of the storeroom. */
  protected chooseGoods(_slot: number, delivery: boolean): string | undefined {
    return delivery ? this.freshLoot() : this.staleLoot();
  }

  // What each kind of store supplies.

  freshLoot(_omit?: string[]): string | undefined {
    return undefined;
  }

  staleLoot(): string | undefined {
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
