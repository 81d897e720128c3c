/*
 * Registers recipes for wooden walls, doors, stairs, fireplaces, furniture and posters. Most wall
 * and door pictures start from a new floor or from `timber`, and put further shapes on top, so the
 * order of the calls decides what stays visible. `timber` and the wall above a side door both take
 * their front from `plaster` and use the same row for the top of the wall, which makes
 * neighbouring tiles line up.
 */
import { outline } from "../kit/finish";
import { randomAt } from "../kit/noise";
import { between, type Colour, c, ink, lit, white } from "../kit/palette";
import { pixels, Raster } from "../kit/raster";
import { draw } from "../kit/recipe";
import { signpost } from "./buildings";
import type { Side } from "./edges";
import { burning, flame } from "./fire";
import { bed, boards, shelf, wall } from "./interiors";
import { stairsDown, stairsUp } from "./stairs";

const room = () => new Raster(32).paint(boards);

/** The row of a wall tile where the top of the wall ends. */
const eaves = 11;
/** The row of a wall tile where the plastered front ends. */
const foot = 29;

function plaster(x: number, y: number): Colour {
  // Works from the bottom up: rows 30 and 31 are the ground, 26 to 29 the skirting board with a
  // lighter first row, and 11 and 12 the shade under the top of the wall. Callers pass no row
  // above `eaves`.
  if (y > foot) return between(c.earth[2], c.earth[3]);
  if (y > foot - 4) return y === foot - 3 ? c.earth[2] : c.earth[1];
  if (y < eaves + 2) return y === eaves ? c.sand[1] : c.sand[2];
  return x % 32 === 0 ? c.sand[2] : c.sand[3];
}

/**
 * Draws a piece of a wooden wall. `arms` are the sides on which the wall continues. The piece fills its whole tile,
 * because it doesn't know on which side the room is. Between an arm to the south and one to the east there can be a
 * room or more wall; the end of a board looks right in both cases.
 */
function timber(arms: string): Raster {
  const has = (side: Side) => arms.includes(side);
  // A wall that continues to the south shows only its top, so the plaster never starts. Otherwise
  // the top fills rows 0 to 10.
  const low = has("S") ? 32 : eaves;
  const boards = between(c.earth[1], c.earth[2]);
  return new Raster(32).paint((x, y) => {
    if (y >= low) return plaster(x, y);
    // These are distances to the open edges. On a side with an arm, 9 stands for "no edge here":
    // it is neither 0 nor 1, so no border is drawn and the boards run on into the next tile.
    const right = has("E") ? 9 : 31 - x;
    const left = has("W") ? 9 : x;
    const top = has("N") ? 9 : y;
    // The dark edges are tested before the light ones and win in shared corners. In a pillar, the
    // pixel at the top right is dark.
    if (!right || (!has("S") && y === low - 1)) return c.earth[0];
    if (!left || !top) return c.earth[3];
    if (Math.min(left, right, top) === 1) return c.earth[2];
    // Boards are eight rows high, and every second one is shifted by half a tile: rows 0 to 7 end
    // at x 12, rows 8 to 15 at x 28. The extra end in column 31 is reached only if the wall has
    // arms to the south and east.
    const end = ((x + (y & 8) * 2) & 31) === 12 || (x === 31 && y >= eaves);
    return end || (y & 7) === 7 ? c.earth[1] : boards;
  });
}

/**
 * A tee is named after the side of its stem, but a corner or an end after the sides where the wall
 * stops: `corner_NW` has arms to the east and south.
 */
const pieces: Record<string, string> = {
  cross: "NESW",
  tee_N: "NEW",
  tee_E: "NES",
  tee_S: "ESW",
  tee_W: "NSW",
  pillar: "",
  corner_NW: "ES",
  corner_NE: "SW",
  corner_SW: "NE",
  corner_SE: "NW",
  vertical: "NS",
  horizontal: "EW",
  end_N: "S",
  end_E: "W",
  end_S: "N",
  end_W: "E",
};
for (const [name, arms] of Object.entries(pieces)) draw(`prettywall_wood_${name}`, () => timber(arms));

draw("pretty_floor", room);
draw("pretty_stairs_up", () => room().draw(outline(stairsUp(c.earth))));
// `stairsDown` reads four shades, so leaving out the darkest earth colour makes these stairs one
// shade lighter than the ones going up.
draw("pretty_stairs_down", () => room().draw(outline(stairsDown(c.earth.slice(1)))));
// The bars come after the diagonal shine, so that the light lies on the glass and not on the wood.
draw("pretty_window", () =>
  timber("EW")
    .rect(8, 12, 16, 12, c.earth[1])
    .rect(9, 13, 14, 10, c.blue[4])
    .draw(
      new Raster(14, 10).paint((x, y) => (x + y > 8 && x + y < 12 ? white : 0)),
      9,
      13,
    )
    .rect(15, 13, 2, 10, c.earth[2])
    .rect(9, 17, 14, 1, c.earth[2])
    .rect(7, 24, 18, 1, c.earth[3]),
);

/**
 * The light edge is tested first and therefore takes the top right and bottom left corners too.
 */
const leaf = (width: number, height: number): Raster =>
  new Raster(width, height).paint((x, y) => {
    if (x === 0 || y === 0) return c.earth[4];
    if (x === width - 1 || y === height - 1) return c.earth[1];
    return x % 4 === 3 ? c.earth[2] : between(c.earth[3], c.earth[2]);
  });

// The opening is 18 pixels wide and the door 16, which leaves a dark line on both sides and above.
draw("pretty_door_closed_vertical", () =>
  timber("EW").rect(7, 10, 18, 19, c.earth[0]).draw(leaf(16, 18), 8, 11).rect(20, 19, 2, 2, c.gold[3]),
);
draw("pretty_door_open_vertical", () => {
  // The offsets 8 and 11 are the place where this picture is drawn, so its boards use the same
  // coordinates as a whole floor tile. It reaches row 31, three rows below the opening, and so the
  // floor runs through to the next tile.
  const way = new Raster(16, 21).paint((x, y) => (y < 5 ? c.earth[0] : lit(boards(x + 8, y + 11), -1)));
  return timber("EW").rect(7, 10, 18, 19, c.earth[0]).draw(way, 8, 11).draw(leaf(4, 19), 8, 11);
});
// In a wall from north to south, the player sees only the narrow side of a closed door.
draw("pretty_door_closed_horizontal", () =>
  room().rect(12, 0, 9, 32, c.earth[0]).draw(leaf(7, 32), 13, 0).rect(17, 17, 2, 2, c.gold[3]),
);
draw("pretty_door_open_horizontal", () =>
  room().rect(13, 0, 17, 20, c.earth[0]).draw(leaf(15, 19), 14, 0).rect(24, 10, 2, 2, c.gold[3]),
);

/** Returns a recipe for the part of a wall above a door. The wall runs from north to south. */
const lintel = (shade: Colour) => () =>
  new Raster(32)
    .paint((x, y) => (y < eaves - 1 ? 0 : y < eaves ? c.earth[0] : plaster(x, y)))
    .rect(9, 25, 14, 7, c.earth[0])
    .rect(10, 26, 12, 5, shade)
    .rect(10, 26, 12, 1, c.earth[4]);
draw("pretty_door_closed_horizontal_decor", lintel(c.earth[2]));
draw("pretty_door_open_horizontal_decor", lintel(c.earth[3]));

/** Draws a fireplace with its chimney. Without `frame` there is no fire in it. */
function fireplace(frame?: number): Raster {
  const raster = new Raster(32)
    .rect(6, 0, 20, 10, c.red[1])
    .rect(4, 8, 24, 24, c.red[1])
    .paint((x, y, old) => {
      if (!old) return 0;
      // Every fourth row is mortar, and each course shifts its upright joints by half a brick: x
      // 8, 16 and 24 in the first, 12 and 20 in the second. This has to happen before the mantel
      // and the opening are drawn, or they would get joints as well.
      const joint = y % 4 === 3 || (x + (y >> 2) * 4) % 8 === 0;
      return joint ? c.red[0] : x < 12 ? between(c.red[1], c.red[2]) : old;
    })
    .rect(3, 9, 26, 3, c.earth[2])
    .rect(3, 9, 26, 1, c.earth[4])
    .rect(8, 15, 16, 17, ink)
    .rect(9, 14, 14, 1, ink);
  const logs = pixels(".llLLllLLl.\nddddddddddd", { l: c.earth[2], L: c.earth[3], d: c.earth[0] });
  // Comes before the logs and flames, so they get no outline of their own.
  outline(raster);
  // Compares with undefined because 0 is a real frame, which `lit_fireplace` uses.
  if (frame === undefined) return raster.draw(logs, 11, 28).rect(12, 30, 8, 1, c.stone[1]);
  // The three flames are at different frames, so they don't move in step. The logs come last and
  // cover the feet of the flames.
  return raster
    .rect(8, 20, 16, 12, c.red[0])
    .draw(flame(8, 10, frame + 2), 9, 20)
    .draw(flame(8, 9, frame + 1), 16, 21)
    .draw(flame(11, 14, frame), 11, 16)
    .draw(logs, 11, 29);
}

draw("pretty_lit_fireplace", ({ state }) => fireplace(burning(state)));
draw("pretty_unlit_fireplace", () => fireplace());
draw("fireplace_base", () =>
  outline(
    new Raster(32)
      .rect(3, 0, 26, 7, c.stone[2])
      .rect(3, 0, 26, 1, c.stone[1])
      .rect(3, 6, 26, 1, c.stone[1])
      .paint((x, y, old) => (old && x % 7 === 2 && y < 6 ? c.stone[1] : old)),
  ),
);

draw("bed_decoration", () => bed(c.red[2], c.earth[2]));
draw("sign_decoration", () => outline(signpost.copy()));
draw("bookshelf_decoration", () => shelf(c.earth[2]));
/** A bale of hay, tied with two strings. */
draw("hay", () => {
  const [left, right, top, edge, floor] = [4, 28, 9, 15, 26];
  const bale = new Raster(32).paint((x, y) => {
    // Above the front edge the sides move in by a pixel for every two rows. The bale spans x 4 to
    // 27 at row 15 but 7 to 24 at row 9, which makes the upper part look like a top seen at an
    // angle.
    const slant = Math.max(0, edge - y) >> 1;
    if (x < left + slant || x >= right - slant || y < top || y >= floor) return 0;
    const upper = y < edge;
    // On the top the strings lean inwards half as far as the sides: from x 10 and 21 to 11 and 20
    // at row 9.
    const string = [10, 21].some((at) => x === at + (upper ? (at < 16 ? slant >> 1 : -(slant >> 1)) : 0));
    if (string) return upper ? c.earth[2] : c.earth[1];
    // Four neighbouring pixels share one random value and look like a stalk. The groups shift by
    // three pixels with each row, so their ends don't line up.
    const stalk = randomAt((x + 3 * y) >> 2, y, 5);
    if (upper) return stalk > 0.7 ? c.gold[3] : c.gold[4];
    return stalk > 0.6 ? c.gold[3] : stalk < 0.15 || x === right - 1 ? c.gold[1] : c.gold[2];
  });
  outline(bale);
  // Loose stalks, each given as a start and an offset. They are drawn after the outline so that
  // they can cross it.
  for (const [x, y, dx, dy] of [
    [4, 24, -3, 3],
    [27, 22, 3, 2],
    [14, 25, 4, 3],
    [9, 10, -2, -3],
    [23, 10, 4, -2],
  ])
    bale.line(x, y, x + dx, y + dy, c.gold[4]);
  return bale;
});

/**
 * Each face lists only the letters that its own picture adds. Skin, ink and white are common to
 * all of them and are filled in when the poster is drawn.
 */
const faces: Record<string, [lines: string, extra: Record<string, Colour>]> = {
  thief: [
    `
..hhhhh..
.hhhhhhh.
.hsssssh.
.kkkkkkk.
.kwkkkwk.
.sssssss.
..sskss..
...sss...`,
    { h: c.earth[1] },
  ],
  pirate: [
    `
...hhh...
.hhhwhhh.
hhhhhhhhh
.sssssss.
.kkkssks.
.skkssss.
.bbssbbs.
..bbbbb..`,
    { h: c.red[1], b: c.earth[1] },
  ],
  thug: [
    `
..sssss..
.sssssss.
.skkskks.
.sskskss.
.sssssss.
.bkkkkkb.
.bbbbbbb.
..bbbbb..`,
    { b: c.earth[3] },
  ],
  assassin: [
    `
...hhh...
..hhhhh..
.hhkkkhh.
.hkkkkkh.
.hkrkrkh.
.hkkkkkh.
.hhkkkhh.
..hhhhh..`,
    { h: c.purple[1], r: c.red[3] },
  ],
};
for (const [name, [lines, extra]] of Object.entries(faces)) {
  draw(`pretty_poster_${name}`, () => {
    const face = pixels(lines, { s: c.skin[3], k: ink, w: white, ...extra });
    const sheet = new Raster(32)
      .rect(9, 11, 14, 16, c.sand[3])
      .rect(9, 11, 14, 1, c.sand[4])
      .rect(22, 12, 1, 15, c.sand[2])
      .draw(pixels("k.k.kk.k.kk", { k: c.red[1] }), 10, 12)
      .draw(face, 12, 14)
      .rect(11, 23, 10, 1, c.sand[1])
      .rect(12, 25, 8, 1, c.sand[1]);
    // The pin goes on last, because row 10 lies just above the paper, where the outline would
    // otherwise cover it.
    return outline(sheet, c.earth[1]).set(16, 10, c.red[2]);
  });
}

draw("tiles", () =>
  new Raster(32).paint((x, y) => {
    // Four squares of eight pixels fit in a tile. As that number is even, the chequered pattern
    // continues correctly in the next tile.
    const odd = ((x >> 3) + (y >> 3)) % 2;
    if ((x & 7) === 7 || (y & 7) === 7) return between(c.sand[1], c.sand[2]);
    return odd ? between(c.sand[3], c.sand[2]) : between(c.skin[2], c.sand[2]);
  }),
);

draw("lit_fireplace", () => wall("inner").draw(fireplace(0)));
draw("unlit_fireplace", () => wall("inner").draw(fireplace()));
