import { c, ink } from "../kit/palette";
import { type Bird, bird, spread, type Tones, twice } from "./beast";

const smallWing = `
......vvu
....vvvvu
...vvvvvu
..vvvvvu.
..vvvvvu.
.vvvvvv..
.vvvvv...
.vvvv....`;

const wing = `
.......vvu
.....vvvvu
....vvvvvu
...vvvvvvu
...vvvvvu.
..vvvvvvu.
..vvvvvv..
.vvvvvvv..
.vvvvvv...
.vvvvv....`;

type Kind = Omit<Bird, "tones">;

const songbird: Kind = {
  idle: `
..hhhh........
.hhhhhh.......
.hehhhh.......
ghehhhhbb.....
.lllhhbbbbb...
.lllllvvvvbb..
.lllllvvvvvub.
..lllllvvvvuutt
...lllllvvv..tt
....llll......
.....f.f......
.....f.f......`,
  flight: `
..hhhh............
.hhhhhhbbb........
.hehhhbbbbbb......
ghehhhbbbbbbbb..tt
.lllllllbbbbbbtttt
..lllllllbbbbttt..
....llllll........`,
  wing: smallWing,
  shoulder: [6, 3],
};

const gull: Kind = {
  idle: `
...hhhh...........
..hhhhhh..........
..hhehhh..........
gghhehhhb.........
.gghhhhbbbbb......
...lllbvvvvvbb....
...llbvvvvvvvbb...
...lllvvvvvvvuutt.
....lllvvvvvuuuttt
.....lllllvvv..tt.
......lllll.......
.......f..f.......
.......f..f.......
......ff.ff.......`,
  flight: `
...hhhh...............
..hhhhhhbbbb..........
..hehhhbbbbbbbb.......
gghehhhbbbbbbbbbb..ttt
.g.lllllllbbbbbbttttt.
....llllllllllbtttt...
.......lllll..........`,
  wing,
  shoulder: [7, 3],
};

const raptor: Kind = {
  idle: `
....hhhhh......
...hhhhhhh.....
..hhhehhhh.....
.gghhehhhh.....
ggghhhhhhh.....
.gg.hhhhhbb....
....hhhhbbbb...
...llllbvvvvb..
...lllbvvvvvvb.
...sllbvvvvvvb.
...lslbvvvvvvv.
....lllbvvvvvu.
....slslvvvvuu.
.....lllbvvvuuu
.....ll.ll.vutt
.....gg.gg..ttt
....ggg.ggg..tt`,
  flight: `
..hhhhh...............
.hhhehhhbbbb..........
gghhehhbbbbbbbb.......
ggghhhhbbbbbbbbbb.tttt
gg..lllllbbbbbbbttttt.
.....lllsllslbbbttt...
......llllllll........
........gg.gg.........`,
  wing,
  shoulder: [7, 3],
};

const hookbill = (crest: string): Kind => ({
  idle: `${crest}
...hhhhh.....
..hhhhhhh....
.ggwwhhhh....
gggwehhhhh...
ggghhpphhh...
.g.hhpphbbb..
...lllbvvvb..
..lllbvvvvvb.
..lllbvvvvvv.
..llllbvvvvv.
...llllvvvuuu
....lllllvuuu
.....ll.tt.uu
....ff...ttt.
..........ttt
...........tt`,
  flight: `${crest}
..hhhhh...............
.gwwhhhhbbb...........
ggwehhhbbbbbbbb.......
gghhpphbbbbbbbbbb.....
.g.hpplllllbbbbbttttt.
....lllllllllltttttttt
.......llll......ttt..`,
  wing,
  shoulder: [7, crest ? 5 : 3],
});

const duck: Kind = {
  idle: `
...hhhh.........
..hhhhhh........
..hhehhh........
gghhehhh......t.
ggghhhhh.....tt.
...wwwwbbbbbbbt.
...lllbbvvvvvbb.
..llllbvvvvvuub.
..lllllbvvvuubb.
...lllllbbbbbb..
....lllllbbbb...
.....gg..gg.....`,
  flight: `
..hhhh................
.hhhhhh...............
.hhehhhw.bbbb.........
gghehhhwbbbbbbbb......
ggghhhlwllbbbbbbbb.ttt
......llllllbbbbbtttt.
.......llllllllbb.....
...........gg.gg......`,
  wing,
  shoulder: [8, 4],
};

const chicken: Kind = {
  idle: `
...rr...........
..rrrr..........
...hhhh.........
..hhehh......tt.
gghhehh.....ttt.
..rhhhh....tttt.
..rrhhhbbbbbttt.
...hhhbbvvvvbbt.
...hhbbvvvvvubb.
...bbbbvvvvuubb.
...bbbbbvvuubb..
....bbbbbbbbb...
......bbbbb.....
.......g.g......
......gg.gg.....`,
  flight: `
..rrr.............
..rhhhh.......ttt.
.hhehhh......tttt.
gghehhhbbbbbttttt.
..rhhhbbbbbbbbttt.
..rrhbbbbbbbbbbt..
....bbbbbbbbbbb...
.....bbbbbbbb.....
.......gg.gg......`,
  wing: smallWing,
  shoulder: [8, 4],
};

const vulture: Kind = {
  idle: `
..hhhh.........
.hhhhhh........
gghhehh........
gghhehhbbbb....
g..hhhbbbbbbb..
..hh.wwwbbbbbb.
..hhwwwwwvvvvbb
...wwwwwvvvvvvb
....wwwvvvvvvvb
....bbbvvvvvvvv
....bbbbvvvvvvu
.....bbbbvvvvuu
.....bbbbb.vuuu
......ff.ff.ttt
.....ggg.gg..t.`,
  flight: `
.hhhh.................
hhhhhh................
gghehhwwbbbb..........
gghehhwwwbbbbbbb......
g..hhhwwwbbbbbbbbb.ttt
.....wwwbbbbbbbbbttttt
......bbbbbbbbbbbttt..
........ffgbffg.......`,
  wing,
  shoulder: [8, 4],
};

const pelican: Kind = {
  idle: `
........hhhh..........
.......hhhhhh.........
.......hhehhh.........
gggggggghehhh.........
.gggggggghhhh.........
..yyyyyyyyhhh.........
...yyyyyyyhhh.........
....yyyyy.hhhbbbb.....
......yy.hhbbbbbbbb...
.........hbbvvvvvvbb..
........bbbbvvvvvvubt.
........bbbbvvvvvuuutt
........bbbbbvvvuuutt.
.........bbbbbbbbb....
..........bbbbbb......
...........f..f.......
..........ff.ff.......`,
  flight: `
......hhhh............
.....hhhhhh...........
.....hhehhhbbbb.......
gggggghehhbbbbbbbb....
.ggggggghhbbbbbbbbb.tt
..yyyyyyhbbbbbbbbbtttt
...yyyyy.bbbbbbbbbttt.
.....yy...bbbbbb......`,
  wing,
  shoulder: [9, 4],
};

const heron: Kind = {
  idle: `
....kkkkk......
...hhhhhhkk....
ggghhehh...k...
.gggghhh.......
.....hhh.......
....hhh........
....hh.........
....hhh........
.....hhhbbbb...
.....hhbvvvvbb.
......bbvvvvvub
......bbvvvvvuutt
.......bbvvvuuttt
........bbbb....
.........f.f....
.........f.f....
.........f.f....
.........f.f....
........ff.ff...`,
  flight: `
....kkkk..............
...hhhhhkk............
ggghehhh..bbbbb.......
ggghehhhhbbbbbbbb.....
....hhhhhbbbbbbbbbbb..
.....hhhhbbbbbbbbbfff.
.........bbbbbbb...fff`,
  wing,
  shoulder: [9, 4],
};

const kinds: [name: string, kind: Kind, tones: Tones][] = [
  [
    "bird",
    songbird,
    {
      ...{ h: c.blue[2], b: c.blue[2], t: c.blue[1], v: c.blue[2], u: c.blue[1] },
      ...{ l: c.gold[2], g: c.gold[2], f: c.earth[1] },
    },
  ],
  [
    "finch",
    songbird,
    {
      ...{ h: c.red[2], b: c.earth[3], t: c.earth[1], v: c.earth[2], u: c.earth[1] },
      ...{ l: c.gold[3], g: c.sand[3], f: c.earth[1] },
    },
  ],
  [
    "crow",
    gull,
    {
      ...{ h: c.stone[0], b: c.stone[0], t: c.stone[0], v: c.stone[1], u: c.stone[0] },
      ...{ l: c.stone[0], g: c.stone[2], f: ink, e: c.stone[4] },
    },
  ],
  [
    "magpie",
    gull,
    {
      ...{ h: c.stone[0], b: c.stone[4], t: c.teal[1], v: c.blue[1], u: c.stone[0] },
      ...{ l: c.stone[4], g: c.stone[1], f: ink, e: c.stone[4] },
    },
  ],
  [
    "seagull",
    gull,
    {
      ...{ h: c.stone[4], b: c.stone[4], t: c.stone[4], v: c.stone[3], u: c.stone[0] },
      ...{ l: c.stone[4], g: c.gold[2], f: c.gold[2] },
    },
  ],
  [
    "eagle",
    raptor,
    {
      ...{ h: c.stone[4], b: c.earth[1], t: c.stone[4], v: c.earth[1], u: c.earth[0] },
      ...{ l: c.earth[2], s: c.earth[1], g: c.gold[3] },
    },
  ],
  [
    "hawk",
    raptor,
    {
      ...{ h: c.earth[2], b: c.earth[2], t: c.gold[1], v: c.earth[2], u: c.earth[1] },
      ...{ l: c.sand[4], s: c.earth[3], g: c.gold[3] },
    },
  ],
  [
    "parrot",
    hookbill(""),
    {
      ...{ h: c.red[2], b: c.red[2], t: c.blue[2], v: c.gold[3], u: c.blue[2] },
      ...{ l: c.red[2], p: c.red[2], g: c.stone[1], f: c.stone[1] },
    },
  ],
  [
    "cockatiel",
    hookbill(`
......aaa....
....aaa......`),
    {
      ...{ h: c.gold[4], a: c.gold[3], b: c.stone[2], t: c.stone[2], v: c.stone[4], u: c.stone[2] },
      ...{ l: c.stone[3], p: c.gold[2], w: c.gold[4], g: c.stone[1], f: c.stone[1] },
    },
  ],
  [
    "duck",
    duck,
    {
      ...{ h: c.forest[2], b: c.stone[3], t: c.stone[0], v: c.earth[3], u: c.blue[2] },
      ...{ l: c.earth[2], w: c.stone[4], g: c.gold[2] },
    },
  ],
  [
    "duck_white",
    duck,
    {
      ...{ h: c.stone[4], b: c.stone[4], t: c.stone[4], v: c.stone[4], u: c.stone[3] },
      ...{ l: c.stone[4], w: c.stone[4], g: c.gold[2] },
    },
  ],
  [
    "chicken",
    chicken,
    {
      ...{ h: c.gold[1], b: c.gold[1], t: c.forest[1], v: c.earth[2], u: c.earth[1] },
      ...{ r: c.red[2], g: c.gold[3] },
    },
  ],
  [
    "chicken_white",
    chicken,
    {
      ...{ h: c.stone[4], b: c.stone[4], t: c.stone[4], v: c.stone[4], u: c.stone[3] },
      ...{ r: c.red[2], g: c.gold[2] },
    },
  ],
  [
    "vulture",
    vulture,
    {
      ...{ h: c.red[3], b: c.earth[0], t: c.earth[0], v: c.earth[1], u: c.earth[0] },
      ...{ w: c.stone[4], g: c.gold[3], f: c.earth[0] },
    },
  ],
  [
    "pelican",
    pelican,
    {
      ...{ h: c.stone[4], b: c.stone[4], t: c.stone[4], v: c.stone[4], u: c.stone[0] },
      ...{ g: c.gold[2], y: c.gold[3], f: c.gold[2] },
    },
  ],
  [
    "heron",
    heron,
    {
      ...{ h: c.stone[4], b: c.blue[3], t: c.blue[1], v: c.blue[3], u: c.blue[1], k: c.blue[0] },
      ...{ g: c.gold[2], f: c.gold[1] },
    },
  ],
];
for (const [name, kind, tones] of kinds) bird(name, { ...kind, tones });

spread(
  ["owl"],
  [
    {
      ...{ h: c.earth[2], b: c.earth[3], v: c.earth[1], u: c.earth[0], o: c.sand[4], y: c.gold[3] },
      ...{ g: c.gold[2], s: c.earth[1] },
    },
  ],
  {
    idle: twice(`
.h.......
.hhh.....
.hhhhhhhh
.hhhhhhhh
.hhoooohh
hhooyyooh
hhoyeeyog
hhoyeeyog
hhooyyoog
hhhoooohh
vvhhhhhhh
vvvbsbbsb
vvvbbbbbb
vvvbbsbbs
vvvvbbbbb
.vvvbsbbs
..vvvbbbb
....ggg..`).replace(/gg(?=\n|$)/g, "gg"),
    fly_up: twice(`
uv.........
uvv........
uvvv..h....
uvvvv.hhhhh
.uvvvvhhhhh
.uvvvhooooh
..uvvhoyeog
...vvhoyeog
....vhhoohh
......hhhhh
......bsbbs
.......bbbb
.......gg..`),
    fly_down: twice(`
......h....
......hhhhh
......hhhhh
..vvvhooooh
.vvvvhoyeog
vvvvvhoyeog
uvvvvhhoohh
uvvvv.hhhhh
uuvv..bsbbs
.uvv...bbbb
..uu...gg..`),
  },
);

spread(
  ["bat"],
  [
    {
      h: c.purple[1],
      b: c.purple[1],
      v: c.purple[2],
      u: c.purple[1],
      g: c.gold[4],
      k: c.purple[0],
      f: c.purple[0],
    },
  ],
  {
    idle: twice(`
..h....
..hhh..
..hkhhh
.hhhhhh
.hhgghh
.hhgehh
.hhhhhh
vvhhxkk
vvvhbbb
vvvvbbb
vvvvbbb
.vvvvbb
.vv.vvb
.v...ff`),
    fly_up: twice(`
v..........
vv.........
vvv....h...
vvvv...hhh.
vvvvvv.hkhh
uvvvvvvhhhh
.uvvvvhgghh
..uvvvhgehh
..u.uvhhhhh
....u.hhxkk
.......bbbb
........bbb
........f..`),
    fly_down: twice(`
.......h...
.......hhh.
.......hkhh
...vvvvhhhh
..vvvvhgghh
.vvvvvhgehh
vvvvvvhhhhh
vvvvvvhhxkk
uvvuvv.bbbb
uv..uv..bbb
u....u..f..
u..........`),
  },
);
