/*
 * Supplies head pictures that a `Look` can use as its `face` or list in its `parts`. The functions
 * build a `Part` from the given colours, often with tones from `lit`, while the constants have
 * fixed pictures. `Figure.wear` picks the picture for the view, `written` turns its letters into
 * pixels, and the result is centred on the head. A tone for `s` replaces the character's skin on
 * the head but not on the hands, and `dark`, which sets no tones, takes the skin colour. Lines
 * added at the top of a picture need an equal rise in `above`, or the rest slides down.
 */
import { type Colour, c, lit } from "../kit/palette";
import type { Part } from "./person";

// Heads that aren't human, and things that grow on a head.

/** A head with heavy eyebrows, small ears and two teeth that point up. */
export const orc = (s: Colour): Part => ({
  on: "head",
  tones: { s, l: lit(s, 1), d: lit(s, -1), k: lit(s, -2) },
  south: `
....lsssssss....
...llssssssss...
..llsssssssssd..
s.lddddssddddd.s
sslssessssessdss
.dlssessssessdd.
..lsssdssdsssd..
..swsssssssswd..
..swkkkkkkkkwd..
...ddssssssdd...`,
  north: `
....lsssssss....
...llssssssss...
..llsssssssssd..
s.llsssssssssd.s
ssslssssssssssdd
.dssssssssssddd.
..ssssssssssdd..
..ssssssssssdd..
...ssssssssdd...`,
  east: `
....lsssssss....
...llssssssss...
..llsssssssss...
..lsssssssdddd..
..ssdssssssses..
...sddssssssesss
...ssdssssssssdd
..sssssssssswss.
...ssssssskkwkd.
....ssssssssdd..`,
});

/** A furry head with pointed ears and a muzzle. */
export const wolf = (f: Colour): Part => ({
  on: "head",
  above: 3,
  tones: { f, l: lit(f, 1), k: lit(f, 2), y: c.gold[3], i: c.pink[2] },
  south: `
..f........f..
.lff......ffF.
.liff....ffiF.
.lifffllfffiF.
.lfffllllffff.
.lffflllffffF.
lffffFllFffffF
lffyyfllfyyffF
.ffeyfllfyefF.
fffffkkkkfffFF
.ffkkkeekkkFF.
..fkkkkkkkkF..
...kkwkkwkk...`,
  north: `
..f........f..
.lff......ffF.
.lfff....fffF.
.lffffllffffF.
.lfffllllffff.
.lfffllfffffF.
lfffffffffffFF
lffffffffffffF
.ffffFffFfffF.
ffffffffffffFF
.ffffFffFfffF.
..ffffffffFF..`,
  east: `
.....f..........
....lff.........
....lfiff.......
...lffifflf.....
..lfffffllff....
..lfffffffffF...
.lffffffffyef...
.lfffffffffffkk.
ffffffffffkkkkee
.ffffffffkkkkkke
ffffffffkkkwkwk.
..ffffffkkkkkk..
...ffffff.......`,
});

/** An eagle's head with a golden crest. */
export const eagle = (f: Colour, y: Colour): Part => ({
  on: "head",
  above: 2,
  tones: { f, y, l: lit(f, 1), d: c.gold[2], k: c.stone[2], g: c.gold[3] },
  south: `
..g.gggggg.g..
..gggffffggg..
...ffffffff...
..ffffffffff..
.ffffffffffff.
.fffffffffffF.
.fkkkffffkkkF.
.ffeekyykeefF.
.fffeyyyyefFF.
.ffffyyyyffFF.
..fffdyydfFF..
...FFFddFFF...`,
  north: `
..g.gggggg.g..
..gggffffggg..
...fffggfff...
..ffffggffff..
.fffffggfffff.
.fffffffffffF.
.ffFfffFfffFF.
.fffffffffffF.
.fffFffffFffF.
.fffffffffFFF.
..FffFffFfFF..
...FF.FF.FF...`,
  east: `
..gggg.g......
ggggffffff....
.ggfffffffff..
ggfffffffffff.
.gffffffffffff
ffffffffffffff
.ffffffkkkkyyy
ffffffffeekyyyy
.ffffffffefyyyy
fffffffffffydyy
.ffffffffff..dy
..FFfFfFFF...d.`,
});

/** A head with a very wide jaw and a thick nose. */
export const troll = (s: Colour): Part => ({
  on: "head",
  above: 0,
  tones: { s, l: lit(s, 1), d: lit(s, -1), y: c.gold[4], n: lit(s, 1), r: c.red[1] },
  south: `
..lsssssss..
.lssssssssd.
lddddssddddd
lsyeddddeysd
lsssdnndsssd
lsssnlnnsssd
lssnlnnnnssd
swrnnnnnNrwd
swsrNNNNrswd
.ssssssssdd.`,
  north: `
...llssss...
..llssssss..
.llsssssssd.
llssssssssdd
lsssssssssdd
lsssssssssdd
lsssssssssdd
lsssssssssdd
ssssssssssdd
.sssssssddd.`,
  east: `
...llssss...
..lsssssss..
.lsssssdddd.
lssssssseyd.
lsssssssssnnn
lssssssssnlnnn
lssssssssdnnD
lssssssrrrrw.
lssssssssssws
.ssssssssssd.`,
});

/**
 * A bare skull in fixed bone colours, so it ignores the character's skin, which still colours the
 * hands. The sockets and the gaps between the teeth are `e`, which `written` supplies as ink
 * without an entry in `tones`, and `B` is derived there from `b`. All views have nine lines, the
 * same as `headHeight`, so `above` can stay out: the first line lies nine pixels above the top of
 * the body and the last one just above it. A tenth line would cover the top line of the body. In a
 * picture 24 pixels wide, the 12 columns start at x = 12 - 6 = 6.
 */
export const skull: Part = {
  on: "head",
  tones: { b: c.sand[4], d: c.sand[2] },
  south: `
..bbbbbbbb..
.bbbbbbbbbB.
bbbbbbbbbbbB
bbbbbbbbbbbB
bbeeebbeeebB
bbeeebbeeebB
.bbbbeebbbB.
..beebeebB..
..bebebebB..`,
  north: `
..bbbbbbbb..
.bbbbbbbbbB.
bbbbbbbbbbbB
bbbbbbbbbbbB
bbbbbbbbbbbB
bbbbbbbbbbbB
.bbbbbbbbBB.
..bbbbbbBB..
...BBBBBB...`,
  east: `
..bbbbbbb...
.bbbbbbbbb..
bbbbbbbbbbb.
bbbbbbbbbbb.
bbbbbbbeeeb.
bbbbbbbeeebb
.bbbbbbbbeb.
...bbbebebb.
.....bebeb..`,
};

/** A pumpkin lantern with a grin. */
export const pumpkin: Part = {
  on: "head",
  above: 3,
  tones: { o: c.gold[2], l: c.gold[3], y: c.gold[4], f: c.lime[1] },
  south: `
.......ff.....
......ff......
...ooofoooo...
..ooloooOooo..
.oolooooOooOo.
oolooOoooOooOO
ooleeOooOeeooO
oleeyoOoOyeeoO
oolooOeeOoOooO
ooeoeoyyoeoeoO
.ooeeyyyyeeoO.
..oooeeeeooO..`,
  north: `
......ff......
......ff......
...oooffooo...
..ooloooOooo..
.oolooooOooOo.
oolooOoooOooOO
oolooOoooOoooO
oolooOoooOoooO
oolooOoooOoooO
oolooOoooOoooO
.ooloOooOooOO.
..oooooOooOO..`,
  east: `
.....ff.......
......ff......
...oooofooo...
..ooloooOooo..
.oolooOooOoOo.
oolooOooOooOoO
ooloooOooOoeeO
oolooOooOoeeyO
oolooOooOoooeO
oolooOooOeoeoO
.oolooOooOyyy.
..oooooOoeee..`,
};

/** A plague doctor's mask, with a long beak and round glasses. */
export const plagueMask: Part = {
  on: "head",
  tones: { b: c.sand[3], l: c.sand[4], r: c.red[2], k: c.earth[1], t: c.stone[0] },
  south: `
..tttttttt..
.tttttttttt.
tttttttttttt
ttbbbbbbbbtt
tkkkbbbbkkkt
tkrkblbbkrkt
tkkkblbBkkkt
ttbbblbBbbtt
.ttbblbBbtt.
.....lB.....
.....BB.....`,
  north: `
..tttttttt..
.tttttttttt.
tttttttttttt
tttttttttttt
tttttttttttt
tttttttttttt
tttttttttttt
.tttttttttt.
..tttttttt..`,
  east: `
..tttttttt......
.tttttttttt.....
ttttttttttt.....
ttttttbbbbb.....
tttttbkkkbbb....
tttttbkrkllbbb..
tttttbkkkbbbbbb.
.tttttbbbb..BBbB
..ttttttt......B`,
};

/** A large, smooth head with large, dark eyes. */
export const stranger = (s: Colour): Part => ({
  on: "head",
  above: 2,
  tones: { s, l: lit(s, 1) },
  south: `
...ssssssss...
..sllsssssss..
.sllssssssssS.
.slsssssssssS.
sssssssssssssS
sseesssssseesS
sseeesssseeesS
.sseeesseeesS.
..sseesseesS..
...ssssssSS...
....ssssSS....`,
  north: `
...ssssssss...
..sllsssssss..
.sllssssssssS.
.slsssssssssS.
sssssssssssssS
sssssssssssssS
sssssssssssssS
.sssssssssssS.
..sssssssssS..
...ssssssSS...
....ssssSS....`,
  east: `
...ssssssss...
..ssssllssss..
.ssssssllsssS.
.sssssssssssS.
ssssssssssssss
sssssssssseess
ssssssssseeess
.sssssssseees.
..sssssssees..
....ssssssS...
.....ssssS....`,
});

/** A closed helmet. Only a glow is visible inside. */
export const greatHelm = (m: Colour, glow: Colour): Part => ({
  on: "head",
  above: 2,
  tones: { m, l: lit(m, 1), y: glow, g: c.gold[3] },
  south: `
....mmggmM....
..mmllggmmMM..
.mmllmggmmmMM.
.mmlmmggmmmMM.
.mmlmmggmmmMM.
.meeeeggeeeeM.
.meyyeggeyyeM.
.mmeeeggeeeMM.
.mmlmmggmmmMM.
.mmmemggmemMM.
..mmmeggemMM..
...MMMggMMM...`,
  north: `
....mmggmM....
..mmllggmmMM..
.mmllmggmmmMM.
.mmlmmggmmmMM.
.mmlmmggmmmMM.
.mmlmmggmmmMM.
.mmlmmggmmmMM.
.mmlmmggmmmMM.
.mmlmmggmmmMM.
.mmmmmggmmmMM.
..mmmmggmmMM..
...MMMggMMM...`,
  east: `
....mmmmmM....
..mmllmmmgMM..
.mmllmmmmmggM.
.mmlmmmmmmmgM.
.mmlmmmmmmmgg.
.mmlmmmeeeeeg.
.mmlmmmmeyyeg.
.mmlmmmmmeeeg.
.mmlmmmmmmmgg.
.mmmmmmmememgg
..mmmmmmmemgM.
...MMMMMMMMM..`,
});

/** The dark inside of a hood, without a face. */
export const dark: Part = {
  on: "head",
  south: `
..ssssssss..
.ssssssssss.
ssssssssssss
ssssssssssss
ssssssssssss
ssssssssssss
ssssssssssss
.ssssssssss.
..ssssssss..`,
};

/** A question mark in place of the face, for a random hero. */
export const question: Part = {
  on: "head",
  above: -3,
  tones: { y: c.gold[3], l: c.gold[4] },
  south: `
..llyyyy..
.llyyyyyy.
.lyy..yyy.
......yyy.
.....yyy..
....yyy...
....yyy...
..........
....yyy...
....yyy...`,
};

/** The hood of a cobra, spread around the head. */
export const cobraHood = (t: Colour, y: Colour): Part => ({
  on: "head",
  above: 2,
  behind: true,
  tones: { t, y, l: lit(t, 1) },
  south: `
.....tttttttt.....
...lltttttttttT...
..lltttttttttttT..
.lltttttttttttttT.
.lttttttttttttttT.
lltttttttttttttttT
lyttttttttttttttyT
lyyttttttttttttyyT
lyyyttttttttttyyyT
llyyttttttttttyyTT
.lyttttttttttttyT.
.lltttttttttttttT.
..llttttttttttTT..
...lltttttttTTT...`,
  north: `
.....tttttttt.....
...lltTttTttTtT...
..lltttttttttttT..
.lltTttTttTttTttT.
.lttttttttttttttT.
lttyyTttTttTtyytTT
ltttyyyttttyyytttT
lttTtyyyttyyytTttT
ltttttyyyyyyttttTT
lltTttTyyyyTttTtTT
.lttttttyyttttttT.
.lltTttTttTttTttT.
..llttttttttttTT..
...lltttttttTTT...`,
  east: `
.....ttttt........
....lltttttt......
...llttttttttt....
..llttttttttttt...
..lttttttttt......
.lltttttttt.......
.lttttttttt.......
.ltttttttt........
.lttttttttt.......
.lltttttttt.......
..ltttttttt.......
..llttttttT.......
...lltttTT........
....TTTT..........`,
});

/** Moss that grows on a troll's head. */
export const moss = (f: Colour): Part => ({
  on: "head",
  above: 1,
  tones: { f, l: lit(f, 1) },
  south: `
.f..f..f.ff.
..fffl.fff..
.fflffflfff.
ff.ffF.ff.ff`,
  north: `
....f..f....
.f.ffl.ff.f.
..flfffflf..
.fflfFfflff.
.fflffFffFf.
.flffFffflf.
..ff.ff.ff..
...f..f.....`,
  east: `
...f..f.....
f.ffl.fff...
.flfffflff..
fflfFfflff..
ffFffF.fFf..
.fff.f......
..f.........`,
});

/** The head of an angry god, with a third eye and fangs. */
export const wrath = (s: Colour): Part => ({
  on: "head",
  tones: { s, l: lit(s, 1), d: lit(s, -1), k: lit(s, -2), y: c.gold[4], g: c.gold[3] },
  south: `
..llssssss..
.llssyysssd.
llssyeeyssdd
lddssyyssddd
lsdddssdddsd
lsyeyssyeysd
lssyyssyyssd
.skkkkkkkkd.
..wkkkkkkw..`,
  north: `
..ssssssss..
.ssssssssss.
ssssssssssss
ssssssssssss
ssssssssssss
ssssssssssss
ssssssssssss
.ssssssssss.
..ssssssss..`,
  east: `
..lsssssss..
.lssssssssy.
lsssssssssye
lsssssssddd.
lssssssssdy.
lssssssssyes
lsssssssssyd
.ssssssskkk.
..sssssskwk.`,
});
