import { outline } from "../kit/finish";
import { speck } from "../kit/noise";
import { between, type Colour, c, ink, lit, white } from "../kit/palette";
import { pixels, Raster } from "../kit/raster";
import { draw } from "../kit/recipe";
import { signpost } from "./buildings";
import type { Side } from "./edges";
import { burning, flame } from "./fire";
import { bed, boards, shelf, wall } from "./interiors";
import { stairsDown, stairsUp } from "./stairs";

const room = () => new Raster(32).paint(boards);

/** Where the beam on top of a wall runs, and from where to where its plastered face looks south. */
const beam = { from: 11, wide: 10, top: 2, deep: 8, foot: 29 };

/** A piece of a wooden wall that reaches out to its neighbours. */
function timber(arms: string): Raster {
  const { from, wide, top, deep, foot } = beam;
  const has = (side: Side) => arms.includes(side);
  const left = has("W") ? 0 : from;
  const right = has("E") ? 32 : from + wide;
  const raster = room();
  raster.rect(left, foot, right - left, 2, between(c.earth[2], c.earth[3]));
  const face = (x: number, y: number): Colour => {
    if (y >= foot - 4) return y === foot - 4 ? c.earth[2] : c.earth[1];
    if (y === top + deep) return c.sand[1];
    if (y === top + deep + 1) return c.sand[2];
    return x % 32 === 0 ? c.sand[2] : c.sand[3];
  };
  raster.paint((x, y) => (x >= left && x < right && y >= top + deep && y < foot ? face(x, y) : undefined));
  const onTop = (x: number, y: number) => {
    const across = y >= top && y < top + deep && x >= left && x < right;
    const down =
      x >= from && x < from + wide && y >= (has("N") ? -1 : top) && y < (has("S") ? 33 : top + deep);
    return across || down;
  };
  raster.paint((x, y) => {
    if (!onTop(x, y)) return undefined;
    const ends = (dx: number, dy: number) => {
      const [px, py] = [x + dx, y + dy];
      const beyond = px < 0 || px > 31 || py < 0 || py > 31;
      return !beyond && !onTop(px, py);
    };
    if (ends(1, 0) || ends(0, 1)) return c.earth[0];
    if (ends(-1, 0) || ends(0, -1)) return c.earth[3];
    return c.earth[2];
  });
  const above = onTop(from, 0);
  for (const [x, open] of [
    [left - 1, !has("W")],
    [right, !has("E")],
  ] as const)
    if (open) raster.rect(x, above ? 0 : top, 1, (has("S") ? 32 : foot) - (above ? 0 : top), c.earth[0]);
  return raster;
}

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
draw("pretty_stairs_down", () => room().draw(outline(stairsDown(c.earth.slice(1)))));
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

const leaf = (width: number, height: number): Raster =>
  new Raster(width, height).paint((x, y) => {
    if (x === 0 || y === 0) return c.earth[4];
    if (x === width - 1 || y === height - 1) return c.earth[1];
    return x % 4 === 3 ? c.earth[2] : between(c.earth[3], c.earth[2]);
  });

draw("pretty_door_closed_vertical", () =>
  timber("EW").rect(7, 10, 18, 19, c.earth[0]).draw(leaf(16, 18), 8, 11).rect(20, 19, 2, 2, c.gold[3]),
);
draw("pretty_door_open_vertical", () => {
  const way = new Raster(16, 21).paint((x, y) => (y < 5 ? c.earth[0] : lit(boards(x + 8, y + 11), -1)));
  return timber("EW").rect(7, 10, 18, 19, c.earth[0]).draw(way, 8, 11).draw(leaf(4, 19), 8, 11);
});
// In a wall that runs down the screen, a door is seen from its narrow side.
draw("pretty_door_closed_horizontal", () =>
  room().rect(12, 0, 9, 32, c.earth[0]).draw(leaf(7, 32), 13, 0).rect(17, 17, 2, 2, c.gold[3]),
);
draw("pretty_door_open_horizontal", () =>
  room()
    .rect(10, 0, 12, 13, c.earth[0])
    .rect(11, 0, 10, 9, c.sand[2])
    .rect(11, 9, 10, 3, c.earth[1])
    .rect(21, 1, 10, 20, c.earth[0])
    .draw(leaf(9, 19), 21, 1)
    .rect(27, 11, 2, 2, c.gold[3]),
);
const lintel = (shade: Colour) => () =>
  new Raster(32).rect(9, 25, 14, 7, c.earth[0]).rect(10, 26, 12, 5, shade).rect(10, 26, 12, 1, c.earth[4]);
draw("pretty_door_closed_horizontal_decor", lintel(c.earth[2]));
draw("pretty_door_open_horizontal_decor", lintel(c.earth[3]));

/** A hearth before the wall, with its chimney. */
function fireplace(frame?: number): Raster {
  const raster = new Raster(32)
    .rect(6, 0, 20, 10, c.red[1])
    .rect(4, 8, 24, 24, c.red[1])
    .paint((x, y, old) => {
      if (!old) return 0;
      const joint = y % 4 === 3 || (x + (y >> 2) * 4) % 8 === 0;
      return joint ? c.red[0] : x < 12 ? between(c.red[1], c.red[2]) : old;
    })
    .rect(3, 9, 26, 3, c.earth[2])
    .rect(3, 9, 26, 1, c.earth[4])
    .rect(8, 15, 16, 17, ink)
    .rect(9, 14, 14, 1, ink);
  const logs = pixels(".llLLllLLl.\nddddddddddd", { l: c.earth[2], L: c.earth[3], d: c.earth[0] });
  outline(raster);
  if (frame === undefined) return raster.draw(logs, 11, 28).rect(12, 30, 8, 1, c.stone[1]);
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
draw("hay", () => {
  const heap = new Raster(32).oval(3, 8, 26, 19, c.gold[2]).oval(4, 7, 22, 16, c.gold[3]);
  const straws = [c.gold[4], c.gold[2], c.gold[3], c.gold[1], c.gold[4]];
  for (let n = 0; n < 90; n++) {
    const [turn, away] = [speck(n, 1) * Math.PI * 2, Math.sqrt(speck(n, 2)) * 0.95];
    const [x, y] = [16 + 12 * away * Math.cos(turn), 17 + 9 * away * Math.sin(turn)];
    const [dx, dy] = [speck(n, 3) * 6 - 3, speck(n, 4) * 3 - 1.5];
    heap.line(x - dx, y - dy, x + dx, y + dy, straws[n % straws.length]);
  }
  return outline(heap, c.earth[2]);
});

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
.ssksks s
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
    return outline(sheet, c.earth[1]).set(16, 10, c.red[2]);
  });
}

draw("tiles", () =>
  new Raster(32).paint((x, y) => {
    const odd = ((x >> 3) + (y >> 3)) % 2;
    if ((x & 7) === 7 || (y & 7) === 7) return between(c.sand[1], c.sand[2]);
    return odd ? between(c.sand[3], c.sand[2]) : between(c.skin[2], c.sand[2]);
  }),
);

draw("lit_fireplace", () => wall("inner").draw(fireplace(0)));
draw("unlit_fireplace", () => wall("inner").draw(fireplace()));
