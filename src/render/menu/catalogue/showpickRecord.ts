import { temporalString } from "../../../logic/core/words";
import { readAccount } from "../account";
import { CataloguePage } from "./page";

/** Page 4 of a hero: the best results. */
export class ShowpickRecord extends CataloguePage {
  protected fill(): void {
    this.title();
    if (this.level() >= 3) this.text(4, this.records());
    else this.showLockedHint("Hero records unlock when they win a gold medal.");
    this.bar(16, "   Totals", () => this.turn("next3", 5), { icon: "scroll_time" });
    this.backBar();
  }

  private records(): string {
    const best = readAccount().heroes?.[this.pick];
    if (!best) return "No stats gathered so far.";
    const { time_win_low: time, actions_win_low: actions } = best;
    return [
      `Highest score: ${best.score_high ?? 0}`,
      `Fastest win: ${time ? temporalString(time / 1000) : "-"}`,
      `Least actions win: ${actions || "-"}`,
      `Most items eaten: ${best.eat_high ?? 0}`,
      `Most spells cast: ${best.read_high ?? 0}`,
      `Most kills: ${best.kills_high ?? 0}`,
      `Most tames: ${best.tames_high ?? 0}`,
      `Explore count: ${best.explore_high ?? 0}`,
    ].join("\n");
  }

  override pressBack(): void {
    this.turn("back", 3);
  }
}
