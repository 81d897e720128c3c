import type { GuidePage, PlayerGuide } from "../../data/texts/playerGuide";
import { Menu } from "./screen";

/** A list of guide pages, and the index of the page that is open. */
interface Run {
  content: GuidePage[];
  page: number;
}

/** Line of the "more" or "done" bar. The bar is left out if one of the page's links is already there. */
const lastLine = 18;

/** The player's guide, one page at a time. */
export class NestedInfo extends Menu {
  /**
   * The top-level pages, followed by the pages of each link that the player has opened. The last entry is on the
   * screen.
   */
  private nesting: Run[] = [];

  initialize({ content }: PlayerGuide): void {
    if (!this.nesting.length) this.nesting.push({ content, page: 0 });
    const run = this.nesting[this.nesting.length - 1];
    const { title, text, links = {} } = run.content[run.page];
    this.text(1, title, "big");
    if (text) this.text(3.5, text, "paragraph");
    for (const { line, text, content } of Object.values(links)) {
      this.bar(line, `   ${text}`, () => this.pressLink(content));
    }
    if (!Object.values(links).some(({ line }) => line >= lastLine)) {
      if (run.content[run.page + 1]) this.bar(lastLine, "more", () => this.pressNext(run));
      else this.bar(lastLine, "done", () => this.pressDone());
    }
    this.backBar(20);
  }

  private pressLink(content: GuidePage[]): void {
    this.nesting.push({ content, page: 0 });
    this.redraw("next");
  }

  private pressNext(run: Run): void {
    run.page++;
    this.redraw("next3");
  }

  /** Returns to the top level of the guide, or from the top level to the options. */
  private pressDone(): void {
    if (this.nesting.length === 1) {
      this.leave("next", "activateOptions");
      return;
    }
    this.nesting.length = 1;
    this.redraw("next");
  }

  /** Returns to the previous page, or from the first page of a link to the page that contains the link. */
  override pressBack(): void {
    const run = this.nesting.at(-1);
    if (run?.page) run.page--;
    else if (this.nesting.length > 1) this.nesting.pop();
    else {
      this.leave("back", "activateOptions");
      return;
    }
    this.redraw("back");
  }

  override hide(): void {
    super.hide();
    this.nesting = [];
  }

  /** Shows no version, because the guide needs the space for its last bar. */
  protected override addVersion(): void {}
}
