/*
 * Holds large wild animals, each with one picture, and passes them to `still` in a single table
 * when the module loads. Each entry pairs the tones with a drawing whose letters refer to them.
 * The gorilla faces the viewer squarely and is given as a left half for `twice`; the others show a
 * body to one side of the head and are written out in full. Nothing is exported, so the module is
 * imported for its effect.
 */
import { c } from "../kit/palette";
import { still, twice } from "./beast";

// Letters belong to one entry only: `g` is an eye colour for the panther but the muzzle of the
// gorilla, so rows cannot be copied between animals without checking the tones. The eyes use `e`,
// which has no entry in any of these tones, and the elephant also uses a capital `B` beside its
// `b`, likewise without one. The crocodile does set `x`, for its teeth. In the gorilla, the `geee`
// at the right edge becomes a mouth six pixels wide.
still({
  crocodile: [
    { h: c.lime[2], b: c.lime[2], s: c.forest[1], l: c.lime[4], g: c.gold[3], x: c.stone[4] },
    `
...............hhh....
..............hhegh...
.....s.s.s.s.hhhhhhhh.
...sbbbbbbbbbhhhhhhhhh
..sbbbbbbbbbbhhhhhhhhh
.sbbbbbbbbbbbhhh.x.x.x
sbbbbbbbbbbbblhhh.x.x.
bbbbbllllllllllhhhhhhh
bbbb..lllllllllllhhhh.
bb....bbb......bbb....
b.....bbbb.....bbbb...`,
  ],
  elephant: [
    { h: c.stone[3], j: c.stone[2], b: c.stone[2], w: c.sand[4], n: c.sand[2], i: c.pink[2] },
    `
........hhhhhhhh......
....jjjjhhhhhhhhjjjj..
.bbjjjjhhhhhhhhhhjjjj.
bbjjjjjhhhhhhhhhhjjjjj
bbjjjjjhhehhhhehhjjjjj
bbjjjjjhhehhhhehhjjjjj
bbjjjjjhhhhhhhhhhjjjjj
bbbjjjjhhhhhhhhhhjjjj.
bbbbjjj.hhhhhhhh.jjj..
bbbbbjwwBhhhhhhBww....
bbbbbbwwBBhhhhhBww....
bbbbbbbwwBhhhhhww.....
bbbbbbbbBBBhhhhBb.....
bbbbbbbbBBBhhhhBb.....
bbbbbbbbBBBhhhhBb.....
bbbbbBbbbbBBhhhhB.....
bbbbb.bbbb..hhhhh.hh..
bbbbb.bbbb..bbhhhhhh..
bbbbb.bbbb..bbbhhhh...
nbnbn.nnbn..nnbn......`,
  ],
  gorilla: [
    { h: c.stone[0], b: c.stone[0], f: c.stone[2], g: c.stone[3], l: c.stone[1], k: c.stone[1] },
    twice(`
........hhh
......hhhhh
.....hhhhhh
.....hfffff
..bb.hfeeff
.bbbhhfeeff
.bbbbhfffff
bbbbbbggggg
bbbbbbggegg
bbbbbbggggg
bbbbbbbgeee
bbbb.bbbggg
bbbb.blllll
bbbb.blllll
bbbb.bbllll
bbbb.bbbbbb
bbb..bbbbbb
bbb.bbbbb..
kkk.kkkkk..`),
  ],
  monkey: [
    { h: c.earth[2], j: c.skin[2], f: c.skin[3], b: c.earth[2], t: c.earth[2], l: c.earth[3], n: c.earth[1] },
    `
.ttt........hhhhh...
tt.tt......hhhhhhh..
t...t.....hhffhffhh.
t........jhfffffffhj
tt.......jhfefffefhj
.t........hfefffefh.
.tt........fffffff..
..tt.......ffnnnff..
...t........fffff...
...tt.....bbbbbbb...
....tt...bbbbbbbbb..
.....tt.bbbllllb.bb.
......tbbbbllllb.bb.
......bbbbbbllbb.ff.
......bbbbbbbbbb....
.......fff...fff....`,
  ],
  panther: [
    { h: c.stone[0], b: c.stone[0], t: c.stone[0], m: c.stone[1], g: c.gold[3], n: c.pink[2], f: c.stone[1] },
    `
.tt...........hh...hh.
tt............hhhhhhh.
tt...........hhhhhhhhh
tt...........hghhhhhgh
tt..bbbbbbbb.hgehhhegh
tttbbbbbbbbbbhhhhhhhhh
.ttbbbbbbbbbbhhmmnmmhh
..bbbbbbbbbbbbhmmmmmh.
..bbbbbbbbbbbbbhhhhh..
..bbbbbbbbbbbbbbbb....
..bbbbbb.....bbbbb....
...bbbb........bbb....
...bbb.........bbb....
...ffff........ffff...`,
  ],
  rhino: [
    { h: c.stone[2], b: c.stone[2], w: c.sand[4], t: c.stone[1], f: c.stone[1] },
    `
....bbbbbb...........w
..bbbbbbbbbb....hh...w
.bbbbbbbbbbbb..hhh..ww
.bbbbbbbbbbbbbhhhhh.ww
bbbbbbbbbbbbbhhhhhhww.
bbbbbbbbbbbbhhhehhhww.
tbbbbbbbbbbbhhhehhhhww
tbbbbbbbbbbbhhhhhhhhhw
tbbbbbbbbbbbhhhhhhhhhh
bbbbbbbbbbbbbhhhhhhhhh
bbbbbbbbbbbbbhhhhhhhh.
bbbbbbbbbbbbbbb.hhhh..
.bbbbbbbbbbbbbb.......
.bbbbbb...bbbbb.......
..bbbb.....bbbb.......
..bbbb.....bbbb.......
..ffff.....ffff.......`,
  ],
  tiger: [
    { h: c.gold[2], b: c.gold[2], t: c.gold[2], w: c.stone[4], k: c.earth[0], f: c.stone[4] },
    `
tt..........hh.....hh.
t..........hhhhkkkhhhh
k...bkbbkb.hhhhhkhhhhh
t.bbbkbbkbbhhhhhkhhhhh
tbkbbkbbkbbhhehhhhhehh
kbkbbbbbbbbkkehhhhhekk
.bbbbbkbbkbhhhwwwwwhhh
.bbkbbkbbkbkkhwwewwhkk
.bbkbbbbbbbbhwwwwwwwh.
.bbbbbbbbbbbbwwwwwww..
.bbbbbwwwwbbbbbwww....
..bbbkb.....bbbkk.....
..bbkk.......bbbb.....
..bbb.........bbb.....
..ffff........ffff....`,
  ],
});
