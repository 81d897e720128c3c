import { Container, Graphics, Sprite } from "pixi.js";
import { atlas } from "../assets";
import { askHelp, post } from "../events";
import { colour_red } from "../logic/core/constants";
import type { Pos } from "../logic/core/pos";
import type { CompassCell, CompassDisplay } from "../logic/world/compass";
import type { AssetManager } from "./assetManager";
import { Hold } from "./hold";
import {
  CELL_WIDTH,
  COMPASS_BORDER_WIDTH,
  DIVIDER,
  type Dimensions,
  HUD_HEIGHT,
  SCENE_WIDTH,
} from "./layout";
import { posDistanceMoves } from "./menu/kit";
import { Pausable } from "./pause";

/** How far the picture of each kind of arrow sticks out beyond the map's border, in pixels of the sheet. */
const compassSizeOffsetBoost = { compass_big: 0, compass_mid: 2 };
const bounceTick = 30;
const bounceCycle = 200;
/** Start value of `bounceCount`. It makes the arrows hop soon after they have appeared. */
const bounceStart = 80;
const centre = SCENE_WIDTH / 2;

/** An arrow, the coloured sprite below it, and the position of both at rest. */
interface Mover {
  compass: Sprite;
  bit: Sprite;
  x: number;
  y: number;
}

/**
 * Returns how far the arrows have moved towards the map's centre, in percent. Undefined while they rest. They hop
 * twice in each cycle.
 */
function bounceAt(count: number): number | undefined {
  let moment = (count % bounceCycle) - 100;
  if (moment < 61) return undefined;
  if (moment < 80) moment += 20;
  return 9 - Math.abs(90 - moment);
}

/** Arrows at the map's border that point to distant targets, and rings around nearby targets. */
export class PixiCompass extends Pausable {
  /** 1 from the start of a pause until a hop begins or ends, so that the arrows don't stop halfway. */
  newPause = 0;
  /** Contains the arrows, and the rings that don't move with the map. */
  private readonly compasses = new Container();
  private readonly onscreen = new Container();
  private readonly onscreenContainer = new Container();
  private compassMove: Mover[] = [];
  private bounceCount = 0;
  private bounceInterval?: ReturnType<typeof setInterval>;
  private readonly holdEvent = new Hold();

  constructor(
    readonly assetManager: AssetManager,
    readonly dimensions: Dimensions,
  ) {
    super();
  }

  initialize(scene: Container): void {
    const { WIDTH_OFFSET, HEIGHT_OFFSET } = this.dimensions;
    const view = new Graphics().rect(0, 0, SCENE_WIDTH, SCENE_WIDTH).fill(0xffffff);
    this.onscreen.addChild(this.onscreenContainer, view);
    this.onscreen.mask = view;
    this.onscreen.eventMode = "none";
    for (const container of [this.compasses, this.onscreen]) {
      container.position.set(
        WIDTH_OFFSET + COMPASS_BORDER_WIDTH,
        HEIGHT_OFFSET + HUD_HEIGHT + DIVIDER + COMPASS_BORDER_WIDTH,
      );
      scene.addChild(container);
    }
  }

  /** Replaces all arrows and rings. */
  updateCompassKey(compassInput: CompassDisplay, posFrom: Pos): void {
    this.clear();
    for (let i = -2; i <= 2; i++) {
      for (let j = -2; j <= 2; j++) {
        const entry = compassInput[i]?.[j];
        if (!entry) continue;
        if (posDistanceMoves(entry.pos, posFrom) > 2) this.addArrow(entry, i, j);
        else this.addRing(entry, i, j);
      }
    }
    this.bounceCount = bounceStart;
    this.bounceInterval = setInterval(() => this.bounceCompasses(), bounceTick);
  }

  private addArrow(entry: CompassCell, i: number, j: number): void {
    const big = entry.colour === colour_red;
    const size = big ? "compass_big" : "compass_mid";
    const side = 2 * atlas[size].imageWidth;
    const overhang = COMPASS_BORDER_WIDTH + 2 * compassSizeOffsetBoost[size];
    const place = (cell: number) => {
      const corner = (cell + 2) * CELL_WIDTH;
      if (cell === -2) return corner - overhang;
      if (cell === 2) return corner + CELL_WIDTH - side + overhang;
      return corner + Math.round((CELL_WIDTH - side) / 2);
    };
    const [x, y] = [place(j), place(i)];
    const bit = this.draw(big ? "colour_bit_big" : "colour_bit_small", entry.colour, x, y, side);
    const compass = this.draw(size, entry.cardinality, x, y, side);
    for (const sprite of [bit, compass]) {
      this.holdEvent.watch(
        sprite,
        () => this.holdEvent.press(() => askHelp({ desc: "compass", cutscene: entry.cutscene })),
        () => {
          this.holdEvent.cancel();
          post("compassMoveHandler", { action: "move", xDir: i, yDir: j });
        },
      );
    }
    this.compasses.addChild(bit, compass);
    this.compassMove.push({ compass, bit, x, y });
  }

  private addRing(entry: CompassCell, i: number, j: number): void {
    const [x, y] = [(j + 2) * CELL_WIDTH - 3, (i + 2) * CELL_WIDTH - 3];
    const ring = this.draw("compass_here", entry.colour, x, y, 2 * atlas.compass_here.imageWidth);
    ring.eventMode = "none";
    (entry.class === "explore" ? this.compasses : this.onscreenContainer).addChild(ring);
  }

  private draw(asset: string, state: string | null | undefined, x: number, y: number, side: number): Sprite {
    const sprite = new Sprite(this.assetManager.getTexture(asset, state));
    sprite.position.set(x, y);
    sprite.setSize(side);
    return sprite;
  }

  /**
   * Removes the rings that move with the map. Without `interiorOnly`, also removes the arrows and the other rings.
   */
  clear(interiorOnly?: boolean): void {
    destroyAll(this.onscreenContainer);
    this.onscreenContainer.position.set(0);
    if (interiorOnly) return;
    destroyAll(this.compasses);
    clearInterval(this.bounceInterval);
    this.holdEvent.cancel();
    this.compassMove = [];
    this.pause = 0;
  }

  /** Moves the rings together with the map. */
  moveInterior(x: number, y: number): void {
    this.onscreenContainer.x += x;
    this.onscreenContainer.y += y;
  }

  bounceCompasses(): void {
    if (this.pause > 0 && !this.newPause) return;
    this.bounceCount++;
    const bounce = bounceAt(this.bounceCount);
    if (bounce === undefined) return;
    for (const { compass, bit, x, y } of this.compassMove) {
      const towards = (from: number, side: number) => from + ((centre - from - side / 2) * bounce) / 100;
      compass.position.set(towards(x, compass.width), towards(y, compass.height));
      bit.position.copyFrom(compass.position);
    }
    if (bounce === 0) this.newPause = 0;
  }

  override pauseUp(): void {
    super.pauseUp();
    this.newPause = 1;
  }

  destroy(): void {
    this.clear();
    this.compasses.destroy({ children: true });
    this.onscreen.destroy({ children: true });
  }
}

function destroyAll(container: Container): void {
  for (const child of container.removeChildren()) child.destroy();
}
