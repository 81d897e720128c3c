import { Menu } from "./screen";

/** The totals of all games, and the heroes who lead them. */
export class ShowStats extends Menu {
  activateShowStats(): void {}

  protected initialize(): void {}

  override pressBack(): void {
    this.leave("back", "activateShowStatus");
  }
}
