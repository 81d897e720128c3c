import { Menu } from "./screen";

/** The choice of the first start between a boy and a girl. Made for one choice, and destroyed by it. */
export class ChooseHero extends Menu {
  activateChooseHero(): void {}

  protected initialize(): void {}

  choose(gender: 0 | 1): void {}
}
