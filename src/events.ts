import type { Cutkey } from "./data/texts/cutsceneData";
import type { CutsceneRow, PointerAnchor } from "./data/texts/rows";
import type { Slot } from "./logic/log/hud";
import type { PlayedGame } from "./platform/account";

/** What a tapped or held icon of the action ring stands for. */
export interface RingChoice {
  action?: string | null;
  target?: string | null;
}

/** A question mark somewhere on the screen: the help that the controller shows as a cutscene. */
export interface HelpRequest {
  /** Key of a ready cutscene, or else the kind of the thing and its help. */
  cutkey?: Cutkey;
  desc?: string;
  cutscene?: CutsceneRow;
  traits?: string[] | null;
  traitDesc?: Record<string, string[]> | null;
}

export interface PopupRequest {
  title: string;
  /** One text a page. */
  text: string[];
  /** Shown in the colours of help, above every other popup. */
  tutorial?: boolean;
  traitItem?: string;
  traitBeast?: string;
}

/** Where a demo or replay leads when it ends or is quit. */
export interface Return {
  quitEarlyDestination?: keyof PageEvents;
  quitEarlyDetails?: unknown;
}

type None = undefined;

/**
 * Every page event by name, with what it carries. Screens, widgets and overlays never call the controller:
 * they post one of these, and the controller, which hears them all, has answered when `post` returns.
 */
export interface PageEvents {
  /* The turn. */
  inputReady: None;
  animationDone: None;
  tutorialDone: None;
  fullfadeDone: None;
  movementByproduct: None;

  /* The board, the HUD and the overlays. */
  clickShield: None;
  pixiinventory: Slot;
  pixiinventory_hold: Slot;
  requestActionMenu: None;
  compassMoveHandler: { action: "move"; xDir: number; yDir: number };
  takeAction: RingChoice;
  takeAction_hold: RingChoice;
  closeAction: None;
  pointersEvent: { pointers: PointerAnchor[] };
  /** The JSON text of a `HelpRequest`; post it with `askHelp`. */
  tutorial_cutscene: string;
  tutorial_close_handler: None;
  closeCutscene: None;
  requestGlobe: None;
  updateGlobe: None;
  popupMapInfo: None;
  populate_infobar: None;
  showPopup: PopupRequest;
  closePopup: None;

  /* Dialogs over the board. */
  requestQuit: None;
  confirmQuit: None;
  abortQuit: None;
  requestDrop: None;
  confirmDrop: None;
  abortDrop: None;
  hideRewind: None;
  endGame: None;
  offerRewind: { count: number; rewindType: string };
  confirmRewind: { rewindType: string };
  rewindAgain: None;
  restartStoryMode: None;
  failStoryMode: None;
  closeEndscreen: None;
  googleAchievement: { name: string; increment?: number };

  /* Menus. */
  activateWelcome: None | "highScore";
  resetWelcomeDemoTimer: None;
  activateStart: None;
  startStory: None;
  startDone: None;
  welcomeDone: None;
  /** What "New game" leads to, where that isn't the choice of one. */
  activateResume: None | "startDone";
  resumeGame: None;
  activateHeroes: None;
  activateItems: None;
  activateBeasts: None;
  activateShowpick: { roster: Roster; pick: string; page: number };
  activateOptions: None;
  activateOptions2: None;
  activateNestedInfo: None;
  activateShowStatus: None;
  activateShowStats: None;
  activateShowRecords: None;
  activateHighScore: None | { welcome?: 1 };
  activateLeaderboards: { target: string };
  activateLogin: None;
  appLogout: None;
  pressId: None;
  activateAbout: None;
  showNews: None;
  rateApp: None;

  /* First run, film, demos and replays. */
  colourChosen: None;
  genderChosen: { gender: 0 | 1 };
  activateChooseHero: None;
  showIntro: None;
  skipPlayVideo: None;
  firstVideoDone: { skip?: boolean };
  showDemo: Return & { hero: string; auto?: boolean };
  replayHighScore: Return & PlayedGame;
  showReplay: None;
}

export type Roster = "hero" | "item" | "beast";

type Listener<Name extends keyof PageEvents> = (detail: PageEvents[Name]) => void;
/** What some of the events do. */
export type Handlers = { [Name in keyof PageEvents]?: Listener<Name> };
/** What `post` takes after the name: nothing, or what the event carries. */
export type Details<Name extends keyof PageEvents> = undefined extends PageEvents[Name]
  ? [detail?: PageEvents[Name]]
  : [detail: PageEvents[Name]];

const listeners = new Map<keyof PageEvents, Set<Listener<never>>>();

/** Runs every listener of the name, in the order in which they came, before it returns. */
export function post<Name extends keyof PageEvents>(name: Name, ...[detail]: Details<Name>): void {
  const heard = listeners.get(name);
  if (!heard) return;
  for (const listener of [...heard]) {
    // One that an earlier listener took away hears nothing any more.
    if (heard.has(listener)) (listener as Listener<Name>)(detail as PageEvents[Name]);
  }
}

/** Answers a function that ends the listening. */
export function hear<Name extends keyof PageEvents>(name: Name, listener: Listener<Name>): () => void {
  let heard = listeners.get(name);
  if (!heard) {
    heard = new Set();
    listeners.set(name, heard);
  }
  heard.add(listener as Listener<never>);
  return () => {
    heard.delete(listener as Listener<never>);
  };
}

/** Hears each event of the table, for the life of the page. */
export function hearAll(handlers: Handlers): void {
  for (const [name, handler] of Object.entries(handlers)) {
    hear(name as keyof PageEvents, handler as Listener<keyof PageEvents>);
  }
}

/** Hears the next one only. */
export function hearOnce<Name extends keyof PageEvents>(name: Name, listener: Listener<Name>): () => void {
  const stop = hear(name, (detail) => {
    stop();
    listener(detail);
  });
  return stop;
}

export function askHelp(request: HelpRequest): void {
  post("tutorial_cutscene", JSON.stringify(request));
}
