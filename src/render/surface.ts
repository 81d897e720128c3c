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

/** The hit area of what catches all taps, wherever they come. */
export const everywhere = { contains: () => true };

/**
 * The canvas on the page, and the one way by which anything comes onto it: whoever changes something on the stage has
 * it drawn with the next frame of the display, and needn't say so. While nothing changes, the page sleeps.
 */
export class Surface {
  /** All that is seen. */
  readonly stage = new Container();
  private readonly root = new Container({ isRenderGroup: true, children: [this.stage] });
  private renderer?: CanvasRenderer;
  private request = 0;
  private stale = true;
  /** The pointers that are down, and were put there on purpose. */
  private readonly pressing = new Set<number>();

  /** `everyFrame` runs before each drawing. */
  async open(element: HTMLElement, resolution: number, everyFrame: () => void): Promise<void> {
    TextureStyle.defaultOptions.scaleMode = "nearest";
    // Pixi would ask a pixel that it reads back, and then tint by such pixels: a browser that hides its canvas from
    // trackers answers with noise.
    canvasUtils.canUseMultiply = true;
    // Before Pixi listens.
    for (const type of ["pointerdown", "pointerup"] as const) addEventListener(type, this.admit, true);
    keepOffTheChip();
    const canvas = document.createElement("canvas");
    const renderer = new CanvasRenderer();
    await renderer.init({ canvas, backgroundColor: 0x000000 });
    this.renderer = renderer;
    this.show(0, 0, 1, resolution);
    // A held finger asks the game for help, not the browser for its menu or its magnifier.
    for (const type of ["contextmenu", "touchstart"])
      element.addEventListener(type, refuse, { passive: false });
    addEventListener("pointercancel", letGo);
    // Pixi's own clock would wake the page with every frame.
    Ticker.system.autoStart = false;
    Ticker.system.stop();
    const picture = new Picture(renderer, this.root);
    const frame = (time: number) => {
      this.request = 0;
      Ticker.system.update(time);
      everyFrame();
      picture.draw(this.stale);
      this.stale = false;
      // With its first picture it takes the place of the word that one has to wait.
      if (!canvas.parentNode) element.appendChild(canvas);
    };
    this.wake = () => {
      this.request ||= requestAnimationFrame(frame);
    };
    watch(this.root.renderGroup, () => this.wake());
    // A page that nobody looks at may lose its picture, and few browsers tell.
    canvas.addEventListener("contextrestored", this.refresh);
    document.addEventListener("visibilitychange", this.refresh);
    this.wake();
  }

  /** Asks for the next frame of the display. */
  wake = (): void => {};

  /** Has everything drawn anew although nothing on the stage changed: a sheet has come, say. */
  readonly refresh = (): void => {
    this.stale = true;
    this.wake();
  };

  /**
   * Lets those taps through that were meant for what shows. Of a mouse only the first button taps, and nothing does
   * for a moment after the screen has changed.
   */
  private readonly admit = (event: PointerEvent) => {
    const { type, target, pointerId, button } = event;
    if (target !== this.renderer?.canvas) return;
    const pressed = this.pressing.delete(pointerId);
    const down = type === "pointerdown";
    if (!openScreens.changing && (down ? !button : pressed)) {
      if (down) this.pressing.add(pointerId);
      return;
    }
    event.stopImmediatePropagation();
    if (!down) letGo(event);
  };

  /**
   * Fills the window with the scene, from a point of it on and so many times enlarged. The canvas has `resolution`
   * pixels for each of the scene's.
   */
  show(left: number, top: number, zoom: number, resolution: number): void {
    const { renderer, stage } = this;
    if (!renderer) return;
    renderer.resize(innerWidth / zoom, innerHeight / zoom, resolution);
    // Else Pixi would do it once more in the middle of the next drawing, and undo how `Picture` draws.
    renderer.renderTarget.bind({ target: renderer.view.renderTarget });
    Object.assign((renderer.canvas as HTMLCanvasElement).style, {
      width: `${innerWidth}px`,
      height: `${innerHeight}px`,
    });
    stage.position.set(-left, -top);
    this.refresh();
  }

  /** The last picture stays on the page. */
  close(): void {
    cancelAnimationFrame(this.request);
    for (const type of ["pointerdown", "pointerup"] as const) removeEventListener(type, this.admit, true);
    this.wake = () => {};
    removeEventListener("pointercancel", letGo);
    document.removeEventListener("visibilitychange", this.refresh);
  }
}

/**
 * The canvas on the page is drawn anew when the graphics chip has lost it. Words and patterns, which Pixi draws once into
 * canvases of their own, would stay lost: so those are held in memory. Nor does Pixi then get a chip only to ask how
 * exactly it counts.
 */
function keepOffTheChip(): void {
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

/** A touch that the system takes over, for a swipe from the edge say, is let go outside the board. Pixi ignores it. */
function letGo({ pointerId, pointerType }: PointerEvent): void {
  dispatchEvent(new PointerEvent("pointerup", { pointerId, pointerType }));
}

/** Calls back whenever Pixi notes for its next drawing that something has changed. */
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
