import { post } from "../../events";
import { globals } from "../../globals";
import { clientAudio } from "../../logic/core/sound";
import { storage } from "./account";
import { Menu } from "./screen";

/** The options for sound, music and the account, with links to the player guide and the last game. */
export class Options extends Menu {
  readonly blocksBoard = true;

  initialize(): void {
    // Play the menu music again, because a replay has its own music.
    clientAudio.playMusic("menumusic");
    const [sound, music] = (["soundOff", "musicOff"] as const).map((key) => (isOff(key) ? "OFF" : "ON"));
    this.text(1, "Options", "big");
    this.bar(4, `   Sound: ${sound}`, () => this.onPressSound(), { icon: "confused" });
    this.bar(6, `   Music: ${music}`, () => this.onPressMusic(), { icon: "music_note" });
    this.bar(8, "   Player guide", () => this.leave("next", "activateNestedInfo"), { icon: "book" });
    this.bar(10, "   See last game", () => this.leave("next", "showReplay"), { icon: "time" });
    this.addAccount();
    this.bar(16, "more", () => this.leave("next3", "activateOptions2"));
    this.backBar();
  }

  private addAccount(): void {
    const web = globals.global_web;
    if (storage.checkLogin())
      this.bar(12, "   Log out", () => this.leave("next", "appLogout"), { icon: "zzz" });
    else {
      const press = () => (web ? this.visit("android") : this.leave("next", "activateLogin"));
      this.bar(12, web ? "   Play Store" : "   Log in", press, { icon: "googlePlayGames" });
    }
    const id = storage.get("userId");
    if (id) this.onRelease(() => post("pressId"), this.text(13.7, `id:${id} [tap-copy]`, "tight").text);
    else this.text(14, web ? "Play on Android!" : "Log in to win medals!");
  }

  /** Turning the sound off is silent, because the setting changes before the next sound plays. */
  private onPressSound(): void {
    toggle("soundOff");
    this.redraw("next");
  }

  private onPressMusic(): void {
    toggle("musicOff");
    clientAudio.stopMusic();
    this.redraw("next");
  }

  override pressBack(): void {
    this.leave("back", globals.global_web ? "activateWelcome" : "activateShowStatus");
  }
}

function isOff(key: "soundOff" | "musicOff"): boolean {
  return storage.get(key) === "1";
}

function toggle(key: "soundOff" | "musicOff"): void {
  storage.set(key, isOff(key) ? 0 : 1);
}
