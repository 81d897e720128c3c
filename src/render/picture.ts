import { Bounds, type Container, type Renderer, updateRenderGroupTransforms, ViewContainer } from "pixi.js";

/** How far a letter may reach beyond the measured size of its text, in pixels of the stage. */
const slack = 1;

/**
 * Draws the stage on the canvas. It remembers where everything was drawn, and redraws only the areas that have
 * changed.
 */
export class Picture {
  /** Everything that was drawn, from bottom to top, with its place in pixels of the canvas. */
  private things = new Map<ViewContainer, { place: Bounds; order: number }>();

  constructor(
    private readonly renderer: Renderer,
    private readonly root: Container,
  ) {}

  /** Draws the areas that have changed, or the whole canvas if `all` is true. */
  draw(all: boolean): void {
    const { canvas } = this.renderer;
    const whole = new Bounds(0, 0, canvas.width, canvas.height);
    const changes = this.updatePlaces(all);
    const places = all ? [whole] : join(changes.filter((place) => touch(place, whole)));
    if (!places.length) return;

    // Make everything outside these areas transparent for this drawing, because Pixi skips what is transparent.
    const elsewhere: [ViewContainer, colour: number][] = [];
    for (const [view, { place }] of this.things) {
      if (places.some((other) => touch(place, other))) continue;
      elsewhere.push([view, view.groupColorAlpha]);
      view.groupColorAlpha = 0;
    }
    const context = canvas.getContext("2d") as CanvasRenderingContext2D;
    context.save();
    context.resetTransform();
    context.beginPath();
    for (const { x, y, width, height } of places) context.rect(x, y, width, height);
    context.clip();
    // Turn smoothing off for tiled pictures too. Otherwise their look would depend on the sprites that were drawn
    // before them.
    context.imageSmoothingEnabled = false;
    this.renderer.render(this.root);
    context.restore();
    for (const [view, colour] of elsewhere) view.groupColorAlpha = colour;
  }

  /**
   * Updates the places of all objects that have changed, or of every object if `all` is true. Returns the areas to
   * redraw.
   */
  private updatePlaces(all: boolean): Bounds[] {
    const group = this.root.renderGroup;
    const { updateTick, structureDidChange } = group;
    updateRenderGroupTransforms(group);
    const changes = structureDidChange ? this.list() : [];
    for (const [view, thing] of this.things) {
      if (!all && view.updateTick !== updateTick && !view.didViewUpdate) continue;
      changes.push(thing.place);
      thing.place = this.placeOf(view);
      changes.push(thing.place);
      // Reset this flag, because Pixi doesn't do so for masks. Otherwise their next change wouldn't be reported.
      if (!view.includeInBuild) view.didViewUpdate = false;
    }
    return changes;
  }

  /**
   * Updates the list of visible objects. Returns the areas where an object was added, removed or moved in front of
   * another.
   */
  private list(): Bounds[] {
    const changes: Bounds[] = [];
    const before = this.things;
    this.things = new Map();
    let highest = 0;
    const visit = (node: Container) => {
      if (!node.visible) return;
      if (node instanceof ViewContainer) {
        const known = before.get(node);
        const place = known?.place ?? this.placeOf(node);
        if (!known || known.order < highest) changes.push(place);
        else highest = known.order;
        before.delete(node);
        this.things.set(node, { place, order: this.things.size });
      }
      for (const child of node.children) visit(child);
    };
    visit(this.root);
    for (const { place } of before.values()) changes.push(place);
    return changes;
  }

  private placeOf(view: ViewContainer): Bounds {
    const { resolution } = this.renderer;
    align(view, resolution);
    const place = new Bounds();
    place.addBounds(view.bounds, view.relativeGroupTransform);
    return place.pad(slack).scale(resolution).ceil();
  }
}

/**
 * Moves an object to a whole pixel of the canvas. Otherwise its edges would be smoothed, and the dark background
 * would be visible between the squares of the board. Pixi's own option `roundPixels` would make moving objects
 * tremble.
 */
function align(view: ViewContainer, resolution: number): void {
  const { bounds, localTransform, relativeGroupTransform: transform, parent } = view;
  transform.appendFrom(localTransform, (parent as Container).relativeGroupTransform);
  const place = new Bounds();
  place.addBounds(bounds, transform);
  // Round to the nearest pixel. The additional 0.001 allows for rounding errors.
  const short = (at: number) => Math.floor(at * resolution + 0.501) / resolution - at;
  transform.translate(short(place.minX), short(place.minY));
}

function touch(one: Bounds, other: Bounds): boolean {
  return one.minX <= other.maxX && other.minX <= one.maxX && one.minY <= other.maxY && other.minY <= one.maxY;
}

/** Merges areas that touch each other. */
function join(places: Bounds[]): Bounds[] {
  const joined: Bounds[] = [];
  for (const place of places) {
    const near = joined.find((other) => touch(place, other));
    if (near) near.addBounds(place);
    else joined.push(place.clone());
  }
  return joined.length < places.length ? join(joined) : joined;
}
