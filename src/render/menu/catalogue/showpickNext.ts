import { CataloguePage } from "./page";

/** Page 2: what it is, and its traits. */
export class ShowpickNext extends CataloguePage {
  activateShowpick(): void {}

  protected initialize(): void {}

  override pressBack(): void {
    this.turn("back", 1);
  }
}
