import { Graphics } from "pixi.js";
import { getUnlockCount } from "../../../award/medals";
import { herosub } from "../../../data/herosub";
import type { Roster } from "../../../events";
import type { MedalDates } from "../../../platform/account";
import { getMedalLevel, readAccount } from "../account";
import { drawMeter, type MeterSize } from "../kit";
import { getUserMedalData, nextMedalXp } from "../medals";

/** What a hero does for its next medal. The first is for opening the hero, the others cost experience. */
export interface Goal {
  done: number;
  needed: number;
  /** May pass 1: nothing is taken away from experience. */
  share: number;
  colour: number;
}

/** How far the player has come with a roster, as of now. */
export class Standing {
  private readonly account = readAccount();
  private readonly totals = getUserMedalData(this.account);
  readonly signedIn = this.account.signedIn;

  constructor(private readonly roster: Roster) {}

  level(pick: string): number {
    return getMedalLevel(this.account.profile, this.roster, pick);
  }

  /** Everyone has heard of the heroes. */
  hasSeen(pick: string): boolean {
    const { itemSeen, beastSeen } = this.totals;
    return this.roster === "hero" || (this.roster === "item" ? itemSeen : beastSeen).has(pick);
  }

  /** When each medal was won. */
  medals(pick: string): MedalDates {
    const { hero, beasts, items } = this.account.profile?.medals ?? {};
    return { hero, beast: beasts, item: items }[this.roster]?.[pick] ?? {};
  }

  /** Whoever has all medals has none, and neither has anyone who isn't signed in. */
  goal(hero: string): Goal | undefined {
    const { account, totals } = this;
    if (!account.signedIn) return undefined;
    const level = this.level(hero);
    const needed = level ? nextMedalXp(hero, level) : (herosub[hero].unlock?.count ?? 0);
    if (needed === undefined) return undefined;
    const done = level ? (this.medals(hero).xp ?? 0) : getUnlockCount(hero, account, totals);
    return { done, needed, share: needed && done / needed, colour: level ? 0x76428a : 0xdf7126 };
  }
}

export function drawGoal(multiplier: number, size: MeterSize, { colour, share }: Goal): Graphics {
  return drawMeter(new Graphics(), multiplier, size, [colour, Math.min(share, 1)]);
}
