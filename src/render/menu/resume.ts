import { Menu } from "./screen";

/** What becomes of a stored game: to play on, or to begin another. */
export class Resume extends Menu {
  activateResume(unseeded: boolean, story: boolean): void {}

  protected initialize(): void {}

  override pressBack(): void {
    this.leave("back", "activateWelcome");
  }
}
