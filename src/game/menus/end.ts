import type { Handlers, PageEvents } from "../../events";
import type { Game } from "../game";

/** What the player answers to a death: take moves back, play the story on, or let the game be over. */
export class EndMenus {
  constructor(private readonly game: Game) {}

  readonly handlers = {
    offerRewind: (choice) => this.offerRewind(choice),
    confirmRewind: () => this.confirmRewind(),
    rewindAgain: () => this.game.ending.showRewind(),
    hideRewind: () => this.game.pixiRender.hideRewind(),
    endGame: () => this.game.ending.sendScore(),
    restartStoryMode: () => this.restartStoryMode(),
    failStoryMode: () => {
      this.game.storage.wipeCachedGame("fail story mode");
      this.game.signIn.checkActiveGame();
      this.game.restart({ toMenu: true });
    },
    closeEndscreen: () => this.game.init({ toMenu: true, skipLogin: true }),
  } satisfies Handlers;

  /** Takes some moves back, and asks whether to play on from there. */
  private offerRewind(choice: PageEvents["offerRewind"]): void {}

  private confirmRewind(): void {}

  /** Back to where the story's hero first stood outside, or to its beginning. */
  private restartStoryMode(): void {}
}
