import { CanvasTextMetrics, Container, Graphics, Sprite, Text, type TextStyle } from "pixi.js";
import { atlas } from "../assets";
import type { CutsceneRecord } from "../logic/log/cutscenes";
import type { AssetManager } from "./assetManager";
import {
  baseTilePixels,
  COMPASS_BORDER_WIDTH,
  DIVIDER,
  type Dimensions,
  HUD_HEIGHT,
  SCENE_WIDTH,
} from "./layout";
import {
  getMenuColours,
  getTextTemplate,
  getTraitsRender,
  pixelFont,
  render_staticMultiplier,
} from "./menu/kit";
import { Narration } from "./narration";
import { groundTop, listenerCorner, speakerCorner, textTop } from "./portrait";
import { far, shade } from "./shade";
import { everywhere } from "./surface";

/** Size of one pixel of the background, in game units. The background is a tile that fills the whole picture. */
const sceneUnit = SCENE_WIDTH / baseTilePixels;
const borderWidth = 4;
/** Top of the text box, measured from the top of the picture. */
const canvasY = textTop * sceneUnit;
const bgOffset = groundTop * sceneUnit;
const textX = borderWidth + 2;
const textY = canvasY + borderWidth + 2 - render_staticMultiplier;

/**
 * Colours of the text box for each type of scene: the fill, then the text and border. Other types have the colours of
 * the menus.
 */
export const colourScheme: Record<string, [fill: number, text: number]> = {
  default: [0xd9a066, 0x663931],
  quest: [0xffffff, 0xac3232],
  fastQuest: [0xffffff, 0xac3232],
  shop: [0x5fcde4, 0x306082],
  help: [0x99e550, 0x4b692f],
  compass: [0x99e550, 0x4b692f],
  status: [0x99e550, 0x4b692f],
};

function getColours(type = ""): [fill: number, text: number] {
  const [font, background] = getMenuColours();
  return colourScheme[type] ?? [background, font];
}

/** Breaks a text into lines before it is typed, so that no word jumps to the next line while it appears. */
export function breakLines(text: string, style: TextStyle): string {
  return CanvasTextMetrics.measureText(text, style).lines.join("\n");
}

/** A thought bubble: its left edge, its background, and the picture of what the speaker thinks of. */
type Thought = ReturnType<typeof thoughtAt>;
const thoughtAt = (x: number) => ({ x, backing: new Sprite(), picture: new Sprite() });

/**
 * Returns the size of the picture in a thought bubble, and its distance from the bubble's edge. Small objects are
 * drawn as large as a tile, and creatures a little smaller.
 */
function thoughtBox(width: number): { side: number; inset: number } {
  if (width <= 16) return { side: 5 * width, inset: 0 };
  return { side: 2.5 * width, inset: width <= 24 ? sceneUnit : 0 };
}

/** The panel that shows a cutscene, with portraits, thought bubbles and a text. */
export class Cutscene {
  private readonly narration = new Narration();
  private text = "";

  private readonly cutsceneClicks = new Container({
    eventMode: "static",
    hitArea: everywhere,
    visible: false,
  });
  private readonly backdrop: Graphics;
  private readonly panel = new Container({ visible: false });
  private readonly cutsceneBacking = new Sprite();
  private readonly cutsceneDecoration = new Sprite();
  private readonly cutsceneBG = new Sprite();
  private readonly cutsceneFG = new Sprite();
  private readonly thought1 = thoughtAt(10);
  private readonly thought2 = thoughtAt(100);
  private readonly thoughtArrow = new Sprite();
  private readonly cutsceneCanvas = new Graphics();
  private readonly cutsceneText: Text;
  private cutsceneTraits = new Container();

  constructor(
    readonly assetManager: AssetManager,
    readonly dimensions: Dimensions,
  ) {
    const { MULTIPLIER } = dimensions;
    this.backdrop = shade(0.65);
    this.backdrop.visible = false;
    this.cutsceneText = new Text({
      x: textX * MULTIPLIER,
      y: textY * MULTIPLIER,
      style: {
        fontFamily: pixelFont,
        fontSize: 16 * MULTIPLIER,
        lineHeight: 19 * MULTIPLIER,
        wordWrap: true,
        wordWrapWidth: (SCENE_WIDTH - 2 * textX) * MULTIPLIER,
      },
    });
  }

  /** Adds three layers to the scene: an invisible one that catches clicks, the dark backdrop and the panel. */
  initialize(scene: Container): void {
    const { panel, cutsceneClicks } = this;
    const { MULTIPLIER, WIDTH_OFFSET, HEIGHT_OFFSET } = this.dimensions;
    cutsceneClicks.on("pointerdown", () => this.narration.press(false));
    cutsceneClicks.on("pointerup", () => this.narration.release());

    this.thoughtArrow.texture = this.assetManager.getTexture("arrow");
    const square = new Graphics().rect(0, 0, SCENE_WIDTH, SCENE_WIDTH).fill(0xffffff);
    const portraits = new Container({ children: [square, this.cutsceneBG, this.cutsceneFG] });
    portraits.mask = square;
    const picture = new Container({
      scale: MULTIPLIER,
      children: [
        this.cutsceneBacking,
        this.cutsceneDecoration,
        portraits,
        this.thought1.backing,
        this.thought1.picture,
        this.thought2.backing,
        this.thought2.picture,
        this.thoughtArrow,
        this.cutsceneCanvas,
      ],
    });
    // Cut off the upper edge of the background, which begins above the panel.
    const band = new Graphics().rect(-far, 0, 2 * far, SCENE_WIDTH * MULTIPLIER).fill(0xffffff);
    panel.mask = band;
    panel.addChild(band, picture, this.cutsceneText, this.cutsceneTraits);
    panel.position.set(
      (WIDTH_OFFSET + COMPASS_BORDER_WIDTH) * MULTIPLIER,
      (HEIGHT_OFFSET + HUD_HEIGHT + DIVIDER + COMPASS_BORDER_WIDTH) * MULTIPLIER,
    );
    scene.addChild(cutsceneClicks, this.backdrop, panel);
  }

  /** Prepares a cutscene. `show` then makes the panel visible. */
  activateCutscene(state: CutsceneRecord, dim: boolean): void {
    const { type, auto, terrain, decoration, fgChar, bgChar } = state;
    this.backdrop.visible = dim;
    this.drawBox(type);

    this.draw(
      this.cutsceneBacking,
      terrain || "dark",
      terrain && state.terrainState,
      SCENE_WIDTH,
      0,
      bgOffset,
    );
    this.draw(this.cutsceneDecoration, decoration, null, null, 0, bgOffset);
    this.drawPortrait(this.cutsceneFG, fgChar, state.fgState, listenerCorner);
    this.drawPortrait(this.cutsceneBG, bgChar, state.bgState, speakerCorner(bgChar ?? ""));
    this.drawThought(this.thought1, state.thought1, state.thought1State);
    this.drawThought(this.thought2, state.thought2, state.thought2State);
    this.draw(this.thoughtArrow, state.arrow && "arrow", null, 80, 50, 75);

    this.text = breakLines(state.text ?? "", this.cutsceneText.style);
    this.cutsceneText.text = this.text;
    this.drawTraits(state);
    this.narration.start({ text: this.text, type, auto });
    this.showText();
  }

  private drawBox(type?: string): void {
    const [fill, text] = getColours(type);
    const height = SCENE_WIDTH - canvasY;
    this.cutsceneCanvas
      .clear()
      .rect(0, canvasY, SCENE_WIDTH, height)
      .fill(text)
      .rect(borderWidth, canvasY + borderWidth, SCENE_WIDTH - 2 * borderWidth, height - 2 * borderWidth)
      .fill(fill);
    this.cutsceneText.style.fill = text;
  }

  /** Draws a picture. Without `side`, its pixels are as large as those of the background. */
  private draw(
    sprite: Sprite,
    asset: string | null | undefined | false,
    state: string | null | undefined,
    side: number | null,
    x: number,
    y: number,
  ): void {
    sprite.visible = !!asset;
    if (!asset) return;
    sprite.texture = this.assetManager.getTexture(asset, state);
    sprite.setSize(side ?? widthOf(asset) * sceneUnit);
    sprite.position.set(x, y);
  }

  private drawPortrait(
    sprite: Sprite,
    asset: string | undefined,
    state: string | undefined,
    [x, y]: [number, number],
  ): void {
    // The usual picture of a building includes a square of grass, which would cover the ground of the scene.
    const cutout = `${asset}_decoration`;
    const picture = !state && cutout in atlas ? cutout : asset;
    this.draw(sprite, picture, state, null, x * sceneUnit, y * sceneUnit);
  }

  private drawThought({ x, backing, picture }: Thought, asset?: string, state?: string): void {
    const width = widthOf(asset);
    const { side, inset } = thoughtBox(width);
    this.draw(picture, asset, state, side, x + inset, sceneUnit + inset);
    let circle = "dialogue_circle";
    if (asset?.endsWith("_slot")) circle = "dialogue_circle_black";
    else if (width >= baseTilePixels) circle = "dialogue_square2";
    this.draw(backing, asset && circle, null, 2.5 * widthOf(circle), x - 2.5, 7.5);
  }

  /** Draws the creature's or item's traits as small labels, in the middle of the space below the text. */
  private drawTraits({ type, traits, traitDesc }: CutsceneRecord): void {
    const { MULTIPLIER } = this.dimensions;
    this.cutsceneTraits.destroy({ children: true });
    this.cutsceneTraits = new Container();
    this.panel.addChild(this.cutsceneTraits);
    if (!traits?.length) return;
    const [fill, text] = getColours(type);
    const chips = getTraitsRender(
      0,
      0,
      { ...getTextTemplate(MULTIPLIER), fill, wordWrap: false },
      traits,
      traitDesc,
      (SCENE_WIDTH - 2 * borderWidth - 8) * MULTIPLIER,
      22 * MULTIPLIER,
      8 * MULTIPLIER,
      MULTIPLIER,
      text,
      true,
    );
    this.cutsceneTraits.addChild(chips);
    const below = textY * MULTIPLIER + this.cutsceneText.height;
    this.cutsceneTraits.position.set(
      (textX + 4) * MULTIPLIER,
      below + (SCENE_WIDTH * MULTIPLIER - below - chips.height) / 2,
    );
  }

  private showText(): void {
    this.cutsceneText.text = this.text.slice(0, this.narration.shown);
  }

  show(): void {
    this.panel.visible = this.cutsceneClicks.visible = true;
  }

  /** Continues to type the text. `delta` is the time since the last frame, in seconds. */
  animateScenes(delta: number): void {
    this.narration.advance(1000 * delta);
    this.showText();
  }

  isActive(): boolean {
    return this.narration.active;
  }

  isTyping(): boolean {
    return this.narration.typing;
  }

  closeCutscene(): void {
    if (!this.isActive()) return;
    this.narration.stop();
    this.panel.visible = this.cutsceneClicks.visible = this.backdrop.visible = false;
  }

  userSignalPress(): void {
    this.narration.press(true);
  }

  userSignalRelease(): void {
    this.narration.release();
  }

  destroy(): void {
    this.narration.stop();
    for (const part of [this.panel, this.backdrop, this.cutsceneClicks]) part.destroy({ children: true });
  }
}

/** Returns the width of a sprite, in pixels of its sheet. */
function widthOf(asset?: string): number {
  return atlas[asset ?? ""]?.imageWidth ?? 16;
}
