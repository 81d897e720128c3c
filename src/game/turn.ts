import { charTutorialData } from "../data/texts/charTutorialData";
import { gatekeeper_action, gatekeeper_speech } from "../data/texts/gatekeeperLines";
import { type HintName, miniTutorialData } from "../data/texts/miniTutorialData";
import { post } from "../events";
import { globals } from "../globals";
import { note } from "../logic/core/console";
import {
  map_farwander,
  move_gone_instant,
  move_instant,
  move_orbit,
  move_singledip,
} from "../logic/core/constants";
import { rowOf } from "../logic/core/names";
import type { Pos } from "../logic/core/pos";
import { arrayRandExternal } from "../logic/core/random";
import { type BuiltKey, builtKey } from "../logic/core/texts";
import type { Sequel } from "../logic/engine/turn";
import type { MiniTutorial, SpeechBubble } from "../logic/log/hints";
import { log, player, plot } from "../logic/run";
import { openScreens } from "../render/openScreens";
import { GameBoxes } from "./boxes";

type FollowUp = Extract<Sequel, "extra" | "auto" | "autoFree">;

const farewellHint = "Some delay passing this gate for a higher score. Imagine that!";

/**
 * What an input brings about, shown stage by stage: the hero's move, a scene, a teleport, the world's turns, the
 * moves that follow of themselves. The engine alone knows their order; each stage here asks it for the next when
 * the last has played. A pass without a recorded input asks for nothing, and only shows.
 */
export abstract class GameTurn extends GameBoxes {
  /** A soul has spoken before the world moved: enough talk for this turn. */
  private earlySpeechFlag = false;
  /** A type just introduced to the player, to be remembered at the end of the next turn. */
  private seenToCache?: string;
  /** Where the hero stood before the last sequel. */
  private stood?: Pos;

  abstract endGame(): void;
  abstract setLevelMeter(): void;

  /** Lets the next sequel of the input happen. None is left once all has come to rest. */
  private advance(): Sequel | undefined {
    this.stood = player.pos;
    const next = this.following?.next();
    if (!next || next.done) this.following = undefined;
    return next?.value || undefined;
  }

  /** Lets a quest's scene go on, if the game has come to one: the world moves, and the player waits. */
  protected playScene(): boolean {
    if (this.opening) {
      this.opening = false;
      this.following = this.engine.scenes();
      this.advance();
    }
    if (!this.following) return false;
    this.disableInput();
    this.otherMovementAnimated(false);
    return true;
  }

  /** Hands the screen what has happened. True when it plays now, and will say when it is done. */
  renderGame(noop?: boolean, compass?: boolean): boolean {
    if (player.win) log.customStatusNoop();
    else if (noop) log.noop();
    const { map, pos } = player;
    const display = compass
      ? map.compass.getDisplay(pos, map, map.compass.getTypeDirections(pos, map))
      : null;
    return !!this.pixiRender.updatePixi(log.getEvents(true), log.snapshot(), display, pos);
  }

  /** Shows what has happened, then goes on. */
  protected show(next: () => void, noop?: boolean, compass?: boolean): void {
    this.after("animationDone", next, () => this.renderGame(noop, compass));
  }

  /** The hero's own move. */
  startPlayerMovement(skipMoveWorld: boolean): void {
    post("movementByproduct");
    this.after(
      "animationDone",
      () => this.finalizePlayerMovement(skipMoveWorld, true),
      () => this.pixiRender.updatePixi(log.getEvents(true), log.snapshot(true), null, player.pos),
    );
  }

  /** Where the move has led, and what there is to say about it. */
  finalizePlayerMovement(skipMoveWorld: boolean, updateInv?: boolean): void {
    this.pixiRender.clearHeartBoxes();
    // It lowers the pause that it had raised, so the reset comes last.
    this.pixiRender.closeTutorial();
    this.pixiRender.resetPause();
    if (updateInv) this.showInventory();
    this.introduceClass();
    if (this.firstTutorial && plot.tapCount >= 10) {
      this.googleAnalytic(plot.tapCount >= 20 ? "tutorial_tap_20" : "tutorial_tap_10", undefined, true);
    }
    this.sendAchievements();
    this.showCutscene();
    if (plot.terrainChangeQuestStarted()) {
      const { map, pos } = player;
      map.refreshTiles(map.getAdjacentTiles(pos, true, 2));
    }
    this.targetChange();
    this.show(() => this.earlySpeech(skipMoveWorld), !skipMoveWorld);
  }

  /** In a tutorial game, each class says once what it is about. */
  private introduceClass(): void {
    if (!globals.global_tutorial || this.replayOnly || this.locked) return;
    if (!log.onehelp("tutorial_welcome") || player.subtype === "human") return;
    log.setCutscene(charTutorialData[player.subtype ?? ""]);
  }

  /** Opens the pending scene. A dead hero hears only what the world has to say. */
  private showCutscene(evenDead?: boolean): void {
    const scene = log.consumeCutscene();
    if (!scene || (player.dead() && !evenDead)) return;
    this.pixiRender.activateCutscene({ ...scene, auto: this.replayOnly });
  }

  earlySpeech(skipMoveWorld: boolean): void {
    this.earlySpeechFlag = false;
    const speech = log.miniTutorialsSpeech(true);
    if (!speech) {
      this.teleportMovement(skipMoveWorld);
      return;
    }
    this.earlySpeechFlag = true;
    this.hearOut(speech, () => this.teleportMovement(skipMoveWorld));
  }

  /** Shows what a soul says, over a shield that takes all taps, and goes on when it closes. */
  private hearOut(speech: SpeechBubble, next: () => void): void {
    const { pixiRender } = this;
    const goOn = () => {
      // The speech took the shield along that keeps a replay's viewer from playing.
      if (this.replayOnly) pixiRender.setClickShield(true);
      next();
    };
    this.after("tutorialDone", goOn, () => {
      pixiRender.setClickShield(true);
      pixiRender.showTutorial(speech);
      // Under a popup it doesn't open.
      const open = pixiRender.showingSpeech();
      if (!open) pixiRender.setClickShield(false);
      return open;
    });
  }

  teleportMovement(skipMoveWorld: boolean): void {
    const sequel = this.advance();
    if (sequel !== "teleport") {
      this.showOthers(skipMoveWorld, sequel);
      return;
    }
    this.after(
      "fullfadeDone",
      () => this.teleportFadeDone(skipMoveWorld),
      () => {
        this.pixiRender.doFullfade();
        return true;
      },
    );
  }

  /** The hero has arrived elsewhere: the curtain rises there. */
  teleportFadeDone(skipMoveWorld: boolean): void {
    this.pixiRender.clearFullfade();
    this.setTarget();
    log.soulMovementForce(player.map, player, player.pos, player.pos, move_instant);
    this.show(() => this.otherMovementAnimated(skipMoveWorld), !skipMoveWorld);
  }

  /** The world's turn, and the moves that follow of themselves. */
  otherMovementAnimated(skipMoveWorld: boolean): void {
    this.showOthers(skipMoveWorld, this.advance());
  }

  private showOthers(skipMoveWorld: boolean, played: Sequel | undefined): void {
    if (played === "worldAgain") {
      // A bomb may have thrown the hero to new land.
      this.showFadeBoxes();
      this.show(() => this.otherMovementAnimated(skipMoveWorld));
      return;
    }
    let sequel: Sequel | undefined = played;
    if (sequel === "world" && this.stood) {
      if (player.pos.distanceMoves(this.stood) >= 2) this.showFadeBoxes();
      this.wipePlayerStatusOnMove(this.stood);
      sequel = this.advance();
    }
    if (sequel === "auto" || sequel === "autoFree") this.showFadeBoxes();
    const followUp = sequel === "extra" || sequel === "auto" || sequel === "autoFree" ? sequel : undefined;

    log.triggerTutorials();
    if (!this.replayOnly && !player.dead()) plot.questReminder();
    this.sendAchievements();
    if (player.dead() && player.win) {
      log.consumeCutscene();
      if (globals.global_playmode >= 2 && this.saved) this.farewell();
    }
    this.showCutscene(true);
    this.clearChangedStatusBoxes();
    if (globals.global_storymode) this.storyEffects();
    this.show(() => this.finalizeOtherMovement(followUp, skipMoveWorld));
  }

  /** The gatekeeper's last word. */
  private farewell(): void {
    const spoken = arrayRandExternal([true, false]);
    let text = arrayRandExternal(spoken ? gatekeeper_speech : gatekeeper_action);
    if (spoken) text = `"${text}"`;
    if (this.storage.gamesPlayed() > 10 && this.storage.checkOneTimePopup("gatekeeper_high_score")) {
      this.storage.setOneTimePopup("gatekeeper_high_score");
      text = farewellHint;
    }
    log.setCutkey("underworld_complete", { text, type: spoken ? "tinsel" : "tutorial" }, 10);
  }

  private storyEffects(): void {
    const state = plot.quests.story?.state;
    if (state === 21) this.pixiRender.clearFadeBoxes();
    if (state === 25) this.pixiRender.doFullfade(true);
    if (this.saved && player.map.type === map_farwander && !this.storage.get("outsideActionHistory")) {
      this.storage.set("outsideActionHistory", this.actionHistory.slice(0, -1));
    }
  }

  /** Either the next move follows, or all comes to rest and is shown as it now stands. */
  finalizeOtherMovement(followUp: FollowUp | undefined, skipMoveWorld: boolean): void {
    this.pixiRender.clearHeartBoxes();
    if (followUp) {
      this.startPlayerMovement(followUp === "extra" ? skipMoveWorld : followUp === "autoFree");
      return;
    }
    this.setStatusBoxes();
    this.showFadeBoxes();
    this.setLevelMeter();
    this.targetChange();
    this.showInventory();
    if (!player.win) this.pixiRender.setHealth(log.getHealthUpdate(true));
    this.show(() => this.finalTargetChange(), true, true);
  }

  /** The turn is over: the player's next, unless the game is. */
  finalTargetChange(): void {
    const demo = this.replayContainer;
    const demoOver = demo && --demo.moveCap <= 0;
    if (player.dead()) note("finalTargetChange dead player detected, calling endGame");
    if (demoOver || player.dead()) {
      this.endGame();
      return;
    }
    const speech = this.chooseHint();
    if (speech) this.hearOut(speech, () => this.ready());
    else this.ready();
  }

  private ready(): void {
    this.enableInput();
    post("inputReady");
  }

  /** Remembers what was seen, and shows at most one hint. Answers a speech, which must be heard out. */
  private chooseHint(): SpeechBubble | undefined {
    const { storage, pixiRender } = this;
    const seen = storage.getJson("cachedSeen") ?? {};
    const remember = (...types: string[]) => {
      if (this.strayed) return;
      for (const type of types) seen[type] = 1;
      storage.setJson("cachedSeen", seen);
    };
    if (this.seenToCache) remember(this.seenToCache);
    this.seenToCache = undefined;
    if (!player.hallucinate) remember(...player.getAllItems().map(({ type }) => type));
    if (log.tutorialTurn || this.replayOnly || pixiRender.busy || openScreens.holdPlay) return undefined;

    // Taken, or the next look at some help would repeat it.
    const speech = log.miniTutorialsSpeech(true);
    let hint: MiniTutorial | undefined;
    if (!speech && !this.earlySpeechFlag) {
      hint = log.miniTutorialsGeneral() ?? (globals.global_tutorial ? log.miniTutorials() : undefined);
    }
    const signedIn = storage.checkLogin();
    const [items, beasts] = log.seeingThings(signedIn);
    if (!signedIn) remember(...Object.keys(items), ...Object.keys(beasts));
    else if (
      !speech &&
      !hint &&
      !this.earlySpeechFlag &&
      !globals.global_tutorial &&
      !globals.global_storymode
    ) {
      hint = log.miniTutorialsSeen(items, beasts, storage.getJson("userProfile") ?? {}, seen);
      if (hint?.name) {
        if (globals.global_playmode <= 1) remember(hint.name);
        else this.seenToCache = hint.name;
      }
    }

    if (speech || hint) {
      log.lastTutorialCount = plot.actionCount;
      log.tutorialTurn = true;
      if (!speech && hint) pixiRender.showTutorial(hint);
      return speech;
    }
    if (this.showModeIntro) {
      this.showModeIntro = false;
      this.showMini(builtKey(`playmode_${globals.global_playmode}`));
      return undefined;
    }
    const pointers = log.emptyExtraPointers();
    if (pointers) pixiRender.extraPointers(pointers);
    return undefined;
  }

  /** Shows a ready hint by its key. */
  showMini(key: HintName | BuiltKey): void {
    const row = rowOf(miniTutorialData, key);
    if (row) this.pixiRender.showTutorial({ pointerArray: [], ...row });
  }

  /** Gives the hero its new looks, with the sparks that go with a change of form. */
  targetChange(suppressChangeAnim?: boolean): void {
    if (!player.outdatedImage()) return;
    const { map, pos, imageChangeIcon } = player;
    if (imageChangeIcon && !suppressChangeAnim) {
      const bat = player.subtype === "vampire";
      log.animateEvent(map, imageChangeIcon, pos, bat ? move_singledip : move_orbit, bat ? "heal" : "spell2");
    }
    log.soulMovementForce(map, player, pos, pos, move_gone_instant);
    player.resetImage();
    player.applyStruggleDirectionNextState();
    log.soulMovementForce(map, player, pos, pos, move_instant);
    this.setTarget();
    player.resetImage();
  }

  /** The camera follows the hero. */
  protected setTarget(): void {
    const { pos, id, map } = player;
    this.pixiRender.setTarget(player.getImage(), "soul", pos, id, map.id);
  }

  protected showInventory(): void {
    const { items, backlights, highlights } = log.getInventory();
    this.pixiRender.setInventory(items, backlights, highlights, log.getActionIcons());
  }

  /** Posts the achievements that the log has gathered. */
  sendAchievements(): void {
    for (const achievement of log.consumeAchievements()) post("googleAchievement", achievement);
  }

  enableInput(): void {
    this.acceptInput = true;
  }

  disableInput(): void {
    if (!this.acceptInput) return;
    this.acceptInput = false;
    this.pixiRender.closeTutorial();
    log.resetMiniTutorial();
  }
}
