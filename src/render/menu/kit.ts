import type { Container, Graphics, Texture } from "pixi.js";
import type { Roster } from "../../events";
import { unbuilt } from "../../logic/core/result";
import { pageStore } from "../../platform/store";

/** Height of one line of the menu grid, in units. */
export const render_lineMultiplier = 14;
/** How far a text row sits above its grid line, in units. */
export const render_staticMultiplier = 5;
/** Line height for each unit of font size. */
export const render_ptToPx = 4 / 3;
/** The family name of the page's pixel font. */
export const pixelFont = "pixelFJ";

/** A row of colours, as numbers. */
export type ColourScheme = [font: number, background: number, grey: number, pressed: number];

/** By the stored "colourIndex". */
export const colourSchemeValues: ColourScheme[] = [
  [0xcbdbfc, 0x222034, 0x666666, 0xffffff],
  [0x76428a, 0xfbf236, 0xaaaaaa, 0x45283c],
  [0x353f90, 0xf7881c, 0xaaaaaa, 0x000055],
  [0xac3232, 0x000000, 0x666666, 0x880000],
  [0xffffff, 0xd77bba, 0xaaaaaa, 0xff2299],
  [0x6abe30, 0x222034, 0x666666, 0x208800],
];

/** A text's look, ready to hand to a Pixi `Text`. Sizes are in pixels. */
export interface TextTemplate {
  fontFamily: string;
  fontWeight: "bold" | "normal";
  align: "left";
  wordWrap: boolean;
  wordWrapWidth?: number;
  breakWords?: boolean;
  fill: number | string;
  fontSize: number;
  lineHeight: number;
}

/** The scheme that the player chose. 0 when nothing, or no number, is stored. */
export function storedColourIndex(): number {
  return Number.parseInt(pageStore().getItem("colourIndex") ?? "", 10) || 0;
}

/** The scheme of the given index (0 counts), else the player's. An unknown index gives the first scheme. */
export function getMenuColours(override?: number): ColourScheme {
  return colourSchemeValues[override ?? storedColourIndex()] ?? colourSchemeValues[0];
}

export function getTextTemplate(multiplier: number, width?: number, option?: string): TextTemplate {
  unbuilt("getTextTemplate");
}

/** One row of menu text. The container always holds three children: bar, text, icon. */
export function getTextRender(
  line: number,
  width: number,
  multiplier: number,
  template: TextTemplate,
  text: string,
  button?: (() => void) | null,
  iconAsset?: Texture | null,
  indentIcon?: boolean,
  iconAdjust?: number,
): Container {
  unbuilt("getTextRender");
}

export function getBackgroundRender(width: number, height: number): Graphics {
  unbuilt("getBackgroundRender");
}

/** Name of the picture of a catalogue entry; `data` is the rules table of its roster. */
export function getMenuAssetTexture(roster: Roster, pick: string, data: Record<string, object>): string {
  unbuilt("getMenuAssetTexture");
}

export function getMenuAsset(
  roster: Roster,
  pick: string,
  data: Record<string, object>,
  animate?: boolean,
): [entry: string, frames?: string[] | null, start?: number, frameTime?: number] {
  unbuilt("getMenuAsset");
}

export function addCopyright(multiplier: number, width: number, iconAsset: Texture): Container {
  unbuilt("addCopyright");
}

/** Trait labels as chips, in rows. A chip with help opens it in a popup when pressed. */
export function getTraitsRender(
  x: number,
  y: number,
  template: TextTemplate,
  traits: string[],
  traitDesc: Record<string, string[]> | null | undefined,
  width: number,
  lineHeight: number,
  wordSpace: number,
  multiplier: number,
  bgcolor: number,
  tutorial?: boolean,
): Container {
  unbuilt("getTraitsRender");
}

/** Moves between two positions. */
export function posDistanceMoves(a: { x: number; y: number }, b: { x: number; y: number }): number {
  return Math.max(Math.abs(a.x - b.x), Math.abs(a.y - b.y));
}
