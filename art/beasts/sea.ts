import { c, ink } from "../kit/palette";
import { still, twice } from "./beast";

const octopus = twice(`
.....hhhhh
....hhhhhh
...hhhhhhh
...hhhhhhh
...hhhhhhh
...hhxehhh
...hheehhh
...hhhhhhh
.l..hhhhhh
ll..hhhhhk
l..llhhhhh
lllll.llhh
.lll.ll.ll
...lll..ll
..lll..ll.`);

still({
  clam: [
    { a: c.purple[2], s: c.purple[1], b: c.purple[2], l: c.purple[4], k: c.purple[0] },
    twice(`
...aaaa
.asaasa
aaasaas
aaasaas
kkkkkkk
kkkkkkx
lkkkkxx
bllllll
bsbbsbb
.bbsbbs
...bbbb`),
  ],
  crab: [
    { a: c.red[2], b: c.red[2], l: c.red[1], k: c.red[0], s: c.red[3] },
    twice(`
.aa.......
aa.a......
aa.aa..x..
aaaaa..e..
.aaaa..b..
..aa.bbbbb
...bbbbbbb
..bbbbbbbb
l.bbbsbbsb
.lbbbbbbkk
l..bbbbbbb
.ll.bbbbbb
l..l......`),
  ],
  hermit_crab: [
    { h: c.red[2], a: c.red[2], d: c.sand[3], s: c.sand[1], l: ink },
    `
.........ddddd......
.......ddddddddd....
.x..x.dddssssddd....
.e..e.ddsddddsddd...
.h..h.ddsdssddsdd...
.hhhhhddsdddsdsdd...
hhhhhhhddsssddsdd...
aahhhaahdddddddd....
a.aahaa.ahhhhhh.....
aaaa.aaaahhhh.l.....
.aa...aa.l.l..l.....
........l..l........`,
  ],
  dolphin: [
    { b: c.blue[3], l: c.stone[4], d: c.blue[2], t: c.blue[2] },
    `
...........dd.........
..........ddd.........
.....bbbbbbbbbb.......
...bbbbbbbbbbbbbb.....
..bbbbbbbbbbbbbbbbb...
..bbebbbbbbbbbbbbbbb..
bbbbebbbbbbbbbbbbbbbb.
llllllbbbbbbbbbbbbbbb.
..lllllllllllllb.bbbb.
......dd.lllll...bbb..
......ddd........bbb..
.......dd......ttttt..
..............ttt.ttt.`,
  ],
  jellyfish: [
    { b: c.pink[3], l: c.pink[2], t: c.purple[3], s: c.pink[4] },
    twice(`
....bbbb
..bbbbbb
.bbsbbbb
.bsbbbbb
bbbbbbbb
bbbebbbb
bbbebbbb
llllllll
.t.ll.tt
.t..t..t
..t.t..t
..t..t.t
.t...t..
.t..t...`),
  ],
  lobster: [
    { a: c.red[2], h: c.red[2], b: c.red[2], l: ink, t: c.red[2], k: c.red[1] },
    twice(`
..aa..l..
.aaaa..l.
aaa.aa.l.
aaa.aa.l.
aaaaaa..l
.aaaa.hhh
..aa..hxh
..aa.hheh
...aahhhh
l.l.hhhhh
.ll.bbbbb
l.l.kkkkk
.l..bbbbb
l...kkkkk
.....bbbb
....tkkkk
..ttttttt
..ttt.ttt`),
  ],
  octopus: [{ h: c.purple[2], l: c.purple[2], k: c.purple[0] }, octopus],
  pacific_northwest_tree_octopus: [
    { h: c.earth[3], l: c.earth[3], k: c.earth[0], g: c.forest[3] },
    octopus.replace(
      ".....hhhhhhhhhh.....",
      "...ggg.ggg.ggg......\n....ggggggggg.......\n.....hhhggghhhh.....",
    ),
  ],
  orca: [
    { b: c.stone[0], l: c.stone[4], d: c.stone[0], t: c.stone[0], w: c.stone[4] },
    `
............dd........
............ddd.......
...........dddd.......
.....bbbbbbbbbbbb.....
...bbbbbbbbbbbbbbbb...
..bbwwwbbbbbbbbbbbbb..
.bbbbwwwbbbbbbbbbbbbb.
bbbebbbbbbbbbbwwbbbbbb
bbbbbbbbbbbbbwwwwbbbbb
llllllbbbbbbbbbllbbbbb
.llllllllllllllll.bbbb
..llllddlllllll....bbb
......dddd.......ttbtt
.......ddd......tttttt
........d........t...t`,
  ],
  piranha: [
    { b: c.teal[1], l: c.red[2], d: c.red[2], x: c.stone[4], g: c.gold[3], k: c.teal[0] },
    `
......ddddd.......
....bbbbbbbbb...dd
..bbbbbbbbbbbb.ddd
.bbbbbbbbbbbbbbddd
.bbggbbbsbbsbbbdd.
bbbgebbbbsbbbbbdd.
xkxbbbbbbbbsbbbddd
kxkxbbbbbbbbbb.ddd
xkxlllbbbbbbb...dd
.llllllllll.......
...llldddl........
......ddd.........`,
  ],
  sea_turtle: [
    { h: c.teal[3], b: c.teal[3], d: c.teal[1], s: c.teal[2], f: c.teal[2] },
    `
..........ddddddd.....
........ddsddsddsd....
.hhhh.dddddsdddsddd...
hhhhhhddsddddsddddsdd.
hhehhhdddsddsdsddsdddf
hhehhhdsdddsdddsddddff
.hhhhhddddddddddddddf.
...hfffbbbbbbbbbbb....
...ffffffbbbbbbb.ff...
..ffff.fff....fffff...
.ffff..............ff.
.fff..................`,
  ],
  seal: [
    { h: c.stone[2], b: c.stone[2], f: c.stone[1], m: c.stone[4] },
    `
..hhhhh.............
.hhhhhhh............
hhehhhehh...........
hhehhhehh...........
hmmmemmmh...........
.mmmmmmmhb..........
..hhhhhhbbbb........
..bbbbbbbbbbbb......
..bbbbbbbbbbbbbb..ff
..bbbbbbbbbbbbbbbfff
...bbbbbbbbbbbbbbbf.
.ffffbbbffbbbbbbbfff
fffff...fff.......ff`,
  ],
  shark: [
    { b: c.stone[2], l: c.stone[4], d: c.stone[2], t: c.stone[2], k: c.red[1] },
    `
...........dd.........
..........ddd.......tt
.........dddd......ttt
.....bbbbbbbbbb...ttt.
...bbbbbbbbbbbbbb.tt..
..bbbbbbbbsbsbbbbbtt..
.bbbebbbbbsbsbbbbbb...
bbbbebbbbbsbsbbbbbbt..
bbbbbbbbbbbbbbbbb.tt..
xkxkxkbbblllllll..ttt.
.kxkxlllllllll.....tt.
...llllldddd..........
.........dddd.........
..........ddd.........`,
  ],
  shrimp: [
    { b: c.pink[3], s: c.pink[2], l: c.pink[2], t: c.pink[2], a: c.pink[2] },
    `
a..a.bbbb....
.a..bbsbbb...
..abbbsbbsb..
a.bbbbsbbsbb.
.abebbsbbbsb.
.bbebbl..bbsb
..bbl.l...bbb
...l.l....bbb
....tt...bsb.
...tttbbbsbb.
..ttt.bbbbb..
....tt.......`,
  ],
  squid: [
    { h: c.red[3], f: c.red[2], l: c.red[2], s: c.red[2] },
    twice(`
......hh
.....hhh
....hhhh
...fhhhh
..ffhhsh
.ffhhhhh
.ff.hhsh
....hhhh
...hhhhh
...hxehh
...heehh
...hhhhh
..l.llll
.l.ll.ll
.l.l..l.
ll.l.l..
l..ll.l.`),
  ],
  whale: [
    { b: c.blue[2], l: c.blue[4], t: c.blue[2], s: c.blue[3], k: c.blue[0], a: c.blue[4], f: c.blue[1] },
    `
..aa.aa...............
.a..a..a..........tt.t
....a............ttttt
....a.............ttt.
..bbbbbbbbb.......bb..
.bbbbbbbbbbbbb....bb..
bbbbbbbbbbbbbbbb.bbb..
bbbbbbbbbbbbbbbbbbbbb.
bbbbebbbbbbbbbbbbbbbb.
bbbbebbbbbbbbbbbbbbbb.
bbbbbbbbbbbbbbbbbbbb..
SSSSSSbbbfffbbbbbbbb..
llllllSSfffbbbbbbbb...
lslslllfffbbbbbbbb....
.lslslsllllbbbbbb.....
..llllllllllbbb.......`.replaceAll("S", "k"),
  ],
});
