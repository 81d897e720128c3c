/** What a cutscene shows; every field may be left out. "hero" and "local" are filled in when it is asked for. */
export interface CutsceneRow {
  /** Dialogue style: "default", "quest", "fastQuest", "shop", "tutorial", "tinsel", "help", "compass", "status". */
  type?: string;
  text?: string;
  /** Backdrop sprite, or "local" for the hero's own square. */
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
  /** Draws the arrow between the two thoughts. */
  arrow?: boolean;
  /** Name of the soul that speaks. */
  speaker?: string;
  tutorialRank?: number;
}

/** What a scene can take over from another: all but who speaks, and its rank. */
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

/** A line that somebody says, with its thoughts. */
export interface SpeechRow extends CutsceneRow {
  text: string;
}

/** The introduction of a hero class. */
export interface ClassIntroRow extends CutsceneRow {
  text: string;
  /** Takes the text's place on the catalogue page. */
  longtext?: string;
}

/** Fields that win over a row's. A false value never wins, so a row's field cannot be blanked. */
export interface CutsceneOverride extends CutsceneRow {
  /** Keeps the backdrop while the hero is blind. */
  seeTerrain?: boolean;
}

/** Where a hint's pointer stands in the game frame, and which way it points. */
export interface PointerAnchor {
  /** 0 down, 1 up, 2 left, 3 right */
  orient: number;
  x: number;
  y: number;
}

/** A hint in its box. */
export interface MiniTutorialRow {
  content: string;
  /** Where the box stands: "topRight", "top", "health", "inventory", "bottom" or "center". */
  position: string;
  pointerArray?: PointerAnchor[];
  noFlash?: boolean;
  x?: number;
  y?: number;
  widthPercent?: number;
}
