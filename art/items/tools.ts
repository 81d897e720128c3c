/*
 * Hands draw the recipes for tools, instruments and similar objects. Most are text grids, but the
 * cog and the fan are computed: a function gives the colour at a point from its distance and angle
 * to a centre, and fine samples it and picks a colour for each pixel. The outline is added to the
 * finished shape. The centre moves with the width, while the radii are fixed numbers of pixels, so
 * a larger cell doesn't enlarge these two.
 */
import { fine } from "../kit/fine";
import { outline } from "../kit/finish";
import { c } from "../kit/palette";
import { written } from "../kit/pen";
import { draw } from "../kit/recipe";

/** What is worked, counted, read or played with. */
const tools: Record<string, string> = {
  axe: `
......44......
.....443...cb.
....4433..dcb.
...44433.dcb..
..444333dcb...
.44433322b....
44433322cb....
443..2dcb.....
.....dcb......
....dcb.......
...dcb........
..dcb.........
.dcb..........
.cb...........`,
  pickaxe: `
..33443322....
.2444333332cb.
........22dcb.
.........dc322
........dcb332
.......dcb.332
......dcb..332
.....dcb...332
....dcb....322
...dcb.....32.
..dcb......32.
.dcb.......2..
dcb...........
cb............`,
  shovel: `
...........rr.
..........r..r
.........dr..r
........dcbrr.
.......dcb....
......dcb.....
.3....cb......
.4433dcb......
.444332.......
44443322......
4444333222....
.44433322.....
.3443322......
..33222.......`,
  broom: `
............dc
...........dcb
..........dcb.
.........dcb..
........dcb...
.......dcb....
.....trcb.....
...jitrr......
..jiihtrr.....
.jjhiihtr.....
jiijhiihh.....
jjhiijhih.....
.ihijhihg.....
...hihgg......`,
  abacus: `
cddddddddddddc
dbbbbbbbbbbbbb
d.ss.ss....ssb
d3ss3ss3333ssb
d.rr.rr....rrb
d............b
d.ii....ii.iib
d3ii3333ii3iib
d.hh....hh.hhb
d............b
d....yy.yy.yyb
d3333yy3yy3yyb
d....xx.xx.xxb
bbbbbbbbbbbbba`,
  camera: `
..........tr..
.222.3333.....
.111344443....
22222333222222
24433333333j#3
12223000032222
1112000vx02111
111200vyz02111
11120vvwx02111
111200vvv02111
11113000031111
11111333311111
00000000000000`,
  clock: `
.jii......iih.
jiih.sss..iihh
iih.sssrrr.hhg
.hs########rh.
.s####@####4r.
s#####@####44r
s#####@#####4r
s#####@#####4r
s#####@@@###4r
s##########44r
.s#########4r.
.rs#####444rq.
.qrrrrrrrrrqq.
.qq........qq.`,
  cutlery: `
3.3.3.....34..
4.4.4....444..
4.4.4....443..
4.4.4....443..
4.4.4....443..
44444....443..
.443.....443..
..4......443..
..4......443..
..dc......3...
..dc.....dc...
..dc.....dc...
..dc.....dc...
..cb.....cb...`,
  book: `
..rrrrrrrrrr..
.ssssssssssss.
.rsjjssssjjss.
.rsjssssssjss.
.rsssssjsssss.
.rssssjijssss.
.rsssjiiihsss.
.rssssihhssss.
.rssssshsssss.
.rsjssssssjss.
.rsjjssssjjss.
.rsssssssssss.
.r#44#44#44#4.
.qrrrrrrrrrrr.`,
  drum: `
............dc
dc.........dc.
.dc.######dc..
..dc####4dc#..
.###dc##dc###.
44#######44444
j44444444444ih
siijjjjjjiihhr
sjssjssjsssjrr
sjsssjssjssjrr
ssjsjssjssjsrr
ssjsjssjssjsqr
.iihhhhhhhggq.
...rrrrrqqq...`,
  guitar: `
...........3b.
..........bb3.
.........3bb..
........ab3...
.......ab.....
......ab......
..hhhab.......
.jihab4hh.....
jiiab4ihhg....
iii@@iihhg....
ih@@@@hhg.....
ihh@@hhgg.....
.3ihhhgg......
..hhggg.......`,
  mirror: `
....jjiih.....
...jyzzxih....
..jyzz##xih...
..iyz##zxhh...
..izz#zyxhh...
..iz#zzyxhg...
..hzzzyyxhg...
..hhyyyxhg....
...hhhhhg.....
.....ih.......
.....ih.......
.....ih.......
.....hg.......
.....hg.......`,
  umbrella: `
......4.......
....DDCCC.....
..DEDDCCBCB...
.DEDDCCCBBCB..
DEEDDCCCCBBCB.
DEDDCCCCCBBBCB
DD.DCC.CCB.BBB
D...C.3..B...B
......3.......
......3.......
......3.......
......3..h....
......i..h....
.......ihg....`,
  bone: `
..........4##.
.........4##4.
.........4###4
.........###44
........#4#44.
.......#4#3...
......#4#3....
.....#4#3.....
....#4#3......
.##4##3.......
##4###........
##4443........
.###43........
..##3.........`,
  eye: `
....444444....
..4########4..
.##44wwww44##.
4##4wxyyxw4##4
##4wxy##yxw4##
##4wx@##@xw4##
##4vx@@@@xv4##
##4vwx@@xwv4##
4##4vwxxwv4##3
.4##4vvvv4##3.
..33######33..
....333333....`,
};
for (const [name, text] of Object.entries(tools)) draw(name, () => written(text));

// The function is asked at 16 points in each pixel and the most frequent answer wins, with empty
// counted as an answer.
draw("cog", ({ width }) =>
  outline(
    fine(width, width, (x, y) => {
      const [dx, dy] = [x - width / 2, y - width / 2];
      // The cosine repeats every 45 degrees, which gives eight teeth. At 0 degrees it is 1, a
      // tooth; at 22.5 degrees it is -1, a gap.
      const [away, tooth] = [Math.hypot(dx, dy), Math.cos(8 * Math.atan2(dy, dx)) > 0.1];
      // Leaves the hole in the middle empty, and everything beyond the rim. A point at distance 6
      // is drawn at 0 degrees but not at 22.5. The inner limit also keeps the division below away
      // from zero.
      if (away < 2.4 || away > (tooth ? 7.1 : 5)) return 0;
      // Measures how far the point lies towards the upper left, from about -1.4 to 1.4. Straight
      // to the left gives 1 and the lightest shade, the lower left gives 0 and the middle one, and
      // straight to the right gives -1 and the darkest.
      const light = -(dx + dy) / away;
      return c.stone[light > 0.7 ? 4 : light > -0.5 ? 3 : 2];
    }),
  ),
);
draw("fan", ({ width }) =>
  outline(
    fine(width, width, (x, y) => {
      // The pivot is near the bottom of the cell. The subtraction for dy is turned round so that
      // up is positive and 90 degrees points straight up.
      const [dx, dy] = [x - width / 2, 13.6 - y];
      const [away, turn] = [Math.hypot(dx, dy), (Math.atan2(dy, dx) / Math.PI) * 180];
      // Within 2 pixels of the pivot the whole upper half is filled, as a handle. Further out only
      // the sweep from 32 to 148 degrees remains.
      if (dy < 0 || away > 11.5 || (away > 2 && (turn < 32 || turn > 148))) return 0;
      // The folds alternate every 14.5 degrees: 90 degrees falls in fold 6 and gets the lighter
      // shade, 105 degrees in fold 7 and gets the darker one.
      const pleat = Math.floor(turn / 14.5) % 2;
      if (away < 5) return c.earth[pleat ? 2 : 3];
      return away > 9.6 ? c.gold[pleat ? 2 : 3] : c.red[pleat ? 2 : 3];
    }),
  ),
);
