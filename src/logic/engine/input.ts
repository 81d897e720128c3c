import { type Result, unbuilt } from "../core/result";
import type { MoveFlags } from "../map/move/step";
import type { ActionName, TapSlot } from "./codes";
import type { Engine } from "./engine";
import { EngineSpecial } from "./special";

/** The choice between attacking and feeding a creature: its image, the food's, and how fast it moves. */
export interface SpecialMove {
  target: string;
  feed: string;
  framerate?: number;
}

/** One input of the player, up to where the world's turns begin. */
export abstract class EngineInput extends EngineSpecial {
  /** The hero's move, attack, talk or self-tap, with its counters. */
  movePlayer(this: Engine, _xOffset: number, _yOffset: number, _flags?: MoveFlags): Result {
    return unbuilt("Engine.movePlayer");
  }

  movePlayerInternal(this: Engine, _xOffset: number, _yOffset: number, _flags?: MoveFlags): Result {
    return unbuilt("Engine.movePlayerInternal");
  }

  /** A tap on an inventory slot: pick up, drop, swap, or what the class makes of it. */
  tapItem(this: Engine, _category: TapSlot, _hold?: boolean): Result {
    return unbuilt("Engine.tapItem");
  }

  tapItemInternal(this: Engine, _category: TapSlot, _hold?: boolean): Result {
    return unbuilt("Engine.tapItemInternal");
  }

  /** An action by name. A name that doesn't exist does nothing. */
  action(this: Engine, _action: ActionName | undefined, _hold?: boolean): Result {
    return unbuilt("Engine.action");
  }

  actionInternal(this: Engine, _category: ActionName | undefined, _hold?: boolean): Result {
    return unbuilt("Engine.actionInternal");
  }

  /** The escape thread. */
  useThread(this: Engine, _hold?: boolean): Result {
    return unbuilt("Engine.useThread");
  }

  preAction(): void {
    unbuilt("Engine.preAction");
  }

  postAction(): void {
    unbuilt("Engine.postAction");
  }

  /** A follow-up blow that the last move left pending. */
  extraMove(this: Engine): 1 | 2 | undefined {
    return unbuilt("Engine.extraMove");
  }

  goBerserk(this: Engine): 1 | 2 | undefined {
    return unbuilt("Engine.goBerserk");
  }

  /** Whether a step can be meant in two ways. For the controller, which then asks the player. */
  getSpecialMove(_xOffset: number, _yOffset: number): SpecialMove | undefined {
    return unbuilt("Engine.getSpecialMove");
  }
}
