import { generalMapInfo } from "../data/texts/generalMapInfo";
import { type HelpRequest, hear, type PageEvents, post } from "../events";
import { globals } from "../globals";
import { note } from "../logic/core/console";
import { map_story1 } from "../logic/core/constants";
import { origin, Pos } from "../logic/core/pos";
import { ucfirst } from "../logic/core/words";
import { clientAudio, log, player, plot } from "../logic/run";
import type { Platform } from "../platform/services";
import type { GameScreen } from "../render/screen";
import { GameRebuild } from "./rebuild";
import type { MyStorage } from "./storage";

type Handlers = { [Name in keyof PageEvents]?: (detail: PageEvents[Name]) => void };

/** Where the stairs of the story's first room lie. */
const bedroomStairs = new Pos(2, 2);

/**
 * The controller: between the rules, the screen, the device's memory and the server. One lives as long as the
 * page; games come and go in it.
 */
export class Game extends GameRebuild {
  private movementByproductDone = false;

  constructor(pixiRender: GameScreen, storage: MyStorage, platform: Platform) {
    super(pixiRender, storage, platform);
    globals.currentPick = storage.get("storageMenuPick") || globals.currentPick;
    hear("inputReady", () => this.doReady());
    platform.backButton?.listen(10, () => this.backButton());
    pixiRender.tapListener = (...tap) => this.interfaceClick(...tap);
    this.initHandlers();
  }

  /** Each page event has one listener here, for the life of the page. */
  private initHandlers(): void {
    for (const [name, handler] of Object.entries({ ...this.boardHandlers(), ...this.menuHandlers() })) {
      hear(name as keyof PageEvents, handler as (detail: unknown) => void);
    }
  }

  /** What the board, the HUD and their dialogs ask for. */
  private boardHandlers(): Handlers {
    const { pixiRender } = this;
    return {
      movementByproduct: () => {
        if (!this.movementByproductDone) this.recordDimensions();
        this.movementByproductDone = true;
      },
      pixiinventory: (slot) => this.inventoryTap(slot),
      pixiinventory_hold: (slot) => {
        if (!pixiRender.isBusyOrEnding()) this.tapItem(slot, true);
      },
      requestActionMenu: () => this.activateActionMenu(),
      compassMoveHandler: ({ xDir, yDir }) => {
        if (!xDir && !yDir) return;
        pixiRender.closeTutorial();
        pixiRender.externalReleaseWorld(xDir, yDir);
      },
      takeAction: ({ action, target }) => {
        pixiRender.closeTutorial();
        this.handleAction(action, target);
      },
      takeAction_hold: ({ action, target }) => {
        pixiRender.closeTutorial();
        if (action === "coin") this.tapItem("coin", true);
        else this.handleAction(action, target, true);
      },
      closeAction: () => {
        pixiRender.closeTutorial();
        pixiRender.closeAction();
      },
      tutorial_cutscene: (request) => this.explainHud(JSON.parse(request) as HelpRequest),
      tutorial_close_handler: () => pixiRender.closeTutorial(),
      closeCutscene: () => pixiRender.closeCutscene(),
      pointersEvent: ({ pointers }) => {
        if (!globals.global_storymode || player?.map.type !== map_story1) return;
        if (player.pos.diff(origin).same(bedroomStairs)) pixiRender.extraPointers(pointers);
      },
      requestGlobe: () => this.requestGlobe(),
      updateGlobe: () => pixiRender.updateGlobe(),
      popupMapInfo: () => this.popupMapInfo(),
      populate_infobar: () => this.populateInfobar(),
      clickShield: () => this.clickShield(),
      showPopup: ({ title, text, tutorial, traitItem, traitBeast }) =>
        pixiRender.showPopup(ucfirst(title), text, tutorial, traitItem, traitBeast),
      closePopup: () => pixiRender.closePopup(),
      requestQuit: () => {
        clientAudio.fadeMusic();
        // Whoever plays on after all hears it again.
        this.oldMusic = "";
        this.askQuit();
      },
      confirmQuit: () => {
        pixiRender.closeTutorial();
        clientAudio.stopMusic();
        this.quitEarly();
      },
      abortQuit: () => pixiRender.abortQuit(),
      requestDrop: () => this.backButton(),
      confirmDrop: () => {
        this.handleAction(this.dropConfirmAction, this.dropConfirmTarget, false, true);
        this.dropConfirmAction = undefined;
        this.dropConfirmTarget = undefined;
      },
      abortDrop: () => pixiRender.abortDrop(),
    };
  }

  /** Until there are menus the page plays on: the saved game, or else a new one. */
  private menuHandlers(): Handlers {
    return { activateWelcome: () => this.playOn() };
  }

  playOn(): void {
    if (this.storage.gameInProgress(globals.global_version) && !this.unrecoverable) {
      this.doResume();
      return;
    }
    this.unrecoverable = false;
    globals.global_storymode = 0;
    this.restart(false, true);
  }

  /** What follows a game's end, until there is a screen for it. */
  concludeGame(): void {
    this.storage.wipeCachedGame("the game is over");
    this.pixiRender.clearGame();
    this.pixiRender.stopAnimating();
    this.destroy();
    post("activateWelcome");
  }

  /** Without a server nobody signs in, and nothing is checked there. */
  doLogin(): void {
    post("activateWelcome");
  }
  checkActiveGame(): void {}
  checkStaticAchievements(): void {}
  initPrngOnline(): void {
    this.postPrngInit(-1);
  }

  /** The restart key: a new game of the same kind, without a word to the server about this one. */
  resetKey(): void {
    if (this.pixiRender.isBusyOrEnding()) return;
    clientAudio.stopMusic();
    this.restart();
  }

  /** The quit key. */
  qKey(): void {
    this.quitEarly();
  }

  isCutsceneActive(): boolean {
    return this.pixiRender.cutsceneActive();
  }

  /** The page has lost focus: the time until it is back is counted apart. */
  loseFocus(): void {
    this.blurTime = this.storage.getNow();
  }

  gainFocus(): void {
    if (this.blurTime === undefined) note("GAINED FOCUS WITH EMPTY BLURTIME");
    else this.blurCount += this.storage.getNow() - this.blurTime;
    this.blurTime = undefined;
  }

  private askQuit(): void {
    this.pixiRender.activateConfirmQuit(this.replayOnly, player ? this.engine.score(true) : 0);
  }

  /** A tap on the shield over the board: about the speech that shows, else about leaving. */
  private clickShield(): void {
    const { pixiRender } = this;
    if (this.replayContainer) {
      clientAudio.stopMusic();
      post("confirmQuit");
    } else if (!pixiRender.showingSpeech()) this.askQuit();
    else if (pixiRender.tutorialUnread()) pixiRender.tutorialFlash();
    else pixiRender.closeTutorial();
  }

  private requestGlobe(): void {
    const { pixiRender } = this;
    if (!player || pixiRender.isBusyOrEnding() || pixiRender.cutsceneActive()) return;
    pixiRender.closeTutorial();
    pixiRender.activateGlobe(log.worldMap(player.map, player.pos), true, player.getImageInternal(true));
    if (globals.global_tutorial && log.onetut("mini_worldMap_inside")) {
      this.showMini("worldMap_inside");
      log.onetut("mini_worldMap");
    }
    this.googleAnalytic("screen_view", { screen_class: "MainActivity", screen_name: "WorldMap" });
  }

  private popupMapInfo(): void {
    if (!player) return;
    const { type, xMin, xMax, yMin, yMax, count } = player.map;
    const { title, desc } = generalMapInfo[type];
    const height = 1 + xMax - xMin;
    const width = 1 + yMax - yMin;
    const size = `Height: ${height} tiles\nWidth: ${width} tiles\nSize: ${count} tiles`;
    this.pixiRender.showPopup(title, [`${desc}\n\n${size}`]);
  }

  /** The world map has closed: the margins show the game again. */
  private populateInfobar(): void {
    if (!player) return;
    const { pixiRender } = this;
    pixiRender.showInfobar();
    this.showScore();
    if (!globals.global_storymode) {
      pixiRender.setInfobar(1, plot.actionCount);
      pixiRender.setInfobar(2, Date.now());
    }
    pixiRender.showBubbles();
  }
}
