import { globals } from "../../globals";
import { storage } from "./account";
import { Menu } from "./screen";

/**
 * Something that the player would lose by starting a new game. "result" is the result of a finished game that the
 * server hasn't recorded yet.
 */
export type Loss = "story" | "offline game" | "regular game" | "win streaks" | "result";

/** Returns what "Resume" continues. */
function resumed(unseeded: boolean, story: boolean): string {
  if (storage.get("storageEnded")) {
    return "This game is over, but may not be recorded yet. Tap below to send it!";
  }
  if (globals.global_web || !(story || unseeded)) return "Tap below to resume your game!";
  return `Tap below to resume your ${story ? "story" : "offline"} game.`;
}

/** Returns what "New game" costs the player. */
function price(losses: Loss[]): string {
  const [game, ...others] = losses;
  if (losses.includes("result")) {
    const finished = storage.get("storageEnded") ? "" : "A finished game waits to be sent. ";
    return `${finished}If you start a new game first, you can lose its score, medals and streaks.`;
  }
  if (!game) return "A new game costs you nothing. This one will wait for you.";
  if (game === "regular game" && others.length) {
    return "If you start a new game without finishing the old one you lose streaks.";
  }
  if (others.length) {
    const all = new Intl.ListFormat("en-GB").format(losses);
    return `Another game waits until this one is over. A new one ends your ${all}.`;
  }
  if (game === "story" && !globals.global_web) {
    return "Story games are not saved remotely. You can resume a regular game when the story is done.";
  }
  if (game === "offline game" && storage.checkLogin()) {
    return "If you have an internet connection start a new game to save progress!";
  }
  return "It is saved on this device until a new game takes its place.";
}

/** Asks the player whether to resume the saved game or start a new one. */
export class Resume extends Menu {
  /**
   * - `unseeded`: the saved game was started offline.
   * - `losses`: what the player would lose by starting a new game. If the saved game is lost, it comes first.
   * - `next`: the event that "New game" posts.
   */
  initialize(
    unseeded: boolean,
    story: boolean,
    losses: Loss[],
    next: "activateStart" | "startDone" = "activateStart",
  ): void {
    this.text(1, "Resume game", "big");
    this.text(4, `${resumed(unseeded, story)}\n\n${price(losses)}`);
    this.bar(14, "   Resume", () => this.leave("next", "resumeGame"), { icon: "time" });
    this.bar(16, "   New game", () => this.leave("next", next), { icon: "use_action" });
    this.backBar();
  }

  override pressBack(): void {
    this.leave("back", "activateWelcome");
  }
}
