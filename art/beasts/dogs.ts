import { outline } from "../kit/finish";
import { c, ink } from "../kit/palette";
import { Raster } from "../kit/raster";
import { draw } from "../kit/recipe";
import { body, type Tones } from "./beast";
import { frameOf, limb } from "./motion";

const hound: Tones = {
  h: c.earth[3],
  b: c.earth[3],
  j: c.earth[1],
  l: c.stone[4],
  f: c.stone[4],
  s: c.earth[1],
  n: ink,
};
const houndHead = body(
  `
...hhhhh...
..hhhhhhh..
jjhhllhhhjj
jjhellhehjj
jjhellhehjj
jjhlnnlhhjj
jj.lllll.jj
.j..lll..j.`,
  hound,
);
const houndBody = body(
  `
..bbbbbbb....
.bsssbbbbbb..
bbsssbbbbbbl.
bbssbbbbbbll.
bbbbbbbbbbl..
.bbblllbbbb..
.bbb....bbb..
.bb......bb..
.ff......ff..`,
  hound,
);

const sheepdog: Tones = { h: c.stone[4], b: c.stone[2], j: c.stone[1], f: c.stone[4], n: ink, s: c.stone[2] };
/** The sheepdog's hair hides its eyes. */
const sheepdogHead = body(
  `
....hhhhh....
..hhhhhhhhh..
.jhhhhhhhhhj.
jjhhshhhshhjj
jjhshhhhhshjj
jjhshhhhhshjj
jjhhhhnhhhhjj
jjhhhnnnhhhjj
.j.hhhhhhh.j.
...hhh.hhh...`,
  sheepdog,
);
const fleece = body(
  `
..bbbbbbbbb....
.bbbbbbbbbbbb..
bbbbbbbbbbbbbh.
bbbbbbbbbbbbhh.
bbbbbbbbbbbbhh.
bbbbbbbbbbbhhh.
.bbbbbbbbbhhhh.
.bbbb..bb.hhh..
.fff......fff..
.fff......fff..`,
  sheepdog,
);

const tongue = [1, 2, 3, 3, 2, 2, 3, 2];
const nod = [0, 0, 1, 1, 0, 0, 1, 1];
const wags = [0, 2, 3, 4, 3, 1];

/**
 * Adds the head and the tongue to a panting dog. `breath` is the frame: the head nods, and the tongue gets longer and
 * shorter.
 */
function panting(raster: Raster, head: Raster, left: number, top: number, breath: number): Raster {
  const low = top + nod[breath] + head.height - 1;
  const mouth = left + (head.width >> 1);
  return outline(raster.draw(head, left, top + nod[breath]))
    .rect(mouth - 1, low, 4, tongue[breath] + 1, ink)
    .rect(mouth, low, 1, tongue[breath], c.pink[3])
    .rect(mouth + 1, low, 1, tongue[breath], c.pink[2]);
}

draw(["dog", "unanimated_dog"], ({ state }) => {
  const [motion, frame] = frameOf(state);
  const wag = motion === "wag" ? wags[frame] : 1;
  const bend = wag >> 1;
  const tail = limb([5, 14, 3, 12, 2 + bend, 8 + bend, 5 - wag, 6 + bend], hound.b, hound.l);
  return panting(tail.draw(houndBody, 5, 14), houndHead, 11, 5, motion === "wag" ? 2 : frame);
});

draw(["dog_sheep", "unanimated_dog_sheep"], ({ state }) => {
  const [motion, frame] = frameOf(state);
  return panting(new Raster(24).draw(fleece, 2, 13), sheepdogHead, 10, 4, motion === "wag" ? 2 : frame);
});
