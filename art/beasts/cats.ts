import { outline } from "../kit/finish";
import { c, ink } from "../kit/palette";
import type { Raster } from "../kit/raster";
import { draw } from "../kit/recipe";
import { body, type Tones } from "./beast";
import { frameOf, limb } from "./motion";

/** `o` are the eyes, `i` the ears from within, `t` is the tip of the tail. */
const cats: Record<string, Tones> = {
  cat: {
    ...{ h: c.gold[2], b: c.gold[2], s: c.gold[2], l: c.stone[4], f: c.stone[4], t: c.stone[4] },
    ...{ i: c.pink[3], o: ink },
  },
  black_cat: {
    ...{ h: c.stone[0], b: c.stone[0], s: c.stone[0], l: c.stone[1], f: c.stone[0], t: c.stone[0] },
    ...{ i: c.stone[1], o: c.gold[3] },
  },
  tabby_cat: {
    ...{ h: c.stone[2], b: c.stone[2], s: c.stone[0], l: c.stone[4], f: c.stone[4], t: c.stone[0] },
    ...{ i: c.pink[3], o: ink },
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
/** One eye is enough for washing, and it is closed. */
const asleep = head.replace("hhohhhhhohh", "hhhhhhhhhhh");

const sitting = `
...bbbbbb....
..bbbbbbbbb..
..bblllbsbbb.
..bblllbbbsbb
..bblllbsbbbb
..bb.bbbbbsbb
..bb.bbbbbbbb
..ff.ffbbbbbb`;

/** Where the paw is in each frame of the washing: it is licked from the ninth on, and then goes up to the ear. */
const washing = (
  "- - 6,19 5,18 4,17 4,16 4,15 5,14 6,14 6,13 6,14 " + "4,13 3,11 3,9 4,7 3,9 3,11 5,13 5,15 5,17 6,19"
)
  .split(" ")
  .map((place) => (place === "-" ? undefined : place.split(",").map(Number)));
const sways = [0, 1, 2, 2, 1, 0, -1, -2, -3, -3, -2, -1];

function cat(tones: Tones, state: string): Raster {
  const [motion, frame] = frameOf(state);
  const paw = motion === "paw_head" ? washing[frame] : undefined;
  const busy = !!paw && frame > 7 && frame < 18;
  const sway = motion === "wave_tail" ? sways[frame] : 0;

  const raster = limb([14, 20, 17, 20, 19, 17, 19 + (sway >> 1), 14, 19 + sway, 11], tones.b, tones.t);
  raster.draw(body(sitting, tones), 4, 15);
  if (paw) raster.rect(6, 20, 2, 3, 0);
  raster.draw(body(busy ? asleep : head, tones), 3, busy ? 8 : 7);
  outline(raster);
  if (!paw) return raster;
  const [x, y] = paw;
  return raster.draw(outline(limb([7, 18, (7 + x) >> 1, (18 + y) >> 1, x, y], tones.b, tones.f)));
}

for (const [name, tones] of Object.entries(cats))
  draw([name, `unanimated_${name}`], ({ state }) => cat(tones, state));
