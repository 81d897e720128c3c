import { gameOverPopup } from "../../data/texts/popups";
import { type Handlers, post } from "../../events";
import { globals } from "../../globals";
import { clientAudio } from "../../logic/run";
import { connected } from "../../platform/services";
import type { Game } from "../game";

/** Until the loading screen shows, for what comes then holds the page up. */
const resumeDelay = 50;

/** From the main menu into a game: a new one with its difficulty and streaks, or the saved one. */
export class StartMenus {
  constructor(private readonly game: Game) {}

  readonly handlers = {
    activateStart: () => this.activateStart(),
    startStory: () => this.game.pixiRender.activateStartStory(),
    startDone: () => this.startDone(),
    welcomeDone: () => this.begin(),
    activateResume: (next) => {
      const { pixiRender, storage } = this.game;
      const story = !!storage.get("storageStorymode");
      pixiRender.activateResume(storage.offlineGameInProgress(), story, storage.gameWaits(), next);
      this.game.recordDimensions();
    },
    resumeGame: () => this.resumeGame(),
  } satisfies Handlers;

  /** A game that the server knows waits to be resumed. */
  private regularGameSaved(): boolean {
    const { storage } = this.game;
    return !!storage.gameInProgress(globals.global_version) && !storage.offlineGameInProgress();
  }

  /** The difficulties, or another tutorial at once for whoever comes from the first one. */
  private activateStart(): void {
    const { game } = this;
    const { storage } = game;
    if (!globals.global_web && game.firstTutorial && storage.gamesPlayed() < 2) {
      storage.set("tutorial", 1);
      globals.global_playmode = 1;
      globals.global_storymode = 0;
      game.init();
      return;
    }
    const image = game.storage.titleImage(globals.currentPick);
    game.pixiRender.activateStart(image, this.regularGameSaved(), game.firstTutorial);
    game.recordDimensions();
  }

  /** A difficulty was chosen. */
  private async startDone(): Promise<void> {
    const left = this.game.watchLeaving();
    const online = await connected(this.game.platform.network);
    if (!left()) this.startDoneExecute(!!online);
  }

  /** The streaks at stake, or the game at once. */
  private startDoneExecute(online: boolean): void {
    const { game } = this;
    const ranked = game.storage.checkLogin() && globals.global_playmode >= 2;
    if (online && ranked && !this.regularGameSaved()) {
      clientAudio.playSound("next");
      const image = game.storage.titleImage(globals.currentPick);
      game.pixiRender.activateStartStreak(image, game.progress.getStreaks());
      return;
    }
    this.play();
  }

  private play(): void {
    clientAudio.fadeMusic();
    this.begin();
    clientAudio.playSound("start");
  }

  private begin(): void {
    this.game.pixiRender.deactivate();
    this.game.acceptInput = true;
    this.game.restart({ skipLogin: true });
  }

  /** The saved game, after a moment in which the loading screen can show. */
  private resumeGame(): void {
    const { game } = this;
    game.storage.checkActiveGame();
    // The server has told meanwhile that it is over, or another tab has ended it.
    if (!game.storage.gameInProgress(globals.global_version)) {
      post("activateWelcome");
      game.pixiRender.showPopup(gameOverPopup.title, gameOverPopup.text);
      return;
    }
    game.pixiRender.hideTopGraphic();
    game.pixiRender.activateLoading("Resuming...", true);
    clientAudio.fadeMusic();
    game.later(resumeDelay, () => game.doResume());
  }
}
