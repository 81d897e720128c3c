import { c, ink } from "../kit/palette";
import { bird, spread, type Tones, twice } from "./beast";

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

spread(
  ["moth"],
  [{ a: c.sand[3], b: c.earth[2], u: c.earth[2], s: c.earth[0], h: c.stone[4], l: c.earth[1] }],
  {
    idle: twice(`
.l.l.....
..lll....
....l..hh
.....lhhh
.....ahhh
....aaahh
...aaaabb
..auuaaab
..aasuaab
.aasxsuab
.aaasuaab
aaaaauuab
uuaaaauub
.uuuuu.ub`),
    fly_up: twice(`
aa..l.l....
aaaa.lll...
uaaaaa.l.hh
uaasuaa.hhh
.uasxsaahhh
..uasaaaahh
...uuaaaabb
..aaauuaabb
..uaaaua.bb
...uuu...bb`),
    fly_down: twice(`
....l.l....
.....lll...
.......l.hh
.aaaaa..hhh
aaasuaaahhh
uasxsuaaahh
uuasuaaaabb
.uuuuaaaabb
...aaaua.bb
...uuu...bb`),
  },
);

spread(
  ["beetle"],
  [
    {
      ...{
        a: c.teal[1],
        s: c.teal[3],
        h: c.stone[0],
        l: c.stone[1],
        k: c.teal[0],
        v: c.teal[4],
        b: c.stone[1],
        g: c.stone[2],
      },
    },
  ],
  {
    idle: twice(`
...gg....
..gg.....
..g..g...
..ggggg..
...ggghhh
l..hhhhhh
.llhhhhhh
...aaaaak
ll.aasaak
.llaasaak
...aasaak
.llaaaaak
.l.aaaaak
l...aaaak
l....aaak`),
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

bird("wasp", {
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
.......vvvvvv.........
.......vvvvvvvv...a..a
.........vvvvvvv..a.a.
...........vvvvv.hhhh.
............dddddhehhh
......kkbb.ddddddhehhh
....bbkkbbbddddddhhhh.
..kkbbkkbbb..dddd.ll..
.bkkbbkkbb...l.l.l..l.
lbkkbbkk....l..l.l..l.
..kkbb................`,
  flight: `
..................a..a
..............ddd.a.a.
.............dddddhhh.
.......kkbb.dddddhehhh
.....bbkkbbbdddddhehhh
...kkbbkkbbb.ddddhhhh.
..bkkbbkkbb...ddd.ll..
.lbkkbbkk....l.l.l..l.
...kkbb.....l..l.l.l..`,
  wing: `
vvv.....
vvvvv...
vvvvvv..
.vvvvv..
..vvvvv.
...vvvv.
.....vv.`,
  shoulder: [10, 2],
});
bird("dragonfly", {
  tones: { h: c.teal[2], b: c.teal[2], t: c.blue[2], k: c.blue[0], l: ink, v: c.teal[4], u: c.teal[3] },
  idle: `
....vvvv..vvvv......
.....vvvvvvvvv......
......vvvvvvvv..hhh.
.......vvvvvv..hhhhh
.........bbbbbbhhheh
kttkttkttbbbbbbhhheh
kttkttktt.bbbbbbhhh.
..........l.l.l.....
...........l.l.l....`,
  flight: `
................hhh.
...........bbbbhhhhh
kttkttkttbbbbbbhhheh
kttkttkttbbbbbbhhheh
..........lblbl.hhh.
............l.l.....`,
  wing: `
.vvv..vvv...
.vvvv.vvvv..
.vvvv..vvv..
..vvvv.vvv..
...vvv.vvvv.
...vvv..vvv.
....vvv.vvv.
.....vv..vv.`,
  shoulder: [3, 1],
});
