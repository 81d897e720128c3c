import { Container, Graphics, Sprite, Text } from "pixi.js";
import { askHelp, post } from "../events";
import { globals } from "../globals";
import { colour_white } from "../logic/core/constants";
import type { AssetManager } from "./assetManager";
import { Hold } from "./hold";
import {
  DIVIDER,
  type Dimensions,
  HUD_HEIGHT,
  INVENTORY_HEIGHT,
  METER_HEIGHT,
  METER_WIDTH,
  TOTAL_WIDTH,
} from "./layout";
import { pixelFont } from "./menu/kit";

const levelMeterIndent = 8;
const meterTop = HUD_HEIGHT + DIVIDER + TOTAL_WIDTH + DIVIDER + INVENTORY_HEIGHT + DIVIDER;
/** Visible length of the bar at the start of a level, when it only fills the space behind the number. */
const BASE_METER_LENGTH = 64;
/** By how much the visible part of the bar grows from the start to the end of a level. */
const EXPOSED_METER_LENGTH = 188;
const topLevel = 10;

/** Centre of the round plate that shows the level's number. */
const numberPlace = { x: 38, y: meterTop + 27 };

/** Colour of the bar for each level. */
const meterColours = [
  "red",
  "sky_blue",
  "green",
  "cyan",
  "purple",
  "orange",
  "gray",
  "pink",
  "dark_blue",
  "red",
];

/** The hero's level, the bar with its experience, and the button that opens the world map. */
export class PixiLevelMeter {
  private readonly meterScene = new Container({ visible: false });
  private readonly meter = new Sprite();
  private readonly meterMask = new Graphics();
  private readonly levelText: Text;
  private readonly holdEvent = new Hold();

  constructor(
    readonly assetManager: AssetManager,
    readonly dimensions: Dimensions,
  ) {
    this.levelText = new Text({
      text: "0",
      style: { fontFamily: pixelFont, fontWeight: "bold", fontSize: 36, fill: colour_white },
    });
    this.fit();
  }

  /**
   * Draws the number at the resolution of the canvas. Pixi can't know it, because the number's container is scaled.
   */
  fit(): void {
    this.levelText.resolution = this.dimensions.MULTIPLIER * this.dimensions.RESOLUTION;
  }

  initialize(scene: Container): void {
    const { assetManager, meterScene, meter, meterMask, levelText } = this;
    const { WIDTH_OFFSET, HEIGHT_OFFSET } = this.dimensions;
    meterScene.position.set(WIDTH_OFFSET, HEIGHT_OFFSET - 1);
    const meterBase = new Sprite(assetManager.getTexture("levelmeter_base"));
    meter.texture = assetManager.getTexture("levelmeter");
    for (const bar of [meterBase, meter]) {
      bar.position.set(levelMeterIndent, meterTop);
      bar.setSize(METER_WIDTH, METER_HEIGHT);
    }
    meter.mask = meterMask;
    levelText.anchor.set(0.5);
    levelText.position.copyFrom(numberPlace);
    const globe = new Sprite(assetManager.getTexture("world_button"));
    globe.position.set(levelMeterIndent + METER_WIDTH - 52, meterTop + 5);
    globe.setSize(54);
    this.watch(meterBase, "levelmeter");
    this.watch(globe, "globe");
    meterScene.addChild(meterBase, meter, meterMask, levelText, globe);
    scene.addChild(meterScene);
  }

  private watch(sprite: Sprite, thing: "levelmeter" | "globe"): void {
    this.holdEvent.watch(
      sprite,
      () => this.onTapThing(thing),
      () => this.onReleaseThing(thing),
    );
  }

  /**
   * `completion` says how much of the current level the hero has completed, from 0 to 1. If both arguments are 0, the
   * meter is hidden.
   */
  updateLevelMeter(completion = 0, level = 0): void {
    this.meterScene.visible = !!(completion || level);
    if (!this.meterScene.visible) return;
    this.meter.texture = this.assetManager.getTexture("levelmeter", meterColours[level - 1]);
    // The difficulty limits the level, but not the experience. So `completion` can be greater than 1.
    const full = level === topLevel ? 1 : Math.min(Math.max(completion, 0), 1);
    const exposed = Math.round(EXPOSED_METER_LENGTH * full);
    this.meterMask
      .clear()
      .rect(levelMeterIndent - 2, meterTop, BASE_METER_LENGTH + exposed, METER_HEIGHT)
      .fill(0xffffff);
    this.levelText.text = `${level}`;
  }

  onTapThing(thing: "levelmeter" | "globe"): void {
    this.holdEvent.press(() => {
      if (thing === "globe") askHelp({ cutkey: "help_worldmap" });
      else this.explain();
    });
  }

  onReleaseThing(thing: "levelmeter" | "globe"): void {
    this.holdEvent.cancel();
    if (thing === "globe") post("requestGlobe");
    else this.explain();
  }

  private explain(): void {
    askHelp({ cutkey: globals.global_storymode ? "help_levelmeter_story" : "help_levelmeter" });
  }

  destroy(): void {
    this.holdEvent.cancel();
    this.meterScene.destroy({ children: true });
  }
}
