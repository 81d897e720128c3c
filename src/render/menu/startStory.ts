import { Menu } from "./screen";

/** The question before a story game while a regular one is stored. */
export class StartStory extends Menu {
  activateStartStory(): void {}

  protected initialize(): void {}

  override pressBack(): void {
    this.leave("back", "activateStart");
  }
}
