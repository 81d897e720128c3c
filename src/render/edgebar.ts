import { Container, TilingSprite } from "pixi.js";
import { note } from "../logic/core/console";
import type { AssetManager } from "./assetManager";
import { type Dimensions, TOTAL_HEIGHT, TOTAL_WIDTH } from "./layout";
import { Pausable } from "./pause";

const EDGEBAR_PATTERN_LENGTH = 64;
const EDGEBAR_PATTERN_SCALE = 2;
const EDGEBAR_CLOUD_STATE_INTERVAL = 100;
/** The lowest margin, in game units, that gets bands. */
const lowestMargin = 30;
/** After this way, in game units, the pattern looks as it did. */
const patternWidth = EDGEBAR_PATTERN_LENGTH * EDGEBAR_PATTERN_SCALE;

/** Two drifting bands in the margins above and below the game frame. */
export class Edgebar extends Pausable {
  readonly bands = new Container({ eventMode: "none", visible: false });
  readonly active: boolean;
  private cloudTimer?: ReturnType<typeof setInterval>;

  constructor(
    readonly assetManager: AssetManager,
    readonly dimensions: Dimensions,
    readonly scene: Container,
  ) {
    super();
    const { HEIGHT_OFFSET } = dimensions;
    this.active = HEIGHT_OFFSET >= lowestMargin;
    scene.addChild(this.bands);
    if (!this.active) return;
    this.bands.addChild(
      this.makeBand("bg_light_fadedown", HEIGHT_OFFSET - patternWidth, 0),
      this.makeBand("bg_light_fadeup", HEIGHT_OFFSET + TOTAL_HEIGHT, -2),
    );
  }

  /** Half as wide again as the frame, so that it can drift. */
  private makeBand(asset: string, top: number, shift: number): TilingSprite {
    const { MULTIPLIER } = this.dimensions;
    return new TilingSprite({
      texture: this.assetManager.getTexture(asset),
      y: top * MULTIPLIER,
      width: TOTAL_WIDTH * MULTIPLIER * 1.5,
      height: patternWidth * MULTIPLIER,
      tileScale: { x: EDGEBAR_PATTERN_SCALE * MULTIPLIER, y: EDGEBAR_PATTERN_SCALE * MULTIPLIER },
      tilePosition: { x: 0, y: shift },
    });
  }

  startTimers(): void {
    note("edge band timer starts", Date.now());
    this.clearTimers();
    this.cloudTimer = setInterval(() => this.drift(), EDGEBAR_CLOUD_STATE_INTERVAL);
  }

  private drift(): void {
    if (this.pause) return;
    const { MULTIPLIER } = this.dimensions;
    const x = this.bands.children[0].x - MULTIPLIER;
    for (const band of this.bands.children) band.x = x <= -patternWidth * MULTIPLIER ? 0 : x;
  }

  clearTimers(): void {
    clearInterval(this.cloudTimer);
  }

  show(): void {
    this.bands.visible = true;
    this.pause = 0;
    if (this.active) this.startTimers();
  }

  hide(): void {
    this.bands.visible = false;
    this.pause++;
    this.clearTimers();
  }

  destroy(): void {
    this.clearTimers();
    this.bands.destroy({ children: true });
  }
}
