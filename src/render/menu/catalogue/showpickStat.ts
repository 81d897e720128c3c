import { herosub } from "../../../data/herosub";
import type { Roster } from "../../../events";
import { dateString, temporalString, ucfirst } from "../../../logic/core/words";
import { readAccount } from "../account";
import { CataloguePage, rosterData } from "./page";

/** The totals that are shown for heroes, beasts and items: a label, and the field in the account's records. */
const counted: Record<Roster, [label: string, count: string][]> = {
  hero: [
    ["Plays", "plays"],
    ["Wins", "wins"],
    ["Losses", "losses"],
    ["Quests won", "questsCompleted"],
    ["Actions", "actions"],
  ],
  beast: [
    ["Kills", "kills"],
    ["Tames", "tames"],
    ["Deaths", "deaths"],
  ],
  item: [
    ["Pick-ups", "uniquePickups"],
    ["Deaths holding", "holdDeaths"],
    ["Wins holding", "holdWins"],
  ],
};

/** The last page, with the totals: page 5 of a hero, page 3 of a beast or an item. */
export class ShowpickStat extends CataloguePage {
  protected fill(): void {
    this.title();
    if (this.roster !== "hero" || this.level() >= 3) this.text(4, this.totals());
    else this.showLockedHint("Hero totals unlock when they win a gold medal.");
    this.doneBar();
    this.backBar();
  }

  private totals(): string {
    const { roster, pick } = this;
    const { signedIn, profile, heroes, beasts, items } = readAccount();
    if (!signedIn) return "Log in to see totals.";
    const totals = { hero: heroes, beast: beasts, item: items }[roster]?.[pick];
    if (!totals) return "No totals gathered so far.";
    const lines = counted[roster].map(([label, count]) => `${label}: ${totals[count] ?? 0}`);
    if (roster === "hero") {
      lines.push(`Playtime: ${temporalString((totals.time ?? 0) / 1000)}`, "");
      lines.push(...origin(pick, profile?.medals?.hero?.[pick]?.bronze));
    } else if (totals.uses && ["misc", "scroll"].includes(rosterData(roster)[pick].category ?? "")) {
      lines.push(`Uses: ${totals.uses}`);
    }
    return lines.join("\n");
  }

  override pressBack(): void {
    this.turn("back", this.roster === "hero" ? 4 : 2);
  }
}

/** Returns how the player has unlocked a hero, and how long ago if that is known. */
function origin(hero: string, since: number | undefined): string[] {
  const human = hero === "human";
  const lines = human ? [] : [ucfirst(herosub[hero].unlock?.desc ?? "")];
  if (since) lines.push(`${human ? "Joined" : "Unlocked"} ${dateString((Date.now() - since) / 1000)} ago`);
  return lines;
}
