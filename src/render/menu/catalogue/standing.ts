import { Graphics } from "pixi.js";
import { getUnlockCount } from "../../../award/medals";
import { herosub } from "../../../data/herosub";
import type { Roster } from "../../../events";
import type { MedalDates } from "../../../platform/account";
import { getMedalLevel, readAccount } from "../account";
import { drawMeter, type MeterSize } from "../kit";
import { getUserMedalData, nextMedalXp } from "../medals";

/** Progress towards a hero's next medal. The first medal is won by unlocking the hero, the others with experience. */
export interface Goal {
  done: number;
  needed: number;
  /**
   * `done` divided by `needed`. It is greater than 1 if the hero has enough experience, but the medal hasn't been
   * awarded yet.
   */
  share: number;
  colour: number;
}

/** The player's progress with all heroes, beasts or items. It is read from the account once, by the constructor. */
export class RosterProgress {
  private readonly account = readAccount();
  private readonly totals = getUserMedalData(this.account);
  readonly signedIn = this.account.signedIn;

  constructor(private readonly roster: Roster) {}

  level(pick: string): number {
    return getMedalLevel(this.account.profile, this.roster, pick);
  }

  /** Whether the player has met a beast or item. Heroes always count as met. */
  hasSeen(pick: string): boolean {
    const { itemSeen, beastSeen } = this.totals;
    return this.roster === "hero" || (this.roster === "item" ? itemSeen : beastSeen).has(pick);
  }

  /** Returns the dates on which the player won the medals of a hero, beast or item. */
  medals(pick: string): MedalDates {
    const { hero, beasts, items } = this.account.profile?.medals ?? {};
    return { hero, beast: beasts, item: items }[this.roster]?.[pick] ?? {};
  }

  /**
   * Returns the progress towards a hero's next medal. Undefined if the player is signed out or has all the hero's
   * medals.
   */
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
