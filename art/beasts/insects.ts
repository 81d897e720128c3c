/*
 * Sets out flying insects as drawings in letters, with the letters naming colours in a set of
 * tones, and passes both to `spread` or `bird`. One set of drawings can serve several names, as
 * with the butterflies, which differ only in their tones. The calls run when the module loads and
 * nothing is exported, so the module is imported for its effect.
 */
import { c, ink } from "../kit/palette";
import { bird, spread, type Tones, twice } from "./beast";

/**
 * Only the left half is drawn here. The right edge of the rows is the middle of the insect, so the
 * rows must all have the same width, and a change there shows on both sides of the middle.
 */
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
  a,
  b,
  u,
  s,
  h: c.stone[0],
  l: ink,
});
// The names and the tones are parallel lists of five, so a new butterfly needs an entry at the
// same position in both. The open wings serve for rest as well as for the downstroke.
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

// The front half of a flying beetle.
const opened = `
......a.......a......
.......a.....a.......
vv......hhhhh......vv
vvvv...hhhhhhh...vvvv
.vvvvvnnnnnnnnnvvvvv.
..vvvvnnnnnnnnnvvvv..`;
// `opened` begins with a line break but does not end with one, so the break typed after
// `${opened}` is what starts the first row of the rear half. Both halves must stay 21 columns
// wide. The tones cover all the poses together: `k` and `l` occur only at rest, while `w`, `b` and
// `s` occur only in flight.
spread(
  ["beetle"],
  [
    {
      a: c.stone[1],
      h: c.stone[1],
      n: c.teal[1],
      v: c.teal[2],
      k: c.teal[0],
      l: c.stone[1],
      w: c.teal[4],
      b: c.stone[1],
      s: c.stone[0],
    },
  ],
  {
    idle: `
....a.......a....
.....a.....a.....
......hhhhh......
.l...hhhhhhh...l.
..l.nnnnnnnnn.l..
...nnnnnnnnnnn...
..vvvvvvkvvvvvv..
.vvvvvvvkvvvvvvv.
lvvvvvvvkvvvvvvvl
.vvvvvvvkvvvvvvv.
.vvvvvvvkvvvvvvv.
lvvvvvvvkvvvvvvvl
.vvvvvvvkvvvvvvv.
..vvvvvvkvvvvvv..
.l.vvvvvkvvvvv.l.
l....vvvkvvv....l`,
    fly_up: `${opened}
wwwwvvvbbbbbbbvvvwwww
wwwwwwwbbbbbbbwwwwwww
.wwwwwwssssssswwwwww.
..wwww.bbbbbbb.wwww..
.......sssssss.......
........bbbbb........`,
    fly_down: `${opened}
...vvvvbbbbbbbvvvv...
....wwwbbbbbbbwww....
...wwwwssssssswwww...
..wwwwwbbbbbbbwwwww..
.wwwww.sssssss.wwwww.
.www....bbbbb....www.`,
  },
);

// The drawing at rest includes the wings, as `v`. The one for flight leaves them out, because the
// wing is a separate drawing that comes with its own `shoulder` position.
bird("wasp", {
  tones: {
    h: c.gold[3],
    b: c.gold[3],
    d: c.earth[0],
    k: c.earth[0],
    l: ink,
    v: c.stone[4],
    u: c.stone[4],
    a: ink,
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
// These drawings are written out in full because the body has a centre column: column 10 of 21,
// with ten on either side. Mirroring a half gives an even width, which has no such column. Head,
// body and tail keep the same rows in all three poses, so only the wings seem to move; shift one
// pose and the body would jump between frames.
spread(
  ["dragonfly"],
  [{ h: c.teal[2], o: c.red[2], b: c.teal[2], t: c.blue[3], k: c.blue[0], w: c.teal[4] }],
  {
    idle: `
........oohoo........
........oohoo........
.........hhh.........
.www.....bbb.....www.
wwwwwwww.bbb.wwwwwwww
.wwwwwwwwbbbwwwwwwww.
.........bbb.........
....wwwwwbbbwwwww....
.wwwwwwwwbbbwwwwwwww.
.wwwwww...t...wwwwww.
..........t..........
..........k..........
..........t..........
..........t..........
..........k..........
..........t..........
..........t..........`,
    fly_up: `
ww......oohoo......ww
wwww....oohoo....wwww
.wwwww...hhh...wwwww.
...wwwww.bbb.wwwww...
.....wwwwbbbwwww.....
.........bbb.........
..wwwwwwwbbbwwwwwww..
.wwwwwwwwbbbwwwwwwww.
.wwww....bbb....wwww.
..........t..........
..........t..........
..........k..........
..........t..........
..........t..........
..........k..........
..........t..........
..........t..........`,
    fly_down: `
........oohoo........
........oohoo........
.........hhh.........
.........bbb.........
..wwwwwwwbbbwwwwwww..
.wwwwwwwwbbbwwwwwwww.
.wwww....bbb....wwww.
......wwwbbbwww......
....wwwwwbbbwwwww....
..wwwww...t...wwwww..
..www.....t.....www..
..........k..........
..........t..........
..........t..........
..........k..........
..........t..........
..........t..........`,
  },
);
