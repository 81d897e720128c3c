import { outline } from "../kit/finish";
import { c, ink } from "../kit/palette";
import type { Raster } from "../kit/raster";
import { draw } from "../kit/recipe";
import { body, type Tones } from "./beast";
import { frameOf, limb } from "./motion";

/** The colours of each cat. `o` are the eyes, `i` the insides of the ears, and `t` is the tip of the tail. */
const cats: Record<string, Tones> = {
  cat: {
    h: c.gold[2],
    b: c.gold[2],
    s: c.gold[2],
    l: c.stone[4],
    f: c.stone[4],
    t: c.stone[4],
    i: c.pink[3],
    o: ink,
  },
  black_cat: {
    h: c.stone[0],
    b: c.stone[0],
    s: c.stone[0],
    l: c.stone[1],
    f: c.stone[0],
    t: c.stone[0],
    i: c.stone[1],
    o: c.gold[3],
  },
  tabby_cat: {
    h: c.stone[2],
    b: c.stone[2],
    s: c.stone[0],
    l: c.stone[4],
    f: c.stone[4],
    t: c.stone[0],
    i: c.pink[3],
    o: ink,
  },
};

const head = `
.hh.....hh.
.hih...hih.
.hhhsshhhh.
hhhhsshhhhh
hhohhhhhohh
hhohhhhhohh
hllllplllhh
.hlllllllh.
..hhhhhhh..`;
/** The cat's head while it washes, with half-closed eyes. */
const asleep = head.replace("hhohhhhhohh", "hhhhhhhhhhh");

const sitting = `
....bbbbbb...
..bbbbbbbbb..
.bbbsblllbb..
bbsbbblllbb..
bbbbsblllbb..
bbsbbbbb.bb..
bbbbbbbb.bb..
bbbbbbff.ff..`;

/**
 * The position of the paw in each frame while the cat washes itself. The cat licks the paw from `paw_head_9` to
 * `paw_head_11`, and then rubs its ear.
 */
const washing = (
  "- - 16,19 17,18 18,17 18,16 18,15 17,14 16,14 16,13 16,14 " +
  "18,13 19,11 19,9 18,7 19,9 19,11 17,13 17,15 17,17 16,19"
)
  .split(" ")
  .map((place) => (place === "-" ? undefined : place.split(",").map(Number)));
const sways = [0, 1, 2, 2, 1, 0, -1, -2, -3, -3, -2, -1];

function cat(tones: Tones, state: string): Raster {
  const [motion, frame] = frameOf(state);
  const paw = motion === "paw_head" ? washing[frame] : undefined;
  const busy = !!paw && frame > 7 && frame < 18;
  const sway = motion === "wave_tail" ? sways[frame] : 0;

  const raster = limb([8, 20, 5, 20, 3, 17, 3 - (sway >> 1), 14, 3 - sway, 11], tones.b, tones.t);
  raster.draw(body(sitting, tones), 7, 15);
  if (paw) raster.rect(16, 20, 2, 3, 0);
  raster.draw(body(busy ? asleep : head, tones), 10, busy ? 8 : 7);
  outline(raster);
  if (!paw) return raster;
  const [x, y] = paw;
  return raster.draw(outline(limb([15, 18, (15 + x) >> 1, (18 + y) >> 1, x, y], tones.b, tones.f)));
}

for (const [name, tones] of Object.entries(cats))
  draw([name, `unanimated_${name}`], ({ state }) => cat(tones, state));
