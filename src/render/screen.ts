import type { PlayerGuide } from "../data/texts/playerGuide";
import type { PointerAnchor } from "../data/texts/rows";
import type { Roster } from "../events";
import type { Pos } from "../logic/core/pos";
import type { CutsceneRecord } from "../logic/log/cutscenes";
import type { RenderEvent } from "../logic/log/events";
import type { MiniTutorial, SpeechBubble } from "../logic/log/hints";
import type { ActionEntry, InventoryView, PickupView } from "../logic/log/hud";
import type { HealthUpdate, SoulStatus } from "../logic/log/status";
import type { Snapshot, WorldMapRecord } from "../logic/log/views";
import type { CompassDisplay } from "../logic/world/compass";
import type { StreakRecord } from "../platform/account";
import type { DropView } from "./action";

/** What a tap on the map says besides its step. */
export interface Tap {
  /** The tap lay beyond the step, in its direction. */
  overshoot?: boolean;
  /** The tap lay between two directions: a step towards each. */
  ambiguous?: [{ x: number; y: number }, { x: number; y: number }];
  /** The finger stays: a question about the cell. */
  hold?: boolean;
}

/** A release gives a step, each offset -1 to 1; a hold gives the held cell, each -2 to 2. Row first. */
export type TapListener = (rowOffset: number, columnOffset: number, tap: Tap) => void;

export type Stub = "se" | "sw" | "ne" | "nw";

/** The fog reaches one cell beyond the window, which still shows while the map moves on. */
export const fogReach = 3;

/** Demos by hero class; without any the picture can't be tapped. */
export type Demos = Record<string, unknown> | null | undefined;

export type MedalProgress = [held: number, possible: number];

/** The streaks that the game at hand puts at stake; a streak of 0 is left out. */
export interface CurrentStreaks {
  heroPick?: string;
  difficultyPick?: number;
  streak?: number;
  hero?: number;
  difficulty?: number;
  heroDifficulty?: number;
  count?: number;
}

/** Up to four boards, each the JSON text of its entries. */
export type HighScoreBoards = string[];

/** What the end screen tells. A game that no server recorded has the first four fields only. */
export interface EndScreenState {
  failMsg: string | null;
  kills: Record<string, number>;
  tames: Record<string, number>;
  pickups: Record<string, number>;
  newHeroes?: Record<string, number> | null;
  newMedal?: { type: "beast" | "item"; thing: string; level: number } | null;
  score?: number;
  time?: number;
  turns?: number;
  speed?: number;
  win?: 0 | 1;
  streaks?: Partial<
    Record<"streak" | "hero" | "difficulty" | "heroDifficulty", [length: number, xp: number]>
  > | null;
  hero?: string;
  mode?: number;
  xp?: number | null;
  xpAwards?: Record<string, number> | null;
  killCount?: number;
  tameCount?: number;
  deathDesc?: string;
  message?: string;
  medalProgress?: MedalProgress;
  quests?: number;
  story?: 0 | 1;
}

/** All that the controller can ask of the view. Answers come back as page events. */
export interface GameScreen {
  /** Window pixels, 0 when the window told no size. */
  readonly WINDOW_WIDTH: number;
  readonly WINDOW_HEIGHT: number;
  /** A chain of tweens or a cutscene plays: no input is taken, and no further events. */
  readonly busy: boolean;
  tapListener: TapListener | null;

  /* The game view. */

  /**
   * Plays what happened. True when something plays now; then "animationDone" follows once, perhaps before this
   * returns, so listen first. False when there was nothing to play. Throws while busy.
   */
  updatePixi(
    events?: RenderEvent[] | null,
    snapshot?: Snapshot | null,
    compassDisplay?: CompassDisplay | null,
    posFrom?: Pos | null,
  ): boolean | undefined;
  /** Shuts the game view down, and always posts "animationDone". */
  stopAnimating(): void;
  /** The camera follows this view. */
  setTarget(assetID: string, layerID: string, pos: Pos, unique: number | string, mapId: number): void;
  /** Gives up the views that left the window, or with `force` all. */
  cull(force?: boolean): void;
  activate(): void;
  deactivate(): void;
  setSlowMo(on: boolean): void;
  clearGame(): void;

  /** Cells are named by their offsets from the hero, row first, each -2 to 2. */
  setStatusBox(
    x: number,
    y: number,
    truePos: Pos,
    setting: string | null | undefined | false,
    xAdjustStatus: number,
    still?: boolean,
  ): void;
  refreshStatusBoxes(): void;
  clearStatusBox(x: number, y: number, staticToo?: boolean): void;
  clearStatusBoxes(staticToo?: boolean): void;
  setHeartBox(localPos: { x: number; y: number }, truePos: Pos, hpStart: number, hpEnd: number): void;
  clearHeartBox(x: number, y: number): void;
  clearHeartBoxes(): void;
  /** Its offsets run from -3 to 3. */
  setFadeBox(
    x: number,
    y: number,
    heroPos: Pos,
    setting: string | null | undefined | false,
    stubs: Stub[],
  ): void;
  clearFadeBoxes(): void;
  /** "fullfadeDone" follows when all is covered. */
  doFullfade(white?: boolean): void;
  clearFullfade(): void;

  setUxColour(): void;
  setUxVisible(visible: boolean): void;
  setDemoText(on: boolean): void;
  setClickShield(active: boolean): void;
  /** A release on the cell at these offsets. */
  externalReleaseWorld(x: number, y: number): void;
  fillTopGraphic(colour?: number): void;
  hideTopGraphic(): void;

  /* The HUD. */

  setHealth(healthUpdate?: HealthUpdate | SoulStatus | null): void;
  flashHearts(on: boolean): void;
  setInventory(
    items: InventoryView["items"],
    backlights: InventoryView["backlights"],
    highlights?: InventoryView["highlights"],
    icons?: string[],
  ): void;
  updateLevelMeter(levelCompletion?: number, level?: number): void;
  showInfobar(): void;
  hideInfobar(): void;
  /** Slot 0 the score, 1 the moves or the story's text, 2 the time in milliseconds. */
  setInfobar(index: number, value: number | string): void;
  setInfobarStartTime(startTime?: number | null): void;
  showEdgebar(): void;
  hideEdgebar(): void;
  hideEdges(): void;
  showBubbles(): void;
  hideBubbles(): void;
  startBubbles(): void;
  setBubblesBeastPool(beasts: string[]): void;

  /* Overlays. */

  activateAction(
    asset: string,
    state: string | null | undefined,
    framerate: number | null | undefined,
    actions: ActionEntry[],
    pickup?: PickupView | null,
    drop?: DropView | null,
    target?: string | null,
  ): void;
  closeAction(): void;
  isActionActive(): boolean;
  refreshActive(): void;
  activateGlobe(worldMapData: WorldMapRecord, recenter: boolean, recenterIcon: string): void;
  closeGlobe(): void;
  updateGlobe(): void;
  isGlobeActive(): boolean;
  activateCutscene(state: CutsceneRecord): void;
  closeCutscene(): void;
  /** Whether a cutscene or a hint shows. */
  cutsceneActive(): boolean;
  userSignalPress(): void;
  userSignalRelease(): void;
  showTutorial(mini: MiniTutorial | SpeechBubble): void;
  closeTutorial(): void;
  tutorialUnread(): boolean;
  unclosedSpeech(): boolean;
  showingSpeech(): boolean;
  showingNonSpeech(): boolean;
  tutorialFlash(): void;
  extraPointers(pointers: PointerAnchor[]): void;

  /* Popups and dialogs. */

  showPopup(
    title: string,
    contentArray: string[],
    tutorial?: boolean,
    traitItem?: string,
    traitBeast?: string,
  ): void;
  closePopup(): void;
  anyPopupActive(): boolean;
  showAbout(): void;
  closeAbout(): void;
  showRateus(): void;
  closeRateus(): void;
  activateHighScore(version: string, data: HighScoreBoards, welcome: boolean): void;
  closeHighScore(): void;
  activateLoading(text?: string, large?: boolean, minShowTime?: boolean): void;
  closeLoading(): void;

  /* Menus. */

  activateWelcome(heroImage: string, canTap: Demos, online: boolean, firstShow: boolean): void;
  resetWelcomeDemoTimer(disable?: boolean): void;
  welcomeActive(): boolean;
  activateStart(heroImage: string, nonStoryActive: boolean, firstTutorial: boolean): void;
  activateStartStreak(heroImage: string, streaks: StreakRecord | undefined): void;
  activateStartStory(): void;
  activateShowpick(roster: Roster, pick: string, page: number, canTap: Demos): void;
  activateHeroes(typeList: string[]): void;
  activateItems(typeList: string[]): void;
  activateBeasts(typeList: string[]): void;
  activateOptions(): void;
  activateOptions2(): void;
  activateShowRecords(): void;
  activateShowStats(): void;
  activateShowStatus(medalProgress: MedalProgress): void;
  activateShowLeaderboards(): void;
  activateNestedInfo(info: PlayerGuide): void;
  activateResume(unseeded: boolean, story: boolean): void;
  hideDemoStarters(): void;
  /** Whether a menu lies over the board that must keep taps from it. */
  clogged(): boolean;
  activateChooseHero(): void;
  activateChooseColour(): void;
  activatePlayVideo(firstTutorial: boolean): void;
  skipPlayVideo(): void;

  /* Dialogs over the board. */

  activateRewind(totalCount: number, streaks: CurrentStreaks | null, killDesc: string): void;
  hideRewind(): void;
  activateConfirmRewind(rewindType: string): void;
  hideConfirmRewind(): void;
  activateConfirmQuit(replayOnly: boolean, score: number): void;
  abortQuit(): void;
  activateConfirmDrop(dropItem: string, water: boolean, floorItem?: string, questFloorItem?: boolean): void;
  abortDrop(): void;
  activateConfirmDie(): void;
  activateEndScreen(state: EndScreenState): void;
  activateConfirmFirstPlay(): void;

  /** Busy, or covered by something that ends or interrupts the game. */
  isBusyOrEnding(): boolean;
  /** Raises the pause of the widgets with timers when positive, lowers it otherwise. */
  pause(dir: number): void;
  resetPause(): void;
  /** Closes the topmost thing that the back button acts on. Truthy when there was one. */
  handleBackPress(replayOnly?: boolean): boolean;
  destroy(): void;
}
