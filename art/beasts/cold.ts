import { c } from "../kit/palette";
import { still, twice } from "./beast";

const frog = twice(`
..hhh..
.hhhhh.
.hxxhhh
.hxehhh
.hhhhhh
hhhhhhh
hhhhhhh
hSSSSSS
.lllhhh
hhlllll
hhhllll
.hhhlll
ffhh.ll
fff.ff.`).replaceAll("S", "k");

still({
  frog: [{ h: c.lime[2], l: c.lime[4], f: c.lime[1], k: c.lime[0] }, frog],
  toad: [
    { h: c.earth[2], l: c.sand[2], f: c.earth[1], k: c.earth[0], s: c.earth[3], g: c.gold[3] },
    twice(`
..hhh...
.hhhhh..
.hgghhhh
.heehhhh
.hhhhhsh
hhhshhhh
hshhhhhh
kkkkkkkk
hhhlllll
hhhhllll
hshhhlll
.hhhhhll
ffshh.ll
ffff.ff.`),
  ],
  lizard: [
    { h: c.teal[2], b: c.teal[2], o: c.gold[2], s: c.teal[0], t: c.teal[2], l: c.sand[3], f: c.teal[1] },
    `
................hhhh..
..............hhhhhhh.
..............hhhehhhh
tt............hhhhhhhh
.tt..........bhhooooo.
..tt.....bsbbbbhooo...
...t...bbsbbsbbbboo...
..tttbbbbbbbbbbbbb....
...ttbbsbbsbbbbbbb....
....tllllllllllll.....
......ff......ff......
....fff........fff....
....f.f........f.f....`,
  ],
  salamander: [
    { h: c.red[2], b: c.red[2], t: c.red[2], s: c.gold[3], l: c.gold[3], f: c.red[1] },
    `
.............hhhhh..
..ttt.......hhhhhhh.
.tt.tt......hhhhehhh
tt......bbsbbhshehhh
ts....bbsbbbbhhhhhhh
tt...bbbbbbsbbbhhll.
.ttsbbbbsbbbbbblll..
.ttttbbbbllllll.ff..
....ttt.fff.....fff.
.......ff.f.....f.f.`,
  ],
  turtle: [
    { h: c.lime[3], b: c.lime[3], s: c.earth[3], d: c.earth[2], l: c.sand[3] },
    `
.....dddddd.........
....dddddsddd.hhhh..
...dsddsdddsddhhhhh.
..dddddddsddddhhehhh
.ddsddsddsddsdhhehhh
bdddsdddsdddsdhhhhhh
bllllllllllllllhhhh.
...bbbbbbbbbbbbhhh..
....bbbb...bbbb.....
....bbb.....bbb.....`,
  ],
  tortoise: [
    { h: c.sand[2], b: c.sand[2], d: c.earth[2], s: c.sand[2], l: c.earth[1] },
    `
......ddddd.........
....dddsdsddd.......
...ddsdddddsdd......
..dddddsdsdddddhhhh.
.ddddsddddddsdhhhhhh
.ddsddddsddsddhhehhh
.dddddddddddddhhehhh
llllllllllllllhhhhhh
.bllllllllllllhhhhh.
..bbbbbbbbbbbbbhh...
...bbbb....bbbb.....
...bbbb....bbbb.....
...bbbb....bbbb.....`,
  ],
  cobra: [
    { h: c.gold[2], l: c.sand[3], m: c.earth[2], b: c.gold[2], s: c.earth[1] },
    `
.......hhhhhh.....
......hhhhhhhh....
......hehhhheh....
....hhhehhhhehh...
...hhhhhhhhhhhhh..
...hhhhllllllhhhh.
...hsshllllllhssh.
...hsshmmmmmmhssh.
...hhhhllllllhhhh.
....hhhmmmmmmhhh..
.....hhllllllhh...
b.....hmmmmmmh....
bbb....llllll.....
.bbbbbbmmmmmmbbb..
..bsbbbllllllbbbb.
.bbbbsbbllllbbbsbb
.bbsbbbbsbbbbsbbbb
..bbbbbbbbbbbbbbb.`,
  ],
});
