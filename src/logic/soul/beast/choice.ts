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
import type { Flight } from "./record";

/**
 * A neighbouring square that the beast may step into. What few beasts ask for is looked up when asked: nothing
 * changes around a beast while it makes up its mind.
 */
export class Option {
  constructor(
    private readonly beast: Beast,
    readonly pos: Pos,
    /** 0 impassable, 1 a struggle, 2 passes. A staggering beast doesn't ask. */
    readonly traverse?: 0 | 1 | 2,
    private readonly tile?: Tile,
    /** The soul there, if the beast sees it. */
    private readonly soul?: Soul,
    /** It leaves the map. */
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

  /** The terrains that border it, but for the beast's own square. */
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

/** Finds the squares that a beast may step into: all, the first few, or only those that are wanted. */
export type Explore = (
  choice: Choice,
  most?: number,
  wanted?: (dx: number, dy: number) => boolean,
) => Option[];

/** What a beast makes of its surroundings in one action; the stages of its decision share it. */
export class Choice {
  /** A flight of the same turn that it is still on. */
  readonly flee: Flight | null;
  readonly staggering: boolean;
  /** Next to ground that kills it, for a beast that minds. */
  phobia = false;

  /** The nine tiles on and around its square, row by row; null where the land ends. */
  tiles: (Tile | null)[] = [];
  /** Where feared neighbours stand. */
  readonly fears: Pos[] = [];
  /** Neighbours to strike at. */
  readonly hates: Soul[] = [];
  /** Neighbouring tiles with something it wants. */
  readonly eats: Tile[] = [];
  /** Neighbours that it may go for in the hero's place. */
  readonly targetOverride: Soul[] = [];
  interestingNeighbour = 0;
  target?: Soul;

  private ways?: Option[];
  private base?: boolean;
  private prey?: boolean;
  private friend?: boolean;
  private armed?: boolean;

  constructor(
    readonly beast: Beast,
    /** The skipped half of a slow beast's turns: it notices the hero, and does little else. */
    readonly slow: boolean,
    /** The first thing it carries. */
    readonly gotStuff: Item | undefined,
    private readonly explore: Explore,
  ) {
    this.flee = beast.flee;
    this.staggering = beast.isStaggering();
  }

  /** Where it may step. */
  get options(): Option[] {
    this.ways ??= this.explore(this);
    return this.ways;
  }

  set options(options: Option[]) {
    this.ways = options;
  }

  /** Whether there is any option, for a beast that may not care which. */
  get free(): boolean {
    return (this.ways ?? this.explore(this, 1)).length > 0;
  }

  // How it stands to the hero. These and the options are found when asked for: most beasts never need to know.

  get baseAggression(): boolean {
    this.base ??= this.beast.aggression(player);
    return this.base;
  }

  get aggressive(): boolean {
    this.prey ??= this.baseAggression || !!this.beast.opportunist(player);
    return this.prey;
  }

  get tame(): boolean {
    this.friend ??= !!(this.beast.stat("tame") || this.beast.beggar(player));
    return this.friend;
  }

  get damagingAttack(): boolean {
    this.armed ??= this.beast.damagingAttack();
    return this.armed;
  }

  /** Finds out all the rest before something changes: the decision stays true to how it began. */
  settle(): void {
    this.ways = this.options;
    this.friend = this.tame;
    this.prey = this.aggressive;
    this.armed = this.damagingAttack;
  }

  /** Drops the options that fail. */
  keep(test: (option: Option) => unknown): void {
    this.options = filter(this.options, test);
  }

  /** Keeps the options that come nearest to the goal. Squares farther off than those needn't even be probed. */
  approach(goal: Pos): void {
    const { x, y } = this.beast.pos.diff(goal);
    const away = Math.max(Math.abs(x), Math.abs(y));
    // A goal on another map may lie next to the beast, and to `refine` a distance of 0 isn't the best.
    if (this.ways || away < 2) {
      this.options = refine(this.options, ({ pos }) => pos.distanceMoves(goal));
      return;
    }
    for (let reach = away - 1; reach <= away + 1 && !this.ways?.length; reach++) {
      const wanted = (dx: number, dy: number) => Math.max(Math.abs(x + dx), Math.abs(y + dy)) === reach;
      this.ways = this.explore(this, undefined, wanted);
    }
  }

  /** The same, unless all fail. */
  prefer(test: (option: Option) => unknown): void {
    this.options = filter(this.options, test, true);
  }

  go(pos: Pos, flags?: MoveFlags): Result {
    return this.beast.map.move(this.beast, pos, flags);
  }

  /** Takes one of the options that are left, by a draw. */
  goAnywhere(reason: string, flags?: MoveFlags): Result {
    const option = arrayRand(this.options, false, reason);
    return this.go(option.pos, flags);
  }
}

/** The beast has done what it does in this action, and there is nothing to report. */
export const idle = null;

/** One stage of a decision: an outcome ends it, nothing passes it on. */
export type Stage = (choice: Choice) => Result | typeof idle | undefined;

/** The beast stays where it is. */
export function stay({ beast }: Choice): typeof idle {
  beast.aiStationary();
  return idle;
}
