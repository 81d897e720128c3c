import { post } from "../events";
import { clientAudio } from "../logic/core/sound";

/** Milliseconds for one character. */
const TIME_PER_LETTER = 30;
/** How much longer a press of a key rushes the text, in milliseconds. A finger rushes it until it lifts. */
const keyRush = 800;
const endless = 999999;
/** Releases don't count for so long after a text that stood there at once. */
const rejectTime = 350;
/** How long a replay leaves a told text on the screen. */
const autoTime = 1000;

/** Scenes of these types show their whole text at once. */
const fastTypes = new Set<string | undefined>([
  "help",
  "tutorial",
  "compass",
  "status",
  "default",
  "fastQuest",
]);

/** A text being told. */
export interface Telling {
  text: string;
  type?: string;
  /** The scene belongs to a replay: nobody presses, and it closes by itself. */
  auto?: boolean;
}

/** Types a scene's text, and decides which release closes it: never that of the press which rushed it. */
export class Narration {
  active = false;
  /** Characters that show by now. */
  shown = 0;
  private telling: Telling = { text: "" };
  /** The whole text shows: a release may arm the close. */
  private primeable = false;
  /** The next release closes. */
  private prime = false;
  /** The release that follows a rushed text only opens this latch. */
  private doubleLatch = false;
  private everPressed = false;
  private timeLeft = 0;
  private rushText = 0;
  private lastLetter = 0;
  private rejectTimer?: ReturnType<typeof setTimeout>;
  private closeTimer?: ReturnType<typeof setTimeout>;

  start(telling: Telling): void {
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

  /** Whether there are more letters to come. */
  get typing(): boolean {
    return this.active && this.timeLeft > 0;
  }

  /** Goes on telling for so many milliseconds. */
  tell(passed: number): void {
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

  /** A key rushes for a moment, a finger for as long as it lies there. */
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
