import type { PixiRender } from "./pixiRender";

/** What a tap on the map says besides its step. */
export interface Tap {
  /** The tap lay beyond the step, in its direction. */
  overshoot?: boolean;
  /** The tap lay between two directions: a step towards each. */
  ambiguous?: [{ x: number; y: number }, { x: number; y: number }];
  /** The finger stays: a question about the cell. */
  hold?: boolean;
}

/** A release gives a step, each offset -1 to 1; a hold gives the held cell, each -2 to 2. Row first. */
export type TapListener = (rowOffset: number, columnOffset: number, tap: Tap) => void;

export type Stub = "se" | "sw" | "ne" | "nw";

/** The fog reaches one cell beyond the window, which still shows while the map moves on. */
export const fogReach = 3;

/** Demos by hero class; without any the picture can't be tapped. */
export type Demos = Record<string, unknown> | null | undefined;

export type MedalProgress = [held: number, possible: number];

/** The streaks that the game at hand puts at stake; a streak of 0 is left out. */
export interface CurrentStreaks {
  heroPick?: string;
  difficultyPick?: number;
  streak?: number;
  hero?: number;
  difficulty?: number;
  heroDifficulty?: number;
  count?: number;
}

/** Up to four boards, each the JSON text of its entries. */
export type HighScoreBoards = string[];

/** What the end screen tells. A game that no server recorded has the first four fields only. */
export interface EndScreenState {
  failMsg: string | null;
  kills: Record<string, number>;
  tames: Record<string, number>;
  pickups: Record<string, number>;
  newHeroes?: Record<string, number> | null;
  newMedal?: { type: "beast" | "item"; thing: string; level: number } | null;
  /** All that the game has won: a hero may have risen by several at once. */
  medals?: number;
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

/** All that the controller can ask of the view. Answers come back as page events. */
export type GameScreen = Pick<PixiRender, keyof PixiRender>;
