import type { Container, FederatedPointerEvent } from "pixi.js";

/** How long a press lasts until it asks for help, in milliseconds. */
export const tutorial_hold = 600;

/** Whatever takes taps goes through here: a mouse shows its hand over it. */
export function clickable(...things: Container[]): void {
  for (const thing of things) Object.assign(thing, { eventMode: "static", cursor: "pointer" });
}

type Handler = (event: FederatedPointerEvent) => void;

/** The hold timer of a widget. Of several fingers only the latest can ask. */
export class Hold {
  /** Whether something plays on the board, where nobody hears questions meanwhile. The stage knows. */
  static busy = () => false;

  private timer: ReturnType<typeof setTimeout> | undefined;
  /** The finger has stayed, and couldn't ask yet: its release is no tap. */
  private waiting = false;

  /** Calls back for each press on the thing and each release over it. A release elsewhere only ends the hold. */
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
