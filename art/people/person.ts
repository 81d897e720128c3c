import { outline, shaded } from "../kit/finish";
import { type Colour, c, glass, ink, lit, white } from "../kit/palette";
import { pixels, Raster } from "../kit/raster";
import type { Recipe } from "../kit/recipe";
import { bones, gripOf, type holds, type Point, type Pose, poses, turned, type View } from "./poses";

/** A picture written as text, one letter per pixel. Parts that move have several pictures, one for each frame. */
type Shape = string | string[];

/**
 * Something that a character wears or that grows on the character, seen from the front, from behind and from the
 * right. A missing view looks like the front. Each letter takes its colour from `tones`, and its capital letter is
 * the shadow of that colour. `s` is skin, `p` a cheek, `e` an eye and `w` white. The lines are centred on the head or
 * the body. They begin at its top, or `above` pixels higher.
 */
export interface Part {
  on: "head" | "body";
  above?: number;
  /** True for things on the back. Seen from the front, the body hides them. Seen from behind, they hide the body. */
  behind?: boolean;
  south: Shape;
  north?: Shape;
  east?: Shape;
  tones?: Record<string, Colour>;
}

/**
 * Something that a character holds, drawn upright. The hand holds it in the middle, `grip` pixels above its lowest
 * line.
 */
export interface Held {
  shape: Shape;
  tones: Record<string, Colour>;
  hold?: keyof typeof holds;
  grip?: number;
}

export interface Look {
  skin: Colour;
  /** The colour of the sleeves. Without it, the arms are bare. */
  sleeves?: Colour;
  /** The colour of the trousers. Without it, no legs are drawn. */
  trousers?: Colour;
  boots?: Colour;
  /** The length of the legs in pixels, usually 4. Characters with shorter legs are smaller. */
  legs?: number;
  /** The thickness of the arms in pixels, usually 2. */
  arms?: number;
  /** The size of the limbs and the distances between them; 1 is normal. The head and the clothes keep their size. */
  bulk?: number;
  face?: Part;
  /** Clothes, hair and hat, from the inside to the outside. */
  parts: Part[];
  weapon?: Held;
  /** The thing in the left hand. */
  other?: Held;
  /** True if the right shin is a wooden leg. */
  peg?: boolean;
  /** How the arms move if the hands are empty. */
  bare?: keyof typeof holds;
}

const human: Part = {
  on: "head",
  south: `
..ssssssss..
.ssssssssss.
ssssssssssss
ssssssssssss
ssssssssssss
sssessssesss
sssessssesss
.spssssssps.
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
sssssssssss.
ssssssssesss
ssssssssesss
.ssssssssps.
..sssssss...`,
};
const headHeight = 9;

function written(shape: Shape, beat: number, tones: Record<string, Colour>): Raster | undefined {
  const text = Array.isArray(shape) ? shape[beat % shape.length] : shape;
  if (!text) return undefined;
  const key: Record<string, Colour> = { e: ink, w: white, W: c.stone[3] };
  for (const [letter, colour] of Object.entries(tones)) {
    key[letter.toUpperCase()] = lit(colour, -1);
    key[letter] = colour;
  }
  return pixels(text, key);
}

/**
 * Returns how far a thing must move so that it fits into the picture with its outline. `left` and `top` are its
 * position.
 */
function shiftInside(thing: Raster, left: number, top: number, { width, height }: Raster): Point {
  let [right, down] = [0, 0];
  for (let y = 0; y < thing.height; y++) {
    for (let x = 0; x < thing.width; x++) {
      if (!thing.at(x, y)) continue;
      if (left + x < 1) right = Math.max(right, 1 - left - x);
      else if (left + x > width - 2) right = Math.min(right, width - 2 - left - x);
      if (top + y < 1) down = Math.max(down, 1 - top - y);
      else if (top + y > height - 2) down = Math.min(down, height - 2 - top - y);
    }
  }
  return [right, down];
}

/** A character in one pose, seen from one side. */
class Figure {
  private readonly raster: Raster;
  private readonly west: boolean;
  private readonly view: View;
  private readonly raised: number;

  constructor(
    private readonly look: Look,
    private readonly pose: Pose,
    direction: string,
    width: number,
    height: number,
  ) {
    this.raster = new Raster(width, height);
    this.west = direction === "west";
    this.view = (this.west ? "east" : direction) as View;
    this.raised = (pose.lift ?? 0) - 4 + (look.legs ?? 4);
  }

  draw(): Raster {
    const { look, pose, view, raster } = this;
    const wear = (on: Part["on"], behind: boolean) => {
      for (const part of look.parts) if (part.on === on && !!part.behind === behind) this.wear(part);
    };
    const north = view === "north";

    if (north) for (const left of [true, false]) this.arm(left);
    else for (const on of ["body", "head"] as const) wear(on, true);
    if (view === "east") this.arm(true);
    this.legs();
    wear("body", false);
    if (north) wear("body", true);

    // True if the right arm is drawn before the face, so that what it holds doesn't hide the face. A raised weapon is
    // drawn over the face.
    const low = view === "east" ? !look.weapon || pose.arms !== "attack1" : pose.arms === "attack2";
    if (!north && low) this.arm(false);

    const before = raster.copy();
    this.wear(look.face ?? human);
    wear("head", false);
    if (north) wear("head", true);
    this.castShadow(before);

    if (view === "south") this.arm(true);
    if (!north && !low) this.arm(false);
    outline(raster);
    if (!pose.airborne) return raster;
    const { width, height } = raster;
    return new Raster(width, height).oval(width / 2 - 5, height - 3, 10, 3, glass(ink, 0.3)).draw(raster);
  }

  /** Converts a point of the standard body (see `bones`) to its place in this character. */
  private place([x, y]: Point, raised = this.raised): Point {
    const { width, height } = this.raster;
    const { bulk = 1 } = this.look;
    const down = (bones.floor - y) * bulk;
    return [Math.round(width / 2 + (x - 12) * bulk), Math.round(height - 1 - down) - raised];
  }

  /**
   * Draws a part with its shading. If the character faces west, the part is mirrored first, because the light always
   * comes from the left.
   */
  private put(part: Raster, x = 0, y = 0, west = this.west): void {
    this.raster.draw(shaded(west ? part.flip() : part), west ? this.raster.width - x - part.width : x, y);
  }

  private wear(part: Part): void {
    const { head: [right, down] = [0, 0], gaze, beat = 0 } = this.pose;
    const onHead = part.on === "head";
    const looksAway = onHead && gaze;
    const shape = part[looksAway ? "east" : this.view] ?? part.south;
    let raster = written(shape, beat, { s: this.look.skin, p: c.pink[3], ...part.tones });
    if (!raster) return;
    if (!onHead) raster = this.fitted(raster, part.above ?? 0);
    const x = this.raster.width / 2 - Math.ceil(raster.width / 2) + (onHead ? right : 0);
    const y = this.place([0, bones.body])[1] - (part.above ?? 0) + (onHead ? down - headHeight : 0);
    this.put(raster, x, y, looksAway ? gaze === "west" : this.west);
  }

  /** Shortens clothes that would drag on the ground. Their lowest line is kept. */
  private fitted(clothes: Raster, above: number): Raster {
    const { width, height } = clothes;
    const top = this.place([0, bones.body])[1] + Math.max(this.pose.lift ?? 0, 0) - above;
    const excess = top + height - (this.raster.height - 1);
    if (excess <= 0) return clothes;
    const hem = clothes.crop(0, height - 1, width, 1);
    return clothes
      .crop(0, 0, width, height - excess - 1)
      .crop(0, 0, width, height - excess)
      .draw(hem, 0, height - excess - 1);
  }

  /** Darkens the pixels right below the head. */
  private castShadow(before: Raster): void {
    const after = this.raster.copy();
    const covered = (x: number, y: number) => after.at(x, y) !== before.at(x, y);
    this.raster.paint((x, y, old) => (covered(x, y - 1) && !covered(x, y) ? lit(old, -1) : old));
  }

  /** Draws an arm or a leg, from the shoulder or hip to the hand or foot. `end` is the colour of the hand or foot. */
  private limb([x1, y1]: Point, [x2, y2]: Point, thick: number, colour: Colour, end: Colour): void {
    const part = new Raster(this.raster.width, this.raster.height);
    const steps = Math.max(Math.abs(x2 - x1), Math.abs(y2 - y1), 1);
    for (let n = 0; n <= steps; n++) {
      const [x, y] = [x1 + ((x2 - x1) * n) / steps, y1 + ((y2 - y1) * n) / steps];
      part.rect(Math.round(x), Math.round(y), thick, thick, colour);
    }
    this.put(part.rect(x2, y2, thick, thick, end));
  }

  private legs(): void {
    const { look, pose, view } = this;
    const { trousers, boots = look.skin, bulk = 1, legs = 4 } = look;
    if (!trousers) return;
    const [width, length] = [Math.round(3 * bulk), Math.round((legs + 1) * bulk)];
    const leg = (x: number, up: number, peg = false) => {
      const part = new Raster(width, length).rect(0, 0, width, length, trousers);
      part.rect(0, length - Math.round(bulk), width, length, boots);
      if (peg) part.rect(0, 2, width, length, 0).rect(1, 2, 1, length, c.earth[3]);
      const [left, floor] = this.place([x, bones.floor], pose.airborne ? pose.lift : 0);
      this.put(part, left, floor - length - up);
    };
    const [left, right] = [pose.step === "left" ? 1 : 0, pose.step === "right" ? 1 : 0];
    if (view === "east") {
      leg(10 - 2 * right - left, 0);
      if (!pose.kick) leg(11 + 2 * right, left, look.peg);
    } else {
      const mirrored = view === "north";
      if (!pose.kick || mirrored) leg(8, mirrored ? left : right, look.peg && !mirrored);
      if (!pose.kick || !mirrored) leg(13, mirrored ? right : left, look.peg && mirrored);
    }
    if (pose.kick) {
      const hip: Point = [view === "south" ? 8 : 12, bones.hips];
      this.limb(this.place(hip), this.place(pose.kick[view]), width, trousers, boots);
    }
  }

  /**
   * Draws an arm and what its hand holds. The held thing has its own outline, because it often lies over the body.
   */
  private arm(left: boolean): void {
    const { look, pose, view, raster } = this;
    const { arms = 2, bulk = 1, skin, sleeves = skin, bare = "fist" } = look;
    const held = left ? look.other : look.weapon;
    // An empty left hand doesn't join in an attack.
    const stance = left && !held && bare === "fist" && pose.arms.startsWith("attack") ? "still" : pose.arms;
    const [x, y, turn = 0] = gripOf(held ? (held.hold ?? "swing") : bare, view, stance, left);
    const thick = Math.round(arms * bulk);
    const hand = this.place([x, y]);
    hand[1] = Math.min(hand[1], raster.height - 1 - thick);

    const shape = held && written(held.shape, pose.beat ?? 0, held.tones);
    if (shape) {
      const thing = turned(shape, [shape.width >> 1, shape.height - 1 - (held.grip ?? 0)], turn);
      const [x, y] = hand.map((place) => place - (thing.width >> 1));
      const [right, down] = shiftInside(thing, x, y, raster);
      hand[0] += right;
      hand[1] += down;
      const whole = outline(shaded(this.west ? thing.flip() : thing));
      raster.draw(whole, this.west ? raster.width - x - right - thing.width : x + right, y + down);
    }
    const [shoulderX, shoulderY] = bones.shoulders[view];
    const shoulder: Point = [
      left ? (view === "east" ? shoulderX + 2 : 22 - shoulderX) : shoulderX,
      shoulderY,
    ];
    this.limb(this.place(shoulder), hand, thick, sleeves, skin);
  }
}

/**
 * Returns a recipe for a character in all poses: `draw("prince", person({ ... }))`. A state is a direction and a
 * pose, such as "west_walk1". "attack1" lifts the weapon, and "attack2" brings it down.
 */
export function person(look: Look): Recipe {
  return ({ state, width, height }) => {
    const [, direction = "south", name = state] = /^(south|north|west|east)_(.+)/.exec(state) ?? [];
    return poses[name] && new Figure(look, poses[name], direction, width, height).draw();
  };
}

/** Draws only the face, with the part of the hat that fits into 12 by 12 pixels. */
export function portrait(look: Look): Raster {
  return new Figure({ ...look, bulk: 1, legs: 4 }, poses.still, "south", 24, 24)
    .draw()
    .crop(6, bones.body - 12, 12, 12);
}
