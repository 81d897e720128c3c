/*
 * Draws the animals of the woods from letter drawings and sets of tones. Those with a single
 * picture go to `still` in one table, where related animals share a drawing and differ only in
 * colour. The hedgehog is drawn by a function instead, because its picture depends on its state.
 * All of this happens when the module loads, and nothing is exported.
 */
import { c, ink } from "../kit/palette";
import { draw } from "../kit/recipe";
import { body, placed, still, type Tones, twice } from "./beast";

/**
 * Serves both the ermine and the weasel, so a change here alters both. The tip of the tail has its
 * own letter `k`: on the ermine, whose other tones are all `c.stone[4]`, it is what keeps the tip
 * dark.
 */
const weasel = `
................hh.hh.
................hhhhh.
...............hhhhhhh
......bbbbb....hehhheh
....bbbbbbbbbbbhehhheh
...bbbbbbbbbbbblllelll
.ttbbbbbbbbbbbbblllll.
tttbbbbbbbbbbbblllll..
kt.bbbbllllllllllll...
.kk..bbbb......bbb....
...bb.bb.....bb.bb....`;

/**
 * The letter `k` is used for the mask, the ears, the feet and the rings of the tail, so these
 * cannot be coloured separately. The rings come from pairs of rows that alternate between `k` and
 * `t`.
 */
const raccoon = `
............hk...kh.
...tt.......hhhhhhh.
..tttt.....hhhhhhhhh
.kkkkk.....hllhhhllh
.kkkkk.bbb.lkkkhkkkl
tttttbbbbbbkkxkhkxkk
tttttbbbbbblllkllkll
kkkkkbbbbbbblllelll.
.kkkkbbbbbbbblllll..
..ttbbbbbbbbbbbbb...
....bbbbbbbbbbbb....
.....bbb.....bbb....
.....kk.......kk....`;
/**
 * Gives the head, body and tail the same fur, while the light face and the dark markings stay
 * fixed. The two raccoons therefore differ in nothing but the colour passed in here.
 */
const masked = (fur: number): Tones => ({ h: fur, b: fur, t: fur, l: c.stone[4], k: c.stone[0] });

// Some letters have no entry in the tones beside them: `e` in all of these drawings that use it,
// `x` for the badger, the moose and others, and `p` for the rabbit and the skunk. The mole does
// set `p`, for its nose and paws. The wolf draws its eyes with `s` instead of `e`, which is how
// they come to be gold. Only the panda is drawn as a half, 9 columns that become 18, so its nose
// `e` at the right edge ends up two pixels wide.
still({
  badger: [
    { h: c.stone[4], b: c.stone[2], t: c.stone[3], k: c.stone[0] },
    `
............kk...kk.
............hhhhhhh.
....bbbbb..hkkhhhkkh
..bbbbbbbbbhkkhhhkkh
.bbbbbbbbbbhkxhhhxkh
tbbbbbbbbbbhkkhhhkkh
tbbbbbbbbbbhkkhhhkkh
.bbbbbbbbbbbkhhhhhk.
..bbbbbbbbbbbhhehh..
...kkkkkkkkkkkhhh...
.....kkk.....kkk....
.....kkk.....kkk....`,
  ],
  bear: [
    { h: c.earth[2], b: c.earth[2], m: c.earth[4], f: c.earth[1], j: c.earth[3] },
    `
............hh.....hh.
...........hjjh...hjjh
.....bbbb..hhjhhhhhjhh
...bbbbbbbb.hhhhhhhhh.
..bbbbbbbbbhhhhhhhhhhh
.bbbbbbbbbbhhehhhhhehh
.bbbbbbbbbbhhehhhhhehh
bbbbbbbbbbbhhhhmmmhhhh
bbbbbbbbbbbbhhmmemmhh.
bbbbbbbbbbbbhhmmmmmhh.
.bbbbbbbbbbbbbhmmmh...
.bbbbbbbbbbbbbbbbb....
..bbbbbbbbbbbbbbbb....
..bbbbbbb...bbbbbb....
...bbbbb......bbbb....
....bbbb......bbbb....
....ffff......ffff....`,
  ],
  deer: [
    { a: c.sand[2], h: c.earth[3], b: c.earth[3], m: c.sand[4], l: c.sand[4], s: c.earth[4], f: c.earth[0] },
    `
.......a..a.....a..a
.......a.aa.....aa.a
........aaa.....aaa.
..........aa...aa...
.......hh..hhhhh..hh
........hhhhhhhhhhh.
..........hhhhhhh...
..........hehhheh...
..........hehhheh...
..lbbbbbbbhhhhhhh...
.llbbbbbbbbhmmmh....
.lbbbsbbsbbmmemm....
..bbbbbbbbbbmmm.....
..bbbbsbbsbbbb......
..bbbbbbbbbbbb......
..bbblllllllll......
..bbb.......bb......
..bb........bb......
..bb........bb......
..ff........ff......`,
  ],
  ermine: [{ h: c.stone[4], b: c.stone[4], l: c.stone[4], t: c.stone[4], k: c.stone[0] }, weasel],
  weasel: [{ h: c.earth[2], b: c.earth[2], l: c.sand[3], t: c.earth[2], k: c.earth[0] }, weasel],
  fox: [
    { h: c.gold[1], b: c.gold[1], t: c.gold[1], l: c.stone[4], f: c.earth[0], k: c.earth[0] },
    `
............h.....h.
............hk...kh.
..t.........hhhhhhh.
.ttt.......hhhhhhhhh
.tttt......hhehhhehh
.tttt..bb..hhehhhehh
.ttttbbbbb.lllhhhlll
.ltttbbbbbbllllelll.
.llltbbbbbbbbllll...
..llbbbbbbbbbbbl....
....bbbbbbbbbbb.....
.....bbb....bbb.....
.....ff......ff.....
.....ff......ff.....`,
  ],
  mole: [
    { h: c.stone[1], p: c.pink[3], m: c.earth[2], w: c.stone[4] },
    `
......hhhhh...........
.....hhhhhhhh.........
....hhhhhhhehhh.......
....hhhhhhhehhhhhp....
....hhhhhhhhhhhhhhpp..
....hhhhhhhhhhhhhpp...
...hhhhhhhhhhhhh......
...hhhhhhhhhhh........
..hhhhhhhhhhhhh.......
..hhhhhhhhhhhhhh......
..pppphhhhhhpppp......
.pppppphhhhpppppp.....
mppppppmmmmppppppm....
mwpwpwpmmmmwpwpwpmmmm.
mmmmmmmmmmmmmmmmmmmmmm
mmmmmmmmmmmmmmmmmmmmmm`,
  ],
  moose: [
    { a: c.sand[2], h: c.earth[1], b: c.earth[1], n: c.earth[2], l: c.earth[2], f: c.earth[0] },
    `
....a.a.a........a.a.a
....aaaaa........aaaaa
....aaaaaa......aaaaaa
.....aaaaa......aaaaa.
.......aaahhhhhhaaa...
.....hh..hhhhhhhh..hh.
......hhhhhhhhhhhhhh..
........hhxhhhhxhh....
...bbbb.hhehhhhehh....
.bbbbbbbhhhhhhhhhh....
bbbbbbbbbhhhhhhhh.....
bbbbbbbbbnnnnnnnn.....
bbbbbbbbnnnnnnnnnn....
bbbbbbbbnnennnnenn....
bbbbbbbbnnnnnnnnnn....
bbbbbbbbbnnnnnnnn.....
bbbbbbbbbbbllllb......
.bbbbb....bbblbb......
.bb.bb.....bb.bb......
.bb.bb.....bb.bb......
.ff.ff.....ff.ff......`,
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
......hh.hh...
......ph.ph...
......ph.ph...
......ph.ph...
......hhhhhh..
.....hhhhhhhh.
...bbhhehhheh.
..bbbhhehhheh.
.bbbbhhhhphhh.
lbbbbbhhhhhh..
llbbbbbhhhh...
lbbbbbbbbb....
.bbbbbbbbb....
..bbbb..bbb...`,
  ],
  raccoon: [masked(c.stone[2]), raccoon],
  brown_raccoon: [masked(c.earth[2]), raccoon],
  skunk: [
    { h: c.stone[0], b: c.stone[0], t: c.stone[0], w: c.stone[4] },
    `
....tttt............
...ttwwttt..........
..ttwwwwwtt.........
..twwwtwwwt.........
..twttttwwt.hh...hh.
..ttt..twwt.hhhwhhh.
.......twwthhhhwhhhh
......ttwwthhxhwhxhh
....bbwwwwwhhhhwhhhh
...bbwwwwwwwhhhphhh.
...bbbbbbbbbbhhhhh..
...bbbbbbbbbbbbbb...
.....bbb.....bbb....
.....bb.......bb....`,
  ],
  squirrel: [
    { h: c.gold[1], b: c.gold[1], t: c.gold[1], l: c.sand[4], a: c.earth[1] },
    `
...tttt.........
..tttttt...h.h..
.ttttttt..hhhhh.
.ttt..tt.hhhhhhh
.ttt.....hhhhehh
.ttttt...hhhhehe
.tttttt.bbhhhhh.
..tttttbbbbbll..
...tttbbbbbblaa.
...ttbbbbbbbbaa.
.....bbbbbbbll..
.....bbbbbbbll..
......bbbb.bbb..`,
  ],
  wolf: [
    {
      h: c.stone[1],
      b: c.stone[0],
      t: c.stone[0],
      l: c.stone[4],
      k: c.stone[0],
      f: c.stone[1],
      s: c.gold[3],
    },
    `
..............h.....h.
..............hk...kh.
..............hhhhhhh.
.............hhhhhhhhh
......bbbbb..hhshhhshh
....bbbbbbbbbhhshhhshh
..bbbbbbbbbbblllhhhlll
tttbbbbbbbbbbblllelll.
tttbbbbbbbbbbbllllll..
tt.bbbbbbbbbbblllll...
tt.bbbbbbbbbbbblll....
lt.bbbbllllbbbbbl.....
.l...bbb......bbb.....
.....bb........bb.....
.....bb........bb.....
.....ff........ff.....`,
  ],
});

/**
 * One set of tones serves both drawings. The rolled one uses only `b` and `s`; the head, feet and
 * nose colours matter only when the animal is unrolled.
 */
const hedgehog: Tones = { h: c.sand[3], b: c.earth[1], s: c.earth[3], f: c.earth[2], n: ink };
// Only the exact state `rolled` gives the ball; any other state, including a numbered frame of a
// motion, shows the animal on its feet. Both drawings are 11 rows high, but the ball is 12 columns
// wide instead of 16, and `placed` receives whichever was chosen.
draw("hedgehog", ({ state }) =>
  placed(
    body(
      state === "rolled"
        ? `
...s.s.s....
..sbbbsbbs..
.sbbsbbbsbb.
.bbbbbsbbbbs
sbbbsbbbbsb.
.bsbbbbsbbbs
sbbbbsbbbbb.
.bbsbbbbbsbs
.sbbbbbsbbb.
..sbbsbbbs..
....s.s.s...`
        : `
.....s.s.s......
..s.sbbbsbbs....
..bbbbsbbbsbb...
.sbbsbbbsbbbbbh.
.bbbbbsbbbbsbhh.
sbbbsbbbbsbbhhhh
.bsbbbbsbbbhhheh
sbbbbsbbbbhhhheh
.bbbbbbbbhhhhhhn
..bbbbhhhhhhhhh.
......ff...ff...`,
      hedgehog,
    ),
  ),
);
