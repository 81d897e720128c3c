/*
 * Draws small crawling animals, some from letters alone and some partly by calculation. The
 * spiders get their legs as lines, and the leech gets its trunk from `serpent`; in both, a body
 * part from a letter drawing is then laid on top. The snail chooses between two drawings by its
 * state.
 */
import { outline } from "../kit/finish";
import { c, ink, lit } from "../kit/palette";
import { Raster } from "../kit/raster";
import { draw } from "../kit/recipe";
import { body, placed, still, type Tones, twice } from "./beast";
import { serpent } from "./motion";

/** The colours of each spider. `l` are the legs, and `r` is the mark on its back. */
const spiders: Record<string, Tones> = {
  spider: { h: c.earth[2], b: c.earth[2], r: c.earth[4], l: c.earth[3], g: c.sand[4] },
  black_widow: { h: c.stone[0], b: c.stone[0], r: c.red[2], l: c.stone[1], g: c.red[3] },
};
const spider = twice(`
..bbb
.bbbb
bbbrr
bbbbr
bbbbr
bbbrr
.bbbb
.hhhh
hhhhh
hhxeh
hheeh
.hhhh
..g.h`);
/** The spider's legs on the left side. Each has the x and y of its start, its knee and its foot. */
const legs = [
  [8, 11, 4, 4, 2, 8],
  [8, 13, 3, 10, 1, 14],
  [8, 15, 4, 15, 2, 20],
  [9, 17, 6, 18, 5, 21],
];
for (const [name, tones] of Object.entries(spiders)) {
  draw(name, () => {
    const raster = new Raster(24);
    for (const [x, y, kneeX, kneeY, footX, footY] of legs) {
      // The second function mirrors a leg within the 24 columns, 0 to 23: a start at x 8 becomes
      // 15. The body below fills columns 7 to 16, which has the same middle, so it hides where the
      // legs begin.
      for (const side of [(x: number) => x, (x: number) => 23 - x]) {
        raster.line(side(x), y, side(kneeX), kneeY, tones.l);
        raster.line(side(kneeX), kneeY, side(footX), footY, lit(tones.l, -1));
      }
    }
    // The body gets an outline of its own before it is laid over the legs, which keeps the two
    // apart where they cross.
    return outline(outline(raster).draw(outline(new Raster(24).draw(body(spider, tones), 7, 7))));
  });
}

still({
  centipede: [
    { h: c.red[2], b: c.gold[1], s: c.earth[1], l: c.gold[3], a: c.gold[3] },
    `
.................a.a
................a.a.
........bbb....hhhh.
.bb...bbbsbbb.hhehhh
bbbb.bbsbbbsbbhhehhh
bbsbbbsbl.lbsbhhhhhh
l.bbsbbl...lbbbhhhh.
.l.bbb.l...l.bbl.l..
..l.l.l.....l.l..l..`,
  ],
});

const leech: Tones = { h: c.red[2], k: c.red[0] };
const sucker = body(
  `
..hhhh..
.hxkkxh.
hxkkkkxh
hkkkkkkh
hxkkkkxh
.hxkkxh.
..hhhh..`,
  leech,
);
/** A leech that rises and shows its teeth. */
draw("leech", () => {
  const rings = (along: number) => (along % 3 < 1 ? c.purple[1] : c.purple[2]);
  // The points run from the tail at the lower left to the head, and the thickness grows from 3 to
  // almost 6 pixels. The sucker, placed at 13, 4, then covers the head end at 15, 7.5.
  const trunk = serpent(
    [4, 20, 10, 20.5, 13, 18, 10, 14, 9, 10, 12, 7, 15, 7.5],
    (part) => 3 + 3 * part,
    rings,
  );
  return outline(trunk.draw(outline(new Raster(24).draw(sucker, 13, 4))));
});

const snail: Tones = { h: c.sand[3], b: c.sand[3], d: c.gold[1], s: c.earth[1], n: ink };
// Any state other than `shelled` gives the snail with its head out.
draw("snail", ({ state }) =>
  placed(
    body(
      state === "shelled"
        ? `
...dddddd...
.ddddddddd..
.dddssssddd.
dddsddddsdd.
ddsddsdddsdd
ddsdsddsdsdd
ddsddssddsdd
dddsddddsdd.
.dddssssdd..`
        : `
............n..n
...dddddd...h..h
..dddddddd..h.h.
.dddssssdddhhhh.
.ddsddddsddhhhhh
ddsddssddsdhhheh
ddsdsddsdsdhhheh
.dddsdddsddhhhhh
bdddddddddhhhhh.
bbbbbbbbhhhhhh..`,
      snail,
    ),
  ),
);
