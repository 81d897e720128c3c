import { c } from "../kit/palette";
import { still, type Tones } from "./beast";

const cow = `
hh..hhhhh..hh.......
.hhhhhhhhhhh........
..hhhhhhhhhbbbbbbb..
...hhhhhhhbbbbbkkbbt
...hehhhehbbkkbkkkbt
...hehhhehkkkkbbkkbt
...hhhhhhhkkkkbbbbbt
...nnnnnnnbkkbbbbbbt
...nennnenbbbbbkbbbt
....nnnnnbbbbbkkkbbk
.....bbbbbbbbbkkkbbk
.....bbbbbbbbbbbbb..
.....bbb.ppp..bbb...
.....bb........bb...
.....bb........bb...
.....ff........ff...`;
const patched = (hide: number, patches: number, hooves: number): Tones => ({
  ...{ h: hide, b: hide, t: hide, k: patches, f: hooves, n: c.pink[3] },
});

still({
  bull: [
    { a: c.sand[4], h: c.earth[1], b: c.earth[1], n: c.earth[2], g: c.gold[3], t: c.earth[0], f: c.earth[0] },
    `
a.........a...........
aa.......aa...........
.aahhhhhaa..bbbb......
...hhhhhhhbbbbbbbb....
.hhhhhhhhhhhbbbbbbbb..
..hhxhhhxhhbbbbbbbbbb.
...hehhhehbbbbbbbbbbbt
...hhhhhhhbbbbbbbbbbbt
...nnnnnnnbbbbbbbbbbbt
...nennnenbbbbbbbbbbbt
...nngngnnbbbbbbbbbbb.
....nngnnbbbbbbbbbbbb.
......bbbbbbbbbbbbbbb.
......bbbb.....bbbb...
......bbb.......bbb...
......ff.........ff...`,
  ],
  camel: [
    { h: c.sand[2], b: c.sand[2], t: c.sand[0], n: c.sand[1], f: c.sand[0] },
    `
.hhh..................
hhhhh.........bb......
hehhhh.......bbbb.....
hehhhh......bbbbbb....
nnhhh......bbbbbbbb...
..hhh.....bbbbbbbbbb..
...hhh..bbbbbbbbbbbbb.
...hhhhbbbbbbbbbbbbbbt
....hhhbbbbbbbbbbbbbbt
.....hhbbbbbbbbbbbbbbt
......bbbbbbbbbbbbbbb.
.......bbbbbbbbbbbbb..
.......bbb......bbbb..
.......bb........bbb..
.......bb.........bb..
.......bb.........bb..
.......bb.........bb..
.......ff.........ff..`,
  ],
  cow: [patched(c.earth[3], c.earth[2], c.earth[0]), cow],
  cow_holstein: [patched(c.stone[4], c.stone[0], c.stone[1]), cow],
  goat: [
    { a: c.sand[1], h: c.stone[4], b: c.stone[4], l: c.stone[3], t: c.stone[4], f: c.stone[1] },
    `
...aaa............
..aa.aa...........
.aahhha...........
..hhhhhhh.........
.hhehhhjj.........
hhhehhhj.........t
phhhhhh........tt.
.hhhhhhbbbbbbbbbb.
..ll.hhbbbbbbbbbbb
..ll.hhbbbbbbbbbbb
...l.hbbbbbbbbbbbb
.....bbbbbbbbbbbbb
.....bbbbbbbbbbbbb
.....bb.b....b.bb.
.....bb......b.bb.
.....ff........ff.`,
  ],
  horse: [
    {
      h: c.earth[2],
      b: c.earth[2],
      m: c.earth[0],
      t: c.earth[0],
      f: c.earth[0],
      n: c.earth[3],
      w: c.stone[4],
    },
    `
.....h.h..............
.....hmhm.............
....hhhhmm............
...hhhhhhmm...........
..whhehhhmm...........
.whhhehhhhmm..........
.hhhhhhhhhmm..........
nnhhhhhhhhmmbbbbbb....
nnnhh.hhhhmmbbbbbbbt..
.nn....hhhhbbbbbbbbtt.
.......hbbbbbbbbbbbttt
.......bbbbbbbbbbbbttt
.......bbbbbbbbbbbb.tt
.......bbbbbbbbbbbb.tt
.......bbb.....bbbb.t.
.......bb.......bbb...
.......bb........bb...
.......bb........bb...
.......ff........ff...`,
  ],
  pig: [
    { h: c.pink[3], b: c.pink[3], n: c.pink[2], t: c.pink[2], f: c.pink[1] },
    `
.hh...hh............
.hhhhhhh.bbbbbb.....
hhhhhhhhbbbbbbbbb...
hehhhhhehbbbbbbbbbt.
hehhhhhehbbbbbbbbb.t
hhnnnnnhhbbbbbbbbbt.
hhnennenhbbbbbbbbb..
.hnnnnnhbbbbbbbbbb..
..hhhhhbbbbbbbbbb...
....bbbbbbbbbbbbb...
....bbb.....bbb.....
....ff.......ff.....`,
  ],
});
