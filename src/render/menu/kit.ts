import { Container, Graphics, Rectangle, Sprite, Text, type Texture } from "pixi.js";
import { atlas } from "../../assets";
import { post, type Roster } from "../../events";
import { globals } from "../../globals";
import { arrayRandExternal } from "../../logic/core/random";
import { clientAudio } from "../../logic/core/sound";
import { clickable } from "../hold";
import { shade } from "../shade";
import { storage } from "./account";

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
  [0xac3232, 0x000000, 0xbbbbbb, 0x880000],
  [0xffffff, 0xd77bba, 0x949494, 0xff2299],
  [0x6abe30, 0x222034, 0x555555, 0x208800],
];

/** Their names, in the same order. */
export const colourSchemes = ["1-BIT", "EASTER", "AQUAWEEN", "MENACE", "PINK PUNK", "CRT"];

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
  stroke?: { color: number; width: number };
}

/** The scheme of the given index (0 counts), else the player's. An unknown index gives the first scheme. */
export function getMenuColours(override?: number): ColourScheme {
  return colourSchemeValues[override ?? storage.currentColourIndex()] ?? colourSchemeValues[0];
}

/** Size in units and column of the scheme. */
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

/** A fresh style, which the caller may change. An unknown option gives the ordinary one. */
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

/** The same for words over the game: with an outline, they can be read whatever shows through. */
export function outlined(template: TextTemplate): TextTemplate {
  return { ...template, stroke: { color: getMenuColours()[1], width: template.fontSize / 5 } };
}

/** Labels whose bars end short of the row's end, where the arrows of a paged screen stand. */
const shortButtonText = new Set(["next", "more", "done"]);
const vShortButtonText = new Set(["back"]);
/** The longest time that a bar shows its pressed colour, in milliseconds. */
const longestPress = 1000;

/** One row of menu text. It always has all three parts; what it doesn't show is empty. */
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
  // Pixi looks no further than the topmost thing. Words and pictures leave the taps to the bar that they lie on.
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

/** Makes nodes act as one button, which shows that it is held until the release, but no longer than a second. */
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

/** Fills the window behind a full-screen menu. */
export function getBackgroundRender(): Graphics {
  return shade(1, getMenuColours()[1]);
}

/** What lies over the game and lets it show through: with the outline of a dialog. */
export function panelRender(width: number, height: number, alpha: number): Graphics {
  const [outline, color] = getMenuColours();
  return new Graphics().rect(0, 0, width, height).fill({ color, alpha }).stroke({ color: outline, width: 5 });
}

/** In units. The fill keeps its distance from the frame on all sides. */
export interface MeterSize {
  width: number;
  height: number;
  inset: number;
}

/** Draws a meter anew: a grey frame, and in it the share of each colour, one after another. */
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

/** How the pictures of heroes move: they turn round walking, then fighting. */
export const heroMedalAnimation = walkAndAttack(["walk1", "walk2"], ["attack1", "attack2"]);
export const flyingHeroMedalAnimation = walkAndAttack(["fly1", "fly2"], ["fly_attack1", "fly_attack3"]);

/** The poses in which the menus' hero rests. */
export const stances = ["south_walk1", "south_walk2", "south_attack1", "south_attack2"];

/** The state of a hero class's small portrait. */
export function portraitState(hero: string): string {
  if (hero !== "human") return hero;
  return storage.currentGender() ? "human_boy" : "human_girl";
}

/** A hero class as the title of a screen. Long names have no room. */
export function titleName(hero: string): string {
  return hero.length > 8 ? "HERO!" : `${hero.toUpperCase()}!`;
}

/** What a rules table says about the looks of its rows. */
interface Looks {
  image?: string;
  revealImage?: string;
  imageArray?: string[];
  animations?: string[];
  flight?: unknown;
}

/** Name of the picture of a catalogue entry; `data` is the rules table of its roster. */
export function getMenuAssetTexture(roster: Roster, pick: string, data: Record<string, object>): string {
  if (pick === "selkie") return storage.titleImage(pick);
  const { image, revealImage, imageArray }: Looks = data[pick] ?? {};
  const other = (imageArray && arrayRandExternal(imageArray)) || revealImage || image;
  if (other) return other;
  return roster === "hero" || pick === "human" ? storage.titleImage(pick) : pick;
}

/** The picture with its frames, the one to begin with, and the milliseconds for each. */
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

/** Version and year at the foot of every full-screen menu. A tap opens the About page. */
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
      // Fingers are taller than a chip.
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

/** Where each chip goes: its indent and row. One that would pass the width begins a new row. */
export function wrapChips(widths: number[], width: number, space: number): [indent: number, row: number][] {
  let [indent, row] = [0, 0];
  return widths.map((chip) => {
    if (indent + chip > width) [indent, row] = [0, row + 1];
    const place: [number, number] = [indent, row];
    indent += chip + space;
    return place;
  });
}

/** Moves between two positions. */
export function posDistanceMoves(a: { x: number; y: number }, b: { x: number; y: number }): number {
  return Math.max(Math.abs(a.x - b.x), Math.abs(a.y - b.y));
}
