import { c, ink } from "../kit/palette";
import { draw } from "../kit/recipe";
import { body, placed, still, type Tones, twice } from "./beast";

const spider = twice(`
...ll....
..l..l.bb
.l....lbr
.l.ll.bbb
l.l..lbbr
l.l...bbr
..l.llhhh
.l.l.hxhh
.l.l.hehh
...l..hhh
..l....g.`);

still({
  centipede: [
    { h: c.red[2], b: c.gold[1], s: c.earth[1], l: c.gold[3], a: c.gold[3] },
    `
a.a.................
.a.a................
.hhhh....bbb........
hhhehh.bbbsbbb...bb.
hhhehhbbsbbbsbb.bbbb
hhhhhhbsbl.lbsbbbsbb
.hhhhbbbl...lbbsbb.l
..l.lbb.l...l.bbb.l.
..l..l.l.....l.l.l..`,
  ],
  spider: [{ h: c.earth[1], b: c.earth[1], r: c.earth[2], l: ink, g: c.sand[3] }, spider],
  black_widow: [{ h: c.purple[0], b: c.purple[0], r: c.red[2], l: ink, g: c.red[3] }, spider],
  leech: [
    { h: c.red[1], b: c.purple[1], s: c.purple[2], k: c.red[0] },
    `
.....bbbbbb.....
...bbbsbbsbbb...
..bbsbbsbbsbbb..
..bbsbbsbbsbbbb.
.bbbb.....bbbbb.
.hhhhh.....bbbb.
hhxkxhh....bbsbb
hxkkkxh...bbbsbb
hhkkkhh..bbbbbb.
.hxkxh..........
..hhh...........`,
  ],
});

const snail: Tones = { h: c.sand[3], b: c.sand[3], d: c.gold[1], s: c.earth[1], n: ink };
draw("snail", ({ state }) =>
  placed(
    body(
      state === "shelled"
        ? `
...dddddd...
..ddddddddd.
.dddssssddd.
.ddsddddsddd
ddsdddsddsdd
ddsdsddsdsdd
ddsddssddsdd
.ddsddddsddd
..ddssssddd.`
        : `
n..n............
h..h...dddddd...
.h.h..dddddddd..
.hhhhdddssssddd.
hhhhhddsddddsdd.
hehhhdsddssddsdd
hehhhdsdsddsdsdd
hhhhhddsdddsddd.
.hhhhhdddddddddb
..hhhhhhbbbbbbbb`,
      snail,
    ),
  ),
);
