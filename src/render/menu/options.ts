import { Menu } from "./screen";

/** Sound, music, the guide, the last game and the account. */
export class Options extends Menu {
  activateOptions(): void {}

  protected initialize(): void {}

  override pressBack(): void {}
}
