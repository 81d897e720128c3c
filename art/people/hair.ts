import { type Colour, lit } from "../kit/palette";
import type { Part } from "./person";

const tones = (h: Colour) => ({ h, l: lit(h, 1) });

export const shortHair = (h: Colour): Part => ({
  on: "head",
  above: 1,
  tones: tones(h),
  south: `
...hhhhhhh..
.hhllhhhhhh.
hhllhhllhhhh
hhhhhhhhhhhh
hhhhh.hhhhhh
hh.......hhh
h..........h`,
  north: `
...hhhhhhh..
.hhllhhhhhh.
hhllhhllhhhh
hhhhhhhhhhhh
hhhhhhhhhhhh
hhhhhhhhhhhh
hhhhhhhhhhhh
.hhhhhhhhhh.
..hh.hhh.h..`,
  east: `
...hhhhhhh..
.hhhhhllhhh.
hhhhhllhhhh.
hhhhhhhhhhhh
hhhhhhhhh.h.
hhhhhh......
hhhhh.......
.hhh........`,
});

/** Hair down to the shoulder blades. */
export const longHair = (h: Colour): Part => ({
  on: "head",
  above: 1,
  tones: tones(h),
  south: `
....hhhhhh....
..hhllhhhhhh..
.hhllhhllhhhh.
.hhhhhhhhhhhh.
hhhhhhh.hhhhhh
hhh........hhh
hhh........hhh
hh..........hH
hh..........hH
hhh........hhH
hhh........hhH
.hh........hH.
.h..........H.`,
  north: `
....hhhhhh....
..hhllhhhhhh..
.hhllhhllhhhh.
.hhhhhhhhhhhh.
hhhhhhhhhhhhhh
hhhhhhhhhhhhhh
hhhhhhhhhhhhhh
hhhhhhhhhhhhhh
hhhhhhhhhhhhhh
hhhhHhhhhHhhhh
hhhhHhhhhHhhhh
.hhhHhhhhHhhh.
.hhhHhhhhHhh..
..hh.hhhh.h...`,
  east: `
....hhhhhh....
..hhhhllhhhh..
.hhhhllhhhhhh.
.hhhhhhhhhhhh.
hhhhhhhhhhhh..
hhhhhhhhh.....
hhhhhhhh......
hhhhhhhh......
hhhhhhh.......
hhhHhhh.......
hhhHhh........
.hhHhh........
.hhHh.........
..hh..........`,
});

/** Two braids with a ribbon at the end. */
export const braids = (h: Colour, r: Colour): Part => ({
  on: "head",
  above: 1,
  tones: { ...tones(h), r },
  south: `
.....hhhhhh.....
...hhllhhhhhh...
..hhllhhHlhhhh..
..hhhhhhHhhhhh..
..hhhhhh.hhhhh..
..hh........hh..
.hh..........hh.
.hh..........hh.
.hH..........hH.
hh............hh
hh............hh
hH............hH
hh............hh
rr............rr
.h............h.`,
  north: `
.....hhhhhh.....
...hhllhhhhhh...
..hhllhhHlhhhh..
..hhhhhhHhhhhh..
..hhhhhhHhhhhh..
..hhhhhhHhhhhh..
.hhhhhhhHhhhhhh.
.hhhhhhhHhhhhhh.
.hHhhhhh.hhhhhH.
hh..hh....hh..hh
hh............hh
hH............hH
hh............hh
rr............rr
.h............h.`,
  east: `
....hhhhhh....
..hhhhllhhhh..
.hhhhllhhhhhh.
.hhhhhhhhhhhh.
.hhhhhhhhhhh..
.hhhhhhhh.....
.hhhhhhh......
.hhhhhhh......
..hhhhh.......
..hhhH........
...hh.........
...hH.........
...hh.........
...rr.........
...h..........`,
});

/** One thick braid over the shoulder. The top of the hair isn't drawn, because a helmet hides it. */
export const braid = (h: Colour, r: Colour): Part => ({
  on: "head",
  above: -5,
  tones: { ...tones(h), r },
  south: `
.hh..........hh.
.hh..........hh.
.hh..........hh.
.hh.......lh.hh.
..h......lhH.h..
.........hlh....
.........lhh....
.........hlH....
..........rr....
.........hhh....`,
  north: `
..hhhlhhhhlhhh..
..hhhhlhhlhhhh..
..hhhhhllhhhhh..
...hHhhhhhhHh...
.....HhhhhH.....
......lhhH......
......hhlH......
......lhhH......
......hhlH......
.......rr.......
......hhhh......`,
  east: `
..hhhlhh........
..hhlhhhh.......
..hlhhhhh.......
..hhhhhH........
.hhhhH..........
.lhhH...........
.hhlH...........
.lhhH...........
.hhlH...........
..rr............
.hhh............`,
});

/** Hair that is tied together behind the head. */
export const ponytail = (h: Colour, r: Colour): Part => ({
  on: "head",
  above: 1,
  tones: { ...tones(h), r },
  south: `
....hhhhhh....
..hhllhhhhhh..
.hhllhhllhhhh.
.hhhhhhhhhhhh.
.hhhhh..hhhhh.
.hhh......hhh.
.hh........hh.
.h..........h.`,
  north: `
....hhhhhh....
..hhllhhhhhh..
.hhllhhhhhhhh.
.hhhhhhhhhhhh.
.hhhhrrrrhhhh.
.hhhhhhhhhhhh.
.hhhhhhhhhhhh.
.hHhhlhhhhHhh.
..hHhlhhhhHh..
....hhhhhH....
....hhhhhH....
.....hhhH.....
.....hhhH.....
......hh......`,
  east: `
......hhhhhh......
....hhhhllhhhh....
...hhhhllhhhhhh...
.hrhhhhhhhhhhhh...
hhrhhhhhhhhhhh....
hhrhhhhhhhh.......
hhhhhhhh..........
hhHhhhh...........
hhH.hh............
hhH...............
.hhH..............
.hhH..............
..hH..............`,
});

export const bun = (h: Colour): Part => ({
  on: "head",
  above: 4,
  tones: tones(h),
  south: `
....hhhh....
...hllhhh...
...hhhhhh...
...HhhhhH...
.hhhhhhhhhh.
hhllhhhhhhhh
hhhhhhhhhhhh
hhhhh..hhhhh
hh........hh
h..........h`,
  north: `
....hhhh....
...hllhhh...
...hhhhhh...
...HhhhhH...
.hhhhhhhhhh.
hhllhhhhhhhh
hhhhhhhhhhhh
hhhhhhhhhhhh
hhhhhhhhhhhh
hhhhhhhhhhhh
.hhhhhhhhhh.
..hhhhhhhh..`,
  east: `
..hhhh......
.hllhhh.....
.hhhhhh.....
.HhhhhHh....
.hhhhhhhhhh.
hhhhhllhhhhh
hhhhhhhhhhh.
hhhhhhhhhh..
hhhhhhh.....
hhhhhh......
.hhhh.......`,
});

export const curls = (h: Colour): Part => ({
  on: "head",
  above: 2,
  tones: tones(h),
  south: `
....hh.hhh....
..hhllhhllhh..
.hllhhhhhhhlh.
.hhhhHhhHhhhh.
hlhHhhhhhhHhlh
hhhhhh.hhhhhhh
.hHh......hHh.
hlh........hlh
hhh........hhh
.h..........h.`,
  north: `
....hh.hhh....
..hhllhhllhh..
.hllhhhhhhhlh.
.hhhhHhhHhhhh.
hlhHhhhhhhHhlh
hhhhhhllhhhhhh
.hHhhHhhHhhHh.
hlhhhhhhhhhhlh
hhhHhhllhhHhhh
.hhhhHhhHhhhh.
...hh.hh.hh...`,
  east: `
....hh.hhh....
..hhllhhllhh..
.hllhhhhhhhhh.
.hhhhHhhHhhlh.
hlhHhhhhhhHhh.
hhhhhhllhh....
.hHhhHhhh.....
hlhhhhhh......
hhhHhhh.......
.hhhhh........
...hh.........`,
});

/** Untidy hair that points in all directions. */
export const mess = (h: Colour): Part => ({
  on: "head",
  above: 2,
  tones: tones(h),
  south: `
..h...h..h....
...hh.hhhh..h.
.hhhllhhhhhhh.
..hllhhhhhhhh.
hhhhhhhhhhhhhh
.hhhhHhhhHhhh.
.hh.h....h.hh.
hhh........hhh
.h..........h.
hh..........h.`,
  north: `
..h...h..h....
...hh.hhhh..h.
.hhhllhhhhhhh.
..hllhhhhhhhh.
hhhhhhhhhhhhhh
.hhhhHhhhHhhh.
hhhhhhhhhhhhhh
.hhhHhhhHhhhh.
hhhhhhhhhhhhhh
.hHhhhHhhhHhh.
.h.hh.hh.hhhh.
..h..h...h..h.`,
  east: `
..h...h..h....
...hh.hhhh..h.
.hhhhhllhhhhh.
..hhhllhhhhhh.
hhhhhhhhhhhhh.
.hhhhHhhhHhh..
hhhhhhhhh.....
.hhhHhhh......
hhhhhhh.......
.hhhhh........
hh.hh.........`,
});

/** Hair that is combed back from a point on the forehead. */
export const slick = (h: Colour): Part => ({
  on: "head",
  above: 1,
  tones: tones(h),
  south: `
...hhhhhh...
.hhhlhlhhhh.
hhhlhlhhhhhh
hhhhhhhhhhhh
hh..hhhh..hh
hh...hh...hh
h..........h`,
  north: `
...hhhhhh...
.hhhlhlhhhh.
hhhlhlhhhhhh
hhhhhhhhhhhh
hhhHhhhhHhhh
hhhHhhhhHhhh
hhhHhhhhHhhh
.hhHhhhhHhh.
..hhhhhhhh..
...hhhhhh...`,
  east: `
...hhhhhh...
.hhhhlhlhhh.
hhhhlhlhhhh.
hhhhhhhhhhh.
hhhhhhh..h..
hhhhhh......
hhhhh.......
hhh.........`,
});

/** A strip of hair on a shaven head. */
export const mohawk = (h: Colour): Part => ({
  on: "head",
  above: 4,
  tones: tones(h),
  south: `
.....h.h....
....hlhh....
....hlhh....
....hlhhh...
....hlhh....
....hlhh....
.....hh.....
.....h......`,
  north: `
.....h.h....
....hlhh....
....hlhh....
....hlhhh...
....hlhh....
....hlhh....
....hhhh....
....hhhh....
....hhhH....
.....hhH....
.....hh.....`,
  east: `
....h..h..h.
.h..hhhhh.h.
.hhhhllhhhh.
hhhllhhhhhhh
hhhhhhhhhhh.
hhhhh....hh.
hhhh........
hhh.........
hhh.........
.hh.........`,
});

/** A ring of hair around a bald head. */
export const tonsure = (h: Colour): Part => ({
  on: "head",
  above: -2,
  tones: tones(h),
  south: `
.h..........h.
hh..........hh
hh..........hh
hhh........hhh
.h..........h.`,
  north: `
.h..........h.
hhhhhhhhhhhhhh
hhhhhhhhhhhhhh
hhhhhhhhhhhhhh
.hhhhhhhhhhhh.
..hhhhhhhhhh..`,
  east: `
.hhhh.........
hhhhhhh.......
hhhhhhh.......
hhhhhh........
.hhhh.........`,
});

export const topknot = (h: Colour, r: Colour): Part => ({
  on: "head",
  above: 4,
  tones: { ...tones(h), r },
  south: `
...hh..hh...
..hhlhhhhh..
....hlhh....
....rrrr....
...hhhhhh...
..hhlhhhhh..
..hhh..hhh..`,
  north: `
...hh..hh...
..hhlhhhhh..
....hlhh....
....rrrr....
...hhhhhh...
..hhlhhhhh..
..hhhhhhhh..
..hhhhhhhh..
...hhhhhh...`,
  east: `
.hh.hh......
hhhhlhh.....
.hh.hlhh....
....rrrr....
...hhhhhh...
..hhhlhhhh..
..hhhhhhh...
..hhhh......`,
});

/** Burning hair. */
export const flames = (r: Colour, y: Colour): Part => ({
  on: "head",
  above: 4,
  tones: { r, o: lit(r, 1), y },
  south: [
    `
......r...r...
..r..rr..rr...
..rr.ror.ror..
.rorroorroorr.
.roorooyooyorr
rrooyoyyoyyoor
.rooyyyyyyyoor
rroo.oy.yo.oor
rro...o....orr
.rr........rr.
.rr........rr.
..r.........r.`,
    `
....r....r....
.r..rr..rr..r.
.rr.ror.rorrr.
..rorooroorrr.
.roorooyooyor.
.rooyoyyoyyoor
rrooyyyyyyyoor
.roo.oy.yo.oor
.ro...o....or.
rrr........rrr
.r.........rr.
.r..........r.`,
  ],
  north: [
    `
......r...r...
..r..rr..rr...
..rr.ror.ror..
.rorroorroorr.
.roorooyooyorr
rrooyoyyoyyoor
.rooyyyyyyyoor
rrooyoyyoyyoor
rroorooyooroor
.rrorroorrorr.
.rrorroorrorr.
..rr.ro.rr..r.`,
    `
....r....r....
.r..rr..rr..r.
.rr.ror.rorrr.
..rorooroorrr.
.roorooyooyor.
.rooyoyyoyyoor
rrooyyyyyyyoor
.rooyoyyoyyoor
.roorooyooroor
rrrorroorrorrr
.rrorroorrorr.
.r.r.ro.rr..r.`,
  ],
  east: [
    `
....r.........
r..rr..r...r..
rr.ror.rr.rr..
rorroorrorror.
rooroooroooyr.
rooyooyyooyyr.
.rooyyyyyyyor.
rrooyyyyyo....
rroooyyoo.....
.rroooor......
..rrorr.......
...rr.........`,
    `
..r...r...r...
.rr..rr..rr...
rror.ror.ror..
rorroorrooror.
.rooroooroooyr
rrooyooyyooyr.
rrooyyyyyyyor.
.rooyyyyyo....
rrooyyyoo.....
rrroooor......
.rrrorr.......
..r.r.........`,
  ],
});

/** A beard from ear to ear that covers the chest. */
export const beard = (b: Colour): Part => ({
  on: "head",
  above: -5,
  tones: { b, l: lit(b, 1) },
  south: `
b..........b
bb..bbbb..bb
bbbbbllbbbbb
bbbbBsssbbbb
.bbllbbbbbb.
.bbbbbbbBbb.
..bbbbBbbb..
...bbbBbb...
....bbbb....`,
  north: `
b..........b
b..........b
bb........bb`,
  east: `
......b.....
......bb.bbb
.....bbbbbbb
.....bbbbbss
.....bbllbbb
......bbbbbb
......bbBbb.
.......bBbb.
........bb..`,
});

/** A beard down to the belt. */
export const longBeard = (b: Colour): Part => ({
  on: "head",
  above: -5,
  tones: { b, l: lit(b, 1) },
  south: `
b..........b
bb..bbbb..bb
bbbbbllbbbbb
.bbbBssBbbb.
.bbblbbbbbb.
..bblbbBbb..
..bbblbBbb..
...bblbBb...
...bbbbBb...
....bbbb....`,
  north: "",
  east: `
......b.....
......bb.bbb
.....bbbbbbb
......bbbbss
......bblbbb
......bblbbb
.......bblbb
........bbBb
.........bb.`,
});

export const moustache = (b: Colour): Part => ({
  on: "head",
  above: -7,
  tones: { b },
  south: `
..bbbb..
bbbbbbbb
b..ss..b`,
  north: "",
  east: `
.........bbb
........bbb.
........b...`,
});

/** A short beard that doesn't cover the chest. */
export const whiskers = (b: Colour): Part => ({
  on: "head",
  above: -5,
  tones: { b, l: lit(b, 1) },
  south: `
b..........b
bb........bb
bbbbbllbbbbb
.bblbssbbbb.
..bbbbbbBB..
...bbbbBB...`,
  north: "",
  east: `
......b.....
......bb....
......bbbbbb
.....bblbbss
......bbbbbb
.......bbBB.`,
});

/** A pointed beard around the mouth. */
export const goatee = (b: Colour): Part => ({
  on: "head",
  above: -6,
  tones: { b, l: lit(b, 1) },
  south: `
..bbbbbbbb..
..bb.ss.bb..
...bbbbbb...
....bbbb....
.....bb.....`,
  north: "",
  east: `
.......bbbbb
.......bb.ss
.......bbbb.
........bbb.
.........b..`,
});
