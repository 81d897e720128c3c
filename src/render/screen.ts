import type { PixiRender } from "./pixiRender";

/** Details of a tap on the map, in addition to the direction of the step. */
export interface Tap {
  /** Whether the tapped cell is more than one step away. An ambiguous tap has `ambiguous` instead. */
  overshoot?: boolean;
  /** The two possible steps, if the tap was between two directions. */
  ambiguous?: [{ x: number; y: number }, { x: number; y: number }];
  /** Whether this is a long press, which opens help about the cell. */
  hold?: boolean;
}

/**
 * Called for each tap or long press on the map. A tap gives a step, with offsets from -1 to 1. A long press gives the
 * cell's position relative to the hero, with offsets from -2 to 2.
 */
export type TapListener = (rowOffset: number, columnOffset: number, tap: Tap) => void;

export type Stub = "se" | "sw" | "ne" | "nw";

/**
 * Greatest distance from the hero at which fog is drawn, in cells. This is one cell more than the map shows at rest,
 * because that cell becomes visible while the map moves.
 */
export const fogReach = 3;

/** The recorded demos, by hero class. Without any demo, the hero's picture has no speech bubble. */
export type Demos = Record<string, unknown> | null | undefined;

export type MedalProgress = [held: number, possible: number];

/** The player's win streaks that the current game puts at risk. Streaks of length 0 are left out. */
export interface CurrentStreaks {
  heroPick?: string;
  difficultyPick?: number;
  streak?: number;
  hero?: number;
  difficulty?: number;
  heroDifficulty?: number;
  count?: number;
}

/** Up to four high score boards, each as the JSON text of its entries. */
export type HighScoreBoards = string[];

/** The results that the end screen shows. If there is a `failMsg`, only the first four fields are set. */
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

/**
 * Everything that the controller can call to show the game. Page events tell the controller what the player has done.
 */
export type GameScreen = Pick<PixiRender, keyof PixiRender>;
