import type { Result } from "../core/result";
import { player, plot } from "../run";
import { EngineAutoMove } from "./automove";

/**
 * An event that follows an input. The controller shows each one before it continues.
 * - `teleport`: the hero has been moved to another place.
 * - `extra`: the hero has struck a follow-up blow.
 * - `world`: the turn has ended.
 * - `worldAgain`: the turn has ended, and the hero can't act in the next one.
 * - `auto`, `autoFree`: an automatic move has been made, which takes a turn or is free.
 * - `scene`: the quest lets time pass.
 */
export type FollowUp = "teleport" | "extra" | "worldAgain" | "world" | "auto" | "autoFree" | "scene";

/**
 * Maximum number of blows, automatic moves and turns of the other souls after one input, and again in the quest scenes
 * that follow. It prevents endless loops. In normal play there are far fewer.
 */
const maxFollowUps = 200;

/**
 * Everything that follows an input, such as follow-up blows, the turns of all other souls, and automatic moves.
 */
export abstract class EngineTurn extends EngineAutoMove {
  /** How many more events can follow the current input. See `maxFollowUps`. */
  private followUpsLeft = maxFollowUps;

  /**
   * Lets all other souls take a turn, unless the hero has an extra turn. Returns true if they must take another one,
   * for example because the hero is slow.
   */
  moveWorld(): true | undefined {
    if (player.dead()) return undefined;
    player.midTurn = true;
    const { map } = player;
    if (player.extraTurns) {
      if (player.stunRecover()) player.extraTurns = 0;
      else {
        player.tick();
        player.useExtraTurn();
        return undefined;
      }
    }
    player.midTurn = false;
    const slow = player.isSlow() && player.moved && this.slowActionCount !== plot.actionCount;
    player.moved = false;

    if (plot.asura) {
      if (!slow) plot.asura.ai();
      if (plot.asura?.tile) plot.asura.tick();
    } else if (plot.suddenDeath()) plot.spawnAsura();
    map.tick();
    if (player.dead()) return undefined;
    if (!plot.skipHeroTick() && player.tick()) return undefined;
    if (player.stunRecover()) return true;
    if (player.doMirrorAdmire()) return true;
    if (slow) {
      this.slowActionCount = plot.actionCount;
      return true;
    }
    return undefined;
  }

  /**
   * Runs everything that follows an input with this `result`: teleports, follow-up blows, turns of the other souls,
   * automatic moves and quest scenes. It pauses after each event, so that the page can show the event. A replay
   * continues at once.
   */
  *follow(result: Result): Generator<FollowUp, void> {
    this.followUpsLeft = maxFollowUps;
    this.tried.clear();
    yield* this.finishMove(result === 1);
    while (this.followUpsLeft > 0) {
      const move = this.autoMove();
      if (!move) break;
      this.followUpsLeft--;
      yield move === 1 ? "auto" : "autoFree";
      yield* this.finishMove(move === 1);
    }
    if (this.followUpsLeft <= 0 && plot.suddenDeath() && !player.dead()) this.end();
    yield* this.scenes();
  }

  /** Lets time pass while the active quest asks for it. In a story game, this happens even before the first input. */
  *scenes(): Generator<FollowUp, void> {
    this.followUpsLeft = maxFollowUps;
    while (!player.dead() && this.followUpsLeft > 0 && plot.questMoveSkip()) {
      yield "scene";
      yield* this.turnWorld();
    }
  }

  /** Finishes a move of the hero: teleports, follow-up blows and the turns of all other souls. */
  private *finishMove(worldTurns: boolean): Generator<FollowUp, void> {
    if (player.map.teleport(player)) yield "teleport";
    while (this.followUpsLeft > 0 && this.extraMove()) {
      this.followUpsLeft--;
      yield "extra";
      if (player.map.teleport(player)) yield "teleport";
    }
    if (worldTurns) yield* this.turnWorld();
  }

  private *turnWorld(): Generator<FollowUp, void> {
    let again: true | undefined;
    do {
      this.followUpsLeft--;
      again = this.moveWorld();
      yield again ? "worldAgain" : "world";
    } while (again && this.followUpsLeft > 0);
  }

  /** Kills a hero who is still alive after a long sudden death, even if it has items that would revive it. */
  private end(): void {
    while (!player.loseHp(player.hp));
    player.map.choir.killSoul(player, plot.asura);
  }
}
