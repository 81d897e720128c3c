/*
 * Hands draw a named recipe for each worn or carried item, taken from two tables. The first table
 * holds pictures as text, one character for a pixel, which written turns into a raster. The second
 * holds icon ids, and icon fits those to the width that the recipe receives. Both loops run when
 * the module is imported, so the import alone passes the recipes to draw. A recipe is a function:
 * the text is read, or the icon package loaded, when that function is called and not in the loop
 * itself.
 */
import { icon } from "../kit/icon";
import { written } from "../kit/pen";
import { draw } from "../kit/recipe";

/** What is worn, from hat to flipper, and what is carried like it. */
const clothes: Record<string, string> = {
  crown: `
......ji......
j.....ih.....h
ji...jiih...ih
jji..jiih..iih
jjjijjiiihiiih
jjjjjjiiiiiiih
jjssjjyxiissih
jjsrjjxwiisrhg
jjjjjjiiiiihhg
iiiiiihhhhhhhg
.hhhhhhhggggg.`,
  gloves: `
..ss..........
.stsss...ss...
.stststsssrs..
.sstsssstsrsr.
..ssssrstssssr
s.sssrrssssssr
ts.sssr.sssssr
sssssrr.ssssrr
.sssssr.sssrr.
..sssrrssssrs.
..iiiih.sssrr.
..####4.iiiih.
..#44#4.####4.
........44443.`,
  gi: `
...44....33...
..4#4#..#434..
.4##34##43#33.
4###43##3##332
####4#33###332
##4##433##4332
343.##3###.332
....##4##3....
...00000000...
...##4@@##3...
...##@#3@#3...
..###@33@##3..
..###433###3..
..333322333...`,
  helm: `
......ss......
.....tssr.....
....4ssr32....
...34433332...
..3444333322..
..3443333222..
..3443333222..
.iijiiiihhhhg.
.3@@@@ih@@@@2.
.34433ih33221.
..34@3ih3@22..
..3443ih3322..
..34@3ih3@22..
...333ih221...`,
  "wizard hat": `
........yxx...
.......yxwwwx.
......yyxw..w.
......yxxw....
.....yxjxxw...
.....yxxxxw...
....yyxxxxww..
....yxxxxjxw..
...yyxjxxxxww.
...jiiiihhhhg.
..yyxxxxxxxxw.
yyyxxxxjxxxwww
xxxxxxxxxwwwwv
..wwwwwwvvvv..`,
  witch_hat: `
.......CBB....
......CCBBBA..
......CBBA.BA.
.....CCBBA....
.....CBBBBA...
....CCBBBBA...
....CBBBBBAA..
...CCBBBBBBA..
...nnjijjnmm..
...nnj@@imml..
...nnjiihmml..
CCCCBBBBBBBBAA
.BBBBBBBBBAAA.
...AABBAAAA...`,
  gnome_hat: `
.......ts.....
......tssr....
......tssr....
.....ttssrr...
.....tsssrr...
....ttsssrrr..
....tssssrrr..
...ttssssrrrq.
...tsssssrrrq.
..ttsssssrrrq.
..tssssssrrrqq
.#4##4##4#33#3
.4##4##4##3#33
..33333333322.`,
  leprechaun_hat: `
..ooonnnnmmm..
..onnnnnnmmm..
..onnnnnnmmm..
..onnnnnnmmm..
..onnnnnnmmm..
..onnnnnnmmm..
..aajijjiaaa..
..aaj@@@iaaa..
..aajiiihaaa..
.nnnnnnnnmmml.
oonnnnnnnnmmml
.mmmmmmmmmlll.`,
  jester_hat: `
..sss.....CC..
.sttsss.CCDDC.
sts.ssssCCC.DC
ss...sssCCC..C
s....sssCCC..C
ji...sssCCC.ji
ih..tsssDCCBih
....tsssDCCB..
...ttsssDCCBB.
...tssssDCCCB.
...jijijijijh.
...ihihihihhg.`,
  mask: `
r............q
ss.ssssssss.rq
sssttsssssssrq
.stsssssssssr.
.s@@@sssr@@@r.
.s@jj@sr@jj@q.
.ss@@@sr@@@rq.
.sssssssrrrrq.
.ss@@@@@@@@rq.
.s@#4@4#@4#@q.
..s@@#@@#@@q..
...ssssrrrq...
....ssrrrq....`,
  plate: `
.443......332.
44443....33222
44434444333222
343444443332.2
.2.44443332.2.
...44443332...
...44433332...
...jiiiihhg...
...44433322...
...34433322...
..344433322...
..34432.3222..
..3332...222..`,
  chainmail: `
..232....232..
.34343..32321.
3434343232321.
43434343232321
34343434323221
.2.343432322.1
...434343232..
...343432322..
...434343232..
...343432322..
...434343232..
...343432322..
...2.2.2.2.1..`,
  leather: `
..dd......cb..
.dddc....dccb.
.ddccd..dcccb.
.ddcccddcccbb.
..dccce@cccb..
..dccc@ecccb..
..dccce@cccb..
..dccc@ecccb..
..dccce@cccb..
..jiiijihhhg..
..ddcccccccb..
..dcbddcbdcb..
..cb.dcb.cbb..`,
  hides: `
dd....ee....cb
ddd..ddddc..cb
.dddddedddcccb
..deddddccccb.
..ddd@ddc@ccb.
..ddeddccbccb.
..ddddddcccbb.
..ddeddccbccb.
..dddddccccbb.
.dddcdccbccccb
dddc.ddccb.ccb
ddc...dcb...cb
......cb......
.....cb.......`,
  tanko: `
..44......32..
..443....332..
..4433..3322..
..1441331221..
..s11s11s11r..
..4443333222..
..4443333222..
..s11s11s11r..
..4443333222..
..4443333222..
..s11s11s11r..
.444433332222.
.444333332222.
..2222222211..`,
  robe: `
....DDD.CC....
...DDjDiCCB...
..DDDDjiCCCB..
.DDDDDjiCCCBB.
DDDDDDjiCCCCBB
DDD.DDjiCCB.BB
jji.DDjiCCB.hg
....jjjihhh...
....DDjiCCB...
...DDDjiCCBB..
...DDDjiCCBB..
..DDDDjiCCCBB.
..DDDDjiCCCBB.
..jjiiiihhhhg.`,
  cloak: `
.....sssr.....
....tssrrr....
....ts@@rr....
...tss@@srr...
...tssjisrr...
..ttsriisrrq..
..tssr@@ssrq..
.ttssr@@ssrrq.
.tsssr@@sssrq.
.tssrr@@srrrq.
ttssrs@@srsrrq
tsssrs@@srsrrq
tssrrs@@srrrrq
.rrq.r..r.rqq.`,
  ghillie: `
....8.9.8.7...
...8989887....
..898989878...
..88@@@@@@77..
.98@Y@YY@Y@78.
..8@YYYYYY@7..
..988@@@@878..
.898989887877.
89.898898787.7
9.8989889877.8
8.889898878..7
..8989888787..
..898..8877...
.8.8...7.87...`,
  "flip-flops": `
.sstt....sstt.
ssttts..ssttts
ssttts..ssttts
ss#tts..ss#tts
s#t#ts..s#t#ts
s#ts#r..s#ts#r
#tss#r..#tss#r
ttsssr..ttsssr
.tssr....tssr.
.tssr....tssr.
.tssr....tssr.
.tssr....tssr.
..rr......rr..`,
  flippers: `
..11.....11...
.1221...1221..
.2@@1...2@@1..
.2@@1...2@@1..
.onnm...onnm..
.onnm...onnm..
.onnm...onnm..
oonnmm.oonnmm.
onmnmm.onmnmm.
onmnmm.onmnmm.
onmnmm.onmnmm.
onmnmm.onmnmm.
onmnmm.onmnmm.
.m.m.m..m.m.m.`,
  pegleg: `
..ddddddddc...
..daaaaaaab...
..ddccccccb...
..dddccccbb...
...ddcccbb....
...jiiiihg....
....ddccb.....
.....dcb......
.....dcb......
.....dcb......
.....dcb......
.....dcb......
.....dcb......
.....221......`,
  shield_wood: `
....343332....
..33dcddcb22..
.3ddcddcdcbb2.
.3ddcddcdcbb1.
3dddcddcdcbbb1
3ddd.3443.bbb1
4ddd344332bbb1
3dddc4333ccbb1
3dddc3322ccbb1
3dddcd22dcbbb1
.3ddcddcdcbb1.
.2ddcddcdcbb1.
..22cddcdc11..
....221111....`,
  shield_metal: `
34444443333322
4xyxxxjiwwwww2
4yxxxxjiwwwww2
4xxxxxjiwwwwv2
4xxxxxjiwwwwv2
4jjjjjjiiiihh2
3iiiiijihhhhg2
3wwwwwjixxxxw2
3wwwwwjixxxww1
.3wwwwjixxxw1.
.3wwwwjixxxw1.
..3wwwjixxw1..
...33wjiw11...
.....3hg1.....`,
  amulet: `
...i......i...
..i........h..
.i..........h.
.j..........h.
.i..........h.
..i........h..
..j........h..
...i......h...
....ijjiih....
....jstsrh....
....isssrh....
....isssrh....
.....hrrg.....
......hg......`,
  saddle: `
............d.
.dd........ddc
.ddcc....dddcb
.dddccccdddccb
..ddcccccccccb
.qdddccccccbb.
.qqccccccccbq.
.qqqrrdcbqqqq.
..qqqrdcbqqq..
.....rdcb.....
......dcb.....
......333.....
.....3...3....
.....33333....`,
  seat: `
.rttsssssssrq.
.tsssssssssrq.
.rsjsssjsssrq.
..rrrrrrrrrq..
..dccccccccb..
...dc.....cb..
...ddc...ccb..
....ddc.ccb...
.....ddccb....
.....ccdcb....
....ccb.dcb...
...ccb...dcb..
..dcb.....dcb.
..cb.......cb.`,
  carpet: `
....jijijijiji
...sstttttttss
...strrrrrrrts
..strjxxxxjrts
..strxjyyjxrts
.strxyjjyxrts.
.strjxxxxjrts.
strrrrrrrrts..
sstttttttss...
hihihihihih...`,
  towel: `
.444444444443.
3.#4#4#4#4#4.2
.#4#4#4#4#433.
.xyyyyyyyyyxw.
.#4#4#4#4#433.
.xyyyyyyyyyxw.
.#4#4#4#4#433.
.4#4#4#4#4#33.
.#4#4#4#4#433.
.xyyyyyyyyyxw.
.#4#4#4#4#433.
.3.3.3.3.3.2..`,
};
// The key goes to draw exactly as it is spelled: "wizard hat" has a space, witch_hat an underscore
// and "flip-flops" a hyphen, so a tidier spelling would register the picture under a different
// name. Each pass of the loop has its own text, which the recipe keeps until it is called. The
// recipe takes no width, because the size of such a picture comes from its grid. No grid in this
// table has more than 14 rows.
for (const [name, text] of Object.entries(clothes)) draw(name, () => written(text));

const icons: Record<string, string> = {
  hat: "noto:top-hat",
  glasses: "noto:glasses",
  shades: "twemoji:sunglasses",
  shirt: "twemoji:t-shirt",
  scuba: "fluent-emoji-flat:diving-mask",
  fan: "noto:folding-hand-fan",
  tent: "twemoji:tent",
};
// No options are passed, so the icon stands in the middle of its cell, isn't flipped, and gets a
// shaded rim and a dark outline. Each pixel takes 49 looks at a large rendering and stays empty
// when 25 or more of them hit nothing. Otherwise the palette colour with the most votes wins, and
// a dark look counts 1.6: 20 dark looks give 32 votes and beat 29 light ones, which is how thin
// dark details survive.
for (const [name, id] of Object.entries(icons)) draw(name, ({ width }) => icon(id, width));
