import type { Handlers } from "../../events";
import type { Game } from "../game";

/** From the main menu into a game: a new one with its difficulty and streaks, or the saved one. */
export class StartMenus {
  constructor(private readonly game: Game) {}

  readonly handlers = {
    activateStart: () => this.activateStart(),
    startStory: () => this.game.pixiRender.activateStartStory(),
    startDone: () => this.startDone(),
    welcomeDone: () => this.begin(),
    activateResume: () => {
      const { pixiRender, storage } = this.game;
      pixiRender.activateResume(storage.offlineGameInProgress(), !!storage.get("storageStorymode"));
      this.game.recordDimensions();
    },
    resumeGame: () => this.resumeGame(),
  } satisfies Handlers;

  /** The difficulty screen. */
  private activateStart(): void {}

  /** A difficulty was chosen: the streaks at stake, or the game at once. */
  private startDone(): void {
    this.begin();
  }

  private begin(): void {
    this.game.pixiRender.deactivate();
    this.game.acceptInput = true;
    this.game.restart({ skipLogin: true });
  }

  /** The saved game, after a moment in which the loading screen can show. */
  private resumeGame(): void {
    this.game.doResume();
  }
}
