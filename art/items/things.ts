/*
 * Hands draw the recipes for toys, treasures, flowers and vessels. Most pictures are plain text
 * grids, but some are derived from others: a gem is a dyed copy, the burning bombs add sparks to
 * one bomb, the coins are stamps of one coin, and the buckets and cauldrons are one vessel each
 * with different contents. A change to such a shared grid therefore shows in several items. The
 * order of the steps matters throughout, because what is drawn later covers what is there, and dye
 * and outline affect only what has been drawn before them.
 */
import { dye, outline } from "../kit/finish";
import { centred, pen, written } from "../kit/pen";
import { pixels, Raster } from "../kit/raster";
import { draw } from "../kit/recipe";

/** Toys, treasures and other things. */
const things: Record<string, string> = {
  ring: `
....zzyyx.....
...zz#yyxx....
...yzyyxxw....
....yyxxw.....
....jixih.....
...jiijihh....
..jih...hhg...
.jih.....hhg..
.ji.......hg..
.ji.......hg..
.jih.....hhg..
..jihh.hhhg...
...hhhhhgg....
.....ggg......`,
  trumpet: `
............ii
...........jih
j.........jihg
ji......jjiihg
.ijjjjjjiiiihg
jiiiiiiiihhhhg
ih..3..3..hhhg
i.jj4jj4iih.hg
i.i.3..3..h..h
i.i.4..4..h...
ih.ijjijjh....
.hh.3..3hg....
..hhhhhhg.....`,
  sapphire: `
....yyyx.....
...yz#yxx....
..yzzyyxxw...
.yyyzyyxxww..
yyyyxxxxxwwwv
yyyxyyyxxxwvv
yyxyyyyxxxwvv
xxxyyyyxxxwvv
xxwxyyyxxwwvv
.xwwxxxxwwvv.
..wwwwwwwvv..
...vvvvvvv...`,
  mask_comedy: `
.jjjjiiiiihhh.
jjjiiiiiiiihhg
jii@@iiii@@hhg
ji@ii@ii@ii@hg
jiiiiiiiiiihhg
jisiiiiiiiishg
ji@@@@@@@@@@hg
jii@######@hhg
jii@@qssq@@hhg
.iii@ssss@hhg.
.iiii@@@@hhhg.
..iihhhhhhgg..
....hhhhgg....`,
  mask_tragedy: `
.zzzzyyyyyxxx.
zzzyyyyyyyyxxw
zyyy@@yy@@yxxw
zy@@yyyyyy@@xw
zy@yyyyyyyy@xw
zy#yyyyyyyy#xw
zy#yy@@@@yy#xw
zyyy@@qq@@yxxw
.yy@@ssss@@xw.
.yy@@@@@@@@xw.
..yyyyyxxxxw..
...xxxxxwww...
.....xxww.....`,
  lantern: `
.....3333.....
....3....2....
....3....2....
...33222221...
..2333222211..
...2jiiih1....
...2j##jh1....
...2j##jh1....
...2jjjih1....
...2jiihh1....
...2iihhg1....
..2333222211..
..2222111111..`,
  rope: `
....NNMMMM....
..NNMMLMLMMM..
.NMMLNNNMMLML.
.NMLNM..LMMLL.
NMLNM....LMLMK
NMLM......MLMK
NMLM......MLMK
NMLMM....LMLLK
.MMLMMMMLMLLK.
.LMMLMLMLMLKK.
..LLMLMLLLKNM.
....LLKKKK.LNM
............LM
............KL`,
  key: `
..jiih........
.jihhih.......
jih..hih......
ji....hh......
ji....hg......
hih..hhg......
.hihhhig......
..hhgghih.....
.......hih....
........hih.h.
.........hihig
..........hih.
.........ihih.
..........h.hg`,
  shell: `
.....HHIH.....
...HIJHIJHI...
..IHJIHJIHJH..
.HIHJIHJIHJIG.
.JHIHJHJHIHJG.
HJIHIJHJHIHIHG
HIJHIHJHJHIHGG
GHIHIHIHIHHHG.
.GHIHIHIHHGG..
..GHHIHIHGG...
...GHHHHGG....
...JHGGGHI....
..JIIHGHIIG...
...HG...GG....`,
  sack: `
....dd..cc....
....dedcdc....
.....ddcc.....
....rsssrr....
....ddddcc....
...ddedddcc...
..ddeddddccc..
.ddeddddddccb.
.deddddddccccb
ddeddddddccccb
dddddddddccccb
dddddddddcccbb
.dddddddccccb.
..bcccccbbbb..`,
  barrel: `
...ddddddcc...
..dbaaaaaabc..
..ddddddcccb..
.332222222211.
.ddcddcdcccbb.
ddccddcdcccbbb
ddcdddcdccbcbb
ddcdddcdccbcbb
ddcdddcdccbcbb
ddccddcdcccbbb
.332222222211.
.ddcddcdccbbb.
..ddcdcdcbbb..
...ccccbbbb...`,
  topaz: `
...jjjjiih...
..jj#jiiihh..
.jjjjiiiihhh.
jjjiiiiiihhhg
jjjjiiiiihhgg
.hjjjiiihhgg.
.hhjjiiihhgg.
..hhjjihhgg..
...hhjihgg...
....hhhgg....
.....hgg.....
......g......`,
  emerald: `
....S9....
...SS98...
..SS9988..
.SS999887.
.S9###887.
.S9#99887.
.99999877.
.99888877.
.98888776.
..888776..
...8766...
....76....`,
  ruby: `
..uuutttsss..
.uu#utttssss.
uuuuttttsssss
ssttssssssrrr
sttttsssrrrrq
.stttsssrrrq.
..sttsssrrq..
...sttssrq...
....stsrq....
.....srq.....
......q......`,
  gold: `
......jjii....
.....jj#iih...
.....jjiiihh..
.....iiihhhg..
..jjji.hhhg...
.jj#iihjjjiih.
.jiiiijj##iihh
.iiihhjjjiiihh
iijjhhiiiihhhg
jj#iihiihhhhgg
jjiiihhhhhggg.
iiihhhghhggg..
.hhgggg.......`,
  ingot: `
....33333333..
...3#4444432..
..3#444444322.
..34444444332.
.333333333221.
..............
..4444..3333..
.4#4443.4#4432
4#444332444332
44444332443322
3333333.333322`,
  thread: `
..eedddddccb..
..dccccccbbb..
....CDDDCB....
...CDEDDDCB...
...BCCCCCBA...
...CDEDDDCB...
...BCCCCCBA...
...CDEDDDCB...
...BCCCCCBA...
...CDEDDDCBD..
....CDDDCB.D..
..eedddddccbD.
..dccccccbbbC.
...........CC.`,
  chest_3_old: `
..jddddddddh..
.jidedddddcih.
jidedddddcccih
jidddddddcccih
jjjjjjiiihhhhh
iiiiij#jihhhhg
hhhhhi@@ihgggg
jidcci@@iccbih
jiddcciiccccih
jidddddddcccih
jiccccccccbbih
hhhgggggggghhg`,
  whistle: `
..........wwww
.........w...w
.........w...w
jjjjj..jji..w.
iiiii..iiihiw.
iiiiiiiiiiiih.
iiiiiiijjiiih.
hhhhiijjiiiiih
gggghiiiiiiiih
....hiiiiiiihh
....hhiiiiihhg
.....hhhhhhhg.
......ggggg...`,
  hoop: `
....sstt##....
..ss##..tt##..
.s#........ss.
.#..........s.
st..........##
st...........#
#............s
#............s
ss..........st
s#..........#s
.#..........#.
.ss........s#.
..##ss..##ss..
....ss##tt....`,
  dice: `
.....4###.....
...44##@##4...
..4##@#####44.
.344####@##433
.3344#####4332
.3@34444433322
.33333342@3322
.333@3342332@2
.3333334233322
.3@33334@33322
.33333@42332@2
..333334233222
...33334232...
.....332......`,
  balloon: `
....ssssr.....
..ssttsssrr...
.sst##ssssrr..
.st##ssssssrq.
.st#sssssssrq.
.sstssssssrrq.
.sssssssssrrq.
..sssssssrrq..
...ssssrrqq...
.....srqq.....
......4.......
.....4........
.....3........
......4.......`,
  flute: `
............ji
...........ddh
..........dd@c
.........dddcb
........dd@cb.
.......dddcb..
......dd@cb...
.....dddcb....
....dd@cb.....
...jiicb......
..dddcb.......
.dd@cb........
jiicb.........
hihb..........`,
  daisy: `
....###4#.....
...##4##4##...
..4##jjii##4..
..###jiih###..
...##iihh#43..
...4##hh##4...
....#4#443....
......mn......
.nnm..nm......
.nonm.nm.nnm..
..nnmmnmnonm..
....nnmmmnm...
......nm......
......ml......`,
  tulip: `
....G....G....
...HIG..HHG...
...HIHGIHHG...
...HIHIIHHG...
...HIIHHHHG...
...HHIHHHGG...
....HHHHGG....
......mn......
.nn...mn...nn.
.nonn.mn..non.
..noonmnmnnm..
...nnnmnnnm...
.....nmnm.....
......ml......`,
  rose: `
....ssttss....
...sttrrrss...
..strsssrrsr..
..ssrsrssrsr..
..strssrrssr..
..srrsssssrr..
...rssssrrr...
....rrrrrr....
......mn......
.nnn..mn......
.noonmmn..nnn.
..nnnmmnmnonn.
.....nmnnnnm..
......ml......`,
  clover: `
..nnn...nnn...
.nopon.nopon..
nopoon.nopoom.
noooon.noooom.
.nooon.nooom..
...nno.onm....
.....ono......
...nno.omm....
.nopon.nopom..
nopoon.nooomm.
noooom.noooom.
.noom..8.oom..
..mm...7.mm...
........7.....`,
};
// The ruby grid is read a second time below, where dye turns its red shades into blue ones.
// Reshaping the ruby reshapes the diamond as well, and removing it would leave that recipe without
// a text.
for (const [name, text] of Object.entries(things)) draw(name, () => written(text));

/** The diamond is paler than the sapphire, which is also blue. */
draw("diamond", () => dye(written(things.ruby), { red: "blue" }, 1));

/**
 * All three bomb pictures start from this grid. The fuse lies in its top rows, so moving the fuse
 * means moving the positions at which the spark and the burst are drawn.
 */
const bomb = `
........ddc...
.......d..c...
.......d......
......222.....
....111222....
...12211110...
..1243111110..
..1431111110..
.112111111100.
.111111111100.
..1111111100..
..1111111000..
...11110000...
.....0000.....`;
/**
 * Seven columns by five rows. Drawn at (8, 0), it covers columns 8 to 14 and rows 0 to 4, with its
 * bright middle at (11, 2).
 */
const spark = `
..s.i..
s.iji.s
.ij#ji.
..iji..
s.s.i.s`;
/**
 * Nine columns by seven rows. It is drawn after the bomb has been dyed, so it keeps its own
 * colours. The dye replaces only stone shades, and other colours in the bomb stay as they are.
 */
const burst = `
..i...i..
i..sis..i
..sijis..
.sij#jis.
i.ij#ji.i
..sijis..
....i....`;
draw("bomb", () => written(bomb));
// The outline is made before the spark is drawn, so this call puts no dark edge around the spark.
draw("bomb_lit", () => outline(written(bomb)).draw(pixels(spark, pen), 8, 0));
/** The bomb just before it explodes. */
draw("bomb_lit_close", () => dye(written(bomb), { stone: "red" }).draw(pixels(burst, pen), 4, 0));

/** A coin with a rim and a stamp in the middle. */
const coin = outline(
  centred(
    pixels(
      `
..jjjjj..
.jjhhhii.
jjhiiihii
jhijjihhi
jhijhihhh
ihiihihhg
ihhiiihhg
.ihhhhgg.
..hhggg..`,
      pen,
    ),
    11,
  ),
);
/**
 * Returns a recipe instead of a picture. The empty cell is created inside that recipe, so each
 * call starts afresh, while the one coin is only copied into it. Coins are drawn in the order of
 * the list and later ones lie on top. A coin with its outline is 11 pixels wide, so in a cell of
 * 16 a position above 5 would cut it off: 5 + 11 = 16.
 */
const pile = (places: [x: number, y: number][]) => () =>
  places.reduce((cell, [x, y]) => cell.draw(coin, x, y), new Raster(16));
draw("coin1", pile([[3, 3]]));
// The two coins share the square from column 5 to 10 and row 5 to 10. The lower left one comes
// second and covers the other there, and its own outline keeps the two apart.
draw(
  "coin2",
  pile([
    [5, 0],
    [0, 5],
  ]),
);
// The back coin comes first. The lower two overlap it and each other, and the left one ends up in
// front.
draw(
  "coin3",
  pile([
    [3, 0],
    [5, 5],
    [0, 5],
  ]),
);

/**
 * Draws a vessel with something in it. The strings of `rows` replace the rows of stars in `vessel`, one after
 * another.
 */
const filled = (vessel: string, ...rows: string[]) =>
  written(vessel.replace(/\*+/g, (gap) => (rows.shift() as string).slice(0, gap.length)));

/**
 * There are two runs of ten stars, so filled needs two strings of ten characters. The line
 * "cd**********cb" with "yzzyyyyxxx" becomes "cdyzzyyyyxxxcb" and is still 14 wide. A longer
 * string is cut to the gap, a shorter one makes the line too short, and a missing one makes the
 * recipe throw.
 */
const bucket = `
....222222....
..22......22..
.2..........2.
.cddddddddddb.
cd**********cb
cd**********cb
.cddddddddddb.
.ddcddcddcbcb.
.33333333332..
..dcddcddcbb..
..dcddcddcbb..
..3333333322..
...dcddcbcb...
...bbbbbbbb...`;
// The first string fills the upper run of stars and the second the lower one. Each call to filled
// has its own list of strings, so using them up doesn't affect the other buckets.
draw("bucket", () => filled(bucket, "aaaaaaaaaa", "bbbbbbbbbb"));
draw("bucket_water", () => filled(bucket, "yzzyyyyxxx", "xxyyyxxxww"));
draw("bucket_milk", () => filled(bucket, "##########", "####444444"));

/**
 * Made once on import and only drawn from afterwards. It has seven columns, so at column 4 it
 * reaches column 10.
 */
const bubbles = pixels(".p..o..\n..n.pn.", pen);
const heap = pixels(".jijii.\njiijijh", pen);
/**
 * The gaps are twelve stars wide here, two more than in the bucket, so strings made for one vessel
 * don't fit the other.
 */
const cauldron = `
..2222222221..
2************1
2************1
22222222222111
.133222221110.
12432222211110
12322222211110
12222222211110
12222222111110
.122222111110.
..1111111100..
...11111100...
..11......00..
..1........0..`;
draw("cauldron_empty", () => filled(cauldron, "@@@@@@@@@@@@", "000000000000"));
// The bubbles go on after the gaps are filled and cover pixels in the top two rows, which makes
// the brew appear to rise over the rim. The gold below uses its heap in the same way.
draw("cauldron_full", () => filled(cauldron, "noonnpononno", "mnnpnnnmnpnm").draw(bubbles, 4, 0));
draw("cauldron_gold", () => filled(cauldron, "jiijijjijiih", "iijhijihjihh").draw(heap, 4, 0));
