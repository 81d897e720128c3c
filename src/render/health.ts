import { Container, Sprite } from "pixi.js";
import { hudTutorialData } from "../data/texts/hudTutorialData";
import { helpHelpPopup } from "../data/texts/popups";
import type { CutsceneRow } from "../data/texts/rows";
import { askHelp, post } from "../events";
import type { AssetManager } from "./assetManager";
import { type HealthIcon, type HealthRecord, healthRow, maxHearts } from "./healthRow";
import { Hold } from "./hold";
import type { Dimensions } from "./layout";

/** Milliseconds between two states of the blinking hearts. */
const flashTick = 200;

/** The row of icons above the map, with the hero's hearts, strengths and ailments. */
export class PixiHealth {
  readonly healthBar = new Container();
  readonly heartHalves: Sprite[] = [];
  /** The icons in the row. Each is shown by the sprite in `heartHalves` with the same index. */
  private icons: HealthIcon[] = [];
  private flashTimer?: ReturnType<typeof setInterval>;
  private readonly holdEvent = new Hold();

  constructor(
    readonly assetManager: AssetManager,
    readonly dimensions: Dimensions,
  ) {}

  initialize(scene: Container): void {
    const { WIDTH_OFFSET, HEIGHT_OFFSET, COMPASS_BORDER_WIDTH, UX_WIDTH } = this.dimensions;
    this.healthBar.position.set(WIDTH_OFFSET + COMPASS_BORDER_WIDTH, HEIGHT_OFFSET + UX_WIDTH);
    for (let k = 0; k < maxHearts; k++) {
      const sprite = new Sprite({ visible: false });
      this.holdEvent.watch(
        sprite,
        () => this.onTapThing(k),
        () => this.onReleaseThing(k),
      );
      this.heartHalves.push(sprite);
    }
    this.healthBar.addChild(...this.heartHalves);
    scene.addChild(this.healthBar);
  }

  /** Shows the values of a health record. Without a record the row is empty. */
  setHealth(healthUpdate?: HealthRecord | null): void {
    this.icons = healthRow(healthUpdate ?? {});
    this.heartHalves.forEach((sprite, k) => {
      const icon = this.icons[k];
      sprite.visible = !!icon;
      if (!icon) return;
      sprite.texture = this.assetManager.getTexture(icon.image, icon.state);
      sprite.setSize(icon.width, this.dimensions.HUD_HEIGHT);
      sprite.x = icon.x;
    });
  }

  /** Makes all hearts that aren't full blink twice. */
  flashHearts(): void {
    this.stopFlash();
    let flashCount = 0;
    this.flashTimer = setInterval(() => {
      this.showFlashing(flashCount % 2 === 1);
      if (flashCount >= 3) this.stopFlash();
      flashCount++;
    }, flashTick);
  }

  stopFlash(): void {
    clearInterval(this.flashTimer);
    this.showFlashing(true);
  }

  private showFlashing(visible: boolean): void {
    this.icons.forEach(({ flash }, k) => {
      if (flash) this.heartHalves[k].visible = visible;
    });
  }

  onTapThing(icon: number): void {
    const ask = this.question(icon);
    this.holdEvent.press(ask);
  }

  onReleaseThing(icon: number): void {
    this.holdEvent.cancel();
    this.question(icon)();
  }

  /**
   * Returns a function that opens the help text of an icon. It opens the current text, even if the icon changes
   * before the call.
   */
  private question(icon: number): () => void {
    const desc = this.icons[icon]?.desc;
    const cutscene = this.getCutscene(icon);
    return desc === "helphelp"
      ? () => post("showPopup", { ...helpHelpPopup })
      : () => askHelp({ desc, cutscene });
  }

  /** Returns the help text of an icon. If there is a text for exactly this picture, it has priority. */
  getCutscene(icon: number): CutsceneRow | undefined {
    const { desc, image } = this.icons[icon] ?? {};
    return hudTutorialData[`${desc}_${image}`] ?? hudTutorialData[`${desc}`];
  }

  destroy(): void {
    this.stopFlash();
    this.holdEvent.cancel();
    this.healthBar.destroy({ children: true });
  }
}
