import { Menu } from "./screen";

/** The best results, and the heroes who hold them. */
export class ShowRecords extends Menu {
  activateShowRecords(): void {}

  protected initialize(): void {}

  override pressBack(): void {
    this.leave("back", "activateShowStatus");
  }
}
