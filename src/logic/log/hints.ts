import type { CutsceneOverride, CutsceneRow, PointerAnchor } from "../../data/texts/rows";
import type { Pos } from "../core/pos";
import { unbuilt } from "../core/result";
import type { Item } from "../item/item";
import type { Soul } from "../soul/soul";
import type { CutsceneRecord } from "./cutscenes";
import type { Log } from "./log";
import { LogViews } from "./views";

/** A hint in its small box, with pointers at squares or parts of the HUD. */
export interface MiniTutorial {
  content: string;
  position: string;
  pointerArray: PointerAnchor[];
  noFlash?: boolean;
  title?: string;
  /** Seen hints: the raw type name of the beast or item. */
  name?: string;
  /** Seen hints: 1 when the pointer marks an item. */
  itemPointer?: 1;
}

/** What a soul says, shown in the hint box. */
export interface SpeechBubble extends CutsceneRecord {
  position: string;
  content?: string;
  pointerArray?: PointerAnchor[] | null;
  title?: string;
}

export interface CachedMini {
  tutorial: string;
  pos?: Pos | null;
  pointer?: PointerAnchor | PointerAnchor[] | null;
  adjacentSoul?: Soul | null;
  outsideOnly?: boolean;
  minor?: boolean;
}

export interface CachedTutorial {
  name: string;
  override?: CutsceneOverride | null;
  minor?: boolean;
}

/** The part of the stored profile that tells which types the player has met before. */
export interface SeenProfile {
  [key: string]: unknown;
}

type Maybe<T> = T | null | undefined;

/** Mini tutorials and tutorial cutscenes: fed by the rules, read only by live play. */
export abstract class LogHints extends LogViews {
  skipMinor(this: Log): boolean {
    return unbuilt("Log.skipMinor");
  }

  checkMini(this: Log, name: string, minor?: boolean): boolean {
    return unbuilt("Log.checkMini");
  }

  safePlace(this: Log): boolean {
    return unbuilt("Log.safePlace");
  }

  setPointerPos(
    this: Log,
    name: string,
    pos?: Maybe<Pos>,
    pointer?: Maybe<PointerAnchor | PointerAnchor[]>,
    adjacentSoul?: Maybe<Soul>,
  ): MiniTutorial | undefined {
    return unbuilt("Log.setPointerPos");
  }

  cacheMiniTutorial(
    this: Log,
    name: string,
    pos?: Maybe<Pos>,
    pointer?: Maybe<PointerAnchor | PointerAnchor[]>,
    adjacentSoul?: Maybe<Soul>,
    outsideOnly?: boolean,
    minor?: boolean,
  ): void {
    unbuilt("Log.cacheMiniTutorial");
  }

  cacheMiniTutorialMinor(
    this: Log,
    name: string,
    pos?: Maybe<Pos>,
    pointer?: Maybe<PointerAnchor | PointerAnchor[]>,
    adjacentSoul?: Maybe<Soul>,
    outsideOnly?: boolean,
  ): void {
    unbuilt("Log.cacheMiniTutorialMinor");
  }

  cacheMiniTutorialSpeech(
    this: Log,
    name: Maybe<string>,
    cut: CutsceneRow,
    override?: Maybe<CutsceneOverride>,
    pointerArray?: Maybe<PointerAnchor[]>,
  ): void {
    unbuilt("Log.cacheMiniTutorialSpeech");
  }

  miniTutorialsSpeech(this: Log, wipe?: boolean): SpeechBubble | undefined {
    return unbuilt("Log.miniTutorialsSpeech");
  }

  cacheExtraPointers(this: Log, pointers: PointerAnchor[]): void {
    unbuilt("Log.cacheExtraPointers");
  }

  emptyExtraPointers(this: Log): PointerAnchor[] | undefined {
    return unbuilt("Log.emptyExtraPointers");
  }

  resetMiniTutorial(this: Log): void {
    unbuilt("Log.resetMiniTutorial");
  }

  miniTutorialsGeneral(this: Log): MiniTutorial | undefined {
    return unbuilt("Log.miniTutorialsGeneral");
  }

  miniTutorials(this: Log): MiniTutorial | undefined {
    return unbuilt("Log.miniTutorials");
  }

  miniTutorialsSeen(
    this: Log,
    items: Maybe<Record<string, Pos>>,
    beasts: Maybe<Record<string, Pos>>,
    profile: SeenProfile,
    seenCache: Record<string, unknown>,
  ): MiniTutorial | undefined {
    return unbuilt("Log.miniTutorialsSeen");
  }

  tutorialCutscene(
    this: Log,
    soul: Maybe<Soul>,
    name: string,
    override?: Maybe<CutsceneOverride>,
    minor?: boolean,
  ): void {
    unbuilt("Log.tutorialCutscene");
  }

  triggerTutorials(this: Log): void {
    unbuilt("Log.triggerTutorials");
  }

  tutorialCutsceneInternal(
    this: Log,
    name: string,
    override?: Maybe<CutsceneOverride>,
    minor?: boolean,
  ): true | undefined {
    return unbuilt("Log.tutorialCutsceneInternal");
  }

  /** An item on a square is lost because another lands there. */
  clobberTutorial(this: Log, pos: Pos, oldItem?: Item, newItem?: Item): void {
    unbuilt("Log.clobberTutorial");
  }
}
