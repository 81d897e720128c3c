import { outline } from "../kit/finish";
import { type Colour, c, ink, lit, white } from "../kit/palette";
import { Raster } from "../kit/raster";
import { draw } from "../kit/recipe";

export type Tones = Record<string, Colour>;

/** What every beast may have: an eye, the white of it, a pink nose. */
const common: Tones = { e: ink, x: white, p: c.pink[3] };

/** Markings lie flat on the part around them, and don't end it: eyes, stripes, spots. */
const marks = "expks";
/** Muzzles, which don't end a head. */
const muzzles = "lmnw";

/** How far a place lies inside its part: 0 outside, 3 for all that is deeper. */
function depths(part: string[][], letter: string): (x: number, y: number) => number {
  const all = letter + marks + (letter === "h" ? muzzles : "");
  const inside = (x: number, y: number) => all.includes(part[y]?.[x]?.toLowerCase() ?? ".");
  const depth = (x: number, y: number) => {
    if (!inside(x, y)) return 0;
    for (let reach = 1; reach < 3; reach++) {
      for (let n = -reach; n <= reach; n++) {
        const rest = reach - Math.abs(n);
        if (!inside(x + n, y + rest) || !inside(x + n, y - rest)) return reach;
      }
    }
    return 3;
  };
  return depth;
}

/**
 * A body written out, a letter a pixel, which looks to the right: on portraits the hero stands at the left. Each letter is a part of its own, rounded by the light from the upper
 * left; its capital is a shadow that stays as it is. The head, `h`, and the ears, `j`, cast their shadow on the
 * body, `b`. What `tones` lacks is `common`.
 */
export function body(text: string, tones: Tones): Raster {
  const lines = text.replace(/^\n+|\s+$/g, "").split("\n");
  const letters = lines.map((line) => [...line]);
  const parts = Object.keys(tones).filter((letter) => !marks.includes(letter));
  const depth = Object.fromEntries(parts.map((letter) => [letter, depths(letters, letter)]));
  return new Raster(Math.max(...lines.map((line) => line.length)), lines.length).paint((x, y) => {
    const letter = letters[y][x];
    if (!letter || letter === ".") return 0;
    const colour = tones[letter];
    if (colour === undefined) {
      const shadow = tones[letter.toLowerCase()];
      return shadow === undefined ? (common[letter] ?? 0) : lit(shadow, -1);
    }
    const at = depth[letter];
    if (!at) return colour;
    const shade = [letters[y][x - 1], letters[y - 1]?.[x]].some((next) => next === "h" || next === "j");
    if (letter === "b" && shade) return lit(colour, -1);
    const light = 0.7 * (at(x + 1, y) - at(x - 1, y)) + at(x, y + 1) - at(x, y - 1);
    return lit(colour, light >= 1.7 ? 1 : light <= -1.7 ? -1 : 0);
  });
}

/** Puts a body into its cell, on the ground or so many pixels above it, with its outline. */
export function placed(raster: Raster, above = 0, left = Math.floor((24 - raster.width) / 2)): Raster {
  return outline(new Raster(24).draw(raster, left, 23 - raster.height - above));
}

/** The whole of something that is the same on both sides, from its left half. */
export const twice = (half: string): string =>
  half
    .split("\n")
    .map((line) => line + [...line].reverse().join(""))
    .join("\n");

/** Beasts that only stand there: their tones, and their shape. */
export function still(beasts: Record<string, [tones: Tones, shape: string]>): void {
  for (const [name, [tones, shape]] of Object.entries(beasts)) draw(name, () => placed(body(shape, tones)));
}

/** Fliers seen from the front or from above, wings and all. */
export function spread(
  names: string[],
  tones: Tones[],
  poses: Record<"idle" | "fly_up" | "fly_down", string>,
) {
  names.forEach((name, n) => {
    draw(name, ({ state }) => {
      const above = state === "idle" ? 0 : state === "fly_up" ? 3 : 4;
      return placed(body(poses[state as keyof typeof poses], tones[n]), above);
    });
  });
}

export interface Bird {
  /** `v` is the wing, `u` its tip. */
  tones: Tones;
  /** On its feet. */
  idle: string;
  /** In the air, without its wings. */
  flight: string;
  /** The near wing, raised. */
  wing: string;
  /** Where the wing's last line lies on the body, and where its left side does. */
  shoulder: [x: number, y: number];
}

/** A bird from its right side: it beats one wing before and one behind its body. */
export function bird(name: string, { tones, idle, flight, wing, shoulder: [x, y] }: Bird): void {
  draw(name, ({ state }) => {
    if (state === "idle") return placed(body(idle, tones));
    const up = state === "fly_up";
    const lines = wing.replace(/^\n+|\s+$/g, "").split("\n");
    const near = body((up ? lines : lines.reverse()).join("\n"), tones);
    const far = near.copy().paint((_x, _y, old) => lit(old, -1));
    const whole = body(flight, tones);
    const left = Math.floor((24 - whole.width) / 2);
    const top = up ? 13 : 7;
    const wingTop = top + y + (up ? 1 - near.height : 0);
    const before = new Raster(24).draw(near, left + x, wingTop);
    const beside = (x: number, y: number) =>
      before.at(x - 1, y) || before.at(x + 1, y) || before.at(x, y + 1);
    const bird = new Raster(24)
      .draw(far, left + x + 4, wingTop + (up ? 1 : -1))
      .draw(whole, left, top)
      .paint((x, y, old) => (old && beside(x, y) ? lit(old, -2) : old))
      .draw(before);
    return outline(bird);
  });
}
