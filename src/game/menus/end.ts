import type { Handlers, PageEvents } from "../../events";
import { log } from "../../logic/run";
import type { Game } from "../game";
import { replay_runtime_max_ms } from "../rebuild";

/** What the player answers to a death: take moves back, play the story on, or let the game be over. */
export class EndMenus {
  constructor(private readonly game: Game) {}

  readonly handlers = {
    offerRewind: (choice) => this.offerRewind(choice),
    confirmRewind: () => this.confirmRewind(),
    rewindAgain: () => this.game.ending.showRewind(),
    hideRewind: () => this.game.pixiRender.hideRewind(),
    endGame: () => this.game.ending.sendScore(),
    // Back to where the story's hero first stood outside, or to its beginning. It stays the same story.
    restartStoryMode: () => this.game.rewindBy(0, this.game.storage.get("outsideActionHistory") ?? ""),
    failStoryMode: () => this.game.ending.leaveStory("fail story mode"),
    closeEndscreen: () => this.game.init({ toMenu: true, skipLogin: true }),
  } satisfies Handlers;

  private offerRewind(choice: PageEvents["offerRewind"]): void {
    this.game.pixiRender.activateLoading("Rewinding...");
    this.rewind(choice);
  }

  /** Takes some moves back, and asks whether to play on from there. */
  private rewind(choice: PageEvents["offerRewind"]): void {
    const { game } = this;
    const { pixiRender } = game;
    game.later(replay_runtime_max_ms, () => {
      // The board may still be showing a rewind that was cancelled, and takes one thing at a time.
      if (pixiRender.busy) {
        this.rewind(choice);
        return;
      }
      if (!game.rewindBy(choice.count)) return;
      log.consumeCutscene();
      log.resetMiniTutorial();
      pixiRender.activate();
      game.acceptInput = true;
      game.newMoves = 0;
      pixiRender.activateConfirmRewind(choice.rewindType);
    });
  }

  /** The rewound game goes on. */
  private confirmRewind(): void {
    const { game } = this;
    game.keepHistory();
    // It may still be on its way to the screen, which takes one thing at a time.
    if (!game.pixiRender.busy) game.renderGame(true, true);
    log.achievement("BlastFromThePast");
    game.setMusic(true);
  }
}
