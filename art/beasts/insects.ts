import { c, ink } from "../kit/palette";
import { type Bird, bird, spread, type Tones, twice } from "./beast";

const open = twice(`
.....l..
.aaa..l.
aaaaaa.h
auaaaaah
uaasaaah
uuaaaaah
.uuabbbh
..bbbbbh
.ubbsbbh
.uubbb.h
..uuu...`);
const folded = twice(`
...l..
.a..l.
uaaa.h
uaaaah
uasaah
.uaaah
..ubbh
..ubbh
..ubbh
...u.h`);

const winged = (a: number, b: number, u: number, s: number): Tones => ({
  ...{ a, b, u, s, h: c.stone[0], l: ink },
});
spread(
  ["butterfly", "butterfly_2", "butterfly_3", "butterfly_4", "butterfly_5"],
  [
    winged(c.gold[2], c.gold[3], c.earth[0], c.gold[4]),
    winged(c.blue[3], c.blue[2], c.blue[0], c.blue[4]),
    winged(c.pink[2], c.pink[3], c.purple[0], c.pink[4]),
    winged(c.gold[4], c.stone[4], c.gold[2], c.gold[2]),
    winged(c.purple[3], c.purple[2], c.purple[0], c.gold[4]),
  ],
  { idle: open, fly_up: folded, fly_down: open },
);

spread(["moth"], [{ a: c.sand[2], b: c.sand[1], u: c.earth[2], s: c.earth[0], h: c.sand[4], l: ink }], {
  idle: twice(`
...l.l..
....lll.
....l.hh
..aaaahh
.aaaaaah
aaaasaah
aaasssah
uaaasaah
uuuaabbh
.uubbbbh
...ubbbh`),
  fly_up: twice(`
a..l.l...
aa..lll..
aaa.l.hhh
uaaaaahhh
uaasaaahh
.uaaaaabh
..uubbbbh
....ubbhh
.....u.hh`),
  fly_down: twice(`
...l.l...
....lll..
....l.hhh
..aaaahhh
.aaasaahh
aaaaaabbh
uaaubbbbh
uu.ubb.hh
u..uu..hh`),
});

spread(
  ["beetle"],
  [
    {
      ...{ a: c.teal[1], s: c.teal[2], h: c.stone[0], l: ink, v: c.teal[4], b: c.stone[1], g: c.stone[2] },
    },
  ],
  {
    idle: twice(`
..l.g..
...ggg.
l..hhhh
.l.hxhh
..lhhhh
l.aaaaa
.laasaa
..asaaa
llaasaa
..aaaaa
.l.aaaa
l...aaa`),
    fly_up: twice(`
aa...g...
aaa.ggg..
aaaa.hhhh
.aaa.hxhh
..aaahhhh
vvvvvabbb
.vvvvbbbb
...vvbbbb
....lbbbb
....l.bbb`),
    fly_down: twice(`
.....g...
....ggg..
.....hhhh
.aaa.hxhh
aaaaahhhh
aaavvvbbb
..vvvbbbb
.vvvvbbbb
vvv.lbbbb
vv..l.bbb`),
  },
);

const wings: Pick<Bird, "wing" | "shoulder"> = {
  wing: `
.....vvv
...vvvvv
..vvvvvv
..vvvvv.
.vvvvv..
.vvvv...
.vv.....`,
  shoulder: [5, 1],
};
bird("wasp", {
  ...wings,
  tones: {
    ...{
      h: c.gold[3],
      b: c.gold[3],
      d: c.earth[0],
      k: c.earth[0],
      l: ink,
      v: c.stone[4],
      u: c.stone[4],
      a: ink,
    },
  },
  idle: `
.........vvvvvv.......
a..a...vvvvvvvv.......
.a.a..vvvvvvv.........
.hhhh.vvvvv...........
hhhehddddd............
hhhehdddddd.bbkk......
.hhhhddddddbbbkkbb....
..ll.dddd..bbbkkbbkk..
.l..l.l.l...bbkkbbkkb.
.l..l.l..l....kkbbkkbl
................bbkk..`,
  flight: `
a..a..................
.a.a.ddd..............
.hhhddddd.............
hhhehddddd.bbkk.......
hhhehdddddbbbkkbb.....
.hhhhdddd.bbbkkbbkk...
..ll.ddd...bbkkbbkkb..
.l..l.l.l....kkbbkkbl.
..l.l.l..l.....bbkk...`,
  shoulder: [4, 2],
});
bird("dragonfly", {
  ...wings,
  tones: { h: c.teal[2], b: c.teal[2], t: c.blue[2], k: c.blue[0], l: ink, v: c.teal[4], u: c.teal[3] },
  idle: `
......vvvv..vvvv....
......vvvvvvvvv.....
.hhh..vvvvvvvv......
hhhhh..vvvvvv.......
hehhhbbbbbb.........
hehhhbbbbbbttkttkttk
.hhhbbbbbb.ttkttkttk
.....l.l.l..........
....l.l.l...........`,
  flight: `
.hhh................
hhhhhbbbb...........
hehhhbbbbbbttkttkttk
hehhhbbbbbbttkttkttk
.hhh.lblbl..........
.....l.l............`,
  wing: `
...vvv..vvv.
..vvvv.vvvv.
..vvv..vvvv.
..vvv.vvvv..
.vvvv.vvv...
.vvv..vvv...
.vvv.vvv....
.vv..vv.....`,
  shoulder: [5, 1],
});
