import type { Container, Sprite } from "pixi.js";
import { atlas } from "../assets";
import { creatures } from "../data/creatures";
import { note } from "../logic/core/console";
import { extra } from "../logic/core/constants";
import { rowOf } from "../logic/core/names";
import type { Pos } from "../logic/core/pos";
import type { RenderEvent } from "../logic/log/events";
import type { Snapshot } from "../logic/log/views";
import type { AssetManager } from "./assetManager";
import {
  composeViewId,
  correctOmit,
  LAYER_ORDER,
  type Layer,
  layerOffset,
  layerOffsetExceptions,
  STATIC_LAYERS,
  terrainLayer,
} from "./layers";
import { baseTilePixels, CELL_WIDTH, cameraBase, type Dimensions, SCENE_WIDTH } from "./layout";

/** One drawn thing. It holds its sprite only for as long as it is in use; then another view has that. */
export interface View {
  readonly sprite: Sprite;
  readonly assetID: string;
  /** None for a picture that its owner puts where it likes. */
  readonly layerID?: Layer;
  readonly mapId?: number | string;
  id?: string;
  state?: string | null;
  /** The frames of the state, when it is animated. */
  frameStates?: string[];
  currentFrame: number;
  /** Counts the animation steps up to `framerate`. */
  frameMod: number;
  /** Steps for one frame; none counts as one. */
  framerate?: number | null;
  frameloop?: boolean;
  inUse: boolean;
}

export interface BoardParts {
  layers: Record<Layer, Container>;
  /** Holds the four terrain layers. */
  terrain: Container;
  /** Holds all others. */
  world: Container;
  newSprite(): Sprite;
}

/** One layer of a square in a snapshot. */
interface Entry {
  name: string;
  state?: string | null;
  framerate?: number;
  alpha?: number;
  frameloop?: boolean;
  unique?: number | string;
}

/** The map around the hero: a pooled sprite for each visible thing, and the camera. */
export class Board {
  /** Every view in use by its id, oldest first. */
  readonly views = new Map<string, View>();
  /** Those whose state is a list of frames. */
  readonly animatingViews = new Map<string, View>();
  private readonly pool: Sprite[] = [];
  /** What the window shows by now, or will when the film is over. */
  private snapshot?: Snapshot;
  private targetId?: string;
  /** The hero, whom the camera follows. */
  targetView?: View;
  /** Where it stands at first. A hero that is dead when its game is taken up again has no view. */
  targetSquare?: { pos: Pos; mapId: number };

  constructor(
    private readonly parts: BoardParts,
    private readonly assetManager: AssetManager,
    private readonly dimensions: Dimensions,
  ) {}

  /** The scales are in cells and hold only where the layer doesn't size its views by their sheet cell. */
  makeView(
    layerID: Layer | undefined,
    assetID: string,
    mapId: number | string | undefined,
    viewID: string,
    alpha: number,
    framerate?: number | null,
    widthScale = 1,
    heightScale = 1,
    frameloop?: boolean,
  ): View {
    const entry = atlas[assetID];
    if (!entry) note("MISSING ATLAS ENTRY FOR", assetID);
    const sprite = this.pool.pop() ?? this.parts.newSprite();
    const asAsked = !layerID || correctOmit.has(layerID) || !entry;
    mirror(sprite, false);
    // The texture goes first: the size is kept when another one comes, but not the other way round.
    sprite.texture = this.assetManager.getTexture(assetID);
    sprite.width = CELL_WIDTH * (asAsked ? widthScale : entry.imageWidth / baseTilePixels);
    sprite.height = CELL_WIDTH * (asAsked ? heightScale : entry.imageHeight / baseTilePixels);
    sprite.alpha = alpha;
    sprite.visible = true;
    const view: View = {
      sprite,
      assetID,
      layerID,
      mapId,
      currentFrame: 0,
      frameMod: 1,
      framerate,
      frameloop,
      inUse: true,
    };
    if (layerID) this.parts.layers[layerID].addChild(sprite);
    this.register(view, viewID);
    if (viewID === this.targetId) this.targetView = view;
    return view;
  }

  private register(view: View, id: string): void {
    const other = this.views.get(id);
    if (other && other !== view) this.collectView(other);
    view.id = id;
    this.views.set(id, view);
  }

  /** Gives a moved view its new name, and puts it on top of its layer. */
  rename(view: View, id: string): void {
    const animated = view.id !== undefined && this.animatingViews.delete(view.id);
    if (view.id !== undefined) this.views.delete(view.id);
    this.register(view, id);
    if (animated) this.animatingViews.set(id, view);
    if (view.layerID) this.parts.layers[view.layerID].addChild(view.sprite);
  }

  /** Takes map coordinates in game units: x runs down the screen, y to the right. */
  placeView(view: View, x: number, y: number): void {
    const [right, down] = this.getLayerOffset(view);
    view.sprite.x = y + right;
    view.sprite.y = x + down;
  }

  /** What centres a view in its cell, and what its layer adds: horizontal, then vertical. */
  getLayerOffset({ layerID, assetID }: View): [number, number] {
    if (correctOmit.has(layerID)) return [0, 0];
    const { imageWidth, imageHeight } = atlas[assetID] ?? {
      imageWidth: baseTilePixels,
      imageHeight: baseTilePixels,
    };
    const [down, right] = extraOffset(layerID, assetID);
    // The height decides the horizontal shift and the width the vertical one.
    return [baseTilePixels - imageHeight + right, baseTilePixels - imageWidth + down];
  }

  setViewState(view: View, state?: string | null): void {
    if (view.state === state) return;
    view.state = state;
    view.currentFrame = 0;
    view.frameStates = undefined;
    if (view.id !== undefined) this.animatingViews.delete(view.id);
    let picture = state;
    const frames = state ? atlas[view.assetID]?.states[state] : undefined;
    if (Array.isArray(frames)) {
      view.frameStates = frames;
      picture = frames[0];
      if (view.id === undefined) note("not animating id-less view");
      else this.animatingViews.set(view.id, view);
    }
    view.sprite.texture = this.assetManager.getTexture(view.assetID, picture);
  }

  /** A beast has one picture, which looks to the right. People have more, and things look nowhere. */
  face({ sprite, assetID, layerID }: View, left: boolean): void {
    if (layerID !== "soul" || atlas[assetID]?.states.west_still || rowOf(creatures, assetID)?.inert) return;
    mirror(sprite, left);
  }

  /** Returns the sprite to the pool. A view that was given up before gives nothing back again. */
  collectView(view: View): void {
    if (!view.inUse) return;
    view.inUse = false;
    this.pool.push(view.sprite);
    view.sprite.removeFromParent();
    if (view.id !== undefined) {
      this.views.delete(view.id);
      this.animatingViews.delete(view.id);
      view.id = undefined;
    }
  }

  /** Collects the views that left the window or belong to another map than the target's. With `force` all go. */
  cull(force?: boolean): void {
    const { world } = this.parts;
    const { WIDTH_OFFSET, HEIGHT_OFFSET } = this.dimensions;
    const outside = (at: number) => at < 0 || at > SCENE_WIDTH;
    for (const view of [...this.views.values()]) {
      if (!force) {
        if (!view.layerID || STATIC_LAYERS.has(view.layerID)) continue;
        const [down, right] = extraOffset(view.layerID, view.assetID);
        const h = view.sprite.x + world.x - WIDTH_OFFSET - right;
        const v = view.sprite.y + world.y - HEIGHT_OFFSET - down;
        if (!outside(h) && !outside(v) && view.mapId === (this.targetView ?? this.targetSquare)?.mapId)
          continue;
      }
      this.collectView(view);
    }
  }

  /**
   * Puts right, after a film, what events don't tell: a beast has gone into the dark, a wall's neighbour fell, a
   * scroll was recognised, a floor was taken out and laid anew.
   */
  settle(): void {
    this.cull();
    if (!this.snapshot) return;
    const shown = this.syncWithSnapshot(this.snapshot);
    for (const [id, view] of [...this.views]) {
      if (!view.layerID || STATIC_LAYERS.has(view.layerID) || shown.has(id)) continue;
      if (!id.endsWith(`_${extra}`)) this.collectView(view);
    }
  }

  /**
   * Creates the missing views for everything that the snapshot shows, and returns the ids of all. Existing views are
   * changed by events only, except the ground, because no event tells that its edge has changed. If one of the `events`
   * that are about to play changes the ground of a square, that ground stays as it is until then.
   */
  syncWithSnapshot(snapshot: Snapshot, events: readonly RenderEvent[] = []): Set<string> {
    const changing = new Set<string>();
    for (const { delta } of events) if (terrainLayer.has(delta.type ?? "")) changing.add(`${delta.newPos}`);
    this.snapshot = snapshot;
    const shown = new Set<string>();
    for (let row = -2; row <= 2; row++) {
      for (let column = -2; column <= 2; column++) {
        const tile = snapshot[row]?.[column];
        if (!tile) continue;
        const entries = tile as Partial<Record<Layer, string | Entry | null>>;
        for (const layer of LAYER_ORDER) {
          const given = entries[layer];
          if (!given) continue;
          const entry: Entry = typeof given === "string" ? { name: given, framerate: tile.framerate } : given;
          const { x, y } = STATIC_LAYERS.has(layer) ? { x: 0, y: 0 } : tile.pos;
          const id = composeViewId(layer, x, y, entry.name, entry.unique || "common", tile.mapId);
          shown.add(id);
          // Only the ground itself grows dim.
          const alpha = (terrainLayer.has(layer) && tile.alpha) || entry.alpha || 1;
          const state = entry.state ?? tile.state;
          const frameloop = entry.frameloop || tile.frameloop;
          const known = this.views.get(id);
          if (!known) {
            const { framerate } = entry;
            const view = this.makeView(layer, entry.name, tile.mapId, id, alpha, framerate, 1, 1, frameloop);
            this.setViewState(view, state);
            this.placeView(view, x * CELL_WIDTH, y * CELL_WIDTH);
            // Whoever comes into view looks at the hero.
            this.face(view, column > 0);
            continue;
          }
          const ground = terrainLayer.has(layer);
          if (ground && changing.has(`${tile.pos}`)) continue;
          known.sprite.alpha = alpha;
          if (ground && known.state !== state) {
            Object.assign(known, { framerate: entry.framerate, frameloop });
            this.setViewState(known, state);
          }
        }
      }
    }
    return shown;
  }

  setTarget(assetID: string, layerID: string, pos: Pos, unique: number | string, mapId: number): void {
    this.targetId = composeViewId(layerID, pos.x, pos.y, assetID, unique, mapId);
    this.targetView = this.views.get(this.targetId) ?? this.targetView;
    this.targetSquare = { pos, mapId };
  }

  /** Moves the map so that the target stands in the middle cell. Answers how far it moved, right and down. */
  follow(): { x: number; y: number } {
    const { world, terrain, layers } = this.parts;
    const { ANIM_BASEX, ANIM_BASEY } = cameraBase(this.dimensions);
    const from = { x: world.x, y: world.y };
    const target = this.targetView;
    if (target?.inUse) {
      const [right, down] = target.layerID ? this.getLayerOffset(target) : [0, 0];
      world.x = terrain.x = ANIM_BASEX - target.sprite.x + right;
      world.y = terrain.y = ANIM_BASEY - target.sprite.y + down;
    } else if (!target && this.targetSquare) {
      const { pos } = this.targetSquare;
      world.x = terrain.x = ANIM_BASEX - pos.y * CELL_WIDTH;
      world.y = terrain.y = ANIM_BASEY - pos.x * CELL_WIDTH;
    }
    for (const layer of STATIC_LAYERS as Set<Layer>) {
      layers[layer].x = ANIM_BASEX - world.x;
      layers[layer].y = ANIM_BASEY - world.y;
    }
    return { x: world.x - from.x, y: world.y - from.y };
  }
}

/** Turns a picture over in its place. */
function mirror({ anchor, scale }: Sprite, mirrored: boolean): void {
  anchor.x = Number(mirrored);
  scale.x = Math.abs(scale.x) * (mirrored ? -1 : 1);
}

/** Vertical, then horizontal. */
function extraOffset(layer: Layer | undefined, asset: string): [number, number] {
  return (layer && !layerOffsetExceptions.has(asset) && layerOffset[layer]) || [0, 0];
}
