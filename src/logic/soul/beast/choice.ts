import type { SoulName } from "../../../data/npcs";
import type { TerrainName } from "../../../data/terrain";
import { filter, refine } from "../../core/helpers";
import type { Pos } from "../../core/pos";
import { arrayRand } from "../../core/random";
import type { Result } from "../../core/result";
import type { Item } from "../../item/item";
import type { MoveFlags } from "../../map/move/step";
import type { Quest } from "../../quest/quest";
import { player } from "../../run";
import type { Surroundings } from "../../world/area";
import type { Tile } from "../../world/tile";
import type { Trap } from "../../world/trap";
import type { Beast } from "../beast";
import type { Soul } from "../soul";
import type { Escape } from "./record";

/**
 * A neighbouring square that the beast can step to. Most properties are computed only when they are read, because few
 * beasts need them. That is safe because the squares around a beast don't change while it decides.
 */
export class Option {
  constructor(
    private readonly beast: Beast,
    readonly pos: Pos,
    /**
     * 0 if the step is impossible, 1 if it needs several tries, 2 if it succeeds at once. Undefined if a staggering
     * beast hasn't checked this.
     */
    readonly traverse?: 0 | 1 | 2,
    private readonly tile?: Tile,
    /** The soul on the square, if the beast can see it. */
    private readonly soul?: Soul,
    /** Whether the step leads off the explored land or out of a building. */
    readonly out = false,
  ) {}

  get type(): TerrainName | undefined {
    return this.tile?.type;
  }

  get quest(): Quest | null | undefined {
    return this.tile?.quest;
  }

  get trap(): Trap | null | undefined {
    return this.tile?.trap;
  }

  /** Terrain types around the square. The beast's own square doesn't count. */
  get surroundings(): Surroundings {
    return this.beast.map.surroundings(this.pos, this.beast.pos);
  }

  get inert(): boolean {
    return !!this.soul?.stat("inert");
  }

  get noBump(): boolean {
    return !!this.soul && !this.beast.canBump(this.soul);
  }

  get hideInside(): boolean {
    return !!this.soul && this.beast.canHideInside(this.soul);
  }

  get soulPresent(): SoulName | undefined {
    return this.soul?.type;
  }
}

/**
 * Finds the squares that a beast can step to: all of them, at most a given number, or only those in wanted
 * directions.
 */
export type Explore = (
  choice: Decision,
  most?: number,
  wanted?: (dx: number, dy: number) => boolean,
) => Option[];

/** Facts about a beast and its surroundings during one action. All stages of its decision share them. */
export class Decision {
  /** The escape that the beast began earlier in this turn, if any. */
  readonly flee: Escape | null;
  readonly staggering: boolean;
  /** Whether the beast is afraid because it stands next to ground that kills it. */
  besideDeadlyGround = false;

  /** The nine tiles on and around the beast's square, row by row. Null for squares without a tile. */
  tiles: (Tile | null)[] = [];
  /** Squares of neighbours that the beast fears. */
  readonly fears: Pos[] = [];
  /** Neighbours that the beast wants to attack, except the hero. */
  readonly hates: Soul[] = [];
  /** Neighbouring tiles with an item that the beast wants. */
  readonly eats: Tile[] = [];
  /** Neighbours that the beast may attack instead of the hero. */
  readonly targetOverride: Soul[] = [];
  interestingNeighbour = 0;
  target?: Soul;

  private knownOptions?: Option[];
  private base?: boolean;
  private knownAggressive?: boolean;
  private friend?: boolean;
  private armed?: boolean;

  constructor(
    readonly beast: Beast,
    /** True every other turn for a slow beast. The beast may then notice the hero, but does little else. */
    readonly slow: boolean,
    /** The first item that the beast carries. */
    readonly carriedItem: Item | undefined,
    private readonly explore: Explore,
  ) {
    this.flee = beast.flee;
    this.staggering = beast.isStaggering();
  }

  /** The squares that the beast can step to. */
  get options(): Option[] {
    this.knownOptions ??= this.explore(this);
    return this.knownOptions;
  }

  set options(options: Option[]) {
    this.knownOptions = options;
  }

  /** Whether the beast can step anywhere. This is faster than computing all `options`. */
  get canStep(): boolean {
    return (this.knownOptions ?? this.explore(this, 1)).length > 0;
  }

  // Whether the beast attacks the hero on sight. This and the next values are computed only when they are read,
  // because most decisions don't need them.
  get baseAggression(): boolean {
    this.base ??= this.beast.aggression(player);
    return this.base;
  }

  get aggressive(): boolean {
    this.knownAggressive ??= this.baseAggression || !!this.beast.opportunist(player);
    return this.knownAggressive;
  }

  get tame(): boolean {
    this.friend ??= !!(this.beast.stat("tame") || this.beast.beggar(player));
    return this.friend;
  }

  get damagingAttack(): boolean {
    this.armed ??= this.beast.damagingAttack();
    return this.armed;
  }

  /** Computes all values that haven't been read yet. Call this before a change that would affect them. */
  computeAll(): void {
    this.knownOptions = this.options;
    this.friend = this.tame;
    this.knownAggressive = this.aggressive;
    this.armed = this.damagingAttack;
  }

  /** Removes the options that fail the test. */
  keep(test: (option: Option) => unknown): void {
    this.options = filter(this.options, test);
  }

  /** Keeps the options that are nearest to the goal, if possible without examining the squares farther away. */
  approach(goal: Pos): void {
    const { x, y } = this.beast.pos.diff(goal);
    const away = Math.max(Math.abs(x), Math.abs(y));
    // A goal on another map can have coordinates next to the beast's. Use `refine` for such a goal, because it doesn't
    // always treat a distance of 0 as the best, while the loop below does.
    if (this.knownOptions || away < 2) {
      this.options = refine(this.options, ({ pos }) => pos.distanceMoves(goal));
      return;
    }
    for (let reach = away - 1; reach <= away + 1 && !this.knownOptions?.length; reach++) {
      const wanted = (dx: number, dy: number) => Math.max(Math.abs(x + dx), Math.abs(y + dy)) === reach;
      this.knownOptions = this.explore(this, undefined, wanted);
    }
  }

  /** Removes the options that fail the test, unless all of them fail. */
  prefer(test: (option: Option) => unknown): void {
    this.options = filter(this.options, test, true);
  }

  go(pos: Pos, flags?: MoveFlags): Result {
    return this.beast.map.move(this.beast, pos, flags);
  }

  /** Moves the beast to a random one of the remaining options. */
  goAnywhere(reason: string, flags?: MoveFlags): Result {
    const option = arrayRand(this.options, false, reason);
    return this.go(option.pos, flags);
  }
}

/** A stage returns this to end the beast's action without a result. */
export const idle = null;

/**
 * One stage of a beast's decision. It returns undefined to continue with the next stage. Any other result ends the
 * decision.
 */
export type Stage = (choice: Decision) => Result | typeof idle | undefined;

/** Ends the beast's action without a move. */
export function stay({ beast }: Decision): typeof idle {
  beast.aiStationary();
  return idle;
}
