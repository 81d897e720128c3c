import { creatures } from "../../data/creatures";
import { stuff } from "../../data/stuff";
import { gameTutorialData, type LessonName } from "../../data/texts/gameTutorialData";
import {
  type HintName,
  miniPointer_dir,
  miniPointer_log,
  miniTutorialData,
} from "../../data/texts/miniTutorialData";
import type { CutsceneOverride, CutsceneRow, PointerAnchor } from "../../data/texts/rows";
import { globals } from "../../globals";
import { map_cave } from "../core/constants";
import { cardinality } from "../core/directions";
import { keys, lovers } from "../core/helpers";
import { rowOf } from "../core/names";
import type { Pos } from "../core/pos";
import { arrayRandExternal } from "../core/random";
import type { BuiltKey } from "../core/texts";
import { aAnDo, aThing, ucfirst } from "../core/words";
import { Item } from "../item/item";
import { player, plot } from "../run";
import type { Soul } from "../soul/soul";
import type { CutsceneRecord } from "./cutscenes";
import { nextLesson } from "./lessons";
import type { Sighting } from "./views";
import { LogViews } from "./views";

/** A hint in a small box, with arrows that point at squares or at parts of the HUD. */
export interface MiniTutorial {
  content: string;
  position: string;
  pointerArray: PointerAnchor[];
  noFlash?: boolean;
  /** Type of the beast or item, if the hint introduces a new one. */
  name?: string;
  /** 1 if the hint introduces a new item. */
  itemPointer?: 1;
}

/** A text that a soul says. It is shown in the hint box. */
export interface SpeechBubble extends CutsceneRecord {
  position: string;
  content?: string;
  pointerArray?: PointerAnchor[] | null;
  title?: string;
}

export interface CachedMini {
  tutorial: HintName;
  pos?: Pos | null;
  pointer?: PointerAnchor | PointerAnchor[] | null;
  adjacentSoul?: Soul | null;
  outsideOnly?: boolean;
  minor?: boolean;
}

export interface CachedTutorial {
  name: LessonName | BuiltKey;
  override?: CutsceneOverride | null;
  minor?: boolean;
}

type Met = Record<string, { seen?: unknown } | undefined>;

/** The part of the stored profile that lists the types of beasts and items that the player has seen. */
export interface SeenProfile {
  medals?: { beasts?: Met; items?: Met };
}

type Maybe<T> = T | null | undefined;

/** Small hints, speeches and tutorial cutscenes. */
export abstract class LogHints extends LogViews {
  /** Whether minor hints must wait, because the last tutorial was shown less than three actions ago. */
  skipMinor(): boolean {
    return this.lastTutorialCount >= plot.actionCount - 2;
  }

  /** Whether a hint can be shown now. If so, marks it as shown. */
  checkMini(name: string, minor?: boolean): boolean {
    return !(minor && this.skipMinor()) && this.onetut(`mini_${name}`);
  }

  /** True if the hero isn't in danger, so that the player has time to read. */
  safePlace(): boolean {
    if (player.air || player.poison || player.overheating(-3)) return false;
    const near = player.map.getAdjacentSouls(player.pos);
    return !near.some((soul) => soul.stat("aggressive") && soul.canAttack(player));
  }

  /**
   * Returns a copy of a hint, with one more pointer if a target is given. Returns undefined if the hint is about a
   * soul that is no longer next to the hero.
   */
  setPointerPos(
    name: HintName | BuiltKey,
    pos?: Maybe<Pos>,
    pointer?: Maybe<PointerAnchor | PointerAnchor[]>,
    adjacentSoul?: Maybe<Soul>,
  ): MiniTutorial | undefined {
    const row = rowOf(miniTutorialData, name);
    if (!row) return undefined;
    const { content, position, noFlash, pointerArray = [] } = row;
    const hint: MiniTutorial = { content, position, noFlash, pointerArray: [...pointerArray] };
    if (pos) {
      hint.pointerArray.push(...towards(pos));
    } else if (pointer) {
      hint.pointerArray.push(...(Array.isArray(pointer) ? pointer : [pointer]));
    } else if (adjacentSoul) {
      if (adjacentSoul.dead() || !lovers(adjacentSoul, player)) return undefined;
      hint.pointerArray.push(...towards(adjacentSoul.pos));
    }
    return hint;
  }

  /** Stores a hint to show at the end of the turn. It replaces any hint that was stored before. */
  cacheMiniTutorial(
    name: HintName,
    pos?: Maybe<Pos>,
    pointer?: Maybe<PointerAnchor | PointerAnchor[]>,
    adjacentSoul?: Maybe<Soul>,
    outsideOnly?: boolean,
    minor?: boolean,
  ): void {
    if (this.silent || this.onetut(`mini_${name}`, true)) return;
    this.miniCache = { tutorial: name, pos, pointer, adjacentSoul, outsideOnly, minor };
  }

  cacheMiniTutorialMinor(
    name: HintName,
    pos?: Maybe<Pos>,
    pointer?: Maybe<PointerAnchor | PointerAnchor[]>,
    adjacentSoul?: Maybe<Soul>,
    outsideOnly?: boolean,
  ): void {
    this.cacheMiniTutorial(name, pos, pointer, adjacentSoul, outsideOnly, true);
  }

  cacheMiniTutorialSpeech(
    name: Maybe<string>,
    cut: CutsceneRow,
    override?: Maybe<CutsceneOverride>,
    pointerArray?: Maybe<PointerAnchor[]>,
  ): void {
    if (this.silent) return;
    const scene = this.convertCutscene(cut, override);
    this.speechMini = { ...scene, position: "speech", content: scene.text, pointerArray };
    if (name) this.speechMini.title = ucfirst(name);
  }

  miniTutorialsSpeech(wipe?: boolean): SpeechBubble | undefined {
    const speech = this.speechMini ?? undefined;
    if (!wipe) return speech;
    this.speechMini = null;
    return structuredClone(speech);
  }

  /** Stores pointers to show at the end of the turn if there is no hint. */
  cacheExtraPointers(pointers: PointerAnchor[]): void {
    if (!this.silent) this.extraPointers = pointers;
  }

  emptyExtraPointers(): PointerAnchor[] | undefined {
    const pointers = this.extraPointers ?? undefined;
    this.extraPointers = null;
    return structuredClone(pointers);
  }

  resetMiniTutorial(): void {
    this.tutorialTurn = false;
    this.miniCache = null;
    this.speechMini = null;
    this.extraPointers = null;
  }

  /** Returns the hint that tells beginners where their quest leads. */
  miniTutorialsGeneral(): MiniTutorial | undefined {
    if (globals.global_storymode || !plot.extraCutscenes() || !plot.getActiveQuest()) return undefined;
    if (plot.actionCount <= plot.lastQuestStartActionCount || player.map.isSafe()) return undefined;
    const name = plot.getGlobalCompass() ? "questOmni" : "quest";
    return this.checkMini(name) ? this.setPointerPos(name) : undefined;
  }

  miniTutorials(): MiniTutorial | undefined {
    return nextLesson(this);
  }

  /**
   * Introduces the first beast in view that the player has never seen before. If there is none, introduces the first
   * new item.
   */
  miniTutorialsSeen(
    items: Maybe<Sighting[0]>,
    beasts: Maybe<Record<string, Pos>>,
    profile: SeenProfile,
    seenCache: Record<string, unknown>,
  ): MiniTutorial | undefined {
    if (!items || !beasts) return undefined;
    const { beasts: metBeasts, items: metItems } = profile?.medals ?? {};
    const isNew = (type: string, met?: Met) => !met?.[type]?.seen && !seenCache?.[type];
    for (const type of Object.keys(beasts)) {
      if (!isNew(type, metBeasts) || !this.checkMini(`seeingBeasts_${type}`, true)) continue;
      return introduce(
        type,
        beasts[type],
        `${ucfirst(aAnDo(type))}? ${rowOf(creatures, type)?.textDesc ?? ""}`,
      );
    }
    for (const type of keys(items)) {
      if (!isNew(type, metItems) || Item.isNoPickupFor(type, player, true)) continue;
      if (!this.checkMini(`seeingItems_${type}`, true)) continue;
      const { display, textDesc } = stuff[type];
      const mark = arrayRandExternal(["?", "!", "."]);
      const content = `${ucfirst(aThing(display || type))}${mark} ${textDesc}`;
      return { ...introduce(type, items[type] as Pos, content), itemPointer: 1 };
    }
    return undefined;
  }

  /** Requests a tutorial cutscene. Does nothing unless `soul` is the hero. */
  tutorialCutscene(
    soul: Maybe<Soul>,
    name: LessonName | BuiltKey,
    override?: Maybe<CutsceneOverride>,
    minor?: boolean,
  ): void {
    if (!this.silent && soul?.isHero()) this.tutorialCutsceneCache = { name, override, minor };
  }

  triggerTutorials(): void {
    const asked = this.tutorialCutsceneCache;
    if (asked) this.tutorialCutsceneInternal(asked.name, asked.override, asked.minor);
    this.tutorialCutsceneCache = null;
    const threat = player.afraid();
    if (threat) this.tutorialCutsceneInternal("afraid", { bgChar: threat.getImage() });
    if (plot.questTime() && player.map.type === map_cave && this.safePlace()) {
      this.tutorialCutsceneInternal("questsWaiting", null, true);
    }
    const sinceQuest = plot.actionCount - plot.lastQuestEndActionCount;
    if (plot.successQuestCount >= plot.questsNeeded() && sinceQuest >= 3) {
      this.tutorialCutsceneInternal("questsDone", null, true);
    }
  }

  /** Shows a tutorial cutscene and marks it as shown. If it can't be shown now, it can still be shown later. */
  tutorialCutsceneInternal(
    name: LessonName | BuiltKey,
    override?: Maybe<CutsceneOverride>,
    minor?: boolean,
  ): true | undefined {
    const row = rowOf(gameTutorialData, name);
    if (player.dead() || player.win || !globals.global_tutorial || !row) return undefined;
    if ((minor && this.skipMinor()) || this.cutscene || !this.onetut(`tutorial_${name}`)) return undefined;
    this.setCutscene(row, override);
    this.lastTutorialCount = plot.actionCount;
    this.tutorialTurn = true;
    return true;
  }

  /** Explains that an item was lost because another one has landed on its square. */
  clobberTutorial(pos: Pos, _oldItem?: Item, _newItem?: Item): void {
    if (player?.pos && pos.distanceMoves(player.pos) <= 2) this.cacheMiniTutorialMinor("clobber", pos);
  }
}

/** Returns the pointer from the hero towards another square. There is none for the hero's own square. */
function towards(pos: Pos): PointerAnchor[] {
  const anchor = miniPointer_dir[cardinality(player.pos, pos) ?? ""];
  return anchor ? [anchor] : [];
}

/** Returns the pointer to a square that is at most two squares away from the hero. */
export function pointerAt(pos: Pos): PointerAnchor[] {
  const { x, y } = pos.diff(player.pos);
  const anchor = miniPointer_dir[miniPointer_log[x + 2]?.[y + 2]];
  return anchor ? [anchor] : [];
}

function introduce(name: string, pos: Pos, content: string): MiniTutorial {
  return { name, content, position: "seenBottom", pointerArray: pointerAt(pos), noFlash: true };
}
