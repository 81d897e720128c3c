import { post } from "../events";
import { clientAudio } from "../logic/core/sound";

/** How long each letter of a text takes to appear, in milliseconds. */
const TIME_PER_LETTER = 30;
/** How long a pressed key speeds up the text, in milliseconds. A finger speeds it up until it is lifted. */
const keyRush = 800;
const endless = 999999;
/** How long taps are ignored after a text has appeared all at once, in milliseconds. */
const rejectTime = 350;
/** How long a replay shows a complete text, in milliseconds. */
const autoTime = 1000;

/** Types of scenes that show their whole text immediately. */
const fastTypes = new Set<string | undefined>([
  "help",
  "tutorial",
  "compass",
  "status",
  "default",
  "fastQuest",
]);

/** The text of a scene, and how to show it. */
export interface SceneText {
  text: string;
  type?: string;
  /** Whether the scene belongs to a replay. If so, it ignores taps and closes by itself. */
  auto?: boolean;
}

/**
 * Shows a scene's text letter by letter, and decides which tap closes the scene. A press that speeds up the text
 * doesn't close it.
 */
export class Narration {
  active = false;
  /** Number of letters that are visible. */
  shown = 0;
  private telling: SceneText = { text: "" };
  /** Whether the text is complete, so that the next tap can close the scene. */
  private primeable = false;
  /** Whether the scene closes when the player lifts the finger or the key. */
  private prime = false;
  /**
   * True until the first release after a text that has appeared letter by letter. If that release ends a press that has
   * sped up the text, it doesn't close the scene.
   */
  private doubleLatch = false;
  private everPressed = false;
  private timeLeft = 0;
  private rushText = 0;
  private lastLetter = 0;
  private rejectTimer?: ReturnType<typeof setTimeout>;
  private closeTimer?: ReturnType<typeof setTimeout>;

  start(telling: SceneText): void {
    this.stop();
    this.telling = telling;
    this.active = true;
    this.prime = this.everPressed = false;
    this.rushText = telling.auto ? endless : 0;
    const whole = fastTypes.has(telling.type) || !telling.text;
    this.primeable = whole;
    this.doubleLatch = !whole;
    this.timeLeft = whole ? 0 : this.timeOriginal;
    this.shown = whole ? telling.text.length : 0;
    if (whole) {
      this.rejectTimer = setTimeout(() => {
        this.rejectTimer = undefined;
      }, rejectTime);
    }
  }

  private get timeOriginal(): number {
    return this.telling.text.length * TIME_PER_LETTER;
  }

  /** Whether there are more letters to show. */
  get typing(): boolean {
    return this.active && this.timeLeft > 0;
  }

  /** Shows the next letters. `passed` is the time since the last call, in milliseconds. */
  advance(passed: number): void {
    if (!this.active) return;
    if (this.timeLeft > 0) {
      this.type(passed);
    } else if (this.telling.auto) {
      this.closeTimer ??= setTimeout(() => {
        this.closeTimer = undefined;
        post("closeCutscene");
      }, autoTime);
    }
  }

  private type(passed: number): void {
    const { length } = this.telling.text;
    this.timeLeft -= this.rushText > 0 ? 11 * passed : passed;
    if (this.timeLeft > 0) {
      this.shown = Math.floor(length * (1 - this.timeLeft / this.timeOriginal));
      if (this.shown > this.lastLetter + 1) {
        this.lastLetter = this.shown;
        clientAudio.playSound("dialogue");
      }
    } else {
      this.shown = length;
      this.primeable = true;
      if (this.rushText <= 0) this.prime = true;
    }
    this.rushText -= passed;
  }

  /** Speeds up the text. `key` is true for a key press, and false for a press on the screen. */
  press(key: boolean): void {
    this.rushText = key ? keyRush : endless;
    this.everPressed = true;
  }

  release(): void {
    if (this.telling.auto) return;
    const told = this.active && this.timeLeft <= 0;
    if (told && this.everPressed && this.primeable && !this.rejectTimer) {
      if (this.doubleLatch) this.doubleLatch = false;
      else this.prime = true;
    }
    this.rushText = 0;
    if (told && this.prime) {
      this.clearTimers();
      post("closeCutscene");
    }
    this.lastLetter = 0;
  }

  stop(): void {
    this.active = false;
    this.clearTimers();
  }

  private clearTimers(): void {
    clearTimeout(this.rejectTimer);
    clearTimeout(this.closeTimer);
    this.rejectTimer = this.closeTimer = undefined;
  }
}
