import type { Container, FederatedPointerEvent } from "pixi.js";

/** How long a press must last to count as a request for help, in milliseconds. */
export const tutorial_hold = 600;

/** Makes objects react to taps, and shows a hand as the mouse cursor over them. */
export function clickable(...things: Container[]): void {
  for (const thing of things) Object.assign(thing, { eventMode: "static", cursor: "pointer" });
}

type Handler = (event: FederatedPointerEvent) => void;

/** Recognises long presses on a widget. If several fingers press at once, help opens only once. */
export class Hold {
  /**
   * Returns whether an animation is playing on the board, so that help has to wait. The stage replaces this function.
   */
  static busy = () => false;

  private timer: ReturnType<typeof setTimeout> | undefined;
  /** Whether a long press is waiting for an animation to end. Its release doesn't count as a tap. */
  private waiting = false;

  /**
   * Calls `pressed` for each press on an object, and `released` for each release over it. A release elsewhere only
   * ends the press.
   */
  watch(thing: Container, pressed: Handler, released: Handler): void {
    clickable(thing);
    thing.on("pointerdown", pressed);
    thing.on("pointerup", (event) => {
      if (this.waiting) this.cancel();
      else released(event);
    });
    thing.on("pointerupoutside", () => this.cancel());
  }

  press(held: () => void): void {
    clearTimeout(this.timer);
    this.timer = setTimeout(() => {
      this.waiting = Hold.busy();
      if (this.waiting) this.press(held);
      else held();
    }, tutorial_hold);
  }

  cancel(): void {
    clearTimeout(this.timer);
    this.timer = undefined;
    this.waiting = false;
  }
}
