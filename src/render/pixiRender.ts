import type { PlayerGuide } from "../data/texts/playerGuide";
import type { Roster } from "../events";
import { globals } from "../globals";
import type { StreakRecord } from "../platform/account";
import { ChooseColour } from "./menu/chooseColour";
import { ChooseHero } from "./menu/chooseHero";
import { PlayVideo } from "./menu/playVideo";
import { openScreens } from "./openScreens";
import { PixiOverlays } from "./overlays";
import type {
  CurrentStreaks,
  Demos,
  EndScreenState,
  GameScreen,
  HighScoreBoards,
  MedalProgress,
} from "./screen";

/** The colours of help, which hold in every scheme. */
const helpColours = [0x4b692f, 0x99e550] as const;

/** The one object through which the controller drives all that is shown. */
export class PixiRender extends PixiOverlays implements GameScreen {
  private playVideo?: PlayVideo;

  userSignalPress(): void {
    this.cutscene.userSignalPress();
  }

  userSignalRelease(): void {
    if (globals.global_mobile) return;
    this.cutscene.userSignalRelease();
    this.tutorial.userSignalRelease();
    this.piximenu.userSignalRelease();
    this.pixigamemenu.userSignalRelease();
  }

  /** Whether the controller must refuse what the player asks of the game. */
  isBusyOrEnding(): boolean {
    return this.busy || openScreens.holdAll;
  }

  /** The topmost thing takes the press. */
  handleBackPress(replayOnly?: boolean): boolean {
    const ways: [open: boolean, close: () => void][] = [
      [this.tutorial.isActive(), () => this.closeTutorial()],
      [!replayOnly && this.cutscene.isActive(), () => this.closeCutscene()],
      [this.isActionActive(), () => this.closeAction()],
      [this.isGlobeActive(), () => this.closeGlobe()],
      [this.popup.isActive() || this.tutorialPopup.isActive(), () => this.closePopup()],
      [this.rateus.isActive(), () => this.closeRateus()],
      [this.about.isActive(), () => this.closeAbout()],
      [this.highScore.isActive(), () => this.closeHighScore()],
    ];
    const way = ways.find(([open]) => open);
    if (way) {
      way[1]();
      return true;
    }
    return this.pixigamemenu.handleBackPress() || this.piximenu.handleBackPress();
  }

  /* Popups and dialogs. */

  showPopup(
    title: string,
    contentArray: string[],
    tutorial?: boolean,
    traitItem?: string,
    traitBeast?: string,
  ): void {
    // Its hostess would lie over the popup.
    this.closeTutorial();
    this.pause(1);
    const popup = tutorial ? this.tutorialPopup : this.popup;
    const [colour1, colour2] = tutorial ? helpColours : [];
    popup.activate(title, contentArray, colour1, colour2, traitItem, traitBeast);
  }

  /** Lowers the pause whatever it finds. */
  closePopup(): void {
    this.pause(-1);
    if (this.tutorialPopup.isActive()) this.tutorialPopup.hide();
    [this.popup, this.about, this.highScore, this.rateus].find((popup) => popup.isActive())?.hide();
  }

  anyPopupActive(): boolean {
    return [this.highScore, this.about, this.rateus, this.popup, this.tutorialPopup].some((popup) =>
      popup.isActive(),
    );
  }

  showAbout(): void {
    this.about.activateAbout();
  }

  closeAbout(): void {
    this.about.hide();
  }

  showRateus(): void {
    this.rateus.activateRateus();
  }

  closeRateus(): void {
    this.rateus.hide();
  }

  activateHighScore(version: string, data: HighScoreBoards, welcome: boolean): void {
    this.highScore.activateHighScore(version, data, welcome);
  }

  closeHighScore(): void {
    this.highScore.hide();
  }

  activateLoading(text?: string, large?: boolean, minShowTime?: boolean): void {
    this.loading.activateLoading(text, large, minShowTime);
  }

  closeLoading(): void {
    this.loading.hide();
  }

  /* Menus. */

  activateWelcome(heroImage: string, canTap: Demos, online: boolean, firstShow: boolean): void {
    this.clearGame();
    this.piximenu.activateWelcome(heroImage, canTap, online, firstShow);
  }

  resetWelcomeDemoTimer(disable?: boolean): void {
    this.piximenu.resetWelcomeDemoTimer(disable);
  }

  welcomeActive(): boolean {
    return this.piximenu.welcomeActive();
  }

  activateStart(heroImage: string, nonStoryActive: boolean, firstTutorial: boolean): void {
    this.piximenu.activateStart(heroImage, nonStoryActive, firstTutorial);
  }

  activateStartStreak(heroImage: string, streaks: StreakRecord | undefined): void {
    this.piximenu.activateStartStreak(heroImage, streaks);
  }

  activateStartStory(): void {
    this.piximenu.activateStartStory();
  }

  activateShowpick(roster: Roster, pick: string, page: number, canTap: Demos): void {
    this.piximenu.activateShowpick(roster, pick, page, canTap);
  }

  activateHeroes(typeList: string[]): void {
    this.piximenu.activateHeroes(typeList);
  }

  activateItems(typeList: string[]): void {
    this.piximenu.activateItems(typeList);
  }

  activateBeasts(typeList: string[]): void {
    this.piximenu.activateBeasts(typeList);
  }

  activateOptions(): void {
    this.piximenu.activateOptions();
  }

  activateOptions2(): void {
    this.piximenu.activateOptions2();
  }

  activateShowRecords(): void {
    this.piximenu.activateShowRecords();
  }

  activateShowStats(): void {
    this.piximenu.activateShowStats();
  }

  activateShowStatus(medalProgress: MedalProgress): void {
    this.piximenu.activateShowStatus(medalProgress);
  }

  activateShowLeaderboards(): void {
    this.piximenu.activateShowLeaderboards();
  }

  activateNestedInfo(info: PlayerGuide): void {
    this.piximenu.activateNestedInfo(info);
  }

  activateResume(unseeded: boolean, story: boolean): void {
    this.piximenu.activateResume(unseeded, story);
  }

  hideDemoStarters(): void {
    this.highScore.hide();
    this.piximenu.hideDemoStarters();
  }

  clogged(): boolean {
    return this.piximenu.clogged();
  }

  activateChooseHero(): void {
    new ChooseHero(this.assetManager, this.menuDimensions, this.stage).activateChooseHero();
  }

  activateChooseColour(): void {
    new ChooseColour(this.assetManager, this.menuDimensions, this.stage).activateChooseColour();
  }

  activatePlayVideo(firstTutorial: boolean): void {
    this.playVideo = new PlayVideo(this.assetManager, this.menuDimensions, this.stage);
    this.playVideo.activatePlayVideo(firstTutorial);
  }

  skipPlayVideo(): void {
    this.playVideo?.skip();
  }

  /* Dialogs over the board. */

  activateRewind(totalCount: number, streaks: CurrentStreaks | null, killDesc: string): void {
    this.pause(1);
    this.pixigamemenu.activateRewind(totalCount, streaks, killDesc);
  }

  hideRewind(): void {
    this.pause(-1);
    this.pixigamemenu.hideRewind();
  }

  activateConfirmRewind(rewindType: string): void {
    this.pause(1);
    this.pixigamemenu.activateConfirmRewind(rewindType);
  }

  hideConfirmRewind(): void {
    this.pause(-1);
    this.pixigamemenu.hideConfirmRewind();
  }

  activateConfirmQuit(replayOnly: boolean, score: number): void {
    this.pause(1);
    this.pixigamemenu.activateConfirmQuit(replayOnly, score);
  }

  abortQuit(): void {
    this.pause(-1);
    this.pixigamemenu.abortQuit();
  }

  activateConfirmDrop(dropItem: string, water: boolean, floorItem?: string, questFloorItem?: boolean): void {
    this.pause(1);
    this.pixigamemenu.activateConfirmDrop(dropItem, water, floorItem, questFloorItem);
  }

  abortDrop(): void {
    this.pause(-1);
    this.pixigamemenu.abortDrop();
  }

  /** The restart that follows ends this pause. */
  activateConfirmDie(): void {
    this.pause(1);
    this.pixigamemenu.activateConfirmDie();
  }

  activateEndScreen(state: EndScreenState): void {
    this.pause(1);
    this.pixigamemenu.activateEndScreen(state);
  }

  activateConfirmFirstPlay(): void {
    this.pixigamemenu.activateConfirmFirstPlay();
  }

  destroy(): void {
    if (!this.initialized) return;
    this.initialized = false;
    this.surface.close();
    openScreens.hideAll();
    this.closeAction();
    this.closeTutorial();
    const parts = [
      this.cutscene,
      this.health,
      this.levelMeter,
      this.inventory,
      this.compass,
      this.action,
      this.globe,
      this.boxes,
      this.popup,
      this.rateus,
      this.about,
      this.highScore,
      this.tutorialPopup,
      this.tutorial,
      this.infobar,
      this.edgebar,
      this.bubbles,
      this.piximenu,
      this.pixigamemenu,
    ];
    for (const part of parts) part.destroy();
    this.stage.destroy({ children: true });
  }
}
