import type { Handlers, PageEvents } from "../../events";
import { clientAudio } from "../../logic/run";
import type { Game } from "../game";

/** What can be watched: the film, demos, one's last game and those on the high-score boards. */
export class ReplayMenus {
  constructor(private readonly game: Game) {}

  readonly handlers = {
    showIntro: () => this.showIntro(),
    skipPlayVideo: () => {
      // The first one has to be seen.
      if (this.game.firstTutorial) return;
      clientAudio.stopSound("score01");
      this.game.pixiRender.skipPlayVideo();
    },
    firstVideoDone: ({ skip }) => {
      clientAudio.stopSound("score01");
      if (skip) this.game.googleAnalytic("skip_video");
      this.game.initPrng();
    },
    showDemo: (wanted) => this.showDemo(wanted),
    showReplay: () => this.showReplay(),
    activateHighScore: (from) => this.activateHighScore(from),
    replayHighScore: (entry) => this.replayHighScore(entry),
  } satisfies Handlers;

  private showIntro(): void {}

  private showDemo(wanted: PageEvents["showDemo"]): void {}

  /** The player's last game. */
  private showReplay(): void {}

  private activateHighScore(from: PageEvents["activateHighScore"]): void {}

  private replayHighScore(entry: PageEvents["replayHighScore"]): void {}
}
