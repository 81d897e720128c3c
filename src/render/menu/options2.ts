import { clientAudio } from "../../logic/core/sound";
import { storage } from "./account";
import { colourSchemes } from "./kit";
import { Menu } from "./screen";

/** Names of colour schemes that leave no room for a picture on their bar. */
const longSchemes = ["AQUAWEEN", "PINK PUNK"];

/** The options for the human hero's look and for the colours, and links to web pages about the game. */
export class Options2 extends Menu {
  initialize(): void {
    clientAudio.playMusic("menumusic");
    const human = storage.currentGender() ? "BOY" : "GIRL";
    const scheme = colourSchemes[schemeIndex()];
    const icon = longSchemes.includes(scheme) ? undefined : "jester_hat";
    this.text(1, "Options", "big");
    this.bar(4, `   Human: ${human}`, () => this.onPressHuman(), { icon: "hero_jester" });
    this.bar(6, `   Color: ${scheme}`, () => this.onPressColour(), { icon });
    this.text(8, "Links");
    this.bar(10, "   Team", () => this.visit("team"));
    this.bar(12, "   Terms", () => this.visit("terms"));
    this.bar(14, "   Privacy", () => this.visit("privacy"));
    this.bar(16, "done", () => this.leave("next", "activateWelcome"));
    this.backBar();
  }

  private onPressHuman(): void {
    storage.set("gender", storage.currentGender() ? 0 : 1);
    this.redraw("next");
  }

  /** Opens this menu again through the controller, which also repaints the margins of the window. */
  private onPressColour(): void {
    storage.set("colourIndex", (schemeIndex() + 1) % colourSchemes.length);
    this.leave("next", "activateOptions2");
  }

  override pressBack(): void {
    this.leave("back", "activateOptions");
  }
}

/** Returns the index of the colour scheme in use, or 0 if the stored scheme doesn't exist. */
function schemeIndex(): number {
  const index = storage.currentColourIndex();
  return colourSchemes[index] ? index : 0;
}
