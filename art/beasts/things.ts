/*
 * Draws furniture, rocks, plants and other things that mostly stand still, along with the trees,
 * the organ and the minotaur. Simple objects go to `still` as tones with a letter drawing, and
 * several names may share one drawing. The others are composed on a raster, where the order of the
 * steps decides what lies in front. Parts that overlap are outlined one by one before they are
 * joined.
 */
import { outline } from "../kit/finish";
import { c, ink, lit } from "../kit/palette";
import { Raster } from "../kit/raster";
import { draw } from "../kit/recipe";
import { foliage } from "../terrain/plants";
import { body, placed, still, type Tones, twice } from "./beast";

const rock = `
.......rrrrrr.......
.....rrrrrrrrrr.....
....rrrrrrrrkrrr....
..rrrrrrrrrrrkrrr...
..rrrrrrrrrrkkrrrr..
.rrrrrrrrrrrrrkrrrr.
.rrkrrrrrrrrrrrrrrr.
rrrkkrrrrrrrrrrrrrrr
rrrrkrrrrrrrrrrrrrrr
rrrrrrrrrrrrrrkrrrrr
rrrrrrrrrrrrrkkrrrrr
.rrrrrrrrrrrrkrrrrr.
.rrrrrrrrrrrrrrrrrr.
..rrrrrrrrrrrrrrrr..`;

/**
 * The `yy` at the right edge becomes a jewel four pixels wide and two high after mirroring. The
 * back `r` and the seat `d` have separate letters, though each throne gives them the same colour.
 */
const throne = twice(`
..g.....
.ggg...g
.ggg.ggg
.gggggyy
.gggggyy
.ggrrrrr
.ggrrrrr
.ggrrrrr
.ggrrrrr
.ggrrrrr
gggrrrrr
gggrrrrr
gggddddd
ggdddddd
gggggggg
.ggggggg
.gg.....
.gg.....`);

const chest = twice(`
..ddddddd
.ddgddddd
dddgddddd
dddgddddd
dddgddddd
ggggggggy
kkkgkkkyy
bbbgbbbyk
bbbgbbbyk
bbbgbbbyy
bbbgbbbbb
bbbgbbbbb
ggggggggg`);
/**
 * Covers only the lid, the box and the dark parts; `g` and `y`, the fittings and the lock, have to
 * be added where it is used.
 */
const wood = { d: c.earth[2], b: c.earth[2], k: ink };

still({
  rock: [{ r: c.stone[2], k: c.stone[1] }, rock],
  rock_brown: [{ r: c.earth[2], k: c.earth[1] }, rock],
  rock_sand: [{ r: c.sand[1], k: c.sand[0] }, rock],
  cactus: [
    { g: c.lime[1], i: c.lime[1], j: c.lime[1], s: c.lime[3], f: c.pink[2] },
    `
......fff.........
.....ffpff........
.....gfffg........
.....gsggg...ii...
.jj..ggggg..iiii..
jjjj.gggsg..isii..
jsjj.gsggg..iiii..
jjjj.ggggg..iiii..
jjsjjgggsgiiiisi..
.jjjjgsggsiiiii...
..jsjggggsiisi....
.....ggsgg........
.....ggggg........
.....gsggg........
.....gggsg........
.....ggggg........
.....ggsgg........`,
  ],
  toadstool: [
    { r: c.red[2], s: c.stone[4], l: c.sand[4], u: c.sand[2], k: c.earth[0], y: c.gold[3] },
    twice(`
......rrrr
....rrrrrs
..rrssrrrs
.rrssssrrr
.rrssssrrr
rrrrssrrrr
rrrrrrrrss
rsrrrrrsss
rrrrrrrrss
.rrrrrrrrr
..uuuuuuuu
.....lllll
.....lllkk
.....llkkk
.....llkkk
.....llkkk
....lllkkk
....llllll`),
  ],
  fungal_spore: [
    { b: c.purple[2], s: c.lime[3], l: c.purple[3], g: c.lime[4] },
    twice(`
.......g
...g....
......bb
.g..bbbb
...bbsbb
..bbbbbb
..bsbebb
..bbbebs
..bbbbbb
...bbbbb
....llll
g....lll
.....lll
...g.lll`),
  ],
  table: [
    { t: c.earth[4], d: c.earth[3], l: c.earth[2], k: c.earth[3] },
    `
..tttttttttttttttttt..
.tttttttttttttttttttt.
.ttkkkkkktttttkkkkktt.
tttttttttttttttttttttt
ttttkkkkkkktttttkkkttt
tttttttttttttttttttttt
dddddddddddddddddddddd
dddddddddddddddddddddd
.lll..............lll.
.lll..............lll.
.lll..............lll.
.lll..............lll.
.lll..............lll.
.lll..............lll.`,
  ],
  anvil: [
    { b: c.stone[1], a: c.stone[1], d: c.stone[1], l: c.earth[2], k: c.earth[1] },
    `
.......aaaaaaaaaaaaa
aaaaaaaaaaaaaaaaaaaa
.aaaaaaaaaaaaaaaaaaa
..aaaaaaaaaaaaaaaaa.
....aaaaaaaaaaaaa...
.......bbbbbbb......
.......bbbbbbb......
......bbbbbbbbb.....
....ddddddddddddd...
....ddddddddddddd...
...lllllllllllllll..
...lllkllllllkllll..
...llklllkllllklll..
...lllllllkllllkll..`,
  ],
  throne: [{ g: c.gold[3], r: c.red[2], d: c.red[2], y: c.blue[3] }, throne],
  throne2: [{ g: c.stone[3], r: c.blue[2], d: c.blue[2], y: c.red[3] }, throne],
  throne3: [{ g: c.earth[1], r: c.purple[2], d: c.purple[2], y: c.lime[3] }, throne],
  gravestone: [
    { b: c.stone[2], k: c.stone[0], m: c.forest[3], l: c.earth[2], s: c.stone[3] },
    twice(`
....bbbb
...bbbbb
..bbbbbb
..bbbbbk
..bbbbbk
..bbbkkk
..bbbbbk
..bbbbbk
..bbbbbk
..bbbbbb
..bbbbbb
..bbbbbb
..bbbbbb
.mbbbbbb
mmmbmbbb
lllmllll
.lllllll`),
  ],
  chest: [{ ...wood, g: c.gold[3], y: c.gold[4] }, chest],
  chest_0: [{ d: c.earth[3], b: c.earth[3], k: c.earth[0], g: c.earth[1], y: c.stone[2] }, chest],
  chest_2: [{ d: c.blue[1], b: c.blue[1], k: ink, g: c.stone[3], y: c.stone[4] }, chest],
  chest_3: [{ d: c.purple[2], b: c.purple[2], k: ink, g: c.gold[3], y: c.teal[3] }, chest],
  chest_4: [{ d: c.red[1], b: c.red[1], k: ink, g: c.stone[0], y: c.sand[4] }, chest],
});

/**
 * The keys are both the names to be drawn and the way to look up the colours, so a new kind of
 * tree needs only a new entry. Each list has five colours; `tree_1` uses one of them twice to
 * reach that number.
 */
const crowns: Record<string, number[]> = {
  tree: [c.forest[0], c.forest[1], c.forest[2], c.forest[3], c.forest[4]],
  tree_1: [c.lime[0], c.lime[1], c.lime[1], c.lime[2], c.lime[3]],
  tree_2: [c.red[0], c.gold[0], c.gold[1], c.gold[2], c.gold[3]],
};
const trunk: Tones = { t: c.earth[2], k: ink, y: c.gold[4] };
/** A tree trunk with eyes in a dark hollow. */
const hollow = `
......tttttttt......
......tttkkttt......
......ttkkkktt......
......tkkkkkkt......
......tkykkykt......
......tkykkykt......
.....ttkkkkkktt.....
.....tttkkkktttt....
....tttttttttttttt..
...ttt..tttt...ttt..`;
draw(Object.keys(crowns), ({ name }) => {
  // Taken as a centre and a radius, the groups of three just fill the 22 by 14 area: 17.5 + 4.5 is
  // 22, and 9 + 5 is 14. A larger circle or one further out would pass the edge.
  const crown = foliage(
    22,
    14,
    [
      [4.5, 9, 4.5],
      [17.5, 9, 4.5],
      [11, 9, 5],
      [6.5, 5.5, 4.9],
      [15.5, 5.5, 4.9],
      [11, 5, 5],
    ],
    crowns[name],
  );
  const stem = outline(new Raster(24).draw(body(hollow, trunk), 2, 13));
  // The crown fills rows 1 to 14 and the trunk starts at row 13, so the crown has to come second
  // to hide the top two rows of the trunk.
  return outline(stem.draw(outline(new Raster(24).draw(crown, 1, 1))));
});

/** An organ. Its pipes get longer towards the middle, and the keyboard is below. */
draw("organ", () => {
  const organ = new Raster(22, 21);
  // Each pipe is two columns wide with a gap of one, so the seven start at x 1, 4 and so on up to
  // 19. They all end at row 15, and the middle one, 15 high, reaches row 0.
  [9, 11, 13, 15, 13, 11, 9].forEach((height, n) => {
    const x = 1 + n * 3;
    organ.rect(x, 15 - height, 2, height, c.gold[3]).rect(x + 1, 15 - height, 1, height, c.gold[2]);
    organ.set(x, 15 - height, c.gold[4]).rect(x, 11, 2, 1, ink);
    // The first pipe has no strip on its left, since only the gaps between pipes are filled.
    if (n) organ.rect(x - 1, 6, 1, 9, c.earth[0]);
  });
  // The case starts at row 13 and so covers the lowest two rows of the pipes; drawn earlier, it
  // would have the pipes standing in front of it.
  organ.rect(0, 13, 22, 8, c.earth[1]).rect(0, 13, 22, 1, c.earth[2]).rect(0, 20, 22, 1, c.earth[0]);
  organ.rect(3, 15, 16, 2, c.stone[4]).rect(3, 17, 16, 1, c.stone[2]);
  for (const x of [4, 6, 9, 11, 13, 16]) organ.set(x, 15, ink);
  return placed(organ.rect(0, 14, 1, 6, lit(c.earth[1], 1)));
});

const bull: Tones = {
  h: c.earth[1],
  b: c.earth[1],
  n: c.earth[4],
  j: c.earth[2],
  a: c.sand[4],
  l: c.earth[2],
  r: c.gold[4],
  g: c.gold[3],
  d: c.red[1],
  f: c.earth[0],
  m: c.stone[3],
};
/** A minotaur, half man and half bull, with an axe. */
draw("minotaur", () => {
  const man = body(
    twice(`
a.........
aa........
aa...hhhhh
aaaahhhhhh
.aaahhhhhh
.jjhhhhhhh
..jhhrrhhh
....hrehhh
....hhnnnn
.bbbbnnenn
bbbbbnngnn
bbbbbbnngg
bbbbbbblll
bbb.bbllll
bbb.bbllll
bbb.bbbbll
lll.gggggg
lll.dddddd
....dddddd
....bbbb.d
....bbbb..
....ffff..`),
    bull,
  );
  // In `bull`, `f` is the colour of the hooves, but here it is the handle, so it is replaced for
  // the axe alone.
  const axe = body(
    `
.m..m.
mmffmm
mmffmm
mmffmm
.mffm.
..ff..
..ff..
..ff..
..ff..
..ff..
..ff..
..ff..
..ff..`,
    { ...bull, f: c.earth[3] },
  );
  const whole = outline(new Raster(24).draw(man, 1, 1));
  // The axe comes last, with its own outline, so that the handle in columns 19 and 20 passes in
  // front of the hand on the right.
  return whole.draw(outline(new Raster(24).draw(axe, 17, 9)));
});
