/*
 * Hands draw a recipe for each food item, either from a text grid through written or from a
 * packaged icon through icon. Only the icon recipes depend on the width they are given; the grids
 * have a size of their own.
 */
import { icon } from "../kit/icon";
import { written } from "../kit/pen";
import { draw } from "../kit/recipe";

/**
 * The grids differ in size: poison_vial is 12 characters wide where the others have 14, and bun
 * has 11 rows. Code that reads this table can't count on one shape.
 */
const food: Record<string, string> = {
  cake: `
.....ss.......
....stsr......
....sssr......
..##srr####...
.##########4..
###########444
O##O##O###4443
NNNNNNNNNNMMML
ssNssNssNsrMrL
NNNNNNNNNNMMML
############44
NNNNNNNNNNMMML
NNNNNNNNNNMMML
.MMMMMMMMMLLL.`,
  grapes: `
......b...mm..
......cb.mnnm.
.CDC..bCDCmm..
CDECBCDCDECB..
CCCCDECCCCCBC.
.CDCCCCCDCBDEC
CDECBCDCECBCCC
CCCCDECCCBCDCB
.CDCCCCBCDCECB
.DECBDCBDECCB.
.CCCDECBCCCB..
..BCCCCCDCB...
....CDCDECB...
.....CCCCB....`,
  cabbage: `
....nnnooo....
..nnoopoomnn..
.noopoooonmnm.
.nopoonnmoonm.
noponnmnnmonnm
noonnoonmmnonm
noomoopoonmnmm
nomnoponnmmnmm
nomnooonnmnnml
.nmnnonnmmnmm.
.mnmmnnmmnnml.
..mnnnmmnnml..
...mmnnnmll...
.....llll.....`,
  bun: `
....eeeeed....
..eeeOeeeddd..
.eeeeeedOdddc.
eeOeeedddddddc
eeeedddOddddcc
eedddddddddccb
.ccccccccccbb.
..NNNNNNNNNM..
.cccccccccccb.
.bccccccccbbb.
..bbbbbbbbbb..`,
  fish_fillet: `
.........4433.
......GHHI432.
....HHHIHHI42.
..HHIHHIHHIH3.
.HHIHHIHHIHH3.
HHIHHIHHIHHH3.
HIHHIHHIHHHH3.
HIHHIHHHHH33..
.HHIHHH333....
.GHH333.......
..333.........`,
  elixer: `
.....dddc.....
.....dccb.....
....444433....
.....4..3.....
.....4..3.....
....44..33....
...4......3...
..4.HHHHHH.3..
.4HHIHHHHHGG3.
.4HIJHHIHHGG3.
.4HIHHHHHHGG3.
.43HHHIHHGG23.
..33GGGGGG22..
....222222....`,
  poison_vial: `
....ddcc....
....dccb....
...443333...
....4nn3....
....4nn3....
...44nm33...
..4onnnmm3..
.4on####mm3.
.4n#@##@#m3.
.4n#@##@#m3.
.4nn####mm3.
.4nn#@#@mm2.
..3mmmmmm2..
...222222...`,
  salt_shaker: `
....222221....
...24343221...
..2434343221..
..2222222211..
..4zzzzzzz43..
..4########3..
..4###w####3..
..4##www###3..
..4#w###w##3..
.44##www###33.
.4########433.
.4########433.
.344444444332.
..3333333322..`,
  pepper_shaker: `
......ji......
.....jiih.....
....dccccb....
...ddccccbb...
....dccccb....
.....dccb.....
....dccccb....
...ddccccbb...
...ddccccbb...
....dcccbb....
....dccccb....
...ddccccbb...
..dddccccbbb..
..cbbbbbbbba..`,
};
// The keys are the names that draw receives, so elixer must keep this spelling wherever the
// picture is asked for.
for (const [name, text] of Object.entries(food)) draw(name, () => written(text));

const icons: Record<string, string> = {
  apple: "twemoji:red-apple",
  banana: "twemoji:banana",
  bread: "twemoji:bread",
  carrot: "twemoji:carrot",
  chili: "noto:hot-pepper",
  cucumber: "twemoji:cucumber",
  egg: "twemoji:egg",
  garlic: "twemoji:garlic",
  herb: "twemoji:herb",
  ice_cream: "twemoji:soft-ice-cream",
  meat: "twemoji:meat-on-bone",
  mushroom: "twemoji:mushroom",
  pop: "twemoji:cup-with-straw",
};
// The longer side of the icon becomes width less two, which leaves the free pixel that the outline
// needs on each side. In a cell of 16, a shape twice as wide as it is high becomes 14 by 7 and
// starts at column 1, row 4. The large rendering is kept by id and colour, so a second width
// reuses it.
for (const [name, id] of Object.entries(icons)) draw(name, ({ width }) => icon(id, width));
