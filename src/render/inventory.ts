import { Container, Graphics, Rectangle, Sprite } from "pixi.js";
import { askHelp, post } from "../events";
import type { InventoryView, Slot } from "../logic/log/hud";
import type { AssetManager } from "./assetManager";
import { Carousel } from "./carousel";
import { Hold } from "./hold";
import { DIVIDER, type Dimensions, HUD_HEIGHT, INVENTORY_HEIGHT, TOTAL_WIDTH } from "./layout";
import { Pausable } from "./pause";
import { repeat } from "./rhythm";

const INVENTORY_ORDER: Slot[] = ["misc", "weapon", "armour", "accessory", "scroll", "coin"];
const iconWidth = INVENTORY_HEIGHT;
const iconIndent = 9;
const iconSpacing = 6;
const carouselTick = 50;

/**
 * Pictures of the light around a slot, by code: 1 if the item on the ground can be picked up, 2 (unused) if the held
 * item would be dropped, 3 if an item can be used or swapped.
 */
const lights: Record<number, string> = { 1: "highlight", 2: "highlight_drop", 3: "highlight_swap" };

/** The six inventory slots below the map, and beside them the button of the action menu with its changing icons. */
export class PixiInventory extends Pausable {
  private readonly inventoryBacklights = sixSprites();
  private readonly inventoryElements = sixSprites();
  private readonly inventoryHighlights = sixSprites();
  private readonly layers = Array.from({ length: 4 }, () => new Container());
  private readonly reel = new Container({
    visible: false,
    hitArea: new Rectangle(0, 0, iconWidth, iconWidth),
  });
  private readonly carousel: Carousel<Sprite["texture"]>;
  private endCarousel = () => {};
  private readonly holdEvent = new Hold();

  constructor(
    readonly assetManager: AssetManager,
    readonly dimensions: Dimensions,
  ) {
    super();
    const [icon1, icon2] = [makeIcon(), makeIcon()];
    const iconMask = new Graphics().rect(0, 0, iconWidth, iconWidth).fill(0xffffff);
    this.reel.addChild(icon1, icon2, iconMask);
    this.reel.mask = iconMask;
    this.carousel = new Carousel(icon1, icon2, iconWidth, (icon) => assetManager.getIconTexture(icon));
  }

  initialize(scene: Container): void {
    const { WIDTH_OFFSET, HEIGHT_OFFSET, MULTIPLIER } = this.dimensions;
    const [tapSurfaces, inventoryBackground, inventoryBar, inventoryForeground] = this.layers;
    const pitch = iconWidth + iconSpacing;
    INVENTORY_ORDER.forEach((category, i) => {
      const surface = new Container({ hitArea: new Rectangle(0, 0, pitch, pitch) });
      surface.position.set(i * pitch + iconIndent - iconSpacing / 2, -2 * MULTIPLIER);
      this.watch(surface, category);
      tapSurfaces.addChild(surface);
      for (const sprites of [this.inventoryBacklights, this.inventoryElements, this.inventoryHighlights]) {
        sprites[i].x = i * pitch + iconIndent;
      }
    });
    this.reel.x = INVENTORY_ORDER.length * pitch + iconSpacing;
    this.watch(this.reel, "actionMenu");
    inventoryBackground.addChild(...this.inventoryBacklights);
    inventoryBar.addChild(...this.inventoryElements, this.reel);
    inventoryForeground.addChild(...this.inventoryHighlights);
    for (const layer of this.layers) {
      layer.position.set(WIDTH_OFFSET, HEIGHT_OFFSET + HUD_HEIGHT + DIVIDER + TOTAL_WIDTH + DIVIDER - 4);
      scene.addChild(layer);
    }
    this.endCarousel = repeat(carouselTick, () => this.updateLevelMeterIcon());
  }

  private watch(thing: Container, category: Slot | "actionMenu"): void {
    this.holdEvent.watch(
      thing,
      () => this.onTapThing(category),
      () => this.onReleaseThing(category),
    );
  }

  /**
   * Shows the items in the slots and the lights around them. Without `icons`, the button of the action menu is
   * hidden.
   */
  setInventory(
    itemsInOrder: InventoryView["items"],
    backlights: InventoryView["backlights"],
    highlights: InventoryView["highlights"] = {},
    icons?: string[],
  ): void {
    itemsInOrder.forEach((item, i) => {
      const category = INVENTORY_ORDER[i];
      const light = (codes: Partial<Record<Slot, number | null>>) => item && lights[codes[category] || 0];
      this.show(this.inventoryElements[i], item);
      this.show(this.inventoryBacklights[i], light(backlights));
      this.show(this.inventoryHighlights[i], light(highlights));
    });
    if (icons) this.carousel.setIcons(icons);
    this.reel.visible = !!icons;
  }

  private show(sprite: Sprite, image: string | null | undefined): void {
    sprite.visible = !!image;
    if (image) sprite.texture = this.assetManager.getTexture(image);
  }

  /**
   * Moves the icons of the action menu's button by one tick. The name is misleading: the level meter isn't involved.
   */
  updateLevelMeterIcon(): void {
    this.carousel.tick(this.pause > 0);
  }

  clearActionMenu(): void {
    this.carousel.clear();
    this.reel.visible = false;
    this.pause = 0;
  }

  onTapThing(category: Slot | "actionMenu"): void {
    this.holdEvent.press(() => {
      if (category === "actionMenu") askHelp({ cutkey: "help_actionmeter" });
      else post("pixiinventory_hold", category);
    });
  }

  onReleaseThing(category: Slot | "actionMenu"): void {
    this.holdEvent.cancel();
    if (category === "actionMenu") post("requestActionMenu");
    else post("pixiinventory", category);
  }

  destroy(): void {
    this.endCarousel();
    this.holdEvent.cancel();
    for (const layer of this.layers) layer.destroy({ children: true });
  }
}

/** Creates a sprite that keeps its size when its texture changes. */
function makeIcon(options?: { visible: boolean }): Sprite {
  const sprite = new Sprite(options);
  sprite.width = sprite.height = iconWidth;
  return sprite;
}

function sixSprites(): Sprite[] {
  return INVENTORY_ORDER.map(() => makeIcon({ visible: false }));
}
