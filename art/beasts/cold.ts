import { c, ink } from "../kit/palette";
import { still, type Tones, twice } from "./beast";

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
    { h: c.lime[2], b: c.lime[2], l: c.lime[4], t: c.lime[2], s: c.lime[0], f: c.lime[1] },
    `
..hhh...............
.hehhh...........tt.
hhehhhbsbbsb.......t
hhhhhhbbsbbsbb.....t
.lllhbbbbbbbbbbb..tt
..ff.llllllbbbbbttt.
.ff......fff.tttt...
.f........ff........`,
  ],
  salamander: [
    { h: c.red[2], b: c.red[2], t: c.red[2], s: c.gold[3], l: c.gold[3], f: c.red[1] },
    `
.hhhh...............
hhhhhh.........ttt..
ehhhhhh.......tt.tt.
hhhshhbbsbb.......tt
hhhhhhbbbbbsbb....st
.llhhbbbsbbbbbb...tt
..lllbbbbbbsbbbbstt.
..ff.llllllbbbbtttt.
.fff.....fff.ttt....
.f.f.....f.ff.......`,
  ],
  turtle: [
    { h: c.lime[2], b: c.lime[2], s: c.teal[1], d: c.forest[2], l: c.sand[3] },
    `
........dddddd......
......dddsddddd.....
.hhh.ddsdddsddsd....
hhhhhdddddsddddddd..
hhehhdsddsddsddsdd..
hhehhddsdddsdddsdddb
.hhhhlllllllllllllb.
..hhhbbbbbbbbbbbb...
.....bbbb...bbbb....
.....bbb.....bbb....`,
  ],
  tortoise: [
    { h: c.sand[2], b: c.sand[2], d: c.earth[2], s: c.sand[2], l: c.earth[1] },
    `
.........ddddd......
.......dddsdsddd....
......ddsdddddsdd...
.hhh.dddddsdsddddd..
hhhhhddsddddddsdddd.
hhehhdddsddsddddsdd.
hhehhdddddddddddddd.
hhhhhlllllllllllllll
.hhhhhllllllllllllb.
...hhbbbbbbbbbbbbb..
.....bbbb....bbbb...
.....bbbb....bbbb...
.....bbbb....bbbb...`,
  ],
  cobra: [
    { h: c.gold[1], l: c.sand[3], b: c.gold[1], s: c.earth[0], t: c.red[2] },
    `
.....hhhhhh.......
....hhhhhhhh......
....hehhhheh......
...hhehhhhehh.....
..hhhhhhhhhhhh....
.hhhhhllllhhhhh...
.hhhhllllllhhhh...
.hhhhSSSSSShhhh...
.hhhhllllllhhhh...
..hhhSSSSSShhh....
...hhllllllhh.....
....hSSSSSSh.....b
.....llllll....bbb
..bbbSSSSSSbbbbbb.
.bbbbllllllbbbsb..
bbsbbbSSSSbbsbbbb.
bbbbsbbbbsbbbbsbb.
.bbbbbbbbbbbbbbb..`.replaceAll("S", "l"),
  ],
  python: [
    { h: c.sand[2], b: c.sand[2], a: c.sand[2], s: c.earth[1], l: c.sand[3], t: c.red[2] },
    `
......................
...hhhhh..............
..hhhhhhh.............
.hhehhhhhh............
hhhehhhhhh..bbbbb.....
hhhhhhhhhhbbsbbsbbb...
.lllllhhhhsbbsbbsbbb..
t.....hhhbbsbbsbbsbbb.
tt...bbbbbbbbbbbbbbbb.
...aasaasaasaasaasaaa.
..aaaasaasaasaasaasaaa
.aasaasaasaasaasaasaaa
.aaaaaaaaaaaaaaaaaaaaa
..aaaaaaaaaaaaaaaaaaa.`,
  ],
});
