import { c, ink } from "../kit/palette";
import { draw } from "../kit/recipe";
import { body, placed, still, type Tones, twice } from "./beast";

const weasel = `
.hh.hh................
.hhhhh................
hhhhhhh...............
hehhheh....bbbbb......
hehhhehbbbbbbbbbbb....
lllelllbbbbbbbbbbbb...
.lllllbbbbbbbbbbbbbtt.
..lllllbbbbbbbbbbbbttt
...llllllllllllbbbb.tk
....bbb......bbbb..kk.
....bb.bb.....bb.bb...`;

const raccoon = `
.hk...kh............
.hhhhhhh.......tt...
hhhhhhhhh.....tttt..
hllhhhllh.....kkkkk.
lkkkhkkkl.bbb.kkkkk.
kkxkhkxkkbbbbbbttttt
llkllklllbbbbbbttttt
.lllelllbbbbbbbkkkkk
..lllllbbbbbbbbkkkk.
...bbbbbbbbbbbbbtt..
....bbbbbbbbbbbb....
....bbb.....bbb.....
....kk.......kk.....`;
const masked = (fur: number): Tones => ({ h: fur, b: fur, t: fur, l: c.stone[4], k: c.stone[0] });

still({
  badger: [
    { h: c.stone[4], b: c.stone[2], t: c.stone[3], k: c.stone[0] },
    `
.kk...kk............
.hhhhhhh............
hkkhhhkkh..bbbbb....
hkkhhhkkhbbbbbbbbb..
hkxhhhxkhbbbbbbbbbb.
hkkhhhkkhbbbbbbbbbbt
hkkhhhkkhbbbbbbbbbbt
.khhhhhkbbbbbbbbbbb.
..hhehhbbbbbbbbbbb..
...hhhkkkkkkkkkkk...
....kkk.....kkk.....
....kkk.....kkk.....`,
  ],
  bear: [
    { h: c.earth[2], b: c.earth[2], m: c.earth[4], f: c.earth[1], j: c.earth[3] },
    `
.hh.....hh............
hjjh...hjjh...........
hhjhhhhhjhh..bbbb.....
.hhhhhhhhh.bbbbbbbb...
hhhhhhhhhhhbbbbbbbbb..
hhehhhhhehhbbbbbbbbbb.
hhehhhhhehhbbbbbbbbbb.
hhhhmmmhhhhbbbbbbbbbbb
.hhmmemmhhbbbbbbbbbbbb
.hhmmmmmhhbbbbbbbbbbbb
...hmmmhbbbbbbbbbbbbb.
....bbbbbbbbbbbbbbbbb.
....bbbbbbbbbbbbbbbb..
....bbbbbb...bbbbbbb..
....bbbb......bbbbb...
....bbbb......bbbb....
....ffff......ffff....`,
  ],
  deer: [
    { a: c.sand[2], h: c.earth[3], b: c.earth[3], m: c.sand[4], l: c.sand[4], s: c.earth[4], f: c.earth[0] },
    `
a..a.....a..a.......
a.aa.....aa.a.......
.aaa.....aaa........
...aa...aa..........
hh..hhhhh..hh.......
.hhhhhhhhhhh........
...hhhhhhh..........
...hehhheh..........
...hehhheh..........
...hhhhhhhbbbbbbbl..
....hmmmhbbbbbbbbll.
....mmemmbbsbbsbbbl.
.....mmmbbbbbbbbbb..
......bbbbsbbsbbbb..
......bbbbbbbbbbbb..
......lllllllllbbb..
......bb.......bbb..
......bb........bb..
......bb........bb..
......ff........ff..`,
  ],
  ermine: [{ h: c.stone[4], b: c.stone[4], l: c.stone[4], t: c.stone[4], k: c.stone[0] }, weasel],
  weasel: [{ h: c.earth[2], b: c.earth[2], l: c.sand[3], t: c.earth[2], k: c.earth[0] }, weasel],
  fox: [
    { h: c.gold[1], b: c.gold[1], t: c.gold[1], l: c.stone[4], f: c.earth[0], k: c.earth[0] },
    `
.h.....h............
.hk...kh............
.hhhhhhh.........t..
hhhhhhhhh.......ttt.
hhehhhehh......tttt.
hhehhhehh..bb..tttt.
lllhhhlll.bbbbbtttt.
.lllellllbbbbbbtttl.
...llllbbbbbbbbtlll.
....lbbbbbbbbbbbll..
.....bbbbbbbbbbb....
.....bbb....bbb.....
.....ff......ff.....
.....ff......ff.....`,
  ],
  mole: [
    { h: c.stone[1], p: c.pink[3], m: c.earth[2] },
    twice(`
....hhhh
..hhhhhh
.hhhhhhh
.hhhehhh
.hhhehpp
.hhhhhpp
pphhhhhh
pppphhhh
p.phhhhh
mmmmhhhm
mmmmmmmm`),
  ],
  moose: [
    { a: c.sand[2], h: c.earth[1], b: c.earth[1], n: c.earth[2], l: c.earth[2], f: c.earth[0] },
    `
a.a.a........a.a.a....
aaaaa........aaaaa....
aaaaaa......aaaaaa....
.aaaaa......aaaaa.....
...aaahhhhhhaaa.......
.hh..hhhhhhhh..hh.....
..hhhhhhhhhhhhhh......
....hhxhhhhxhh........
....hhehhhhehh.bbbb...
....hhhhhhhhhhbbbbbbb.
.....hhhhhhhhbbbbbbbbb
.....nnnnnnnnbbbbbbbbb
....nnnnnnnnnnbbbbbbbb
....nnennnnennbbbbbbbb
....nnnnnnnnnnbbbbbbbb
.....nnnnnnnnbbbbbbbbb
......bllllbbbbbbbbbbb
......bblbbb....bbbbb.
......bb.bb.....bb.bb.
......bb.bb.....bb.bb.
......ff.ff.....ff.ff.`,
  ],
  panda: [
    { h: c.stone[4], b: c.stone[4], k: c.stone[0], a: c.stone[0] },
    twice(`
.kkk.....
kkkkhhhhh
kkkhhhhhh
.khhhhhhh
.hhhhhhhh
.hhkkhhhh
.hkkxkhhh
.hkkkkhhh
.hhkkhhhe
..hhhhhhh
..aaahhhh
.aaaaabbb
aaaaabbbb
aaaabbbbb
.aabbbbbb
..kkkkbbb
.kkkkkkbb
.kkkkkk..`),
  ],
  rabbit: [
    { h: c.sand[3], b: c.sand[3], l: c.stone[4] },
    `
...hh.hh......
...hp.hp......
...hp.hp......
...hp.hp......
..hhhhhh......
.hhhhhhhh.....
.hehhhehhbb...
.hehhhehhbbb..
.hhhphhhhbbbb.
..hhhhhhbbbbbl
...hhhhbbbbbll
....bbbbbbbbbl
....bbbbbbbbb.
...bbb..bbbb..`,
  ],
  raccoon: [masked(c.stone[2]), raccoon],
  brown_raccoon: [masked(c.earth[2]), raccoon],
  skunk: [
    { h: c.stone[0], b: c.stone[0], t: c.stone[0], w: c.stone[4] },
    `
............tttt....
..........tttwwtt...
.........ttwwwwwtt..
.........twwwtwwwt..
.hh...hh.twwttttwt..
.hhhwhhh.twwt..ttt..
hhhhwhhhhtwwt.......
hhxhwhxhhtwwtt......
hhhhwhhhhwwwwwbb....
.hhhphhhwwwwwwwbb...
..hhhhhbbbbbbbbbb...
...bbbbbbbbbbbbbb...
....bbb.....bbb.....
....bb.......bb.....`,
  ],
  squirrel: [
    { h: c.gold[1], b: c.gold[1], t: c.gold[1], l: c.sand[4], a: c.earth[1] },
    `
.........tttt...
..h.h...tttttt..
.hhhhh..ttttttt.
hhhhhhh.tt..ttt.
hhehhhh.....ttt.
ehehhhh...ttttt.
.hhhhhbb.tttttt.
..llbbbbbttttt..
.aalbbbbbbttt...
.aabbbbbbbbtt...
..llbbbbbbb.....
..llbbbbbbb.....
..bbb.bbbb......`,
  ],
  wolf: [
    { h: c.stone[1], b: c.stone[1], t: c.stone[1], l: c.stone[4], k: c.stone[0], f: c.stone[2] },
    `
.h.....h..............
.hk...kh..............
.hhhhhhh..............
hhhhhhhhh.............
hhehhhehh..bbbbb......
hhehhhehhbbbbbbbbb....
lllhhhlllbbbbbbbbbbb..
.lllelllbbbbbbbbbbbttt
..llllllbbbbbbbbbbbttt
...lllllbbbbbbbbbbb.tt
....lllbbbbbbbbbbbb.tt
.....lbbbbbllllbbbb.tl
.....bbb......bbb...l.
.....bb........bb.....
.....bb........bb.....
.....ff........ff.....`,
  ],
});

const hedgehog: Tones = { h: c.sand[3], b: c.earth[1], s: c.earth[3], f: c.earth[2], n: ink };
draw("hedgehog", ({ state }) =>
  placed(
    body(
      state === "rolled"
        ? `
....s.s.s...
..sbbsbbbs..
.bbsbbbsbbs.
sbbbbsbbbbb.
.bsbbbbsbbbs
sbbbsbbbbsb.
.bbbbbsbbbbs
sbsbbbbbsbb.
.bbbsbbbbbs.
..sbbbsbbs..
...s.s.s....`
        : `
......s.s.s.....
....sbbsbbbs.s..
...bbsbbbsbbbb..
.hbbbbbsbbbsbbs.
.hhbsbbbbsbbbbb.
hhhhbbsbbbbsbbbs
hehhhbbbsbbbbsb.
hehhhhbbbbsbbbbs
nhhhhhhbbbbbbbb.
.hhhhhhhhhbbbb..
...ff...ff......`,
      hedgehog,
    ),
  ),
);
