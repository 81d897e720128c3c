import { global_news } from "../../data/texts/news";
import {
  mainMenuTutorialResumePopup,
  mainMenuWebPopup,
  noPagePopup,
  oldVersionGameInProgressPopup,
  oneTimeTutorialPopups,
  type PopupRow,
} from "../../data/texts/popups";
import type { Handlers } from "../../events";
import { globals } from "../../globals";
import { isHeroClass } from "../../logic/engine/start";
import { clientAudio } from "../../logic/run";
import { openPage } from "../../platform/pages";
import type { Game } from "../game";

const storePage = "market://details?id=com.farwander.app";

/** Handles the main menu, the screens that a new player sees before it, and the popups over it. */
export class WelcomeMenus {
  /** True after the first main menu since the page was opened. Only the first one shows its title bit by bit. */
  private firstWelcomeDone = false;
  private confirmFirstPlayShown = false;
  /** A message that the main menu shows when it opens. The menu's own popups then wait until it opens again. */
  notice?: PopupRow;

  constructor(private readonly game: Game) {}

  readonly handlers = {
    activateWelcome: (from) => this.activateWelcome(from === "highScore"),
    resetWelcomeDemoTimer: () => this.game.pixiRender.resetWelcomeDemoTimer(),
    colourChosen: () => {
      const params = { content_type: "chooseColour", item_id: this.game.storage.currentColourIndex() };
      this.game.googleAnalytic("select_content", params, true);
      this.game.pixiRender.fillTopGraphic();
      this.game.pixiRender.activateChooseHero();
    },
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
      this.showPopup(getNewsPopup());
      this.game.storage.checkSetVersionNews(globals.global_version);
    },
    rateApp: () => {
      const { pixiRender, platform } = this.game;
      pixiRender.closeRateus();
      if (openPage("android")) return;
      if (platform.native) window.open(storePage, "_system", "location=yes");
      else this.showPopup(noPagePopup);
    },
  } satisfies Handlers;

  private showPopup({ title, text }: PopupRow): void {
    this.game.pixiRender.showPopup(title, text);
  }

  /** Opens the main menu, or a question that the player has to answer first. */
  private activateWelcome(withHighScores: boolean): void {
    const { game } = this;
    const { pixiRender, storage } = game;
    clientAudio.stopSound("score01");
    if (pixiRender.welcomeActive()) {
      pixiRender.resetWelcomeDemoTimer();
      return;
    }
    pixiRender.stopAnimating();
    storage.remove("autoDemoMode");
    // A story selects another hero, even if it is cancelled before it starts. Select the player's own hero again.
    globals.global_storymode = 0;
    game.restoreLastPick();
    if (storage.get("colourIndex") === undefined && storage.get("gender") === undefined) {
      pixiRender.clearGame();
      pixiRender.activateChooseColour();
      game.googleAnalytic("pre_choose_colour");
      return;
    }
    if (this.asksAfterFirstGame()) {
      this.confirmFirstPlayShown = true;
      pixiRender.activateConfirmFirstPlay();
      return;
    }
    pixiRender.fillTopGraphic();
    game.signIn.checkCheckIn();
    if (!isHeroClass(globals.currentPick)) globals.currentPick = "human";

    const image = game.storage.titleImage(globals.currentPick);
    const signedIn = storage.checkLogin();
    const popup = this.duePopup();
    const rating = !popup && this.asksForRating();
    if (popup || rating) {
      pixiRender.activateWelcome(image, undefined, signedIn, false);
      if (popup) this.showPopup(popup);
      else {
        pixiRender.showRateus();
        storage.setOneTimePopup("rateusPopup");
      }
    } else {
      pixiRender.activateWelcome(image, game.storage.getValidDemos(), signedIn, !this.firstWelcomeDone);
      if (withHighScores) game.menus.replays.activateHighScore();
    }
    this.firstWelcomeDone = true;
  }

  /** Whether to ask the player what to play next, after the very first game. */
  private asksAfterFirstGame(): boolean {
    const { firstTutorial, storage } = this.game;
    // The answer "Keep going" starts a new game, which would replace a saved one.
    if (!firstTutorial || this.confirmFirstPlayShown || storage.gameInProgress()) return false;
    return storage.checkLogin() && storage.gamesPlayed() <= 1 && storage.firstGameDone();
  }

  /**
   * Returns the popup to show over the menu, if any. Only the first case that applies counts, even if it has no
   * popup.
   */
  private duePopup(): PopupRow | undefined {
    const { notice } = this;
    this.notice = undefined;
    if (notice) return notice;
    const { storage, signIn } = this.game;
    const { global_version } = globals;
    if (globals.global_web && !storage.get("global_web_onetime_popup")) {
      storage.set("global_web_onetime_popup", 1);
      return mainMenuWebPopup;
    }
    if (storage.checkOneTimePopup("mainMenuTutorialPopup")) {
      storage.setOneTimePopup("mainMenuTutorialPopup");
      return storage.gameInProgress(global_version) ? mainMenuTutorialResumePopup : undefined;
    }
    if (signIn.showOldVersionWipedPopup) {
      signIn.showOldVersionWipedPopup = false;
      return oldVersionGameInProgressPopup;
    }
    return storage.checkSetVersionNews(global_version) ? getNewsPopup() : undefined;
  }

  /**
   * Whether to ask for a rating. This happens only once, and only if the player has played some games and won the
   * last one.
   */
  private asksForRating(): boolean {
    const { storage } = this.game;
    const played = storage.gamesPlayed();
    if (played <= 5 || played >= 40 || !storage.get("wonLastGame")) return false;
    return storage.checkOneTimePopup("rateusPopup");
  }

  /**
   * Shows the help text of a page when it is opened for the first time on this device. Players who have just finished
   * the very first game don't get it yet.
   */
  onetimeTutorials(type: "hero" | "item" | "beast" | "scores"): void {
    const { storage, firstTutorial } = this.game;
    if ((firstTutorial && storage.firstGameDone()) || !storage.checkOneTimePopup(type)) return;
    storage.setOneTimePopup(type);
    this.showPopup(oneTimeTutorialPopups[type]);
  }
}

function getNewsPopup(): PopupRow {
  return { title: `News v${globals.global_version}`, text: global_news };
}
