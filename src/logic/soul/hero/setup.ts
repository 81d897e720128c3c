import { unbuilt } from "../../core/result";
import type { Habitat } from "../../map/habitat";
import type { Hero } from "../hero";
import { HeroReactions } from "./reactions";

/** What is kept of a finished game. */
export interface EndRecord {
  turns: number;
  score: number;
  won: 0 | 1;
  level: number;
  kills: number;
  killer: string;
  killList: Record<string, number>;
  awards: [bronze: string[], silver: string[], gold: string[]];
  conducts: Record<string, boolean>;
  tameList: Record<string, number>;
  itemPickups: Record<string, number>;
  spells: Record<string, number>;
  itemUses: Record<string, number>;
  purchases: Record<number, number>;
  coinsSpent: number;
  analytic: Record<string, unknown>;
  seen: { beasts: string[]; items: string[] };
}

/** The hero's class at the start of a game, and its record at the end. */
export abstract class HeroSetup extends HeroReactions {
  getData(this: Hero, _score: number): EndRecord {
    return unbuilt("HeroSetup.getData");
  }
  conductsString(this: Hero, _invert?: boolean): string {
    return unbuilt("HeroSetup.conductsString");
  }
  conductsPercent(this: Hero): number {
    return unbuilt("HeroSetup.conductsPercent");
  }
  conducts(this: Hero): Record<string, boolean> {
    return unbuilt("HeroSetup.conducts");
  }
  scoreItem(this: Hero, _type: string): boolean {
    return unbuilt("HeroSetup.scoreItem");
  }
  orderedAwards(this: Hero, _win?: boolean): [bronze: string[], silver: string[], gold: string[]] {
    return unbuilt("HeroSetup.orderedAwards");
  }
  override setSubtype(this: Hero, _subtype: string | undefined, _map: Habitat): void {
    unbuilt("HeroSetup.setSubtype");
  }
  setSteed(this: Hero, _map: Habitat): void {
    unbuilt("HeroSetup.setSteed");
  }
}
