import type { Container, FederatedPointerEvent } from "pixi.js";

/** How long a press lasts until it asks for help, in milliseconds. */
export const tutorial_hold = 600;

/** Whatever takes taps goes through here: a mouse shows its hand over it. */
export function clickable(...things: Container[]): void {
  for (const thing of things) Object.assign(thing, { eventMode: "static", cursor: "pointer" });
}

type Handler = (event: FederatedPointerEvent) => void;

/** The hold timer of a widget. It remembers the latest press only, so a second finger doesn't end the first one's. */
export class Hold {
  private timer: ReturnType<typeof setTimeout> | undefined;

  /** Calls back for each press on the thing and each release over it. A release elsewhere only ends the hold. */
  watch(thing: Container, pressed: Handler, released: Handler): void {
    clickable(thing);
    thing.on("pointerdown", pressed);
    thing.on("pointerup", released);
    thing.on("pointerupoutside", () => this.cancel());
  }

  press(held: () => void): void {
    this.timer = setTimeout(held, tutorial_hold);
  }

  cancel(): void {
    clearTimeout(this.timer);
    this.timer = undefined;
  }
}
