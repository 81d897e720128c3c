import { CataloguePage } from "./page";

/** The last page, with the totals: page 5 of a hero, page 3 of a beast or an item. */
export class ShowpickStat extends CataloguePage {
  activateShowpick(): void {}

  protected initialize(): void {}

  override pressBack(): void {
    this.turn("back", this.roster === "hero" ? 4 : 2);
  }
}
