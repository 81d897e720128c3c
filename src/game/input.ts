import { miniPointer_dir } from "../data/texts/miniTutorialData";
import { globals } from "../globals";
import { note } from "../logic/core/console";
import { map_labyrinth, move_shake } from "../logic/core/constants";
import { cardinality } from "../logic/core/directions";
import { origin } from "../logic/core/pos";
import type { Result } from "../logic/core/result";
import {
  type ActionName,
  actionMap,
  moveMap,
  specialMoveMap,
  type TapSlot,
  tapMap,
} from "../logic/engine/codes";
import type { SpecialMove } from "../logic/engine/input";
import { log, player, plot } from "../logic/run";
import { openScreens } from "../render/openScreens";
import type { Tap } from "../render/screen";
import { actionCode, moveCode, tapCode } from "./codes";
import { GameTurn } from "./turn";

interface Step {
  x: number;
  y: number;
}

/** How a step is meant. */
export interface Click extends Tap {
  /** An attack on the creature that the step would feed. */
  special?: boolean;
  /** The player has chosen: no ring asks what was meant. */
  override?: boolean;
}

/** The player's inputs, each of which the engine accepts and the history records, or refuses. */
export abstract class GameInput extends GameTurn {
  /** The step that a choice between attacking and feeding is about. */
  targetXDir = 0;
  targetYDir = 0;

  abstract activateActionMenu(): void;
  abstract activateSpecialActionMenu(offer: SpecialMove): void;

  /**
   * May the player act now? Taps, keys, rings and menus all ask here: no while a turn plays, while anything lies
   * over the game, in a replay and after death.
   */
  mayAct(refusal = "dead player action!"): boolean {
    return !openScreens.holdPlay && this.mayAsk(refusal);
  }

  /** The same for help, which the world map gives too. */
  protected mayAsk(refusal = "dead player action!"): boolean {
    if (!player || player.dead()) {
      note(refusal);
      return false;
    }
    if (this.replayOnly || this.pixiRender.isBusyOrEnding()) return false;
    if (!this.acceptInput) note("JUST PREVENTED AN INPUT ACCEPT !!!");
    return this.acceptInput;
  }

  /** A tap while a hint shows is about the hint. */
  private hintTapped(hold?: boolean): boolean {
    const { pixiRender } = this;
    if (pixiRender.tutorialUnread()) pixiRender.tutorialFlash();
    // One of them says to hold, and whoever does shall learn something.
    else if (!hold && pixiRender.showingNonSpeech()) pixiRender.closeTutorial();
    else return false;
    return true;
  }

  /** A step, a tap on the hero itself or, held, a question about a square. Row first, north and west below 0. */
  interfaceClick(xDir: number, yDir: number, click: Click = {}): void {
    if (!this.mayAct("dead player interface click!") || this.hintTapped(click.hold)) return;
    if (!this.newMoves) this.recordDimensions();

    const { ambiguous, special, hold, override } = click;
    if (!hold && !override && !xDir && !yDir && this.muchToDo()) {
      this.activateActionMenu();
      return;
    }
    if (hold) {
      // The very first thing to learn is to walk, also with a slow finger.
      if (this.firstTutorial && plot.actionCount <= 0) {
        this.pixiRender.externalReleaseWorld(xDir, yDir);
        return;
      }
      this.disableInput();
      const { map, pos } = player;
      log.tutorialPrep(map.getTile(pos.newOffset(xDir, yDir)));
      this.follow(0);
      this.startPlayerMovement(true);
      return;
    }
    this.disableInput();
    let step: Step = { x: xDir, y: yDir };
    if (ambiguous) {
      const better = this.easierStep(ambiguous);
      if (!better) {
        this.follow(0);
        this.otherMovementAnimated(true);
        return;
      }
      step = better;
    }
    const offer = special || override ? undefined : this.engine.getSpecialMove(step.x, step.y);
    if (offer) {
      this.enableInput();
      this.targetXDir = step.x;
      this.targetYDir = step.y;
      this.activateSpecialActionMenu(offer);
      return;
    }
    this.walk(step, click);
  }

  /** Whether a tap on the hero could mean more than a rest. */
  private muchToDo(): boolean {
    const { map, pos, tile } = player;
    if (tile.getItem() || tile.portal || tile.mapType) return true;
    return pos.distanceMoves(origin) >= 2 && map.type !== map_labyrinth && !map.threadBlock(pos, true);
  }

  /** Of two directions that a tap may mean the one that is easier to go. When they are alike, the player is asked. */
  private easierStep(steps: [Step, Step]): Step | undefined {
    const { map, tile, pos } = player;
    const targets = steps.map(({ x, y }) => pos.newOffset(x, y));
    const [first, second] = targets.map((at) => {
      const next = map.getTile(at);
      return next ? player.traverse(tile, next, at) : 0;
    });
    if (first !== second) return steps[first > second ? 0 : 1];
    if (!first) log.soulMovement(map, player, pos, pos, move_shake, { sound: "shake" });
    else log.cacheExtraPointers(targets.map((at) => miniPointer_dir[cardinality(pos, at) ?? "middle"]));
    return undefined;
  }

  /** A tap on an inventory slot. */
  tapItem(category?: TapSlot | "", hold?: boolean): void {
    if (this.mayAct("dead player tap!")) this.tapSlot(category || "misc", hold);
  }

  /** An action by name. */
  action(action: ActionName | undefined, hold?: boolean): void {
    if (this.mayAct()) this.command(action, hold);
  }

  /** Plays one code of a history where it can be seen. */
  protected replay(code: string): void {
    const step = moveMap[code] ?? specialMoveMap[code];
    if (step) this.walk({ x: step[0], y: step[1] }, { special: code in specialMoveMap });
    else if (tapMap[code]) this.tapSlot(tapMap[code]);
    else this.command(actionMap[code]);
  }

  private walk({ x, y }: Step, { special, overshoot }: Click): void {
    const { pos } = player;
    this.disableInput();
    const result = this.engine.movePlayer(x, y, { specialMove: special, tapData: { overshoot } });
    this.follow(result);
    if (!result) {
      this.otherMovementAnimated(true);
      return;
    }
    this.record(moveCode(x, y, special), result);
    this.wipePlayerStatusOnMove(pos);
    this.startPlayerMovement(result !== 1);
  }

  private tapSlot(slot: TapSlot, hold?: boolean): void {
    this.disableInput();
    const result = this.engine.tapItem(slot, hold);
    if (result) {
      this.record(tapCode(slot), result);
      log.noop(player);
    }
    this.conclude(result);
  }

  private command(action: ActionName | undefined, hold?: boolean): void {
    this.disableInput();
    const result = this.engine.action(action, hold);
    if (result && action) this.record(actionCode(action), result);
    this.conclude(result);
  }

  private conclude(result: Result): void {
    this.follow(result);
    this.finalizePlayerMovement(result !== 1);
  }

  /** Makes ready what follows an input: nothing after a refused one, which is only shown. */
  protected follow(result: Result): void {
    this.following = result ? this.engine.follow(result) : undefined;
  }

  private record(code: string, result: Result): void {
    this.addMove(code);
    // What is done for free is no move.
    if (result === 1 && !globals.global_storymode) this.pixiRender.setInfobar(1, player.turns());
  }

  /** Adds a code to the history, and to the saved game if this is it. */
  addMove(code: string): void {
    const { storage, actionHistory } = this;
    // Another tab may have played on with the same game. Two histories mustn't mix.
    if ((storage.get("storageHistory") ?? "") !== actionHistory) this.keepHistory();
    this.actionHistory += code;
    this.newMoves++;
    if (this.kept) storage.addMove(code, this.blurCount, this.startTime, log.onetutHash);
  }

  /** Keeps the window's size for a start at which the device reports none. */
  recordDimensions(): void {
    const { WINDOW_WIDTH, WINDOW_HEIGHT } = this.pixiRender;
    if (!WINDOW_WIDTH || !WINDOW_HEIGHT) return;
    this.storage.set("windowWidth", WINDOW_WIDTH);
    this.storage.set("windowHeight", WINDOW_HEIGHT);
  }
}
