import { Menu } from "./screen";

/** The way to four boards that nobody opens yet. */
export class ShowLeaderboards extends Menu {
  activateShowLeaderboards(): void {}

  protected initialize(): void {}

  override pressBack(): void {
    this.leave("back", "activateShowStatus");
  }
}
