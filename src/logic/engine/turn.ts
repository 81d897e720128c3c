import type { Result } from "../core/result";
import { player, plot } from "../run";
import { EngineAutoMove } from "./automove";

/**
 * What has just happened after an input: the hero was taken elsewhere, it struck a follow-up blow, the
 * world took a turn and is still owed one ("worldAgain") or not ("world"), the hero moved of its own
 * accord, at the world's cost or for free, a quest lets time pass. A guest shows each before it goes on.
 */
export type Sequel = "teleport" | "extra" | "worldAgain" | "world" | "auto" | "autoFree" | "scene";

/**
 * World turns, blows and automatic moves that may follow one input. Sleep, scenes and the last fight
 * need a fraction of it; it only ends what would never end.
 */
const longest = 200;

/** The world's turn, and the one order of all that follows an input. */
export abstract class EngineTurn extends EngineAutoMove {
  /** What is left of `longest`. */
  private left = longest;

  /** One turn of the world. True when it must take another. */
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
   * All that follows an input that answered `result`: teleport, follow-ups, the world's turns,
   * automatic moves, quest scenes. Live play animates at each stage; a replay drains it.
   */
  *follow(result: Result): Generator<Sequel, void> {
    this.left = longest;
    yield* this.settle(result === 1);
    while (this.left > 0) {
      const move = this.autoMove();
      if (!move) break;
      this.left--;
      yield move === 1 ? "auto" : "autoFree";
      yield* this.settle(move === 1);
    }
    if (this.left <= 0 && plot.suddenDeath() && !player.dead()) this.end();
    yield* this.scenes();
  }

  /** World turns that the active quest asks for: also before the first input of a story. */
  *scenes(): Generator<Sequel, void> {
    this.left = longest;
    while (!player.dead() && this.left > 0 && plot.questMoveSkip()) {
      yield "scene";
      yield* this.turnWorld();
    }
  }

  /** What follows a move of the hero before the next one can come. */
  private *settle(worldTurns: boolean): Generator<Sequel, void> {
    if (player.map.teleport(player)) yield "teleport";
    while (this.left > 0 && this.extraMove()) {
      this.left--;
      yield "extra";
      if (player.map.teleport(player)) yield "teleport";
    }
    if (worldTurns) yield* this.turnWorld();
  }

  private *turnWorld(): Generator<Sequel, void> {
    let again: true | undefined;
    do {
      this.left--;
      again = this.moveWorld();
      yield again ? "worldAgain" : "world";
    } while (again && this.left > 0);
  }

  /** Sudden death has run its course without killing the hero: now it does, whatever would revive it. */
  private end(): void {
    while (!player.loseHp(player.hp));
    player.map.choir.killSoul(player, plot.asura);
  }
}
