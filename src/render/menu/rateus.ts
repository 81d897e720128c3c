import { clientAudio } from "../../logic/core/sound";
import { Popup } from "./popup";

const request =
  "Thank you for playing Farwander.\n\nWe are an indie studio. We are happy to share our game with you for free.\n\nPlease rate us so we can keep doing what we love.";

/** Asks the player to rate the game. */
export class Rateus extends Popup {
  protected override readonly doneBar: [number, string] = [19, "no thanks"];

  initialize(): void {
    clientAudio.playSound("next");
    this.frame("Please rate us", [request]);
    this.addBar(17, "    Rate us", () => this.openAbove("rateApp"));
  }
}
