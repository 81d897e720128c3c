import type { Container } from "pixi.js";
import { gameStartNoStory, gameStartWebLocked } from "../../data/texts/popups";
import { post } from "../../events";
import { globals } from "../../globals";
import { ucfirst } from "../../logic/core/words";
import { wholeNumber } from "../../platform/storage";
import { chooseGame, storage } from "./account";
import { titleName } from "./kit";
import { bob, Menu } from "./screen";
import { render_difficultyValues } from "./streaks";

/** Lets the player choose a difficulty, the tutorial or the story. */
export class Start extends Menu {
  private nonStoryActive = false;
  private tapMe!: Container;

  /**
   * `nonStoryActive` is true if an online game is saved, `firstTutorial` if the last game was the first on this
   * device.
   */
  initialize(heroImage: string, nonStoryActive: boolean, firstTutorial: boolean): void {
    this.nonStoryActive = nonStoryActive;
    const character = this.hero(heroImage);
    const story = globals.currentPick === "human" && !firstTutorial;
    this.text(1, story ? "Ready... set..." : "Ready... set... GO");
    if (story) this.timers.after(1000, () => this.offerStory());
    this.text(3, titleName(globals.currentPick), "big");
    for (const [mode, [icon, name]] of render_difficultyValues.entries()) {
      // The icons of the difficulties are animals. They alternate between two columns.
      const look = { icon, big: true, inner: mode % 2 === 0 };
      const line = 6 + 2 * mode;
      if (mode) {
        const style = mode <= hardestOpen() ? "invert" : "grey";
        this.bar(line, `   ${ucfirst(name)}`, () => this.onPressStart(mode), { ...look, style });
      } else {
        this.bar(line, "   Tutorial", () => this.startGame(1, { tutorial: true }), {
          ...look,
          state: "fly_up",
        });
      }
    }
    this.backBar();
    this.tapMe = this.speechBubble({ x: 106, y: 10 }, "STORY");
    this.onRelease(() => this.onPressStory(), character, this.tapMe);
  }

  private offerStory(): void {
    this.tapMe.visible = true;
    this.timers.every(20, (tick) => bob(this.tapMe, tick), 40);
  }

  private onPressStart(mode: number): void {
    storage.remove("tutorial");
    if (mode > hardestOpen()) post("showPopup", gameStartWebLocked);
    else this.startGame(mode);
  }

  /**
   * Starts the story, which can only be played with the human hero. If an online game is saved, a screen first
   * explains that the saved game is kept.
   */
  private onPressStory(): void {
    storage.remove("tutorial");
    if (globals.currentPick !== "human") post("showPopup", gameStartNoStory);
    else if (this.nonStoryActive) this.leave("next", "startStory");
    else this.startGame(1, { story: true });
  }

  /** Starts the game without a sound, because the controller plays one. */
  private startGame(...game: Parameters<typeof chooseGame>): void {
    chooseGame(...game);
    this.hide();
    post("startDone");
  }

  override pressBack(): void {
    this.leave("back", storage.get("storageActiveGameId") ? "activateResume" : "activateWelcome");
  }
}

/**
 * Returns the hardest difficulty that is unlocked. In the web build, a win on normal difficulty unlocks hard, and so
 * on.
 */
function hardestOpen(): number {
  return globals.global_web ? Math.max(wholeNumber(storage.get("bestLocalWin"), 0), 1) + 1 : 5;
}
