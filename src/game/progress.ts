import { creatures } from "../data/creatures";
import { herosub } from "../data/herosub";
import { stuff } from "../data/stuff";
import type { Roster } from "../events";
import type { MedalProgress } from "../render/screen";
import type { Game } from "./game";

/** How far the player has come: medals, and the achievements that follow from them. */
export class Progress {
  constructor(private readonly game: Game) {}

  /** The types that can earn medals, in the order of their tables. */
  getTypeList(roster: Roster): string[] {
    if (roster === "hero") return Object.keys(herosub).filter((type) => !herosub[type].special);
    if (roster === "item") {
      return Object.keys(stuff).filter((type) => !stuff[type].noPickup && !stuff[type].noAward);
    }
    return Object.keys(creatures).filter((type) => !creatures[type].special && !creatures[type].inert);
  }

  /** The medals earned, and all that there are. */
  medalProgress(): MedalProgress {
    const { medals } = this.game.storage.getJson("userProfile") ?? {};
    const rosters = [
      { types: this.getTypeList("hero"), held: medals?.hero, tiers: ["bronze", "silver", "gold", "diamond"] },
      { types: this.getTypeList("beast"), held: medals?.beasts, tiers: ["bronze", "silver", "gold"] },
      { types: this.getTypeList("item"), held: medals?.items, tiers: ["bronze", "silver", "gold"] },
    ] as const;
    let earned = 0;
    let possible = 0;
    for (const { types, held, tiers } of rosters) {
      possible += tiers.length * types.length;
      for (const type of types) {
        const medal: Partial<Record<string, unknown>> = held?.[type] ?? {};
        earned += tiers.filter((tier) => medal[tier]).length;
      }
    }
    return [earned, possible];
  }

  /** What the end screen tells a player who has come this far. */
  getMessage(): string | undefined {
    return undefined;
  }

  /** Records the achievements that the account has earned already. */
  checkStaticAchievements(): void {}
}
