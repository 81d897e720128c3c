import type { Pos } from "../../core/pos";
import type { Result } from "../../core/result";
import type { Item } from "../../item/item";
import type { Soul } from "../../soul/soul";
import type { Tile } from "../../world/tile";
import type { Habitat } from "../habitat";

/** How a step came about, and what its second pass needs to know. */
export interface MoveFlags {
  /** The hero's berserk reaction: with the second weapon, without theft, feeding or portals. */
  berserk?: boolean;
  /** A special-direction, confused or automatic move. */
  specialMove?: boolean;
  staggering?: boolean;
  fleeing?: boolean;
  tapData?: { overshoot?: unknown } | null;
  /** Set for the second pass of a step that mounts a beast. */
  mounting?: 1;
  /** The steed that the hero rode before it mounted another. */
  oldSteed?: Soul;
}

/** One step of one soul, with the working values that its stages share. */
export class Step {
  /** Where the attacker stands when the step starts. */
  readonly pos: Pos;
  readonly startTile: Tile;

  /** Missing only for the first two stages. */
  destTile: Tile;
  /** The soul on the destination. */
  defender?: Soul;
  /** A beast that sees its chance against a defender that it would else leave alone. */
  opportunist = false;
  weapon?: Item;
  /** Whose feet count: the attacker, or its steed. */
  mover: Soul;
  /** Whose blows count: the attacker, or the steed of a rider. */
  damager: Soul;
  /** 0 impassable, 1 struggle, 2 pass. */
  traverse: Result = 0;
  /** The steed can't follow, and stays on the start square. */
  ditchSteed = false;
  accessible = false;

  /** The defender, when the step pushes it aside or trades places with it. */
  bumpee?: Soul;
  /** The defender, when the step crushes it. */
  stompee?: Soul;
  rangedAttack = false;
  /** A shooter whose target can't be shot. */
  forcedMelee = false;
  /** The hero's vow of peace forbids harming the defender. */
  peaceful = false;

  // What a refusal puts back.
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

  /** A refused step leaves no trace: not of the charge at a door that held, nor of a word without an answer. */
  undo(): void {
    this.attacker.canCharge = this.canCharge;
    if (this.defender) this.defender.tameChat = this.tameChat;
  }
}

/** One stage of a step: a result ends the step, nothing passes it on. */
export type Stage = (step: Step) => Result | undefined;
