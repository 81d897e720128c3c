import { outline, shaded } from "../kit/finish";
import { type Colour, c, ink, lit, white } from "../kit/palette";
import { pixels, Raster } from "../kit/raster";
import type { Recipe } from "../kit/recipe";

/**
 * Something worn or grown, written out as seen from the front, from behind and from its right side. A letter
 * takes its colour from `tones`, its capital the shadow of it; `e` is an eye and `w` is white. The lines are
 * centred on the head or the body, and begin at its top, or so many pixels above it.
 */
export interface Part {
  on: "head" | "body";
  above?: number;
  /** On the back: hidden by the body from the front, and over it from behind. */
  behind?: boolean;
  south: string;
  north: string;
  east: string;
  tones?: Record<string, Colour>;
}

/** Held upright in the right hand; the grip is its last line. */
export interface Weapon {
  shape: string;
  tones: Record<string, Colour>;
}

export interface Look {
  skin: Colour;
  sleeves: Colour;
  trousers: Colour;
  boots: Colour;
  /** From the inside out: clothes, hair, hat. */
  parts: Part[];
  weapon?: Weapon;
}

type View = "south" | "north" | "east";

/** Where the parts stand in a cell of 24 pixels: their middle, and their top. */
const anchors = { head: { x: 12, y: 4 }, body: { x: 12, y: 13 } };

const head: Part = {
  on: "head",
  south: `
..ssssssss..
.ssssssssss.
ssssssssssss
ssssssssssss
sssessssesss
sssessssesss
sspsssssspss
.ssssssssss.
..ssssssss..`,
  north: `
..ssssssss..
.ssssssssss.
ssssssssssss
ssssssssssss
ssssssssssss
ssssssssssss
ssssssssssss
.ssssssssss.
..ssssssss..`,
  east: `
..ssssssss..
.sssssssss..
sssssssssss.
sssssssssss.
ssssssssess.
ssssssssesss
sssssssssps.
.sssssssss..
..sssssss...`,
};

function written(text: string, tones: Record<string, Colour>): Raster {
  const key: Record<string, Colour> = { e: ink, w: white };
  for (const [letter, colour] of Object.entries(tones)) {
    key[letter.toUpperCase()] = lit(colour, -1);
    key[letter] = colour;
  }
  return pixels(text, key);
}

/** A limb: so wide and so long, and a hand or a boot at its end. */
const limb = (colour: Colour, end: Colour, width: number, length: number) =>
  new Raster(width, length).rect(0, 0, width, length, colour).rect(0, length - 1, width, 1, end);

/** How far each leg is off the ground, or before the body, in a pose. */
const stride: Record<string, [left: number, right: number]> = {
  walk1: [1, 0],
  walk2: [0, 1],
  attack1: [0, 1],
};

/** Where the hand holds the weapon: upright, or turned to point ahead. */
const grips: Record<View, Record<string, [x: number, y: number, turned?: boolean]>> = {
  south: { still: [5, 19], attack1: [6, 11], attack2: [5, 18, true] },
  north: { still: [18, 19], attack1: [17, 11], attack2: [14, 8] },
  east: { still: [15, 19], attack1: [16, 11], attack2: [13, 17, true] },
};

/**
 * Draws a character in all its poses: `draw("prince", person({ ... }))`. States are a direction and a pose,
 * "west_walk1"; the two blows lift the weapon and bring it down.
 */
export function person(look: Look): Recipe {
  const { skin, sleeves, trousers, boots, parts, weapon } = look;

  return ({ state, width, height }) => {
    const [direction, pose] = state.split("_");
    const west = direction === "west";
    const view = (west ? "east" : direction) as View;
    const side = view === "east";
    const [leftStep, rightStep] = stride[pose] ?? [0, 0];
    const bounce = pose === "walk1" || pose === "attack1" ? -1 : 0;
    const figure = new Raster(width, height);

    // Each part is mirrored before it gets its shadow, so that the light stays where it is.
    const put = (part: Raster, x: number, y: number) =>
      figure.draw(shaded(west ? part.flip() : part), west ? width - x - part.width : x, y);

    const wear = ({ on, above = 0, tones = {}, ...part }: Part) => {
      const raster = written(part[view], { s: skin, p: c.pink[3], ...tones });
      put(raster, anchors[on].x - Math.ceil(raster.width / 2), anchors[on].y - above + bounce);
    };
    const arm = (x: number, lift: number) => put(limb(sleeves, skin, 2, 5), x, 14 + bounce - lift);
    const raisedArm = (x: number) => put(limb(sleeves, skin, 2, 5).tumble(), x, 10 + bounce);

    /** The weapon has an outline of its own, since it often lies over the body. */
    const wield = () => {
      if (!weapon) return;
      const shape = written(weapon.shape, weapon.tones);
      const upright = new Raster(shape.width + 2, shape.height + 2).draw(shape, 1, 1);
      const [x, y, turned] = grips[view][pose] ?? grips[view].still;
      const held = turned ? upright.turn() : upright;
      const top = turned ? y - (held.height >> 1) : y - held.height + 2;
      const blade = outline(shaded(west ? held.flip() : held));
      const left = turned ? x : x - (held.width >> 1);
      figure.draw(blade, west ? width - left - held.width : left, top + bounce);
    };

    const behind = parts.filter((part) => part.behind);
    if (view !== "north") behind.forEach(wear);
    else wield();

    const leg = limb(trousers, boots, 3, 4);
    if (side) {
      put(leg, 10 - 2 * rightStep - leftStep, 18);
      put(leg, 11 + 2 * rightStep, 18 - leftStep);
    } else {
      put(leg, 8, 18 - leftStep);
      put(leg, 13, 18 - rightStep);
    }

    const raised = weapon && pose === "attack1";
    if (!side) {
      const [right, left] = view === "south" ? [6, 16] : [16, 6];
      if (raised) raisedArm(right);
      else arm(right, rightStep);
      arm(left, leftStep);
    }
    for (const part of parts) if (part.on === "body" && !part.behind) wear(part);
    if (side && !raised) arm(11 + 2 * (leftStep - rightStep), 0);
    wear(head);
    for (const part of parts) if (part.on === "head" && !part.behind) wear(part);

    if (side && raised) raisedArm(15);
    if (view !== "north") wield();
    else behind.forEach(wear);
    return outline(figure);
  };
}
