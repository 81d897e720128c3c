import { leaders } from "../../award/leaders";
import { temporalString } from "../../logic/core/words";
import { readAccount } from "./account";
import { HeroComparison } from "./heroHall";

const totals: [field: string, label: string, show?: (total: number) => string][] = [
  ["plays", "Plays", (total) => `${total || "-"}`],
  ["wins", "Wins", (total) => `${total || "-"}`],
  ["losses", "Losses"],
  ["questsCompleted", "Quest wins"],
  ["actions", "Actions"],
  ["time", "Time", (total) => temporalString(total / 1000)],
];

/** The totals of all games, and the heroes who have contributed most. */
export class ShowStats extends HeroComparison {
  initialize(): void {
    this.text(1, "Totals", "big");
    this.backBar();
    const { heroes } = readAccount();
    let opening = "Please log in to access records.";
    if (heroes) opening = "Totals track the events of all games over time.\n\n";
    if (heroes && !heroes.all) opening += "Finish your first game to create stats!\n\n";
    this.text(4, opening, "small");
    if (!heroes?.all) return;
    for (const [index, [field, label, show = String]] of totals.entries()) {
      const text = `${label}: ${show(heroes.all[field] ?? 0)}`;
      const metals = ["diamond", "gold", "silver", "bronze"];
      this.addLeaders(105 + 13 * index, leaders(heroes, field), metals, text);
    }
  }
}
