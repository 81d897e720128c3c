import { Popup } from "./popup";

/** Asks whoever has won to rate the game. */
export class Rateus extends Popup {
  activateRateus(): void {}
}
