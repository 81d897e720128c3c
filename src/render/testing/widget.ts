import { type Container, Text } from "pixi.js";
import { hear, type PageEvents } from "../../events";
import { AssetManager } from "../assetManager";
import { gameDimensions, menuDimensions } from "../layout";
import { Screens } from "../menu/screens";

/** What a widget is made with, in a window of 412 by 915 pixels or one with the given margin above the frame. */
export function widgetParts(HEIGHT_OFFSET?: number) {
  const dimensions = gameDimensions({ scale: 1.21875, xOffset: 4, yOffset: 153 }, 412, 915);
  if (HEIGHT_OFFSET !== undefined) dimensions.HEIGHT_OFFSET = HEIGHT_OFFSET;
  return [new AssetManager(() => {}), dimensions] as const;
}

/** The way to every screen, with nothing below. */
export function screenParts(): Screens {
  const fit = { scale: 1, xOffset: 4, yOffset: 100 };
  return new Screens(new AssetManager(() => {}), menuDimensions(fit), gameDimensions(fit, 412, 915));
}

/** Collects what is posted under these names from now on. */
export function collect(...names: (keyof PageEvents)[]): unknown[][] {
  const posted: unknown[][] = [];
  for (const name of names) {
    hear(name, (detail) => {
      posted.push(detail === undefined ? [name] : [name, detail]);
    });
  }
  return posted;
}

/** A finger goes down on a thing, or leaves it. */
export function touch(thing: Container, what: "pointerdown" | "pointerup" | "pointerupoutside"): void {
  thing.emit(what, { stopPropagation() {} } as never);
}

/** Every text that can be read, from the bottom up. */
export function readable(node: Container): Text[] {
  if (!node.visible) return [];
  if (node instanceof Text) return node.text ? [node] : [];
  return node.children.flatMap((child) => readable(child));
}

export function textsIn(scene: Container): string[] {
  return readable(scene).map(({ text }) => text);
}

/** A finger taps on a bar, or on what its label lies on. */
export function tapOn(scene: Container, label: string): void {
  const found = readable(scene).find(({ text }) => text.trim() === label);
  const target = found?.eventMode === "static" ? found : found?.parent;
  if (!target) throw new Error(`No "${label}" among ${textsIn(scene)}`);
  touch(target, "pointerdown");
  touch(target, "pointerup");
}
