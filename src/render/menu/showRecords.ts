import { recordHolder } from "../../award/leaders";
import { temporalString } from "../../logic/core/words";
import { readAccount } from "./account";
import { HeroComparison } from "./heroHall";

const records: [field: string, label: string, show?: (best: number) => string][] = [
  ["score_high", "Highest score"],
  ["time_win_low", "Fastest win", (best) => (best ? temporalString(best / 1000) : "-")],
  ["actions_win_low", "Least actions win", (best) => `${best || "-"}`],
  ["eat_high", "Most items eaten"],
  ["read_high", "Most spells cast"],
  ["kills_high", "Most kills"],
  ["tames_high", "Most tames"],
  ["explore_high", "Explore count"],
];

/** The account's best results, and the heroes who achieved them. */
export class ShowRecords extends HeroComparison {
  initialize(): void {
    this.text(1, "Records", "big");
    this.backBar();
    const { heroes } = readAccount();
    if (!heroes) {
      this.text(4, "Please log in to access records.", "small");
      return;
    }
    // `explore_high` counts only games on normal difficulty or harder, so it is 0 or missing if there are no records.
    const best = heroes.all?.explore_high ? heroes.all : undefined;
    const invitation = best ? "" : "Play a game on normal or harder to create records!\n\n";
    this.words(`Records track your best results on normal games and harder.\n\n${invitation}`, 56);
    if (!best) return;
    for (const [index, [field, label, show = String]] of records.entries()) {
      const text = `${label}: ${show(best[field] ?? 0)}`;
      this.addLeaders(113 + 13 * index, [recordHolder(heroes, field)], ["gold"], text);
    }
  }
}
