import { hearOnce, type PageEvents } from "../events";
import { globals } from "../globals";
import { talk } from "../logic/core/console";
import { Engine } from "../logic/engine/engine";
import type { Sequel } from "../logic/engine/turn";
import type { Platform } from "../platform/services";
import type { GameScreen } from "../render/screen";
import type { MyStorage } from "./storage";

/** What a game came to when it ended. */
export interface Results {
  actionHistory: string;
  score: number;
  /** The tutorials seen. A rewound game goes on with this very record. */
  tutorial: Record<string, true>;
  prngCount: number;
  turns: number;
  killCount: number;
  tameCount: number;
  questCount: number;
  win: 0 | 1;
  deathDesc: string;
  /* By type. */
  kills: Record<string, number>;
  tames: Record<string, number>;
  pickups: Record<string, number>;
}

/** What the controller keeps, and how it waits for the screen. */
export abstract class GameRecord {
  engine = new Engine();
  /** With the hero's class, the play mode and the history, these two fix the game. */
  seed = 0;
  numbers: readonly (string | number)[] = [];
  startTime = 0;
  /** By the device's clock, when the game would have begun, had it been played in one go. */
  lastStartTime = 0;
  /** When the page lost focus, and how long it has been without in this game. */
  blurTime?: number;
  blurCount = 0;

  actionHistory = "";
  /** Inputs since the game was started, resumed or rewound. */
  newMoves = 0;
  acceptInput = false;
  /** The game is being left: what still runs of its turn stops. */
  interrupt = false;
  /** Seeded on the device: no server knows the game. */
  unseeded = false;
  firstTutorial = false;
  activeGameId = "";

  /** What the game that ended last came to. It outlives a rewind, and goes with the next start. */
  locked?: Results;
  /**
   * Each start, resume, rewind and departure takes the next number: an answer that was asked for under another one
   * comes too late.
   */
  private startNumber = 0;

  /** The replay on show: its inputs come from its history. */
  replayOnly = false;
  /** A replay that has run out while its hero lived: the player plays on, and nothing of it is kept or told. */
  strayed = false;
  replaySeed?: number;
  replayHistory = "";
  /** An automatic demo: the inputs that it skips, and the turns that it shows. */
  replayContainer?: { ff: number; moveCap: number };
  isDemo = false;
  /** The page event that follows the end of a replay or a quit game, and its detail. */
  quitEarlyDestination?: keyof PageEvents;
  quitEarlyDetails?: unknown;

  lastHearts = 0;
  /** The music last asked for; "temp" right after a resume, which starts in silence. */
  oldMusic = "";
  offlineStartWarn = false;
  showModeIntro = false;
  /** Names of the analytics events sent since the page was opened. */
  readonly oneTimeAnalytics = new Set<string>();

  /** All that follows the last recorded input. Nothing follows what is only shown. */
  protected following?: Generator<Sequel, void>;
  /** The game's first turn is still to come: a quest may want to set the stage. */
  protected opening = false;

  private readonly due: (() => void)[] = [];
  private stepping = false;
  private stopWaiting?: () => void;
  private talked?: boolean;

  constructor(
    readonly pixiRender: GameScreen,
    readonly storage: MyStorage,
    readonly platform: Platform,
  ) {}

  /** The running game is the player's own, which the device keeps. */
  get saved(): boolean {
    return !this.replayOnly && !this.strayed;
  }

  /** The device still keeps this game. In a second tab of the browser the player may have begun another since. */
  get kept(): boolean {
    return this.saved && (this.storage.get("storageActiveGameId") ?? "") === this.activeGameId;
  }

  /** Has the saved game follow this one, after a rewind or a game in another tab. */
  keepHistory(): void {
    if (this.kept) this.storage.changeHistory(this.actionHistory);
  }

  /** This game is over: the device keeps it no more, and what it has put aside comes back. */
  dropSaved(reason: string): void {
    const { storage, kept } = this;
    storage.forgetActiveGame(this.activeGameId);
    if (!kept) return;
    storage.wipeCachedGame(reason);
    storage.checkActiveGame();
  }

  /**
   * Runs a step of the turn after the one that asks for it: a screen that has nothing to play lets a long game
   * go by in one call, and that must not pile up.
   */
  protected step(next: () => void): void {
    this.due.push(next);
    if (this.stepping) return;
    this.stepping = true;
    try {
      for (let now = this.due.shift(); now; now = this.due.shift()) now();
    } finally {
      this.stepping = false;
      this.due.length = 0;
    }
  }

  /** Goes on after the event, or at once when `start` answers that none will come. */
  protected after(
    event: "animationDone" | "tutorialDone" | "fullfadeDone",
    next: () => void,
    start: () => unknown,
  ) {
    let waiting = true;
    const go = () => {
      waiting = false;
      this.step(next);
    };
    const stop = hearOnce(event, go);
    this.stopWaiting = stop;
    if (!start() && waiting) {
      stop();
      go();
    }
  }

  /** For whoever waits: tells at any time whether what is on the screen now has been left since. */
  watchLeaving(): () => boolean {
    const { startNumber } = this;
    return () => startNumber !== this.startNumber;
  }

  /** Runs after a while, unless the game has been left or another begun by then. */
  later(wait: number, act: () => void): void {
    const left = this.watchLeaving();
    setTimeout(() => {
      if (!left()) act();
    }, wait);
  }

  /** Drops the rest of the running turn and all that it waits for, and opens the curtain that it may have closed. */
  protected abandonTurn(): void {
    this.startNumber++;
    this.stopWaiting?.();
    this.pixiRender.clearFullfade();
    this.due.length = 0;
    this.following = undefined;
  }

  /** Turns the console off, or back to what it was. Once on undoes any number of offs. */
  enableLogs(on: boolean): void {
    if (!on) {
      this.talked ??= talk.on;
      talk.on = false;
    } else if (this.talked !== undefined) {
      talk.on = this.talked;
      this.talked = undefined;
    }
  }

  /** Names the game in analytics. */
  getGameTag(): string {
    return `GAME_${globals.currentPick}_${globals.global_playmode}`;
  }

  /** Reports an event of the player's way through the game; one-time events once a run of the page. */
  googleAnalytic(name: string, params?: Record<string, unknown>, oneTimeByName?: boolean): void {
    if (!this.saved || (oneTimeByName && this.oneTimeAnalytics.has(name))) return;
    this.oneTimeAnalytics.add(name);
    try {
      this.platform.analytics?.log(name, params);
    } catch (error) {
      console.error(error);
    }
  }
}
