import { unbuilt } from "../core/result";
import type { Item } from "../item/item";
import { LogHints } from "./hints";
import type { Log } from "./log";

export type Slot = "misc" | "weapon" | "armour" | "accessory" | "scroll" | "coin";

export interface InventoryView {
  /** Image names in slot order: misc, weapon, armour, accessory, scroll, coin. */
  items: (string | null)[];
  /** 1: the green pick-up light. */
  highlights: Partial<Record<Slot, 1>>;
  /** 3: the cyan use-or-swap light. */
  backlights: Partial<Record<Slot, 3 | null>>;
}

/** One button of the action menu. */
export interface ActionEntry {
  icon: string;
  action: string;
  back?: "gold_ring" | "grey_ring" | null;
  target?: string;
}

export interface PickupView {
  icon: string;
  nopickup?: boolean;
  back?: "grey_ring";
}

/** What the inventory bar, the level meter and the action menu show. */
export abstract class LogHud extends LogHints {
  getSlotTypes(this: Log): Record<Slot, string | null> {
    return unbuilt("Log.getSlotTypes");
  }

  getInventory(this: Log): InventoryView {
    return unbuilt("Log.getInventory");
  }

  getPickup(this: Log, item?: Item | null): PickupView | null {
    return unbuilt("Log.getPickup");
  }

  getDrop(this: Log, item?: Item | null): { icon: string; category: string } | null {
    return unbuilt("Log.getDrop");
  }

  getActions(this: Log): ActionEntry[] {
    return unbuilt("Log.getActions");
  }

  getActionIcons(this: Log): string[] {
    return unbuilt("Log.getActionIcons");
  }

  getItemActions(this: Log, target: string): ActionEntry[] | undefined {
    return unbuilt("Log.getItemActions");
  }

  levelCompletion(this: Log): number {
    return unbuilt("Log.levelCompletion");
  }
}
