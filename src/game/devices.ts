import { leftElsewherePopup } from "../data/texts/popups";
import { player } from "../logic/run";
import type { Game } from "./game";
import type { ServerReply } from "./replies";

/**
 * Lets one player continue the same game on several devices: sends this device's moves to the server, and takes over
 * the moves from the other devices. `SavedGames` decides which copy of a game is continued.
 */
export class Devices {
  constructor(private readonly game: Game) {}

  /** Saves the running game on the server, because the player may continue it on another device. */
  sendProgress(): void {
    const { storage, activeGameId, actionHistory: history, blurCount, rewindUndecided, server } = this.game;
    if (rewindUndecided || !storage.checkLogin() || !storage.unsent()) return;
    if (storage.get("storageEnded") === "lost") return;
    server.saveGame({ activeGameId, history, blurCount });
  }

  /**
   * Asks the server whether the running game was continued or ended on another device. If so, shows its new state on
   * this device.
   */
  async syncWithServer(): Promise<void> {
    const { game } = this;
    const { storage } = game;
    if (!storage.checkLogin()) return;
    const left = game.watchLeaving();
    const { ok, status, reply } = await game.server.checkIn();
    if (!ok || status !== 200) return;
    // Don't call `accountUpdate`, because it also changes the result of `getNow`, with which `gainFocus` measures how
    // long the page had no focus.
    storage.userUpdate(reply);
    if (left() || !game.isStoredGame || player.win || storage.get("storageEnded")) return;
    storage.dropClosed(reply);
    storage.checkActiveGame();
    if (!game.isUpToDate) game.quitEarly("resumeGame");
  }

  /**
   * Leaves the running game and offers the game from another device. Called when the server has refused a request
   * because of that game.
   */
  offerOtherGame(reply: ServerReply = {}): void {
    const { game } = this;
    game.storage.accountUpdate(reply);
    game.storage.checkActiveGame();
    game.pixiRender.closeLoading();
    game.quitEarly("activateResume");
    game.pixiRender.showPopup(leftElsewherePopup.title, leftElsewherePopup.text);
  }
}
