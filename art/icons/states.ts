import { dye, outline } from "../kit/finish";
import { c } from "../kit/palette";
import { centred, pen, written } from "../kit/pen";
import { pixels, Raster } from "../kit/raster";
import { draw, picture } from "../kit/recipe";
import "../items/clothes";

/** Icons, most of them for the state of a soul. Meters also show half icons, so each half must be recognisable. */
const states: Record<string, string> = {
  heart: `
..sss....sss..
.sttss..sssss.
st##ssssssssrr
st#sssssssssrr
ssssssssssssrr
ssssssssssssrr
.ssssssssssrr.
..ssssssssrr..
...ssssssrr...
....ssssrr....
.....ssrr.....
......rq......`,
  attack: `
......43......
.....4#32.....
.....4#32.....
....4##332....
....4##332....
....4##332....
....4##332....
....4##332....
....4##332....
.jjjiiiiiihhh.
.iiiihhhhhggg.
.....dccb.....
.....cbba.....
.....jihg.....`,
  defense: `
34444443333332
4####443333322
4#444443333222
4#44jiih333222
4444iiih333222
4444iihh333222
4444hhhg333222
34444443332222
34444443332221
.344444333221.
.334444332221.
..3344332221..
...33332221...
.....321......`,
  pierce: `
......43......
.....4432.....
....444332....
...44443322...
..4444433322..
.444.4432.322.
.44..dccb..22.
.....dccb.....
.....dccb.....
..s..dccb..r..
..ss.dccb.rr..
..sssdccbrrr..
...ssdccbrr...
....sdccbr....`,
  air_bubble: `
....yyyyyy....
..yyzzzzzzyx..
.yzz####zzzyx.
.yz###zzzzzyx.
yz##zzzzzzzzyx
yz##zzzzzzzzyx
yz#zzzzzzzzzyx
yzzzzzzzzzzzyx
yzzzzzzzzzzzyx
yzzzzzzzzz#zyx
.yzzzzzzz##yx.
.xyzzzzzzzzyx.
..xxyyyyyyxx..
....xxxxxx....`,
  water_bubble: `
....zzzzzz....
..zz######zz..
.z##########z.
.z##z#####z#z.
z##zyz###zyz#z
zzzyyyz#zyyyzz
yyyyyyyzyyyyyy
yyxxyyyyyxxyyx
xxxxxyyyxxxxxx
xxxxxxxxxxxxxw
.xxwwxxxxxwww.
.xxxxwxxwwxww.
..xxxxwwwwww..
....wwwwww....`,
  air_icon: `
.....4444.....
....44..344...
.........343..
....#....343..
.##########...
4444444444....
..............
.444444443##..
444444444444#.
.........2.34#
..44444....34#
...444443..34.
......343344..
......33.33...`,
  frozen_2: `
......zy......
...z..zy..y...
...yz.zy.yx...
.z..yyzyyx..y.
.yyy.y#zx.yyx.
...yyy##yyx...
zzzz##yy##yyyy
yyyyyyyyyyxxxx
...yyy##yxx...
.zyy.y#yx.yyx.
.y..yyzyxx..x.
...yx.zy.xx...
...x..zy..x...
......yx......`,
  tame: `
..HHH....HHH..
.HIIHH..HHHHH.
HI##HHHHHHHHGG
HI#H##HH##HHGG
HHHH##HH##HHGG
H##HHHHHHHH##G
.##HH####HH##.
..HH######HG..
...H######G...
....##HH##....
.....HHGG.....
......GF......`,
  confused: `
....CCCCCC....
..CCDDDDDDCC..
.CDDCCCCCCDDC.
CDDC......CDDC
CDC..CCCC..CDC
CD..CDDDDC..DC
CD..DC..CDC.DC
CD..DC...DC.DC
CDC.CDC..C..DC
.DDC.DDCCCCDDC
.CDDC.CDDDDDC.
..CDDC..CCCC..
...CDDC...BB..
....CCC.......`,
  nature: `
.........oooo.
.....ooonnnno.
...oonnnnnnnm.
..onnnnnnonnm.
.onnnnnnonnnm.
.onnnnnonnnnm.
onnnnnonnnnmm.
onnnmonnnnnm..
onnnonnnnnmm..
.nnonmnnnmm...
..onnnnmmm....
.b.mmmmm......
.bb...........
bb............`,
  stunned: `
.....i........
....jij.......
..iij#jii.....
...ij#ji......
...ijijh......
...i...h..i...
.........iji..
.i.....iij#jii
.iji....ij#ji.
iij#jii.ijijh.
.ij#ji..i...h.
.ijijh........
.i...h........`,
  happy: `
....jjjjii....
..jjjjiiiiii..
.jjjiiiiiiiih.
.jj@@iiii@@ih.
jj@ii@ii@ii@hh
jiiiiiiiiiiihh
jHHiiiiiiiiHHh
iHH@iiiiii@HHh
iiii@@@@@@iihh
iiii@ssss@ihhg
.iiii@@@@ihhg.
.hiiiiiiihhhg.
..hhhhhhhhgg..
....hhhhgg....`,
  sad: `
....yyyyxx....
..yyzzyyyyxx..
.yzzyyyyyyyxx.
.yyy@yyyy@yyx.
yyy@@yyyy@@yxx
yy@@yyyyyy@@xw
yyzzyyyyyyzzxw
yy#zy@@@@y#zxw
yy#z@yyyy@#zww
yyzz@yyyy@zzww
.yyyyyyyyyyxw.
.xyyyyyyxxxww.
..xxxxxxxwww..
....wwwwww....`,
  exposure: `
......jj......
.j....ji....i.
..i...ii...i..
....jjjjii....
...j####iii...
..jj####iiih..
..j####jiiih..
jij###jjiiihih
iij##jjjiiihhh
..jjjjjiiiih..
..ijjiiiiihh..
...iiiiihhh...
..i.hhhhhh.h..
.h....ih....h.
......hh......`,
  aware: `
....ttssss....
....t#ssss....
....t#sssr....
....t#sssr....
....tssssr....
.....tssr.....
.....tssr.....
.....ssrr.....
.....ssr......
..............
.....tsss.....
....t#sssr....
....tssssr....
.....rrrr.....`,
  question: `
...yyyyxxx....
..yzzyyyxxx...
.yz#yyyyyxxx..
.yzyy...yyxxw.
.yyyy....yxxw.
.........yxxw.
.......yyxxw..
......yyxxw...
.....yyxxw....
.....yxxw.....
..............
.....yyyx.....
....yz#yxx....
....yyyxxw....
.....xxww.....`,
  time: `
.eddddddddccb.
.dccccccccbbb.
..4#......43..
..4#......43..
..4#jijijh43..
...4#jijh43...
....4#ih43....
.....4i43.....
....4#i.43....
...4#.i..43...
..4#..j...43..
..4#.jijh.43..
.eddddddddccb.
.dccccccccbbb.`,
  change: `
....CCCCC...D.
..CCDDDDDCCDD.
.CDDCCCCCDDDD.
.CDC....CDDDD.
CDC....DDDDDD.
CDC...........
CC............
............nm
...........nom
.oooooo....nom
.oooon....nom.
.ooonnnnnnoom.
.oonnooooomm..
.o...nnnnm....`,
  struggle2: `
.4443.........
43..32........
4....2........
43..4442......
.344..332.....
..4....32.....
..33..4442....
...233..332...
.....4....32..
.....33..4442.
......222..332
........4....2
........33..32
.........2222.`,
  struggle1: `
..............
.44443........
44...33.......
43....32......
43....32......
44...33..s....
.34433..ss....
......ss......
....ss..44433.
....s..44...33
......43....32
......43....32
.......44..32.
........3322..`,
  questIcon: `
.NNNNNNNNNNM..
NONNNNNNNNNNM.
MLNOOssssONNL.
..OOOssssrNM..
..OOOssssrNM..
..OOOssssrNM..
..OOOOssrONM..
..OOOOssrONM..
..OOOOOOOONM..
..OOOOssrONM..
..OOOOssrONM..
.NONNNNNNNNMM.
NNMMMMMMMMMMLL
.LLLLLLLLLLLL.`,
  ticket: `
iiiijiiiiiiihh
ijjj#jjjjjjjih
iji..jssssjjhh
.ij..jstssjih.
.ij..jsssrjih.
iji..jssrrjjhh
ijjj#jjjjjjjih
hhhhhhhhhhhhhg`,
  angry: `
....ttssss....
..ttssssssrr..
.tsssssssssrr.
.ssssssssssrr.
ts@@ssssss@@rr
sss@@ssss@@srr
ssss@@ss@@ssrr
ss##@ssss@##rr
ssssssssssssrr
sssss@@@@sssrr
.sss@ssss@srr.
.ssssssssssrr.
..rrrrrrrrrr..
....rrrrrr....`,
  baby: `
.....jii......
.....jih......
....jiihh.....
...zyyyyxx....
..zyyyyyyxx...
...4444443....
..4#4444443...
..4######43...
..4#HH###43...
..4######43...
..4#HHH##43...
..4######43...
..4#HH##443...
...4444433....`,
  chilled: `
....zzyyyy....
..zzyyyyyyxx..
.zyyyyyyyyyxx.
.yyyyyyyyyyxx.
zyy@yyyyyy@yxx
yyy@yyyyyy@yxx
yyyyyyyyyyyyxx
yy@@@@@@@@@@xx
yy@#@#@#@#@#@x
yy@#@#@#@#@#@x
.y@@@@@@@@@@x.
.#yyy#yyyy#xx.
..#xx#xxxx#x..
....xxxxxx....`,
  crossedSwords: `
44..........44
4#4........443
.4#4......443.
..4#4....443..
...4#4..443...
....4#4443....
.....4#43.....
....4434#4....
i..443..4#4..i
ih443....4#4ih
.ihh......iih.
.cihh....iihc.
cb..hh..ih..cb
b....h..h....b`,
  fire: `
......s.......
......ss......
.....shs..s...
..s..shhs.ss..
.ss.shhhssshs.
.shsshihhshhs.
shhshhiihhhhs.
shhhhiijihhihs
shihhijjiihiis
shiiiijjjiiiis
shiijjj#jjiihs
.shijj##jjihs.
..shijjjjihs..
...sssssssss..`,
  music_note: `
....zyyyyyyyyy
....zyyyyyyyyx
....yyyyyyyyxx
....yx......yx
....yx......yx
....yx......yx
....yx......yx
....yx......yx
.zyyyx...zyyyx
zyyyyx..zyyyyx
zyyyxx..yyyyxx
yyyyx...yyyyx.
.xxx.....xxx..`,
  poison: `
.....o......
.....on.....
....oon.....
....oonn....
...ooonn....
...ooonnn...
..oooonnnn..
.oo#ooonnnm.
.o##ooonnnm.
oo#ooonnnnmm
oo#oonnnnnmm
ooooonnnnnmm
.ooonnnnnmm.
..mnnnnnmm..
....mmmm....`,
  skull: `
...444###44...
..4#######44..
.4#########43.
.##########43.
4##########433
4#@@@##@@@#433
4#@@@##@@@#433
.#@@@##@@@#43.
.####@@####43.
..44#@@#443...
...4####43....
...4@4@4@3....
...4@4@4@3....
....3.3.3.....`,
  water_icon: `
......y.......
......yx......
.....zyx......
.....zyyx.....
....zyyyx.....
....zyyyxx....
...zyyyyyxx...
..zy#yyyyyxx..
..z##yyyyyxx..
.zy##yyyyyyxx.
.zyyyyyyyyyxx.
.yyyyyyyyyxxw.
..yyyyyyyxxw..
...xxxxxwww...`,
  gold_star: `
......jj......
......ji......
.....jjii.....
.....jjii.....
jjjjjjjiiiiiih
.jj#jjjiiiihh.
..jjjjiiiiih..
...jjjiiiih...
...jjjiiiih...
..jjjiiiiihh..
..jjiih.iihh..
.jjih.....hhg.
.ii.........h.`,
};
for (const [name, text] of Object.entries(states)) draw(name, () => written(text));

const body = outline(centred(pixels(states.heart, pen), 16));
draw("extra_heart", () => dye(body.copy(), { red: "gold" }));
draw("emptyHeart", () =>
  body.copy().paint((_x, _y, old) => (c.red.includes(old) || old === pen["#"] ? c.stone[0] : old)),
);
draw("protect", ({ width, height }) => picture({ name: "shield_metal", state: "idle", width, height }));

draw("silver_star", () => dye(written(states.gold_star), { gold: "stone" }));
draw("bronze_star", () => dye(written(states.gold_star), { gold: "earth" }));

/** Returns a recipe for the letters "z" of a sleeping soul. */
const zs =
  (...places: [size: number, x: number, y: number][]) =>
  () => {
    const cell = new Raster(16);
    for (const [size, x, y] of places) {
      const letter = new Raster(size + 2);
      for (const thick of [0, size > 4 ? 1 : 0]) {
        letter
          .line(1, 1 + thick, size, 1 + thick, c.blue[4])
          .line(1, size - thick, size, size - thick, c.blue[3]);
        letter.line(size - thick, 1 + thick, 1, size - thick, c.blue[3]);
      }
      cell.draw(outline(letter), x, y);
    }
    return cell;
  };
draw("zzz", zs([4, 10, 0], [5, 5, 3], [7, 0, 7]));
draw("zzz1", zs([8, 3, 3]));
draw("zzz2", zs([6, 8, 0], [6, 0, 7]));
draw("zzz3", zs([4, 10, 0], [4, 5, 5], [4, 0, 10]));

/** The colours of the turning disc that stands for hallucinations. */
const dazzling = [c.red[2], c.gold[3], c.lime[2], c.blue[3], c.purple[2], c.pink[3]];
draw("hallucinate", ({ state, width }) => {
  const turned = Number(state.slice(-1)) / 4;
  return outline(
    new Raster(width).paint((x, y) => {
      const [dx, dy] = [x - 7.5, y - 7.5];
      const away = Math.hypot(dx, dy);
      if (away > 7) return 0;
      if (away < 1.2) return c.gold[4];
      const turn = Math.atan2(dy, dx) / (2 * Math.PI) + away / 16 + turned / 3 + 2;
      return dazzling[Math.floor(turn * 6) % 6];
    }),
  );
});

draw("healing", () =>
  written(
    `
..oo..
..on..
..on..
ooonnn
onnnnm
..nm..
..nm..
..mm..`,
    8,
    16,
  ),
);
