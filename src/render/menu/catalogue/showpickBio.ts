import { CataloguePage } from "./page";

/** Page 3 of a hero: the story of a life. */
export class ShowpickBio extends CataloguePage {
  activateShowpick(): void {}

  protected initialize(): void {}

  override pressBack(): void {
    this.turn("back", 2);
  }
}
