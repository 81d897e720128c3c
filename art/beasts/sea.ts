/*
 * Holds the sea animals that need only one picture each, as pairs of tones and a drawing, and
 * hands the whole table to `still` when the module loads. Animals seen from the front or from
 * above are mostly given as a left half that `twice` completes, while those seen from the side are
 * written out in full. Nothing is exported, so the module has to be imported for its effect. A new
 * animal is a new entry whose key is its name.
 */
import { c } from "../kit/palette";
import { still, twice } from "./beast";

/**
 * Shared by two entries below, one of which edits the finished text. The first row, five dots and
 * five `h`, becomes `.....hhhhhhhhhh.....` once it is mirrored, and the tree octopus searches for
 * exactly that row to put its greenery on top. If the first row changes here and the search text
 * does not, `replace` finds nothing and returns the drawing as it was, without an error, so the
 * tree octopus would lose its green. The three rows that go in are 20 columns wide, like the rest,
 * and make that drawing two rows taller.
 */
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

// In a mirrored entry, whatever touches the right edge comes out twice as wide: the `kk` of the
// crab becomes a mouth of four pixels. The lobster is symmetrical too, but from top to bottom, so
// it is written out and a change to one claw must be repeated in the other. Parts often have
// letters of their own even where the colours are equal, as `b`, `d` and `t` of the orca, so one
// part can be recoloured alone. The letter `e` has no entry in these tones, and `x` has one only
// for the piranha. No drawing is wider than 22 columns.
still({
  clam: [
    { a: c.pink[3], s: c.pink[2], b: c.pink[3], k: c.purple[0], l: c.red[3], w: c.stone[4] },
    twice(`
......aaa
...aaaasa
..asaaasa
.aasaaasa
aaaasaasa
aasaasaas
aaasaasaa
.kkkkkkkk
.kkkkkkww
llkkkkwww
bllllkwww
bbbslllww
.bbbssbll
..bbbbbbb
....bbbbb`),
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
    { h: c.red[2], a: c.red[2], d: c.sand[3], s: c.sand[1], l: c.red[1] },
    `
....dd................
...dddd...............
...sssd...............
..ddddss...xx..xx.....
..ddddddd..xe..xe.....
.ssssdddd...h...h.....
.dddddsssd..h...h.....
.dddddddddshhhhhh.....
dddssssdddhhhhhh.aaaa.
sssddddssshhhhh.aaaaaa
dddddddddhhhhhh.aaa...
.ddddddddhhhhhh.aaaaaa
..ddddddhhhhhh.aaaaaaa
....hhhhhhhhhhaa.aaaa.
..ll.ll..ll.ll........
..l..l....l..l........`,
  ],
  dolphin: [
    { b: c.blue[3], l: c.stone[4], d: c.blue[2], t: c.blue[2] },
    `
.........dd...........
.........ddd..........
.......bbbbbbbbbb.....
.....bbbbbbbbbbbbbb...
...bbbbbbbbbbbbbbbbb..
..bbbbbbbbbbbbbbbebb..
.bbbbbbbbbbbbbbbbebbbb
.bbbbbbbbbbbbbbbllllll
.bbbb.blllllllllllll..
..bbb...lllll.dd......
..bbb........ddd......
..ttttt......dd.......
.ttt.ttt..............`,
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
    { a: c.red[2], h: c.red[2], b: c.red[2], k: c.red[0], t: c.red[2], l: c.red[1] },
    `
.............aaaaa....
............aaaaaaaaa.
...........aaaaa......
...........aaaaaaaaa..
......l..l..aaaaaa....
tt.....l..l..aa.......
tttt...l..l..hh.....ee
.tt.kbbkbbhhhhhh.eee..
tttkbbkbbkhhhhehhe....
tttkbbkbbkhhhhhhhh....
tttkbbkbbkhhhhehhe....
.tt.kbbkbbhhhhhh.eee..
tttt...l..l..hh.....ee
tt.....l..l..aa.......
......l..l..aaaaaa....
...........aaaaaaaaa..
...........aaaaa......
............aaaaaaaaa.
.............aaaaa....`,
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
........dd............
.......ddd............
.......dddd...........
.....bbbbbbbbbbbb.....
...bbbbbbbbbbbbbbbb...
..bbbbbbbbbbbbbwwwbb..
.bbbbbbbbbbbbbwwwbbbb.
bbbbbbwwbbbbbbbbbbebbb
bbbbbwwwwbbbbbbbbbbbbb
bbbbbllbbbbbbbbbllllll
bbbb.llllllllllllllll.
bbb....lllllllddllll..
ttbtt.......dddd......
tttttt......ddd.......
t...t........d........`,
  ],
  piranha: [
    { b: c.teal[1], l: c.red[2], d: c.red[2], x: c.stone[4], g: c.gold[3], k: c.teal[0] },
    `
.......ddddd......
dd...bbbbbbbbb....
ddd.bbbbbbbbbbbb..
dddbbbbbbbbbbbbbb.
.ddbbbsbbsbbbggbb.
.ddbbbbbsbbbbegbbb
dddbbbsbbbbbbbbxkx
ddd.bbbbbbbbbbxkxk
dd...bbbbbbblllxkx
.......llllllllll.
........ldddlll...
.........ddd......`,
  ],
  sea_turtle: [
    { h: c.teal[3], b: c.teal[3], d: c.teal[1], s: c.teal[2], f: c.teal[2] },
    `
.....ddddddd..........
....dsddsddsdd........
...dddsdddsddddd.hhhh.
.ddsddddsddddsddhhhhhh
fdddsddsdsddsdddhhhehh
ffddddsdddsdddsdhhhehh
.fddddddddddddddhhhhh.
....bbbbbbbbbbbfffh...
...ff.bbbbbbbffffff...
...fffff....fff.ffff..
.ff..............ffff.
..................fff.`,
  ],
  seal: [
    { h: c.stone[2], b: c.stone[2], f: c.stone[1], m: c.stone[4] },
    `
.............hhhhh..
............hhhhhhh.
...........hhehhhehh
...........hhehhhehh
...........hmmmemmmh
..........bhmmmmmmm.
........bbbbhhhhhh..
......bbbbbbbbbbbb..
ff..bbbbbbbbbbbbbb..
fffbbbbbbbbbbbbbbb..
.fbbbbbbbbbbbbbbb...
fffbbbbbbbffbbbffff.
ff.......fff...fffff`,
  ],
  shark: [
    { b: c.stone[2], l: c.stone[4], d: c.stone[2], t: c.stone[2], k: c.red[1] },
    `
.........dd...........
tt.......ddd..........
ttt......dddd.........
.ttt...bbbbbbbbbb.....
..tt.bbbbbbbbbbbbbb...
..ttbbbbbsbsbbbbbbbb..
...bbbbbbsbsbbbbbebbb.
..tbbbbbbsbsbbbbbebbbb
..tt.bbbbbbbbbbbbbbbbb
.ttt..lllllllbbbkxkxkx
.tt.....lllllllllxkxk.
..........ddddlllll...
.........dddd.........
.........ddd..........`,
  ],
  shrimp: [
    { b: c.pink[3], s: c.pink[2], l: c.pink[1], t: c.pink[1], a: c.pink[2] },
    `
.....................a
......bbbbb.........a.
....bbbsbbbbb.....aa..
...bbsbbbsbbbb.aaa..aa
..bbsbbbbsbbbbb..aaa..
..bsbbbbbsbbexbaa.....
.bbsbbb..bbbeebbbbb...
.bsbbb...l.bbbbbbbbbb.
.bbbb....l.l.l.l......
.bsbb...l..l.l.l......
.bbbb.....l.l.l.......
.bbsbb................
..bbbb..t.............
..bbsbbttt............
...bbbbttttt..........
.....bbtttt...........
.......ttttt..........`,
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
...............aa.aa..
t.tt..........a..a..a.
ttttt............a....
.ttt.............a....
..bb.......bbbbbbbbb..
..bb....bbbbbbbbbbbbb.
..bbb.bbbbbbbbbbbbbbbb
.bbbbbbbbbbbbbbbbbbbbb
.bbbbbbbbbbbbbbbbebbbb
.bbbbbbbbbbbbbbbbebbbb
..bbbbbbbbbbbbbbbbbbbb
..bbbbbbbbfffbbbkkkkkk
...bbbbbbbbfffkkllllll
....bbbbbbbbffflllslsl
.....bbbbbbllllslslsl.
.......bbbllllllllll..`,
  ],
});
