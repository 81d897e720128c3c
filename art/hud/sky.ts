import { randomAt } from "../kit/noise";
import { between, type Colour, c, glass, ink } from "../kit/palette";
import { Raster } from "../kit/raster";
import { type Cell, draw } from "../kit/recipe";

const black = 0xff000000;
/** The colours of the night sky around the game. */
const dusk = between(ink, c.blue[0]);
const deep = between(dusk, c.blue[0]);
const pale = between(c.blue[0], c.blue[1]);
const bright = between(c.blue[0], pale);

interface Bank {
  /** The radius of each puff of cloud, from left to right. Small puffs are drawn in front of large ones. */
  rounds: string;
  body: Colour;
  /** The colour of edges in the moonlight. */
  rim: Colour;
}

/** Draws a bank of clouds. Its left and right ends fit together, so that it can repeat. */
function bank(width: number, height: number, { rounds, body, rim }: Bank): Raster {
  const radii = rounds.split(" ").map(Number);
  const share = width / radii.reduce((sum, radius) => sum + radius);
  let left = 0;
  const puffs = radii.map((radius) => {
    const x = left + (radius * share) / 2;
    left += radius * share;
    return { x, y: height - radius ** 1.2 * 0.8 - 1, radius };
  });
  const raster = new Raster(width, height);
  for (const { x, y, radius } of puffs.sort((a, b) => b.radius - a.radius)) {
    const holds = (dx: number, dy: number) =>
      Math.abs(dx) < radius && (dy > 0 || Math.hypot(dx, dy) < radius);
    for (let row = 0; row < height; row++) {
      for (let column = Math.floor(x - radius); column <= x + radius; column++) {
        const [dx, dy] = [column + 0.5 - x, row + 0.5 - y];
        if (!holds(dx, dy)) continue;
        const lit = dy < radius * 0.1 && dx < radius * 0.55 && !holds(dx - 0.7, dy - 1);
        raster.set((column + width) % width, row, lit ? rim : body);
      }
    }
  }
  return raster;
}

/** Draws the night sky: black at the top and brighter near the clouds. */
function air(width: number, height: number): Raster {
  const steps = [black, between(black, ink), ink, between(ink, dusk), dusk, between(dusk, deep), deep];
  const tones = steps.flatMap((tone, n) => [tone, between(tone, steps[n + 1] ?? tone)]);
  return new Raster(width, height).paint((_x, y) => tones[Math.floor((y / height) ** 1.2 * tones.length)]);
}

function moon(sky: Raster, x: number, y: number, size = 1): Raster {
  const disc = (dx: number, dy: number, radius: number) => Math.hypot(dx, dy) < radius;
  return sky.paint((column, row, old) => {
    const [dx, dy] = [(column + 0.5 - x) / size, (row + 0.5 - y) / size];
    if (!disc(dx, dy, 7)) return disc(dx, dy, 11) ? dusk : old;
    if (disc(dx - 3.6, dy - 1.4, 6.2)) return deep;
    return disc(dx - 1, dy - 0.6, 6.4) ? c.sand[3] : c.sand[4];
  });
}

/** The stars and clouds above and below the game. Only the first star of each list has rays. */
const views: Record<string, { stars: string; far: string; middle: string }> = {
  above: {
    stars: "96,30 12,30 24,12 61,38 74,22 112,14 127,40 141,25 160,34 166,12",
    far: "4 6 9 7 5 4 3 3 4 6 5 4 4 7 11 8 5",
    middle: "4 3 5 8 6 4 3 3 3 4 6 9 7 5 3 3 4 7 5",
  },
  below: {
    stars: "88,20 9,22 38,14 57,30 121,32 139,12 163,26",
    far: "5 8 11 7 4 3 4 3 4 5 4 6 9 6 4",
    middle: "3 3 4 5 7 5 3 4 6 9 7 4 3 3 5 4",
  },
};

draw("night_sky", ({ state, width, height }) => {
  const { stars, far, middle } = views[state];
  const sky = air(width, height);
  for (const [n, star] of stars.split(" ").entries()) {
    const [x, y] = star.split(",").map(Number);
    if (!n) sky.line(x - 1, y, x + 1, y, c.blue[1]).line(x, y - 1, x, y + 1, c.blue[1]);
    sky.set(x, y, n ? c.stone[1 + (n % 2)] : c.stone[4]);
  }
  return (state === "above" ? moon(sky, 40, 33) : sky)
    .draw(bank(width, height, { rounds: far, body: deep, rim: c.blue[0] }), 0, -4)
    .draw(bank(width, height, { rounds: middle, body: c.blue[0], rim: pale }));
});

/** Banks of clouds from far to near. `above` is their distance from the lower edge in pixels. */
const sea: [above: number, bank: Bank][] = [
  [52, { rounds: "9 14 20 27 19 12 9 8 12 17 23 16 11 8 10 15 13", body: dusk, rim: deep }],
  [26, { rounds: "12 9 8 10 15 22 17 11 8 9 13 19 25 17 12 9", body: deep, rim: c.blue[0] }],
  [0, { rounds: "8 11 16 13 9 7 7 10 14 18 13 9 7 8 12 9", body: c.blue[0], rim: pale }],
];

/** The night sky to the left and right of the game in a wide window. It is as high as the game. */
draw("night_wide", ({ width, height }) => {
  const sky = air(width, height).paint((x, y) =>
    y < 190 && randomAt(x, y, 5) < 0.0016 ? c.stone[1 + ((x + y) & 1)] : undefined,
  );
  for (const [above, clouds] of sea) sky.draw(bank(width, height, clouds), 0, -above);
  return sky;
});

/**
 * The moon beside the game in a wide window. It isn't part of `night_wide`, because that picture repeats and would
 * show several moons.
 */
draw("night_moon", ({ width }) =>
  moon(new Raster(width), width / 2, width / 2, 1.5).paint((_x, _y, old) =>
    old === dusk ? glass(c.blue[1], 0.12) : old === deep ? dusk : old,
  ),
);

draw("night_clouds", ({ width, height }) =>
  bank(width, height, {
    rounds: "3 4 6 8 6 4 3 3 4 5 7 6 8 5 4 3 3 3 5 6 5 4 3 4 7 8 6 5 4 3 3 4 6 5 4",
    body: bright,
    rim: c.blue[1],
  }),
);

/**
 * The light that the game's screen casts on the night sky above and below it. The four rows next to the game stay
 * empty, because the game's frame extends into them.
 */
function glow({ width, height }: Cell): Raster {
  const [steps, tall, rim] = [6, 5, 4];
  return new Raster(width, height).paint((_x, y) => {
    const step = steps - Math.floor((height - rim - 1 - y) / tall);
    return step > 0 && step <= steps ? glass(c.blue[1], 0.02 * step) : 0;
  });
}
draw("bg_light_fadedown", glow);
draw("bg_light_fadeup", (cell) => glow(cell).flipVertically());
