import {
  autoDetectRenderer,
  Container,
  canvasUtils,
  type Renderer,
  type RenderGroup,
  TextureStyle,
} from "pixi.js";
import { openScreens } from "./openScreens";

/** The hit area of what catches all taps, wherever they come. */
export const everywhere = { contains: () => true };

/** The canvas on the page, and the one loop that draws on it. */
export class Surface {
  /** All that is seen. */
  readonly stage = new Container();
  private readonly root = new Container({ children: [this.stage] });
  private renderer?: Renderer;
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
    this.renderer = await autoDetectRenderer({
      preference: ["canvas"],
      roundPixels: false,
      backgroundColor: 0x000000,
    });
    const canvas = this.renderer.canvas as HTMLCanvasElement;
    this.show(0, 0, 1, resolution);
    // A held finger asks the game for help, not the browser for its menu or its magnifier.
    for (const type of ["contextmenu", "touchstart"])
      element.addEventListener(type, refuse, { passive: false });
    addEventListener("pointercancel", letGo);
    const frame = () => {
      this.request = requestAnimationFrame(frame);
      everyFrame();
      this.draw();
      // With its first picture it takes the place of the word that one has to wait.
      if (!canvas.parentNode) element.appendChild(canvas);
    };
    this.request = requestAnimationFrame(frame);
  }

  /** Has the next frame drawn although nothing on the stage changed: a sheet has come, say. */
  refresh(): void {
    this.stale = true;
  }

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
    Object.assign((renderer.canvas as HTMLCanvasElement).style, {
      width: `${innerWidth}px`,
      height: `${innerHeight}px`,
    });
    stage.position.set(-left, -top);
    this.refresh();
  }

  private draw(): void {
    if (!this.stale && !hasChanged(this.root.renderGroup)) return;
    this.stale = false;
    this.renderer?.render(this.root);
  }

  /** The last picture stays on the page. */
  close(): void {
    cancelAnimationFrame(this.request);
    for (const type of ["pointerdown", "pointerup"] as const) removeEventListener(type, this.admit, true);
    removeEventListener("pointercancel", letGo);
  }
}

function refuse(event: Event): void {
  event.preventDefault();
}

/** A touch that the system takes over, for a swipe from the edge say, is let go outside the board. Pixi ignores it. */
function letGo({ pointerId, pointerType }: PointerEvent): void {
  dispatchEvent(new PointerEvent("pointerup", { pointerId, pointerType }));
}

/** Pixi lists what changed since it last drew, so nobody needs to say so. */
function hasChanged(group: RenderGroup): boolean {
  return (
    group.structureDidChange ||
    group.childrenRenderablesToUpdate.index > 0 ||
    Object.values(group.childrenToUpdate).some(({ index }) => index > 0) ||
    group.renderGroupChildren.some(hasChanged)
  );
}
