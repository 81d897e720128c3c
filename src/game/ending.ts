import { post } from "../events";
import type { Game } from "./game";

/**
 * What follows the end of a player's own game: the first game's medal, the offer of a rewind, the score's way to
 * the server, the end screen. All of it goes by what the game came to (`locked…`), which a rewind doesn't change.
 */
export class Ending {
  constructor(private readonly game: Game) {}

  /** The game is over and its results are locked. Until there is an end screen, the next game follows. */
  conclude(): void {
    const { game } = this;
    game.storage.wipeCachedGame("the game is over");
    game.pixiRender.clearGame();
    game.pixiRender.stopAnimating();
    game.destroy();
    post("activateWelcome");
  }

  /** Offers to take moves back or, where there is nothing to offer, sends the score. */
  showRewind(): void {}

  /** Sends the finished game to the server; an offline game gets its summary here. */
  sendScore(): void {}

  /** Sends what was played since the last save, and leaves the game. */
  sendSave(): void {}
}
