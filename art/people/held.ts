/*
 * Supplies the things that characters carry, as upright text pictures with their colours.
 * `Figure.arm` takes one as `weapon` for the right hand or `other` for the left, and `written`
 * picks the frame and colours the letters. The picture is then turned about its middle column,
 * `grip` lines above the lowest, by the angle that `gripOf` finds for `hold`; without `hold` that
 * is "swing", and without `grip` the lowest line is held. The hand is drawn last and covers the
 * place it holds. `e` and `w` have default colours here, but `s` and `p` don't, so they need an
 * entry in `tones`.
 */
import { type Colour, c, lit } from "../kit/palette";
import type { Held } from "./person";

/**
 * The metal, guard and handle colours of several weapons. Some use this very object, so a change
 * here recolours them all, while `katana` and `spear` spread it into a copy to replace `h`.
 * Shadows such as `M` aren't listed because `written` derives them from the small letters. It must
 * stand above the weapons, which read it while the module loads.
 */
const steel = { m: c.stone[3], l: c.stone[4], g: c.gold[3], h: c.earth[2] };

export const shortSword: Held = {
  tones: steel,
  shape: `
.l.
.l.
.m.
.m.
.m.
.m.
ggg
.h.`,
};

/**
 * Shares the colours of the short sword, but "thrust" makes `gripOf` look up other hand positions
 * and angles.
 */
export const dagger: Held = {
  tones: steel,
  hold: "thrust",
  shape: `
.l.
.l.
.m.
.m.
ggg
.h.`,
};

export const katana: Held = {
  tones: { ...steel, h: c.red[1] },
  grip: 1,
  shape: `
..l
..l
.lm
.lm
.m.
.m.
.m.
.m.
ggg
.h.
.h.`,
};

/** A pirate's sword with a broad, bent blade. */
export const cutlass: Held = {
  tones: steel,
  shape: `
..l.
.llm
.llm
.llm
.lm.
.lm.
.gg.
.ggh`,
};

export const axe: Held = {
  hold: "heavy",
  tones: steel,
  grip: 2,
  shape: `
..h..
lmhml
lmhml
llhll
.lhl.
..h..
..h..
..h..
..h..`,
};

/**
 * The width is even, so the middle column is 6 >> 1 = 3, the right one of the two handle columns.
 * An extra column on one side would move the grip off the handle.
 */
export const hammer: Held = {
  hold: "heavy",
  tones: steel,
  grip: 1,
  shape: `
.lmmm.
llmmmM
llmmmM
.mmmM.
..hh..
..hh..
..hh..
..hh..`,
};

export const pickaxe: Held = {
  hold: "heavy",
  tones: steel,
  grip: 2,
  shape: `
...hh...
.llmmmm.
llmhhmMM
l..hh..M
...hh...
...hh...
...hh...
...hh...
...hh...`,
};

export const bone: Held = {
  hold: "heavy",
  tones: { b: c.sand[4] },
  grip: 1,
  shape: `
.bb.bb.
.bbbbB.
..bbB..
...bB..
...bB..
...bB..
...bB..
..bbBb.`,
};

/** A stick with a knob. */
export const club: Held = {
  hold: "heavy",
  tones: { t: c.earth[2], l: c.earth[3] },
  shape: `
.ltt.
lttTt
lttTt
.ttT.
..tT.
..tT.
..tT.
..t..`,
};

export const staff = (stone: Colour): Held => ({
  tones: { h: c.earth[2], g: c.gold[3], o: stone, l: lit(stone, 2) },
  hold: "staff",
  grip: 6,
  shape: `
..oo..
.olooO
.ooooO
.goOg.
..gg..
..hH..
..hH..
..hH..
..hH..
..hH..
..hH..
..hH..
..hH..
..hH..
..hH..`,
});

/** A long staff that still has leaves. */
export const branch: Held = {
  tones: { h: c.earth[2], f: c.lime[2], k: c.lime[3] },
  hold: "staff",
  grip: 6,
  shape: `
.kf....
kff.kf.
.fhhff.
h...h..
hh..h..
.hhhh..
...h...
...hf..
...hff.
...h...
...h...
...h...
...h...
...h...
...h...
...h...`,
};

/**
 * The shaft is in column 3 of 7, the one that the hand holds, and the blank columns on both sides
 * keep it there. The free end of the hook hangs on the left; for a character facing west, the
 * turned picture is flipped and it hangs on the right.
 */
export const crook: Held = {
  tones: { h: c.earth[3] },
  hold: "staff",
  grip: 6,
  shape: `
..hhh..
.hh.hh.
.h...h.
.h..hH.
...hH..
...h...
...h...
...h...
...h...
...h...
...h...
...h...
...h...
...h...
...h...`,
};

export const broom: Held = {
  tones: { h: c.earth[2], b: c.gold[2], r: c.red[2], l: c.gold[3] },
  hold: "staff",
  grip: 6,
  shape: `
l.b.B
lbbbB
lbbbB
lbbbB
.bbB.
.rrr.
..h..
..h..
..h..
..h..
..h..
..h..
..h..
..h..
..h..`,
};

export const lance: Held = {
  tones: { m: c.stone[4], r: c.red[2], h: c.sand[3], g: c.gold[3] },
  hold: "thrust",
  grip: 3,
  shape: `
..m..
..m..
..h..
..h..
..r..
..r..
..h..
..h..
.hhh.
.ggg.
GGGGG
..h..
..h..
..h..`,
};

export const spear: Held = {
  tones: { ...steel, h: c.earth[3] },
  hold: "thrust",
  grip: 4,
  shape: `
..l..
.llm.
.llm.
..m..
..g..
..h..
..h..
..h..
..h..
..h..
..h..
..h..
..h..`,
};

export const trident: Held = {
  tones: { g: c.gold[3], l: c.gold[4] },
  hold: "thrust",
  grip: 5,
  shape: `
l.l.l
g.g.g
g.g.g
GgggG
..g..
..g..
..g..
..g..
..g..
..g..
..g..
..g..
..g..`,
};

/** A bow: at rest, with an arrow on its string, and after the shot. */
export const bow: Held = {
  tones: { h: c.earth[3], s: c.stone[4], a: c.sand[3], m: c.stone[4] },
  hold: "offer",
  grip: 5,
  shape: [
    `
..hh...
.s.hh..
.s..hh.
.s...h.
.s...hh
.s...hh
.s...h.
.s..hh.
.s.hh..
..hh...`,
    `
...hh...
..s.hh..
.s...hh.
s.....hm
aaaaaaam
s.....hm
.s...hh.
..s.hh..
...hh...
........`,
    `
..hh...
.s.hh..
.s..hh.
.s...h.
.s...hh
.s...hh
.s...h.
.s..hh.
.s.hh..
..hh...`,
  ],
};

/** A fire that floats above the hand. */
export const flame: Held = {
  tones: { r: c.red[2], o: c.gold[2], y: c.gold[4] },
  hold: "offer",
  grip: -2,
  shape: [
    `
...r..
..rr..
.rroR.
.royor
rroyor
.royr.
..rr..`,
    `
.r....
.rr...
.rror.
rroyor
royyor
rroyor
.rrrr.`,
    `
....r.
r..rr.
rrror.
royoor
rooyor
.royor
..rrr.`,
  ],
};

/** A rod with a star that leaves sparks. */
export const wand: Held = {
  tones: { y: c.gold[4], g: c.gold[3], h: c.earth[3] },
  shape: [
    `
..y..
.yyy.
ygggy
.y.y.
..h..
..h..
..h..`,
    `
y.y.y
.yyy.
ygggy
.yyy.
y.h.y
..h..
..h..`,
  ],
};

export const lute: Held = {
  hold: "heavy",
  tones: { h: c.earth[2], t: c.gold[2], l: c.gold[3], k: c.earth[0] },
  grip: 6,
  shape: `
.hh..
.hhh.
..h..
..h..
..h..
..h..
.ltt.
lttTT
ltkkT
ltkkT
lttTT
.tTT.`,
};

export const book: Held = {
  tones: { r: c.red[2], g: c.gold[3] },
  hold: "offer",
  grip: 1,
  shape: `
rrrrrr
rggggw
rrggrw
rrrrrw
rrrrrw
RRRRRR`,
};

export const fish: Held = {
  tones: { b: c.blue[3], l: c.blue[4] },
  grip: 1,
  shape: `
..lb..
.lbbb.
.leebB
.lbbbB
.lbbbB
.lbbB.
..bB..
.bbbb.
.b..b.`,
};

export const shield = (t: Colour, g: Colour): Held => ({
  tones: { t, g, l: lit(t, 1) },
  hold: "offer",
  grip: 2,
  shape: `
ggggggg
gltgttg
gltgttG
ggggggG
gltgttG
.gtgtG.
..ggG..`,
});

export const key: Held = {
  tones: { g: c.gold[3], l: c.gold[4] },
  hold: "staff",
  grip: 7,
  shape: `
.lgg.
lg.gG
g...G
gg.gG
.ggG.
..g..
..g..
..g..
..g..
..g..
..g..
..g..
..gg.
..g..
..ggg
..g..
..gg.`,
};

/**
 * Uses "staff" and not "thrust", so it takes its positions from the same entry as the staffs, not
 * from that of the trident.
 */
export const pitchfork: Held = {
  tones: { m: c.stone[3], h: c.earth[3] },
  hold: "staff",
  grip: 6,
  shape: `
m.m.m
m.m.m
m.m.m
mmmmm
..h..
..h..
..h..
..h..
..h..
..h..
..h..
..h..
..h..
..h..
..h..`,
};

/**
 * Swung by the lowest line of its handle, because both `hold` and `grip` are left out.
 */
export const ladle: Held = {
  tones: { m: c.stone[3], l: c.stone[4] },
  shape: `
.lmm.
lmmmm
.mmm.
..m..
..m..
..m..
..m..
..m..`,
};

/**
 * A grip of 1 leaves one line of the rod visible below the held line, 9 - 1 - 1 = 7.
 */
export const sceptre: Held = {
  tones: { g: c.gold[3], r: c.red[2], l: c.gold[4] },
  grip: 1,
  shape: `
..l..
.lrg.
.rrr.
.grg.
..g..
..g..
..g..
..g..
..g..`,
};

export const carrot: Held = {
  tones: { o: c.gold[2], f: c.lime[2] },
  grip: 1,
  shape: `
..o..
..oO.
..oO.
.ooO.
.ooO.
.ooO.
.fff.
f.f.f`,
};

/**
 * The middle column is 4 >> 1 = 2, but the shaft is in column 3. A hand is drawn to the right from
 * its own point, so one of the usual two pixels covers both columns while the cane is upright.
 */
export const cane: Held = {
  tones: { h: c.earth[1], g: c.gold[3] },
  grip: 6,
  hold: "staff",
  shape: `
.gg.
g..g
...h
...h
...h
...h
...h
...h
...h
...h`,
};

/** A small vase with a twig of willow. */
export const vase: Held = {
  tones: { w: c.stone[4], f: c.lime[2], b: c.teal[3] },
  hold: "offer",
  shape: `
.f...
ff.f.
.fff.
..f..
..b..
.wbb.
.wwb.
.wwb.
..b..`,
};

/**
 * With no `grip`, the hand is at the lowest line, in the gap between the two bottom teeth, and the
 * rest of the wheel stands above it.
 */
export const cog: Held = {
  tones: { m: c.stone[2], l: c.stone[3], k: c.stone[0] },
  hold: "offer",
  shape: `
..l.m..
.lllmm.
lllkmmm
.lkkkm.
lllkmmm
.lmmmm.
..m.m..`,
};

/** A mug of foaming beer. */
export const mug: Held = {
  tones: { w: c.stone[4], g: c.gold[2], h: c.earth[2] },
  hold: "offer",
  shape: `
.www..
wwwww.
ggghh.
ggghhh
ggghhh
HHHH..`,
};
