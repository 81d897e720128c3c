/*
 * Registers recipes for pits, spikes, a web and a rug, each built up on an empty raster of 32
 * pixels. The pits share one base: the spiked ones draw spikes over the plain hole, and the
 * poisoned one then recolours the darkness that is left.
 */
import { outline } from "../kit/finish";
import { between, type Colour, c, ink, white } from "../kit/palette";
import { pixels, Raster } from "../kit/raster";
import { draw } from "../kit/recipe";

/** Draws a pit in the ground. Only its back wall is visible, and the rest is dark. */
function pit(): Raster {
  // The dark oval starts four rows below the innermost earth oval, but both end at row 26. That
  // leaves a strip of wall at the back and none in front.
  return new Raster(32)
    .oval(2, 5, 28, 24, c.earth[1])
    .oval(3, 6, 26, 22, c.earth[2])
    .oval(4, 7, 24, 20, c.earth[0])
    .oval(5, 11, 22, 16, ink);
}

const spike = (tip: Colour) =>
  pixels("..t..\n..t..\n.lm..\n.lmd.\n.lmd.\nllmdd\nllmdd", {
    t: tip,
    l: c.stone[4],
    m: c.stone[3],
    d: c.stone[1],
  });

function spikes(tip: Colour): Raster {
  const raster = pit();
  // Goes from back to front, so that nearer spikes cover the feet of those behind.
  for (const [x, y] of [
    [9, 10],
    [18, 10],
    [6, 15],
    [14, 15],
    [21, 15],
    [10, 19],
    [18, 19],
  ])
    raster.draw(spike(tip), x, y);
  return raster;
}

draw("hole", pit);
draw("spike_pit", () => spikes(white));
draw("spike_pit_poison", () => {
  const raster = spikes(c.lime[3]);
  // Only ink below row 22 becomes liquid, so spikes and walls keep their colours. Every fifth
  // diagonal is brighter.
  return raster.paint((x, y, old) =>
    old === ink && y > 22 ? ((x + y) % 5 === 0 ? c.lime[3] : c.lime[1]) : old,
  );
});
/** Long blades that stick out of an iron plate. */
draw("spike_trap", () => {
  const plate = new Raster(32)
    .rect(2, 6, 28, 24, c.stone[0])
    .rect(2, 6, 27, 23, c.stone[2])
    .rect(3, 7, 26, 22, c.stone[1]);
  outline(plate);
  // The raster is two pixels larger than the blade each way, which leaves room for the outline.
  const blade = outline(
    new Raster(7, 13).draw(
      pixels("..l..\n..l..\n..l..\n.wld.\n.wld.\n.wld.\n.wld.\nwlldd\nwlldd\nwlldd\nwlldd", {
        w: white,
        l: c.stone[4],
        d: c.stone[2],
      }),
      1,
      1,
    ),
  );
  // The outer rows have blades at x 4, 13 and 22, the middle row at 8 and 17. Each hole is drawn
  // just before its blade, which then stands in it.
  for (const [row, y] of [1, 9, 17].entries())
    for (let x = row % 2 ? 8 : 4; x < 26; x += 9) plate.oval(x - 1, y + 10, 9, 4, ink).draw(blade, x, y);
  return plate;
});
draw("web", () => {
  const raster = new Raster(32);
  const spokes = 8;
  // Returns the point at a distance from the centre, with `turn` counted in eighths of a circle.
  // The added 0.3 tilts the web, so no spoke is exactly level or upright: the first lies at 13.5
  // degrees.
  const knot = (turn: number, away: number): [number, number] => {
    const angle = ((turn + 0.3) / spokes) * Math.PI * 2;
    return [16 + away * Math.cos(angle), 16 + away * Math.sin(angle)];
  };
  for (const away of [4, 7.5, 11, 14.5]) {
    for (let n = 0; n < spokes; n++) {
      // Each thread of the web sags towards the middle.
      const sag = knot(n + 0.5, away * 0.82);
      raster.line(...knot(n, away), ...sag, c.stone[4]).line(...sag, ...knot(n + 1, away), c.stone[4]);
    }
  }
  for (let n = 0; n < spokes; n++) raster.line(16, 16, ...knot(n, 15.4), white);
  return raster;
});
draw("rug", () => {
  const raster = new Raster(32)
    .rect(1, 4, 30, 24, c.red[1])
    .rect(2, 5, 28, 22, c.gold[2])
    .rect(3, 6, 26, 20, c.red[2]);
  raster.rect(5, 8, 22, 16, c.red[1]).rect(6, 9, 20, 14, between(c.red[1], c.red[2]));
  raster.paint((x, y, old) => {
    // Distance in a diamond shape that is 1.5 times as wide as it is high. The limits must be
    // tested from the smallest up, or the outer ring would swallow the inner ones.
    const away = Math.abs(x - 15.5) / 1.5 + Math.abs(y - 15.5);
    if (away < 2) return c.gold[4];
    if (away < 4) return c.red[1];
    if (away < 6) return c.gold[2];
    return old;
  });
  // The fringe uses columns 0 and 31, which the rug itself leaves free.
  for (let y = 5; y < 28; y += 2) raster.set(0, y, c.gold[3]).set(31, y, c.gold[3]);
  return raster;
});
