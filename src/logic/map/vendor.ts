import type { Pos } from "../core/pos";
import { type Result, unbuilt } from "../core/result";
import type { Item } from "../item/item";
import type { Npc } from "../soul/npc";
import type { Soul } from "../soul/soul";
import { Habitat } from "./habitat";
import type { MoveFlags } from "./move/step";
import type { HabitatOptions } from "./record";

/** A store: its keeper, the goods on its buy tiles, payment, restocking and theft. */
export abstract class VendorHabitat extends Habitat {
  /** The keeper is angry and serves no more. */
  closed: 0 | 1 = 0;
  /** The tax quest has collected here. */
  tax: 0 | 1 = 0;
  /** What was bought on this visit. */
  currentBuys: Item[] = [];
  /** Refills since the last fresh restock. */
  manualRefillCounter = 0;
  /** Goods placed by manual refills. */
  itemRefillCounter = 0;

  override isVendor(): boolean {
    return true;
  }

  override init(_type: string, _options?: HabitatOptions): void {
    unbuilt("VendorHabitat.init");
  }

  override activate(): void {
    unbuilt("VendorHabitat.activate");
  }

  override deactivate(_newMap?: Habitat): void {
    unbuilt("VendorHabitat.deactivate");
  }

  override tick(): void {
    unbuilt("VendorHabitat.tick");
  }

  override move(_attacker: Soul, _posDest: Pos, _flags?: MoveFlags): Result {
    return unbuilt("VendorHabitat.move");
  }

  /** New goods have come since the last refill. */
  override fresh(): boolean {
    return unbuilt("VendorHabitat.fresh");
  }

  /** Records a refill now. */
  setLastRefill(): void {
    unbuilt("VendorHabitat.setLastRefill");
  }

  /** The storeroom gives no more. */
  tappedOut(): boolean {
    return unbuilt("VendorHabitat.tappedOut");
  }

  override slotsToFill(): boolean {
    return unbuilt("VendorHabitat.slotsToFill");
  }

  goodsToStorage(): void {
    unbuilt("VendorHabitat.goodsToStorage");
  }

  override getRobbed(): void {
    unbuilt("VendorHabitat.getRobbed");
  }

  override isPurchaseTile(_pos: Pos): boolean {
    return unbuilt("VendorHabitat.isPurchaseTile");
  }

  override isUnpurchasedTile(_pos: Pos): boolean {
    return unbuilt("VendorHabitat.isUnpurchasedTile");
  }

  override itemUse(_soul: Soul, _item?: Item): void {
    unbuilt("VendorHabitat.itemUse");
  }

  override getVendor(): Npc | undefined {
    return unbuilt("VendorHabitat.getVendor");
  }

  override isClosedTo(_soul: Soul): boolean {
    return unbuilt("VendorHabitat.isClosedTo");
  }

  // What each kind of store supplies.

  /** Puts goods on the buy slots; the last item placed. */
  fillBuys(_manualRestock?: boolean): Item | undefined {
    return unbuilt("VendorHabitat.fillBuys");
  }

  freshLoot(_omit?: string[]): string | undefined {
    return undefined;
  }

  staleLoot(): string | undefined {
    return undefined;
  }

  createRegenWait(): number | undefined {
    return undefined;
  }

  /** The price of the goods at a position, in coins. */
  getPosCost(_pos: Pos): number | undefined {
    return undefined;
  }
}
