import type { PlayerGuide } from "../screen";
import { Menu } from "./screen";

/** The player's guide, one page at a time. */
export class NestedInfo extends Menu {
  activateNestedInfo(info: PlayerGuide): void {}

  protected initialize(): void {}

  protected override addVersion(): void {}

  override pressBack(): void {}
}
