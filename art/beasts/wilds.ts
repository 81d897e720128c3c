import { c } from "../kit/palette";
import { still, twice } from "./beast";

still({
  crocodile: [
    { h: c.forest[2], b: c.forest[2], s: c.forest[1], l: c.lime[3], g: c.gold[3], x: c.stone[4] },
    `
....hhh...............
...hgehh..............
.hhhhhhhh.s.s.s.s.....
hhhhhhhhhbbbbbbbbbs...
hhhhhhhhhbbbbbbbbbbs..
x.x.x.hhhbbbbbbbbbbbs.
.x.x.hhhlbbbbbbbbbbbbs
hhhhhhhllllllllllbbbbb
.hhhhlllllllllll..bbbb
....bbb......bbb....bb
...bbbb.....bbbb.....b`,
  ],
  elephant: [
    { h: c.stone[3], j: c.stone[2], b: c.stone[2], w: c.sand[4], n: c.sand[2], i: c.pink[2] },
    `
......hhhhhhhh........
..jjjjhhhhhhhhjjjj....
.jjjjhhhhhhhhhhjjjjbb.
jjjjjhhhhhhhhhhjjjjjbb
jjjjjhhehhhhehhjjjjjbb
jjjjjhhehhhhehhjjjjjbb
jjjjjhhhhhhhhhhjjjjjbb
.jjjjhhhhhhhhhhjjjjbbb
..jjj.hhhhhhhh.jjjbbbb
....wwBhhhhhhBwwjbbbbb
....wwBhhhhhBBwwbbbbbb
.....wwhhhhhBwwbbbbbbb
.....bBhhhhBBBbbbbbbbb
.....bBhhhhBBBbbbbbbbb
.....bBhhhhBBBbbbbbbbb
.....BhhhhBBbbbbBbbbbb
..hh.hhhhh..bbbb.bbbbb
..hhhhhhbb..bbbb.bbbbb
...hhhhbbb..bbbb.bbbbb
......nbnn..nbnn.nbnbn`,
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
...hhhhh........ttt.
..hhhhhhh......tt.tt
.hhffhffhh.....t...t
jhfffffffhj........t
jhfefffefhj.......tt
.hfefffefh........t.
..fffffff........tt.
..ffnnnff.......tt..
...fffff........t...
...bbbbbbb.....tt...
..bbbbbbbbb...tt....
.bb.bllllbbb.tt.....
.bb.bllllbbbbt......
.ff.bbllbbbbbb......
....bbbbbbbbbb......
....fff...fff.......`,
  ],
  panther: [
    { h: c.stone[0], b: c.stone[0], t: c.stone[0], m: c.stone[1], g: c.gold[3], n: c.pink[2], f: c.stone[1] },
    `
.hh...hh...........tt.
.hhhhhhh............tt
hhhhhhhhh...........tt
hghhhhhgh...........tt
hgehhhegh.bbbbbbbb..tt
hhhhhhhhhbbbbbbbbbbttt
hhmmnmmhhbbbbbbbbbbtt.
.hmmmmmhbbbbbbbbbbbb..
..hhhhhbbbbbbbbbbbbb..
....bbbbbbbbbbbbbbbb..
....bbbbb.....bbbbbb..
....bbb........bbbb...
....bbb.........bbb...
...ffff........ffff...`,
  ],
  rhino: [
    { h: c.stone[2], b: c.stone[2], w: c.sand[4], t: c.stone[1], f: c.stone[1] },
    `
w...........bbbbbb....
w...hh....bbbbbbbbbb..
ww..hhh..bbbbbbbbbbbb.
ww.hhhhhbbbbbbbbbbbbb.
.wwhhhhhhbbbbbbbbbbbbb
.wwhhhehhhbbbbbbbbbbbb
wwhhhhehhhbbbbbbbbbbbt
whhhhhhhhhbbbbbbbbbbbt
hhhhhhhhhhbbbbbbbbbbbt
hhhhhhhhhbbbbbbbbbbbbb
.hhhhhhhhbbbbbbbbbbbbb
..hhhh.bbbbbbbbbbbbbbb
.......bbbbbbbbbbbbbb.
.......bbbbb...bbbbbb.
.......bbbb.....bbbb..
.......bbbb.....bbbb..
.......ffff.....ffff..`,
  ],
  tiger: [
    { h: c.gold[2], b: c.gold[2], t: c.gold[2], w: c.stone[4], k: c.earth[0], f: c.stone[4] },
    `
.hh.....hh..........tt
hhhhkkkhhhh..........t
hhhhhkhhhhh.bkbbkb...k
hhhhhkhhhhhbbkbbkbbb.t
hhehhhhhehhbbkbbkbbkbt
kkehhhhhekkbbbbbbbbkbk
hhhwwwwwhhhbkbbkbbbbb.
kkhwwewwhkkbkbbkbbkbb.
.hwwwwwwwhbbbbbbbbkbb.
..wwwwwwwbbbbbbbbbbbb.
....wwwbbbbbwwwwbbbbb.
.....kkbbb.....bkbbb..
.....bbbb.......kkbb..
.....bbb.........bbb..
....ffff........ffff..`,
  ],
});
