import type { Cutkey } from "./data/texts/cutsceneData";
import type { CutsceneRow, PointerAnchor } from "./data/texts/rows";
import type { Slot } from "./logic/log/hud";
import type { PlayedGame } from "./platform/account";

/** The icon in the action ring that the player has tapped or held: its action, and the item that the action is for. */
export interface RingChoice {
  action?: string | null;
  target?: string | null;
}

/** A request for help about something on the screen. The controller shows the help as a cutscene. */
export interface HelpRequest {
  /** Key of an existing cutscene. It is ignored if `cutscene` is set. */
  cutkey?: Cutkey;
  desc?: string;
  cutscene?: CutsceneRow;
  traits?: string[] | null;
  traitDesc?: Record<string, string[]> | null;
}

export interface PopupRequest {
  title: string;
  /** One string per page of the popup. */
  text: string[];
  /** If true, the popup has the colours of help texts and covers all other popups. */
  tutorial?: boolean;
  traitItem?: string;
  traitBeast?: string;
}

/** The event to post when a demo or a replay ends or the player quits it, and the details of that event. */
export interface QuitDestination {
  quitEarlyDestination?: keyof PageEvents;
  quitEarlyDetails?: unknown;
}

type None = undefined;

/**
 * All page events by name, with the type of their details. Screens, widgets and overlays never call the controller
 * directly. They post an event, and the controller has handled it when `post` returns.
 */
export interface PageEvents {
  /* Events during a turn. */
  inputReady: None;
  animationDone: None;
  tutorialDone: None;
  fullfadeDone: None;
  movementByproduct: None;
  /** Posted when the last open screen over the game has closed. */
  screensClosed: None;

  /* Events of the board, the HUD and the overlays. */
  clickShield: None;
  pixiinventory: Slot;
  pixiinventory_hold: Slot;
  requestActionMenu: None;
  compassMoveHandler: { action: "move"; xDir: number; yDir: number };
  takeAction: RingChoice;
  takeAction_hold: RingChoice;
  closeAction: None;
  pointersEvent: { pointers: PointerAnchor[] };
  /** A `HelpRequest` as JSON. Post it with `askHelp`. */
  tutorial_cutscene: string;
  tutorial_close_handler: None;
  closeCutscene: None;
  requestGlobe: None;
  updateGlobe: None;
  popupMapInfo: None;
  populate_infobar: None;
  showPopup: PopupRequest;
  closePopup: None;

  /* Events of the dialogs over the board. */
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

  /* Events of the menus. */
  activateWelcome: None | "highScore";
  resetWelcomeDemoTimer: None;
  activateStart: None;
  startStory: None;
  startDone: None;
  welcomeDone: None;
  /**
   * Opens the resume screen. The detail is the event that its "New game" button posts, by default `activateStart`.
   */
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

  /* Events of the first start, the intro film, demos and replays. */
  colourChosen: None;
  genderChosen: { gender: 0 | 1 };
  activateChooseHero: None;
  showIntro: None;
  skipPlayVideo: None;
  firstVideoDone: { skip?: boolean };
  showDemo: QuitDestination & { hero: string; auto?: boolean };
  replayHighScore: QuitDestination & PlayedGame;
  showReplay: None;
}

export type Roster = "hero" | "item" | "beast";

type Listener<Name extends keyof PageEvents> = (detail: PageEvents[Name]) => void;
/** Listeners for some of the events. */
export type Handlers = { [Name in keyof PageEvents]?: Listener<Name> };
/** The arguments of `post` after the event's name: the event's details, if it has any. */
export type Details<Name extends keyof PageEvents> = undefined extends PageEvents[Name]
  ? [detail?: PageEvents[Name]]
  : [detail: PageEvents[Name]];

const listeners = new Map<keyof PageEvents, Set<Listener<never>>>();

/** Calls all listeners of an event in the order in which they were added. */
export function post<Name extends keyof PageEvents>(name: Name, ...[detail]: Details<Name>): void {
  const heard = listeners.get(name);
  if (!heard) return;
  for (const listener of [...heard]) {
    // Skip a listener that an earlier listener has just removed.
    if (heard.has(listener)) (listener as Listener<Name>)(detail as PageEvents[Name]);
  }
}

/** Adds a listener for an event. Returns a function that removes it. */
export function listen<Name extends keyof PageEvents>(name: Name, listener: Listener<Name>): () => void {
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

/** Adds a listener for each event in the table. These listeners are never removed. */
export function listenAll(handlers: Handlers): void {
  for (const [name, handler] of Object.entries(handlers)) {
    listen(name as keyof PageEvents, handler as Listener<keyof PageEvents>);
  }
}

/** Adds a listener that is called only once. Returns a function that removes the listener earlier. */
export function listenOnce<Name extends keyof PageEvents>(name: Name, listener: Listener<Name>): () => void {
  const stop = listen(name, (detail) => {
    stop();
    listener(detail);
  });
  return stop;
}

export function askHelp(request: HelpRequest): void {
  post("tutorial_cutscene", JSON.stringify(request));
}
