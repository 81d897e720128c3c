import type { Container, Sprite } from "pixi.js";
import type { AssetManager } from "../assetManager";
import { Board } from "../board";
import { LAYER_ORDER, type Layer } from "../layers";
import { gameDimensions } from "../layout";

/** Replaces Pixi's containers and sprites in tests without a page. */
class FakeContainer {
  x = 0;
  y = 0;
  alpha = 1;
  width = 0;
  height = 0;
  visible = true;
  anchor = { x: 0 };
  scale = { x: 1 };
  texture = "";
  parent?: FakeContainer;
  children: FakeContainer[] = [];

  addChild(child: FakeContainer): void {
    child.removeFromParent();
    child.parent = this;
    this.children.push(child);
  }

  removeFromParent(): void {
    this.parent?.children.splice(this.parent.children.indexOf(this), 1);
    this.parent = undefined;
  }
}

const container = () => new FakeContainer() as unknown as Container;

/** Creates a board for a window of 412 by 915 pixels. Each texture is just the name of its picture. */
export function fakeBoard() {
  const fit = { scale: 1.21875, xOffset: 4, yOffset: 153 };
  const layers = Object.fromEntries(LAYER_ORDER.map((name) => [name, container()])) as Record<
    Layer,
    Container
  >;
  const world = container();
  const sprites: Sprite[] = [];
  const assetManager = {
    getTexture: (asset: string, state?: string | null) => (state == null ? asset : `${asset}_${state}`),
    getAssetDefaultState: () => "idle",
  } as unknown as AssetManager;
  const newSprite = () => {
    const sprite = new FakeContainer() as unknown as Sprite;
    sprites.push(sprite);
    return sprite;
  };
  const board = new Board(
    { layers, world, terrain: container(), newSprite },
    assetManager,
    gameDimensions(fit, 412, 915),
  );
  return { board, layers, world, sprites, assetManager };
}
