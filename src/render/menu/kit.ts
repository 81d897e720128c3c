import { Container, Graphics, Rectangle, Sprite, Text, type Texture } from "pixi.js";
import { atlas } from "../../assets";
import { post, type Roster } from "../../events";
import { globals } from "../../globals";
import { arrayRandExternal } from "../../logic/core/random";
import { clientAudio } from "../../logic/core/sound";
import { clickable } from "../hold";
import { shade } from "../shade";
import { storage } from "./account";

/** Height of one line of the menu grid, in units of its screen. */
export const render_lineMultiplier = 14;
/** How far a text row sits above its grid line, in units of its screen. */
export const render_staticMultiplier = 5;
/** Line height as a multiple of the font size. */
export const render_ptToPx = 4 / 3;
/** The family name of the page's pixel font. */
export const pixelFont = "pixelFJ";

/** The colours of the menus, each as a number (0xRRGGBB). */
export type ColourScheme = [font: number, background: number, grey: number, pressed: number];

/** The colour schemes from which the player can choose. The setting `colourIndex` is an index into this list. */
export const colourSchemeValues: ColourScheme[] = [
  [0xcbdbfc, 0x222034, 0x666666, 0xffffff],
  [0x76428a, 0xfbf236, 0xaaaaaa, 0x45283c],
  [0x353f90, 0xf7881c, 0xaaaaaa, 0x000055],
  [0xac3232, 0x000000, 0xbbbbbb, 0x880000],
  [0xffffff, 0xd77bba, 0xaaaaaa, 0xff2299],
  [0x6abe30, 0x222034, 0x666666, 0x208800],
];

/** Names of the colour schemes, in the order of `colourSchemeValues`. */
export const colourSchemes = ["1-BIT", "EASTER", "AQUAWEEN", "MENACE", "PINK PUNK", "CRT"];

/** Style of a text, in the form that Pixi's `Text` expects. Sizes are in pixels. */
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
  stroke?: { color: number; width: number };
}

/**
 * Returns the colour scheme with the given index. Without an index it is the scheme that the player has chosen. An
 * unknown index gives the first scheme.
 */
export function getMenuColours(override?: number): ColourScheme {
  return colourSchemeValues[override ?? storage.currentColourIndex()] ?? colourSchemeValues[0];
}

/** Font size in units of `multiplier` pixels, and index into the colour scheme, for each style name. */
const styles: Record<string, [size: number, colour: 0 | 1 | 2]> = {
  big: [18, 0],
  mediumBig: [15, 0],
  paragraph: [11, 0],
  small: [10, 0],
  smaller: [9, 0],
  smallest: [8, 0],
  tight: [10, 0],
  invert: [12, 1],
  bigInvert: [18, 1],
  grey: [12, 2],
};

/** Returns a new text style, which the caller may change. An unknown `option` gives the default style. */
export function getTextTemplate(multiplier: number, width?: number, option = ""): TextTemplate {
  const [size, colour] = styles[option] ?? [12, 0];
  return {
    fontFamily: pixelFont,
    fontWeight: "bold",
    align: "left",
    wordWrap: true,
    ...(width !== undefined && { wordWrapWidth: width }),
    ...(option === "tight" && { breakWords: true }),
    fill: getMenuColours()[colour],
    fontSize: size * multiplier,
    lineHeight: size * render_ptToPx * multiplier,
  };
}

/** Adds an outline to a text style, so that the text can be read over the game. */
export function outlined(template: TextTemplate): TextTemplate {
  return { ...template, stroke: { color: getMenuColours()[1], width: template.fontSize / 5 } };
}

/** Labels of the bars that are a little shorter than the others. */
const shortButtonText = new Set(["next", "more", "done"]);
/** Labels of the bars that are much shorter than the others. */
const vShortButtonText = new Set(["back"]);
/** The longest time that a bar shows its pressed colour, in milliseconds. */
const longestPress = 1000;

/** One row of menu text. The bar, the text and the icon always exist; unused ones are empty. */
export class TextRow extends Container {
  constructor(
    readonly bar: Graphics,
    readonly text: Text,
    readonly icon: Sprite,
  ) {
    super({ children: [bar, text, icon] });
  }
}

export function getTextRender(
  line: number,
  width: number,
  multiplier: number,
  template: TextTemplate,
  text: string,
  button?: (() => void) | null,
  iconAsset?: Texture | null,
  indentIcon?: boolean,
  iconAdjust = 0,
): TextRow {
  const top = (line * render_lineMultiplier - render_staticMultiplier) * multiplier;
  const dialog = iconAdjust > 0;
  const bar = new Graphics();
  // Pixi sends a tap only to the topmost node. Without this, a text or an icon would block the taps on a bar below
  // it.
  const eventMode = "none";
  const label = new Text({ text, style: template, x: (dialog ? 10 : 5) * multiplier, y: top, eventMode });
  const icon = new Sprite({ eventMode });
  if (button) {
    let cut = 0;
    if (shortButtonText.has(text)) cut = dialog ? 20 : 10;
    else if (vShortButtonText.has(text)) cut = dialog ? 45 : 25;
    const height = label.height + 4 * multiplier;
    const [rest, , , pressed] = getMenuColours();
    const fill = (colour: number) =>
      bar
        .clear()
        .rect(0, top - multiplier, width - cut * multiplier, height)
        .fill(colour);
    pressable([bar, label], button, (down) => fill(down ? pressed : rest));
  }
  if (iconAsset) {
    const small = iconAdjust < 0;
    const fromRight = small ? (indentIcon ? 52 : 66) : indentIcon ? 64 : 112;
    icon.texture = iconAsset;
    icon.setSize((small ? 24 : 48) * multiplier);
    icon.position.set(width - fromRight * multiplier, top - (small ? 2 : 26) * multiplier);
  }
  return new TextRow(bar, label, icon);
}

/**
 * Makes several nodes act as one button. The button shows its pressed colour until the release, but for a second at
 * most.
 */
function pressable(nodes: Container[], act: () => void, show: (pressed: boolean) => void): void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const rest = () => {
    clearTimeout(timer);
    if (nodes.every((node) => node.parent)) show(false);
  };
  show(false);
  clickable(...nodes);
  for (const node of nodes) {
    node.on("pointerdown", () => {
      clearTimeout(timer);
      show(true);
      timer = setTimeout(rest, longestPress);
    });
    node.on("pointerup", () => {
      rest();
      act();
    });
  }
}

/** Returns a background that fills the window behind a full-screen menu. */
export function getBackgroundRender(): Graphics {
  return shade(1, getMenuColours()[1]);
}

/** Returns a panel with the outline of a dialog. If `alpha` is below 1, the game shows through. */
export function panelRender(width: number, height: number, alpha: number): Graphics {
  const [outline, color] = getMenuColours();
  return new Graphics().rect(0, 0, width, height).fill({ color, alpha }).stroke({ color: outline, width: 5 });
}

/** Size of a meter, in units of `multiplier` pixels. `inset` is the width of the frame around the coloured part. */
export interface MeterSize {
  width: number;
  height: number;
  inset: number;
}

/** Redraws a meter: a grey frame, filled from the left with one coloured part for each of the `shares` (0 to 1). */
export function drawMeter(
  meter: Graphics,
  multiplier: number,
  { width, height, inset }: MeterSize,
  ...shares: [colour: number, share: number][]
): Graphics {
  const [across, down, edge] = [width, height, inset].map((units) => units * multiplier);
  meter.clear().rect(0, 0, across, down).fill(0x999999);
  meter.rect(0, down / 2, across, down / 2).fill(0x666666);
  let left = edge;
  for (const [colour, share] of shares) {
    const length = Math.floor((across - 2 * edge) * share);
    if (length > 0) meter.rect(left, edge, length, down - 2 * edge).fill(colour);
    left += length;
  }
  return meter;
}

const fourWays = ["south", "west", "north", "east"];
const walkAndAttack = (walk: string[], attack: string[]) =>
  [walk, attack].flatMap((steps) =>
    fourWays.flatMap((way) => [...steps, ...steps].map((step) => `${way}_${step}`)),
  );

/** Animation of a hero's picture: the hero turns round once while walking, then once while fighting. */
export const heroMedalAnimation = walkAndAttack(["walk1", "walk2"], ["attack1", "attack2"]);
export const flyingHeroMedalAnimation = walkAndAttack(["fly1", "fly2"], ["fly_attack1", "fly_attack3"]);

/** The poses in which the hero rests in the menus. */
export const stances = ["south_walk1", "south_walk2", "south_attack1", "south_attack2"];

/** Returns the atlas state that shows a hero class in a small portrait. */
export function portraitState(hero: string): string {
  if (hero !== "human") return hero;
  return storage.currentGender() ? "human_boy" : "human_girl";
}

/** Returns the name of a hero class as the title of a screen. Names that are too long become "HERO!". */
export function titleName(hero: string): string {
  return hero.length > 8 ? "HERO!" : `${hero.toUpperCase()}!`;
}

/** The fields of a hero, creature or item that describe its picture. */
interface Looks {
  image?: string;
  revealImage?: string;
  imageArray?: string[];
  animations?: string[];
  flight?: unknown;
}

/** Returns the picture's name for a hero, creature or item. `data` is the table that contains `pick`. */
export function getMenuAssetTexture(roster: Roster, pick: string, data: Record<string, object>): string {
  if (pick === "selkie") return storage.titleImage(pick);
  const { image, revealImage, imageArray }: Looks = data[pick] ?? {};
  const other = (imageArray && arrayRandExternal(imageArray)) || revealImage || image;
  if (other) return other;
  return roster === "hero" || pick === "human" ? storage.titleImage(pick) : pick;
}

/**
 * Returns a picture's name and its animation: the frames, the index of the first frame, and the milliseconds for each
 * frame.
 */
export function getMenuAsset(
  roster: Roster,
  pick: string,
  data: Record<string, object>,
  animate?: boolean,
): [entry: string, frames?: string[], start?: number, frameTime?: number] {
  const entry = getMenuAssetTexture(roster, pick, data);
  if (!animate) return [entry];
  const { animations, flight }: Looks = data[pick] ?? {};
  if (roster === "hero") {
    return [entry, flight ? flyingHeroMedalAnimation : heroMedalAnimation, 0, 250];
  }
  if (roster === "beast" && animations) {
    const frames = atlas[entry]?.states[arrayRandExternal(animations) ?? ""];
    if (!Array.isArray(frames)) return [entry, undefined, 0, 80];
    const start = frames.findIndex((frame) => frame !== "idle");
    return [entry, frames, Math.max(start, 0), 80];
  }
  if (roster === "beast" && flight) return [entry, ["fly_up", "fly_down"], 0, 300];
  return [entry, undefined, 0, 250];
}

/** Draws the version and the copyright at the foot of a full-screen menu. A tap on them opens the "About" popup. */
export function addCopyright(multiplier: number, width: number, iconAsset: Texture): Container {
  const template = getTextTemplate(multiplier, width, "small");
  const lines = [`Version ${globals.global_version}`, `© ${globals.global_copyrightYear} Farwander`];
  const rows = lines.map((text, index) => getTextRender(20 + index, width, multiplier, template, text));
  const image = new Sprite(iconAsset);
  image.scale.set(1.5 * multiplier);
  image.position.set(width - 40 * multiplier, 270 * multiplier);
  const nodes = [...rows.map(({ text }) => text), image];
  clickable(...nodes);
  for (const node of nodes) node.on("pointerup", () => post("activateAbout"));
  return new Container({ children: [...rows, image] });
}

/** Draws traits as small labels (chips) in rows. Pressing a chip opens its help text in a popup. */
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
  const chips = new Container();
  const labels = traits.map((text) => new Text({ text, style: template }));
  const places = wrapChips(
    labels.map((label) => label.width),
    width,
    wordSpace,
  );
  labels.forEach((label, index) => {
    const [indent, row] = places[index];
    label.position.set(x + indent, y + row * lineHeight);
    const chip = new Graphics()
      .rect(label.x - 2 * multiplier, label.y + multiplier, label.width + 3 * multiplier, label.height)
      .fill(bgcolor);
    const text = traitDesc?.[label.text];
    if (text) {
      // A label is smaller than a fingertip, so its hit area is as tall as the whole row.
      const above = (lineHeight - label.height) / 2;
      chip.hitArea = new Rectangle(
        label.x - wordSpace / 2,
        label.y - above,
        label.width + wordSpace,
        lineHeight,
      );
      clickable(chip, label);
      for (const node of [chip, label]) {
        node.on("pointerdown", (event) => {
          event.stopPropagation();
          clientAudio.playSound("next");
          post("showPopup", { title: label.text, text, tutorial });
        });
        node.on("pointerup", (event) => event.stopPropagation());
      }
    }
    chips.addChild(chip, label);
  });
  return chips;
}

/**
 * Returns the indent and the row of each trait's label (chip). A label that doesn't fit into the width begins a new
 * row.
 */
export function wrapChips(widths: number[], width: number, space: number): [indent: number, row: number][] {
  let [indent, row] = [0, 0];
  return widths.map((chip) => {
    if (indent + chip > width) [indent, row] = [0, row + 1];
    const place: [number, number] = [indent, row];
    indent += chip + space;
    return place;
  });
}

/** Returns the distance between two positions in moves. A diagonal step is one move. */
export function posDistanceMoves(a: { x: number; y: number }, b: { x: number; y: number }): number {
  return Math.max(Math.abs(a.x - b.x), Math.abs(a.y - b.y));
}
