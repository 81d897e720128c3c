import { outline } from "../kit/finish";
import { c, ink, lit } from "../kit/palette";
import { Raster } from "../kit/raster";
import { draw } from "../kit/recipe";
import { body, type Tones } from "./beast";
import { frameOf, limb, serpent } from "./motion";

// Snakes, scorpions and rats. Most of them move.

const snake: Tones = { h: c.lime[2], l: c.lime[4] };
const snakeHead = body(
  `
.hhhhh..
hhhhhhh.
hhhhehhh
hhhhehhh
.hhhhhhh
..lllll.`,
  snake,
);
const rattle = [0, 1, 2, 1, 0, -1, -2, -1];
const flick = [1, 2, 3, 3, 2, 3, 3, 2, 3, 3, 2, 1];
const bands = (along: number) => (along % 6 < 2 ? c.gold[3] : c.lime[2]);

draw(["snake", "unanimated_snake"], ({ state }) => {
  const [motion, frame] = frameOf(state);
  const sway = motion === "wag_tail" ? rattle[frame] : 0;
  const coils = serpent(
    [3 + sway / 2, 14, 3, 18, 7, 20.5, 14, 20.5, 19, 19, 18, 15.5, 12, 14.5, 8, 13, 7, 9, 10, 6.5, 14, 7],
    (part) => Math.min(4, 1.5 + 8 * part),
    bands,
  );
  const raster = outline(coils.draw(snakeHead, 12, 4));
  if (motion !== "flick_tongue") return raster;

  const reach = flick[frame];
  const fork = reach === 3 ? 1 : 0;
  raster.rect(20, 8, reach - fork, 1, c.red[2]);
  return fork ? raster.set(22, 7, c.red[2]).set(22, 9, c.red[2]) : raster;
});

/** The coils of the python, from top to bottom. Each lies in front of the one above. */
const rings = [
  [8, 11, 16, 11],
  [5.5, 14, 12, 15.5, 18.5, 14],
  [4.5, 18, 12, 20, 19.5, 18],
];
const pythonHead = body(
  `
...hhhhh..
.hhhhhhhh.
hhhhhhehhh
shhhhhehhh
hssssshhhh
.hhlllllll`,
  { h: c.sand[2], l: c.sand[4], s: c.earth[1] },
);
draw("python", () => {
  const raster = new Raster(24);
  for (const [n, ring] of rings.entries())
    raster.draw(
      outline(
        serpent(
          ring,
          () => 5,
          (along) => ((along + 2 * n) % 6 < 3 ? c.earth[1] : c.sand[2]),
        ),
      ),
    );
  return outline(raster.draw(outline(new Raster(24).draw(pythonHead, 12, 4))));
});

const claws = [
  // The scorpion's claws: wide open, half open and shut.
  `
..aaaaa
.aaaaa.
aaaa...
aaa....
aaaaaa.
..aaaaa`,
  `
.......
..aaaa.
.aaaaaa
aaaa...
aaaaaaa
..aaaa.`,
  `
.......
..aaa..
.aaaaa.
aaaaaaa
.aaaaaa
..aaa..`,
];
const scorpion = `
..bbbbbbbb...
.bbkbbkbhhhh.
bbbkbbkbhehhh
bbbkbbkbhehhh
.bbkbbkbhhhh.
..bbbbbb.hh..
.ll.ll.ll.ll.
.l..l...l..l.
l..l.....l..l`;
const snaps = [1, 2, 0, 1, 2, 1];
const jabs = [0, 1, 2, 2, 1, 0];

for (const [name, shade] of Object.entries({ scorpion: c.earth[3], red_scorpion: c.red[2] })) {
  const tones: Tones = { a: shade, h: shade, b: shade, k: lit(shade, -1), l: lit(shade, -2) };
  draw([name, `unanimated_${name}`], ({ state }) => {
    const [motion, frame] = frameOf(state);
    const jab = motion ? jabs[frame] : 0;
    const claw = body(claws[motion ? snaps[frame] : 0], tones);
    const far = claw.copy().paint((_x, _y, old) => lit(old, -1));
    // The tail bends over the back and points forwards.
    const tail = serpent(
      [5, 17, 3.2, 13.5, 3.2, 8.5, 5.5, 5 + jab / 2, 9 + jab, 4 + jab / 2, 12 + jab, 5.5 + jab / 2],
      (part) => (part < 0.85 ? 3.6 : 4.6),
      (along) => (along % 4 < 1 ? lit(shade, -2) : shade),
    );
    const [x, y] = [13 + jab, 7 + (jab >> 1)];
    return outline(new Raster(24).draw(far, 16, 7).rect(14, 12, 2, 4, lit(shade, -2)))
      .draw(
        outline(tail)
          .rect(x, y, 2, 2, ink)
          .set(x, y + 2, ink),
      )
      .draw(outline(new Raster(24).draw(body(scorpion, tones), 2, 14).draw(claw, 16, 14)));
  });
}

const rat: Tones = { h: c.stone[2], b: c.stone[2], i: c.pink[3], f: c.pink[3], s: c.stone[4] };
const ratHead = body(
  `
hh..hh...
iihhiih..
iihhiih..
hhhhhhhh.
.hhhhehhh
.hhhhehhh
..hhhhhhf
...hhhss.`,
  rat,
);
const ratBody = body(
  `
..bbbb...
.bbbbbbb.
bbbbbbbbb
bbbbbbbbb
bbbsssbb.
fff...ff.`,
  rat,
);
const lifts = [1, 2, 2, 1, 2, 1, 2, 2, 1, 1, 0];

draw(["rat", "unanimated_rat"], ({ state }) => {
  const [motion, frame] = frameOf(state);
  const lift = motion ? lifts[frame] : 0;
  const tail = limb([8, 20, 5, 21, 3, 19, 4, 17], c.pink[2]);
  return outline(tail.draw(ratBody, 7, 17).draw(ratHead, 11, 14 - lift));
});
