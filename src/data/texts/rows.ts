/**
 * The content of a cutscene. All fields are optional. When the scene is shown, real pictures replace the values
 * "hero" and "local".
 */
export interface CutsceneRow {
  /**
   * Style of the dialogue: "default", "quest", "fastQuest", "shop", "tutorial", "tinsel", "help", "compass" or
   * "status".
   */
  type?: string;
  text?: string;
  /** Sprite for the background, or "local" for water, grass or a wall, depending on the hero's square. */
  terrain?: string;
  decoration?: string;
  fgChar?: string;
  fgState?: string;
  bgChar?: string;
  bgState?: string;
  thought1?: string;
  thought1State?: string;
  thought2?: string;
  thought2State?: string;
  /** Whether to draw an arrow between the two thoughts. */
  arrow?: boolean;
  /** Name of the soul that speaks. */
  speaker?: string;
  tutorialRank?: number;
}

/** Fields that one cutscene can copy from another: all except `speaker` and `tutorialRank`. */
export const sceneFields = [
  "type",
  "text",
  "terrain",
  "fgChar",
  "fgState",
  "bgChar",
  "bgState",
  "thought1",
  "thought1State",
  "thought2",
  "thought2State",
  "arrow",
  "decoration",
] as const satisfies readonly (keyof CutsceneRow)[];

/** Something that a person says, with the pictures of their thoughts. */
export interface SpeechRow extends CutsceneRow {
  text: string;
}

/** The introduction of a hero class. */
export interface ClassIntroRow extends CutsceneRow {
  text: string;
  /** Replaces `text` on the hero's page in the catalogue. */
  longtext?: string;
}

/** Fields that replace those of a cutscene. Empty values are ignored, so an override can't remove a field. */
export interface CutsceneOverride extends CutsceneRow {
  /** Whether to keep the background while the hero is blind. */
  seeTerrain?: boolean;
}

/** Position and direction of the arrow that points from a hint to part of the game screen. */
export interface PointerAnchor {
  /** Direction of the arrow: 0 down, 1 up, 2 left, 3 right. */
  orient: number;
  x: number;
  y: number;
}

/** A short hint that is shown in a box. */
export interface MiniTutorialRow {
  content: string;
  /** Position of the box: "topRight", "top", "health", "inventory", "bottom" or "center". */
  position: string;
  pointerArray?: PointerAnchor[];
  noFlash?: boolean;
  x?: number;
  y?: number;
  widthPercent?: number;
}
