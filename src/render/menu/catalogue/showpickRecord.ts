import { CataloguePage } from "./page";

/** Page 4 of a hero: the best results. */
export class ShowpickRecord extends CataloguePage {
  activateShowpick(): void {}

  protected initialize(): void {}

  override pressBack(): void {
    this.turn("back", 3);
  }
}
