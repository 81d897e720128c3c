import { clientAudio } from "../../logic/core/sound";
import { Popup } from "./popup";

const request =
  "Thank you for playing Farwander.\n\nWe are an indie studio. We are happy to share our game with you for free.\n\nPlease rate us so we can keep doing what we love.";

/** Asks whoever has won to rate the game. */
export class Rateus extends Popup {
  protected override readonly doneBar: [number, string] = [19, "no thanks"];

  activateRateus(): void {
    this.show("Please rate us", [request]);
    clientAudio.playSound("next");
  }

  protected override initialize(): void {
    super.initialize();
    this.addBar(17, "    Rate us", () => this.ask("rateApp"));
  }
}
