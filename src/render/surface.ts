import { autoDetectRenderer, Container, type Renderer, type RenderGroup, TextureStyle } from "pixi.js";

/** The canvas on the page, and the one loop that draws on it. */
export class Surface {
  /** All that is seen. */
  readonly stage = new Container();
  private readonly root = new Container({ children: [this.stage] });
  private renderer?: Renderer;
  private request = 0;
  private stale = true;

  /** `everyFrame` runs before each drawing. */
  async open(element: HTMLElement, resolution: number, everyFrame: () => void): Promise<void> {
    TextureStyle.defaultOptions.scaleMode = "nearest";
    this.renderer = await autoDetectRenderer({
      preference: ["canvas"],
      width: innerWidth,
      height: innerHeight,
      resolution,
      autoDensity: true,
      roundPixels: false,
      backgroundColor: 0x000000,
    });
    element.appendChild(this.renderer.canvas as HTMLCanvasElement);
    addEventListener("resize", this.fill);
    const frame = () => {
      this.request = requestAnimationFrame(frame);
      everyFrame();
      this.draw();
    };
    this.request = requestAnimationFrame(frame);
  }

  /** Has the next frame drawn although nothing on the stage changed: a sheet has come, say. */
  refresh(): void {
    this.stale = true;
  }

  private readonly fill = () => {
    this.renderer?.resize(innerWidth, innerHeight);
    this.refresh();
  };

  private draw(): void {
    if (!this.stale && !hasChanged(this.root.renderGroup)) return;
    this.stale = false;
    this.renderer?.render(this.root);
  }

  /** The last picture stays on the page. */
  close(): void {
    cancelAnimationFrame(this.request);
    removeEventListener("resize", this.fill);
  }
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
