/*
 * Builds the pictures of scrolls, a letter and newspapers. The spell scrolls and the unidentified
 * one share a single sheet: paper colours its rolled ends, a sign or some lines are drawn on it,
 * and then it is centred and outlined. The outline comes last because it needs the free pixels
 * that centring leaves around the sheet. The letter and the newspapers are complete grids and go
 * through written alone.
 */
import { outline } from "../kit/finish";
import { c, type Ramp } from "../kit/palette";
import { centred, pen, written } from "../kit/pen";
import { pixels, Raster } from "../kit/raster";
import { draw } from "../kit/recipe";

/**
 * Rows 0 to 2 are the upper roll, rows 3 to 10 the flat part and rows 11 to 13 the lower roll. The
 * row tests in paper depend on this layout, so a row added here has to be matched there.
 */
const sheet = `
.NONNNNNNNNNM.
LNMMMMMMMMMMLK
LKNOOOOOOONNKL
..OOOOOOOONM..
..OOOOOOOONM..
..OOOOOOOONM..
..OOOOOOOONM..
..OOOOOOOONM..
..OOOOOOOONM..
..OOOOOOOONM..
..OOOOOOOONM..
.NONNNNNNNNNM.
LNMMMMMMMMMMLK
.KLLLLLLLLLKK.`;

/** The scroll of each spell: the colour of its rolled ends, and the sign on it. */
const signs: Record<string, [rolls: Ramp, sign: string]> = {
  fire: [
    "red",
    `
...s....
..ss..s.
..sss.s.
.ssisss.
.siiiss.
.siijis.
..ijjs..`,
  ],
  ice: [
    "teal",
    `
...x....
.x.x.x..
..xyx...
xxy#yxx.
..xyx...
.x.x.x..
...x....`,
  ],
  time: [
    "gold",
    `
.ggggg..
..iii...
..iii...
...i....
..iji...
..iii...
.ggggg..`,
  ],
  water: [
    "blue",
    `
...x....
...x....
..xxx...
.xyxxx..
.xyxxw..
.xxxww..
..www...`,
  ],
  wind: [
    "stone",
    `
...222..
..2...2.
......2.
2222222.
........
222222..
....22..`,
  ],
  love: [
    "pink",
    `
.HH.HH..
HIHHHHG.
HIHHHHG.
HHHHHHG.
.HHHHG..
..HHG...
...G....`,
  ],
  sleep: [
    "purple",
    `
....xxx.
.....x..
CCCCxxx.
...C....
..C.....
.C......
CCCC....`,
  ],
  home: [
    "earth",
    `
...r....
..rsr...
.rsssr..
rsssssr.
.cccac..
.cccac..
.cccac..`,
  ],
  heal: [
    "lime",
    `
..sss...
..sts...
ssstsss.
sttsssr.
ssssrrr.
..ssr...
..rrr...`,
  ],
  confuse: [
    "purple",
    `
..CCCC..
.C....C.
C..CC.C.
C.C.C.C.
C.C...C.
.C.CCC..
..C.....`,
  ],
  nature: [
    "forest",
    `
....mmmm
..mmnnmm
.mnnnmml
.mnnmnml
.nnmnnl.
.lmmll..
l.......`,
  ],
  death: [
    "stone",
    `
.11111..
1111111.
1OO1OO1.
1OO1OO1.
1111111.
.11111..
.1O1O1..`,
  ],
  protect: [
    "blue",
    `
wwwjwww.
wxxjwww.
wxxjwww.
jjjjjjj.
wwwjxxw.
.wwjxw..
..wjw...`,
  ],
  earth: [
    "earth",
    `
...33...
..3332..
.333222.
.3332221
33322221
33222211
.211111.`,
  ],
};

const paper = (rolls: Ramp = "sand") =>
  pixels(sheet, pen).paint((_x, y, old) => {
    // The shade is the position in the sand ramp, or -1 for a pixel that isn't sand or lies on the
    // flat part. Those pixels keep their colour.
    const shade = y < 3 || y > 10 ? c.sand.indexOf(old) : -1;
    // The top row of each roll keeps its shade number and the other rows go one darker: shade 3
    // stays 3 on row 0 and becomes 2 on row 1. The lower limit keeps shade 0 from turning into
    // index -1, which has no colour.
    return rolls === "sand" || shade < 0 ? old : c[rolls][Math.max(0, shade - (y === 0 || y === 11 ? 0 : 1))];
  });

for (const [name, [rolls, sign]] of Object.entries(signs)) {
  // A sign has 8 columns and 7 rows, so from (3, 3) it covers columns 3 to 10 and rows 3 to 9 and
  // stays off both rolls.
  draw(`scroll_${name}`, ({ width }) => outline(centred(paper(rolls).draw(pixels(sign, pen), 3, 3), width)));
}

/** An unidentified scroll, with illegible lines and a seal. */
draw("scroll", ({ width }) => {
  // The same size as the sheet, so positions here are positions on the paper.
  const lines = new Raster(14);
  for (const [y, ends] of [
    [4, 10],
    [6, 9],
    [8, 7],
  ] as const) {
    // The gaps make the strokes look like words. On row 4, x runs from 3 to 9 and skips 4 and 8,
    // where the sum is 8 and 12.
    for (let x = 3; x < ends; x++) if ((x + y) % 4) lines.set(x, y, c.earth[2]);
  }
  // The seal fills columns 8 to 10 of rows 8 to 10. The line on row 8 stops at column 6, so the
  // two don't touch. The corners are set after the square, which would otherwise cover them.
  lines.rect(8, 8, 3, 3, c.red[2]).set(8, 8, c.red[3]).set(10, 10, c.red[1]);
  return outline(centred(paper().draw(lines), width));
});

draw("scroll_mail", () =>
  written(`
NNNNNNNNNNNNNM
ONOOOOOOOOOOMN
OOMOOOOOOOOMNN
OOOMOOOOOOMNNN
OOOOMOssrMNNNN
OOOMOsstsrMNNM
OOMOOsssrrNMNM
OMOOOOrrrNNNMM
MOOOOOOONNNNNM
LMMMMMMMMMMMML`),
);

draw("newspaper", () =>
  written(`
444444444443..
411411141143..
444444444443..
4000000000432.
4444444444432.
4222222422432.
42vw3x2444432.
42xxyx2422432.
42xyxx2444432.
4222222422432.
4444444444432.
4222422242232.
4444444444432.
33333333333322`),
);

draw("newspaper_rolled", () =>
  written(`
..444444444444
.41144#0000003
414414#4444443
411414#1141143
411414#444yyy3
414114#114yn43
414444#444nnn3
.4111#11411143
..44#444444443
.....333333333`),
);
