import { aboutPopup } from "../../data/texts/popups";
import { globals } from "../../globals";
import { clientAudio } from "../../logic/core/sound";
import type { OutsidePage } from "../../platform/pages";
import { Popup } from "./popup";

const socialMediaIcons: OutsidePage[] = ["twitter", "reddit", "android", "youtube", "discord"];

/** The "About" popup: who made the game, and links to web pages about the game. */
export class About extends Popup {
  protected override readonly doneBar: [number, string] = [19, "done"];

  initialize(): void {
    clientAudio.playSound("next");
    this.frame(aboutPopup.title, aboutPopup.text);
    this.content.style.fontSize = 10 * this.unit;
    socialMediaIcons.forEach((page, index) => {
      const icon = this.picture(page, null, { x: 21 + 34 * index, y: 123, side: 24 });
      this.onRelease(() => this.visit(page), icon);
    });
    this.addBar(15, "    News", () => this.openAbove("showNews"));
    if (globals.global_web) this.addBar(17, "    Press kit", () => this.visit("press"));
    else this.addBar(17, "    Rate us", () => this.openAbove("rateApp"));
  }
}
