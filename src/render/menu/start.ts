import { Menu } from "./screen";

/** The choice of a difficulty, of the tutorial or of the story. */
export class Start extends Menu {
  activateStart(heroImage: string, nonStoryActive: boolean, firstTutorial: boolean): void {}

  protected initialize(): void {}

  override pressBack(): void {}
}
