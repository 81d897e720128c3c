import type { Demos } from "../../screen";
import { CataloguePage, pickerEvent } from "./page";

/** Page 1: its picture, its medals, and how far the player has come with it. */
export class Showpick extends CataloguePage {
  activateShowpick(canTap?: Demos): void {}

  protected initialize(): void {}

  override pressBack(): void {
    this.leave("back", pickerEvent(this.roster));
  }
}
