import type { GuidePage, PlayerGuide } from "../../data/texts/playerGuide";
import { Menu } from "./screen";

/** The pages that a link leads to, and which of them shows. */
interface Run {
  content: GuidePage[];
  page: number;
}

/** On this line stands the way on, unless a link does. */
const lastLine = 18;

/** The player's guide, one page at a time. */
export class NestedInfo extends Menu {
  /** The way to the page that shows: the top pages, then those of each link that was followed. */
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

  /** Back to the top page from which the links were followed, and from there to the options. */
  private pressDone(): void {
    if (this.nesting.length === 1) {
      this.leave("next", "activateOptions");
      return;
    }
    this.nesting.length = 1;
    this.redraw("next");
  }

  /** One page back, or to the page that has the link. */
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

  /** The last bar needs its place. */
  protected override addVersion(): void {}
}
