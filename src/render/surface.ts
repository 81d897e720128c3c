import {
  CanvasRenderer,
  Container,
  canvasUtils,
  DOMAdapter,
  type RenderGroup,
  TextureStyle,
  Ticker,
} from "pixi.js";
import { openScreens } from "./openScreens";
import { Picture } from "./picture";

/** A hit area without limits, for objects that catch every tap. */
export const everywhere = { contains: () => true };

/**
 * The canvas on the page. Every change on the stage is drawn automatically with the next frame of the display. While
 * nothing changes, nothing is drawn.
 */
export class Surface {
  /** Contains everything that is visible. */
  readonly stage = new Container();
  private readonly root = new Container({ isRenderGroup: true, children: [this.stage] });
  private renderer?: CanvasRenderer;
  private request = 0;
  private stale = true;
  /** The pointers that are pressed at the moment. Presses that were refused by `filterTaps` aren't included. */
  private readonly pressing = new Set<number>();

  /** Creates the canvas in an element of the page. `everyFrame` is called before each drawing. */
  async open(element: HTMLElement, resolution: number, everyFrame: () => void): Promise<void> {
    TextureStyle.defaultOptions.scaleMode = "nearest";
    // Ignore Pixi's test of whether the canvas can multiply colours. The test fails in browsers that protect against
    // tracking, and Pixi would then tint pictures pixel by pixel, with wrong colours.
    canvasUtils.canUseMultiply = true;
    // Listen for these events before Pixi does, so that `filterTaps` can stop them.
    for (const type of ["pointerdown", "pointerup"] as const) addEventListener(type, this.filterTaps, true);
    keepCanvasesInMemory();
    const canvas = document.createElement("canvas");
    const renderer = new CanvasRenderer();
    await renderer.init({ canvas, backgroundColor: 0x000000 });
    this.renderer = renderer;
    this.show(0, 0, 1, resolution);
    // A long press opens help in the game, so it must not open the browser's menu or magnifier.
    for (const type of ["contextmenu", "touchstart"])
      element.addEventListener(type, refuse, { passive: false });
    addEventListener("pointercancel", releaseTouch);
    // Stop Pixi's own clock, which would run with every frame even if nothing changes.
    Ticker.system.autoStart = false;
    Ticker.system.stop();
    const picture = new Picture(renderer, this.root);
    const frame = (time: number) => {
      this.request = 0;
      Ticker.system.update(time);
      everyFrame();
      picture.draw(this.stale);
      this.stale = false;
      // Add the canvas only after its first frame. Until then the page shows "Loading..." in the empty element.
      if (!canvas.parentNode) element.appendChild(canvas);
    };
    this.wake = () => {
      this.request ||= requestAnimationFrame(frame);
    };
    watch(this.root.renderGroup, () => this.wake());
    // A browser may discard the canvas's content while the page is hidden. Few browsers report this, so everything is
    // also redrawn when the page becomes visible again.
    canvas.addEventListener("contextrestored", this.refresh);
    document.addEventListener("visibilitychange", this.refresh);
    this.wake();
  }

  /** Requests the next frame of the display. */
  wake = (): void => {};

  /**
   * Redraws everything, even if nothing on the stage has changed. This is needed after a sheet has loaded, for
   * example.
   */
  readonly refresh = (): void => {
    this.stale = true;
    this.wake();
  };

  /**
   * Stops clicks with any mouse button but the first. Also stops all taps just after a screen has opened or closed,
   * because they may have been meant for the previous screen.
   */
  private readonly filterTaps = (event: PointerEvent) => {
    const { type, target, pointerId, button } = event;
    if (target !== this.renderer?.canvas) return;
    const pressed = this.pressing.delete(pointerId);
    const down = type === "pointerdown";
    if (!openScreens.hasJustChanged && (down ? !button : pressed)) {
      if (down) this.pressing.add(pointerId);
      return;
    }
    event.stopImmediatePropagation();
    if (!down) releaseTouch(event);
  };

  /**
   * Fits the scene into the window. `left` and `top` are the point of the scene in the window's top left corner.
   * `resolution` is the number of canvas pixels for each pixel of the scene.
   */
  show(left: number, top: number, zoom: number, resolution: number): void {
    const { renderer, stage } = this;
    if (!renderer) return;
    renderer.resize(innerWidth / zoom, innerHeight / zoom, resolution);
    // Bind the canvas now. Otherwise Pixi would do it during the next drawing, and reset the canvas settings that
    // `Picture` has made.
    renderer.renderTarget.bind({ target: renderer.view.renderTarget });
    Object.assign((renderer.canvas as HTMLCanvasElement).style, {
      width: `${innerWidth}px`,
      height: `${innerHeight}px`,
    });
    // Leave `position` alone, because a shaking screen changes it.
    stage.pivot.set(left, top);
    this.refresh();
  }

  /** Stops drawing. The last picture stays on the page. */
  close(): void {
    cancelAnimationFrame(this.request);
    for (const type of ["pointerdown", "pointerup"] as const)
      removeEventListener(type, this.filterTaps, true);
    this.wake = () => {};
    removeEventListener("pointercancel", releaseTouch);
    document.removeEventListener("visibilitychange", this.refresh);
  }
}

/**
 * Keeps the canvases for texts and patterns in memory. If the graphics chip loses its content, the canvas on the page
 * is redrawn. But Pixi draws texts and patterns only once, so they would stay lost. This also saves a graphics
 * context that Pixi would only create for a test.
 */
function keepCanvasesInMemory(): void {
  const adapter = DOMAdapter.get();
  DOMAdapter.set({
    ...adapter,
    createCanvas(width, height) {
      const canvas = adapter.createCanvas(width, height);
      canvas.getContext("2d", { willReadFrequently: true });
      return canvas;
    },
  });
}

function refuse(event: Event): void {
  event.preventDefault();
}

/**
 * Ends a touch without a tap, for example if the system has taken it over for a swipe from the edge. Pixi ignores
 * `pointercancel`, so this sends a release outside the board.
 */
function releaseTouch({ pointerId, pointerType }: PointerEvent): void {
  dispatchEvent(new PointerEvent("pointerup", { pointerId, pointerType }));
}

/** Calls `changed` whenever something on the stage has changed and Pixi has to draw it again. */
function watch(group: RenderGroup, changed: () => void): void {
  for (const list of ["onChildUpdate", "onChildViewUpdate"] as const) {
    const add = group[list];
    group[list] = (child: never) => {
      add.call(group, child);
      changed();
    };
  }
  let structure = group.structureDidChange;
  Object.defineProperty(group, "structureDidChange", {
    get: () => structure,
    set(value) {
      structure = value;
      if (value) changed();
    },
  });
}
