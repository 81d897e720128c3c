import { type Container, Text } from "pixi.js";
import { listen, type PageEvents } from "../../events";
import { AssetManager } from "../assetManager";
import { gameDimensions, menuDimensions } from "../layout";
import { Screens } from "../menu/screens";

/**
 * Returns the arguments with which a widget is created, for a window of 412 by 915 pixels. `HEIGHT_OFFSET` replaces
 * the margin above the game frame.
 */
export function widgetParts(HEIGHT_OFFSET?: number) {
  const dimensions = gameDimensions({ scale: 1.21875, xOffset: 4, yOffset: 153 }, 412, 915);
  if (HEIGHT_OFFSET !== undefined) dimensions.HEIGHT_OFFSET = HEIGHT_OFFSET;
  return [new AssetManager(() => {}), dimensions] as const;
}

/** Creates the menus, dialogs and popups, without a game below them. */
export function screenParts(): Screens {
  const fit = { scale: 1, xOffset: 4, yOffset: 100 };
  return new Screens(new AssetManager(() => {}), menuDimensions(fit), gameDimensions(fit, 412, 915));
}

/** Returns a list to which the page events with these names are added when they are posted. */
export function collect(...names: (keyof PageEvents)[]): unknown[][] {
  const posted: unknown[][] = [];
  for (const name of names) {
    listen(name, (detail) => {
      posted.push(detail === undefined ? [name] : [name, detail]);
    });
  }
  return posted;
}

/** Sends a press or a release to an object on the screen. */
export function touch(thing: Container, what: "pointerdown" | "pointerup" | "pointerupoutside"): void {
  thing.emit(what, { stopPropagation() {} } as never);
}

/** Returns all texts that are visible, from bottom to top. */
export function readable(node: Container): Text[] {
  if (!node.visible) return [];
  if (node instanceof Text) return node.text ? [node] : [];
  return node.children.flatMap((child) => readable(child));
}

export function textsIn(scene: Container): string[] {
  return readable(scene).map(({ text }) => text);
}

/** Taps the bar with the given label. */
export function tapOn(scene: Container, label: string): void {
  const found = readable(scene).find(({ text }) => text.trim() === label);
  const target = found?.eventMode === "static" ? found : found?.parent;
  if (!target) throw new Error(`No "${label}" among ${textsIn(scene)}`);
  touch(target, "pointerdown");
  touch(target, "pointerup");
}
