import type { Device } from "./simulation";

/** An object of the page's scene, with the fields that this simulation uses. */
export interface Thing {
  visible: boolean;
  children: Thing[];
  /** The text, if this is a text object. */
  text?: unknown;
  listenerCount(event: string): number;
  emit(event: string, detail: object): void;
}

/**
 * Reads the topmost screen: its name, all its texts, and its buttons by their texts. If no button has a text, they
 * are numbered.
 */
export function read({ page }: Device): { name?: string; texts: string[]; buttons: Map<string, Thing> } {
  const screen = page?.pixiRenderGlobal?.screens.topmost;
  const texts: string[] = [];
  const buttons = new Map<string, Thing>();
  const pictures: Thing[] = [];
  const visit = (thing: Thing, button?: Thing) => {
    if (!thing.visible) return;
    const touched = thing.listenerCount("pointerup") ? thing : button;
    const text = typeof thing.text === "string" && thing.text.trim();
    if (text) texts.push(text);
    if (text && touched && !/^(Version|©|id:)/.test(text)) buttons.set(text, touched);
    if (touched === thing) pictures.push(thing);
    for (const child of thing.children) visit(child, touched);
  };
  if (screen) visit(screen.root);
  if (!buttons.size)
    for (const [at, picture] of pictures.entries()) buttons.set(`picture ${at + 1}`, picture);
  return { name: screen?.constructor.name, texts, buttons };
}

/** Returns the hero of the game that is open on the device. */
export const hero = ({ page }: Device) => page?.bundle.hero?.();
