import type { EndScreenState } from "../../screen";
import { ProgressPages } from "./progress";

/** The screen after a game, with its results on several pages. */
export class EndScreen extends ProgressPages {
  /** Ignores the back key, so that the screen stays open. */
  override readonly backKey = () => {};
  private page = 0;

  initialize(state: EndScreenState): void {
    if (state !== this.state) this.page = 0;
    this.state = state;
    const pages = this.pageOrder();
    this.panel();
    pages[this.page]();
    if (this.page === pages.length - 1) this.bar(17, "done", () => this.leave("next", "closeEndscreen"));
    else this.bar(17, "next", () => this.pressNext());
    if (this.page) this.bar(20, "back", () => this.pressBack());
  }

  /** Returns a drawing function for each page that this game's results need. */
  private pageOrder(): (() => void)[] {
    const { failMsg, message, newMedal, xp, mode = 0, ...end } = this.state;
    const heroes = Object.keys(end.newHeroes ?? {});
    const medals = !!newMedal || heroes.length > 0;
    const met = [end.kills, end.tames].some(hasKeys) && hasKeys(end.pickups);
    const streaks = hasKeys(end.streaks) && mode >= 2;
    const pages: [shown: unknown, render: () => void][] = [
      [message, () => this.renderMessagePage()],
      [failMsg, () => this.renderFailPage()],
      [!failMsg, () => this.renderStatsPage()],
      [met, () => this.renderEligiblePage()],
      [newMedal, () => this.renderMedalPage()],
      [xp, () => this.renderQuestsPage()],
      [streaks && (medals || xp), () => this.renderStreakPage()],
      [xp, () => this.renderXpPage()],
      ...heroes.map((hero): [boolean, () => void] => [true, () => this.renderHeroPage(hero)]),
      [medals, () => this.renderCastlePage()],
    ];
    return pages.filter(([shown]) => shown).map(([, render]) => render);
  }

  pressNext(): void {
    this.turn(1, "next3");
  }

  override pressBack(): void {
    this.turn(-1, "back");
  }

  private turn(pages: number, sound: string): void {
    this.page += pages;
    this.encounters?.removeFromParent();
    this.redraw(sound);
  }

  override hide(): void {
    super.hide();
    this.encounters?.destroy({ children: true });
    this.encounters = undefined;
  }
}

function hasKeys(record: object | null | undefined): boolean {
  return Object.keys(record ?? {}).length > 0;
}
