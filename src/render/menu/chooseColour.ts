import { Menu } from "./screen";

/** The choice of the first start among the colour schemes. Made for one choice, and destroyed by it. */
export class ChooseColour extends Menu {
  activateChooseColour(): void {}

  protected initialize(): void {}

  choose(colourIndex: number): void {}
}
