import { outline } from "../kit/finish";
import { type Colour, c, ink, white } from "../kit/palette";
import { pen } from "../kit/pen";
import { pixels, Raster } from "../kit/raster";
import { draw } from "../kit/recipe";

/** The shades of each metal, from dark to light. */
const metals: Record<string, Colour[]> = {
  bronze: [c.earth[1], c.skin[0], c.skin[1], c.earth[4], c.skin[4]],
  silver: [c.stone[0], c.stone[1], c.stone[2], c.stone[3], c.stone[4]],
  gold: [c.gold[0], c.gold[1], c.gold[2], c.gold[3], c.gold[4]],
  diamond: [c.blue[1], c.teal[2], c.teal[3], c.blue[4], c.teal[4]],
};

/** Draws a round medal. `glint` is the position of a ray of light that crosses it, from 0 to 1. */
function medal(side: number, metal: string, glint?: number): Raster {
  const shades = metals[metal];
  const middle = side / 2;
  return new Raster(side).paint((x, y) => {
    const [dx, dy] = [x + 0.5 - middle, y + 0.5 - middle];
    const away = Math.hypot(dx, dy);
    if (away > middle) return 0;
    if (away > middle - 1.2) return ink;
    const across = dx + dy;
    const shine = glint !== undefined && Math.abs(across - glint * side * 1.5 + side * 0.75) < side / 9;
    const band = across < -side * 0.3 ? 1 : across < side * 0.25 ? 0 : -1;
    let shade = 2 + (away < middle - 4 ? 0 : away < middle - 3 ? -1 : 1);
    // The inner edge is bright at the lower right, because the middle of the medal is lower than its rim.
    if (away >= middle - 4 && away < middle - 3) shade += across > 0 ? 1 : -1;
    else shade += band;
    if (shine) return away < middle - 4 ? shades[4] : white;
    return shades[Math.max(0, Math.min(4, shade))];
  });
}

draw("medal_small", ({ state, width }) => {
  const [metal, pose, step] = state.split("_");
  return medal(width, metal, pose === "sheen" ? (Number(step) - 0.5) / 12 : undefined);
});
draw("medal_big", ({ state, width }) => medal(width, state.split("_")[0]));
draw("medal_tiny", ({ state, width }) => medal(width, state));

draw("portrait_frame", ({ state, width }) => {
  const shades = metals[state];
  const last = width - 1;
  return new Raster(width).paint((x, y) => {
    const deep = Math.min(x, y, last - x, last - y);
    const corner = Math.min(x, last - x) + Math.min(y, last - y);
    if (deep === 0) return x + y < last ? shades[4] : shades[2];
    return corner === 2 ? shades[3] : 0;
  });
});

/** The picture of each difficulty, from a leaf to a skull with a crown. */
const difficulties: Record<string, string> = {
  easy: `
......ooo.
....oonnm.
..oonnonm.
.onnnonnm.
.onnonnm..
onnonnmm..
onnnnmm...
.bmmmm....
bb........`,
  normal: `
xyyyjiwwww
xyyxjiwwwv
xyxxjiwwwv
jjjjjiihhh
xxxxjiwwwv
xxxxjiwwwv
.xxxjiwwv.
..xxjiwv..
....hg....`,
  hard: `
....s.....
....ss..s.
..s.sss.s.
.ssssissss
.ssisiisss
ssiijiiiss
ssijjjjiss
.siijjjis.
..ssiiis..`,
  expert: `
..444443..
.44444433.
4444444433
4@@444@@43
4@@@4@@@43
4444@44433
.44@4@433.
..444433..
..4.4.3...`,
  impossible: `
.j..ji..i.
.jjijiiih.
.jiijihhh.
.CCCCCCBB.
CCCCCCCCBB
C@@CCC@@CB
C@s@C@s@CB
CCCC@CCCBB
.CC@C@CBB.
..C.C.B...`,
};
draw("difficulty_portrait", ({ state, width }) =>
  outline(new Raster(width).draw(pixels(difficulties[state], pen), 1, 1)),
);
