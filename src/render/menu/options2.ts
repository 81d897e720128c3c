import { Menu } from "./screen";

/** The hero's looks, the colours, and the maker's pages. */
export class Options2 extends Menu {
  activateOptions2(): void {}

  protected initialize(): void {}

  override pressBack(): void {
    this.leave("back", "activateOptions");
  }
}
