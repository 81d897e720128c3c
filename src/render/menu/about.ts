import { Popup } from "./popup";

/** Who made the game, and where to find them. */
export class About extends Popup {
  activateAbout(): void {}
}
