import { Bounds, type Container, type Renderer, updateRenderGroupTransforms, ViewContainer } from "pixi.js";

/** How far a letter may reach beyond what its text measures, in pixels of the stage. */
const slack = 1;

/** The picture on the canvas. It remembers what lies where, and draws anew only the places where something changed. */
export class Picture {
  /** All that was drawn, from the bottom up, and its place in pixels of the canvas. */
  private things = new Map<ViewContainer, { place: Bounds; order: number }>();

  constructor(
    private readonly renderer: Renderer,
    private readonly root: Container,
  ) {}

  /** Draws what changed, or `all`. */
  draw(all: boolean): void {
    const { canvas } = this.renderer;
    const whole = new Bounds(0, 0, canvas.width, canvas.height);
    const changes = this.takeIn();
    const places = all ? [whole] : join(changes.filter((place) => touch(place, whole)));
    if (!places.length) return;

    // Pixi passes over what is transparent.
    const elsewhere = [...this.things]
      .filter(([, { place }]) => !places.some((other) => touch(place, other)))
      .map(([view]) => [view, view.groupColorAlpha] as const);
    for (const [view] of elsewhere) view.groupColorAlpha = 0;
    const context = canvas.getContext("2d") as CanvasRenderingContext2D;
    context.save();
    context.resetTransform();
    context.beginPath();
    for (const { x, y, width, height } of places) context.rect(x, y, width, height);
    context.clip();
    // What is tiled looks as the sprites do, whichever of them were drawn before it.
    context.imageSmoothingEnabled = false;
    this.renderer.render(this.root);
    context.restore();
    for (const [view, colour] of elsewhere) view.groupColorAlpha = colour;
  }

  /** Looks over the stage. Answers where something came, went, moved, changed its looks or rose above another. */
  private takeIn(): Bounds[] {
    const changes: Bounds[] = [];
    const before = this.things;
    this.things = new Map();
    const group = this.root.renderGroup;
    const { updateTick } = group;
    updateRenderGroupTransforms(group);
    let highest = 0;
    const visit = (node: Container) => {
      if (!node.visible) return;
      if (node instanceof ViewContainer) {
        const known = before.get(node);
        const same = known && node.updateTick !== updateTick && !node.didViewUpdate;
        const place = same ? known.place : this.placeOf(node);
        if (!same) changes.push(place);
        if (known && (!same || known.order < highest)) changes.push(known.place);
        if (known) highest = Math.max(highest, known.order);
        before.delete(node);
        this.things.set(node, { place, order: this.things.size });
        // Pixi forgets it for masks, and then wouldn't tell of their next change.
        if (!node.includeInBuild) node.didViewUpdate = false;
      }
      for (const child of node.children) visit(child);
    };
    visit(this.root);
    for (const { place } of before.values()) changes.push(place);
    return changes;
  }

  private placeOf({ bounds, relativeGroupTransform }: ViewContainer): Bounds {
    const place = new Bounds();
    place.addBounds(bounds, relativeGroupTransform);
    return place.pad(slack).scale(this.renderer.resolution).ceil();
  }
}

function touch(one: Bounds, other: Bounds): boolean {
  return one.minX <= other.maxX && other.minX <= one.maxX && one.minY <= other.maxY && other.minY <= one.maxY;
}

/** Those that touch become one. */
function join(places: Bounds[]): Bounds[] {
  const joined: Bounds[] = [];
  for (let place = places.pop()?.clone(); place; place = places.pop()?.clone()) {
    const near = place;
    const index = joined.findIndex((other) => touch(near, other));
    if (index < 0) {
      joined.push(near);
      continue;
    }
    near.addBounds(joined.splice(index, 1)[0]);
    places.push(near);
  }
  return joined;
}
