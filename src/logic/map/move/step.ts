import type { Pos } from "../../core/pos";
import type { Result } from "../../core/result";
import type { Item } from "../../item/item";
import type { Soul } from "../../soul/soul";
import type { Tile } from "../../world/tile";
import type { Habitat } from "../habitat";

/** The special circumstances of a step, and data for its second pass if the hero mounts a beast. */
export interface MoveFlags {
  /** True for the hero's follow-up blow. In this step, the hero can't steal, feed a beast or use a portal. */
  berserk?: boolean;
  /**
   * If true, the hero doesn't steal from a square, buy goods or feed a beast. Set, for example, if the player has
   * chosen to attack, or if the hero is confused.
   */
  specialMove?: boolean;
  staggering?: boolean;
  fleeing?: boolean;
  tapData?: { overshoot?: unknown } | null;
  /** Set for the second pass of a step, in which the hero moves onto the square of the beast that it has mounted. */
  mounting?: 1;
  /** The steed that the hero rode before it mounted another one. */
  oldSteed?: Soul;
}

/** One step of one soul, with the working values that its stages share. */
export class Step {
  /** The attacker's position at the start of the step. */
  readonly pos: Pos;
  readonly startTile: Tile;

  /** Tile of the destination. It can be missing only in the first two stages. */
  destTile: Tile;
  /** The soul on the destination, if there is one. */
  defender?: Soul;
  /** True if the attacker is a beast that attacks only because the defender is weak or carries food. */
  opportunist = false;
  weapon?: Item;
  /** The soul that walks: the attacker, or its steed. */
  mover: Soul;
  /** The soul that strikes: the attacker, or its steed if the attacker fights as a rider. */
  damager: Soul;
  /** 0 if the mover can't enter the destination, 1 if it has to struggle first, 2 if it can enter at once. */
  traverse: Result = 0;
  /** True if the steed stays on the start square, for example because it can't enter the destination. */
  ditchSteed = false;
  accessible = false;

  /** The defender, if the attacker pushes it aside or swaps places with it. */
  bumpee?: Soul;
  /** The defender, if the attacker crushes it. */
  stompee?: Soul;
  rangedAttack = false;
  /** True if the attacker has a ranged attack but this defender can't be shot. */
  forcedMelee = false;
  /** Whether the hero's vow of peace protects the defender. */
  peaceful = false;

  // The next two fields hold values from before the step. `undo` restores them if the step is refused.
  private readonly canCharge: 0 | 1 | 2;
  tameChat = 0;

  constructor(
    readonly map: Habitat,
    readonly attacker: Soul,
    readonly posDest: Pos,
    readonly flags: MoveFlags,
  ) {
    this.pos = attacker.pos;
    this.startTile = map.getTile(attacker.pos) as Tile;
    this.destTile = map.getTile(posDest) as Tile;
    this.canCharge = attacker.canCharge;
    this.mover = attacker;
    this.damager = attacker;
  }

  /** Restores what a refused step may have changed, so that the game stays as it was. */
  undo(): void {
    this.attacker.canCharge = this.canCharge;
    if (this.defender) this.defender.tameChat = this.tameChat;
  }
}

/** One stage of a step. A result ends the step, and undefined passes it on to the next stage. */
export type Stage = (step: Step) => Result | undefined;
