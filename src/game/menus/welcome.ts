import { global_news } from "../../data/texts/news";
import type { Handlers } from "../../events";
import { globals } from "../../globals";
import type { Game } from "../game";

/** The main menu, what a first run shows in its place, and the popups that come up over it. */
export class WelcomeMenus {
  constructor(private readonly game: Game) {}

  readonly handlers = {
    activateWelcome: () => this.activateWelcome(),
    resetWelcomeDemoTimer: () => this.game.pixiRender.resetWelcomeDemoTimer(),
    colourChosen: () => this.game.pixiRender.activateChooseHero(),
    genderChosen: ({ gender }) => {
      this.game.storage.set("gender", gender);
      this.game.googleAnalytic("choose_hero", { value: gender });
      this.game.init({ toMenu: true });
    },
    activateChooseHero: () => {
      this.game.pixiRender.activateChooseHero();
      this.game.googleAnalytic("pre_choose_hero");
    },
    activateAbout: () => this.game.pixiRender.showAbout(),
    showNews: () => {
      this.game.pixiRender.showPopup(`News v${globals.global_version}`, global_news);
      this.game.storage.checkSetVersionNews(globals.global_version);
    },
    rateApp: () => this.game.pixiRender.closeRateus(),
  } satisfies Handlers;

  /** Until there is a main menu the page plays on: the saved game, or else a new one. */
  private activateWelcome(): void {
    this.game.playOn();
  }

  /** Help that shows once on each device. */
  onetimeTutorials(type: "hero" | "item" | "beast" | "scores"): void {}
}
