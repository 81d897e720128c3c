import { Text } from "pixi.js";
import { outlined, panelRender } from "./kit";
import { layers, Screen } from "./screen";
import type { Screens } from "./screens";

/** The shortest time that a message stays open if the player is meant to read it, in milliseconds. */
const leastTime = 1000;

/** A message such as "Loading...", over the board or the whole window. */
export class Loading extends Screen {
  readonly layer = layers.wait;
  /**
   * Whether the message must still stay on the screen. `hide` then only sets `readyToHide`, and the timer closes the
   * message later.
   */
  private minShowTime = false;
  private readyToHide = false;

  constructor(screens: Screens) {
    const { MULTIPLIER, SCENE_WIDTH, WINDOW_WIDTH } = screens.dimensions;
    super(screens, MULTIPLIER, WINDOW_WIDTH, SCENE_WIDTH);
  }

  /**
   * If the text is "empty", the panel has no text. With `large` the panel covers the window. With `minShowTime` the
   * message stays open for at least a second.
   */
  initialize(text?: string, large?: boolean, minShowTime?: boolean): void {
    this.cover(text === "empty" ? "" : text || "Loading...", !!large);
    this.minShowTime = !!minShowTime;
    this.readyToHide = false;
    this.timers.after(leastTime, () => {
      this.minShowTime = false;
      if (this.readyToHide) this.hide();
    });
  }

  private cover(text: string, large: boolean): void {
    const { unit } = this;
    const { WIDTH_OFFSET, HEIGHT_OFFSET, HUD_HEIGHT, DIVIDER, TOTAL_WIDTH } = this.screens.dimensions;
    const { WINDOW_LEFT, WINDOW_TOP, WINDOW_WIDTH, WINDOW_HEIGHT } = this.screens.dimensions;
    const side = TOTAL_WIDTH * unit;
    const [width, height] = large ? [WINDOW_WIDTH, WINDOW_HEIGHT] : [side, side];
    const panel = panelRender(width, height, large ? 0.8 : 0.7);
    if (large) panel.position.set(WINDOW_LEFT, WINDOW_TOP);
    else panel.position.set(WIDTH_OFFSET * unit, (HEIGHT_OFFSET + HUD_HEIGHT + DIVIDER) * unit);
    const style = { ...outlined(this.template("big")), align: "center" as const };
    const words = new Text({ text, style, anchor: 0.5, x: panel.x + width / 2, y: panel.y + height / 2 });
    this.root.addChild(panel, words);
  }

  override hide(): void {
    if (this.minShowTime && this.isActive()) this.readyToHide = true;
    else super.hide();
  }
}
