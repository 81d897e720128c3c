import { randomAt, smoothNoise } from "../kit/noise";
import { between, type Colour, c, lit, white } from "../kit/palette";
import { Raster } from "../kit/raster";
import { grass } from "../terrain/grass";
import { type Ground, mud, rock, sand } from "../terrain/ground";
import { birch, bush, cactus, fir, foliage, oak, peak, reeds } from "../terrain/plants";
import { doubled, once } from "./stage";

/** The width in pixels after which a layer repeats. */
const length = 360;

type Place = [picture: Raster, x: number, lift?: number];

/**
 * Draws things in a row on one base line. Things that stick out at one end continue at the other, so the layer can
 * repeat.
 */
function row(height: number, places: Place[]): Raster {
  const raster = new Raster(length, height);
  for (const [picture, x, lift = 0] of places)
    for (const turn of [-length, 0, length])
      raster.draw(picture, x + turn - (picture.width >> 1), height - lift - picture.height);
  return raster;
}

/** Draws a line of hills with light on their upper edge. */
function waves(height: number, low: number, seed: number, tones: Colour[]): Raster {
  const line = Array.from({ length }, (_, x) => {
    const turn = (x / length) * Math.PI * 2;
    const long = Math.sin(turn * 3 + seed) + 0.6 * Math.sin(turn * 5 + seed * 2);
    return Math.round((height - low) * (0.5 - (long + 0.3 * Math.sin(turn * 11 + seed)) / 3.8));
  });
  return new Raster(length, height).paint((x, y) => {
    const deep = y - line[x];
    if (deep < 0) return 0;
    const rise = line[(x + length - 6) % length] - line[(x + 6) % length];
    const sunny = 6 + Math.max(-3, Math.min(5, rise)) + 3 * smoothNoise(x, y, 12, length, seed);
    return tones[deep < 2 ? 0 : deep < sunny ? 1 : 2];
  });
}

export const mountains = once(() =>
  row(64, [
    [peak(70, 50, 13, 4), 30],
    [peak(54, 38, 9, -3), 250],
    [peak(84, 60, 17, -5), 100],
    [peak(60, 44, 11, 2), 305],
    [peak(66, 46, 12, 3), 160],
    [peak(50, 32, 7, 0), 205],
    [peak(44, 28, 5, 0), 66],
  ]),
);

export const hills = once(() => waves(34, 12, 1, [c.grass[4], c.grass[3], between(c.grass[2], c.grass[3])]));
export const downs = once(() => waves(22, 8, 4, [c.grass[4], c.grass[3], c.grass[3]]));
export const dunes = once(() => waves(30, 8, 2, [c.sand[4], c.sand[3], between(c.sand[2], c.sand[3])]));
export const drifts = once(() => waves(26, 8, 5, [white, c.stone[4], between(c.stone[4], c.blue[4])]));

const greens = [c.forest[1], c.forest[2], c.forest[3], c.forest[3], c.forest[4]];

/** A tree as tall as a house. */
export const greatOak = once(() => {
  const raster = new Raster(64, 72);
  for (let y = 40; y < 72; y++) {
    const wide = y > 66 ? 6 + (y - 66) : 5;
    for (let x = -wide; x <= wide; x++) {
      const bark = randomAt((x + 40) >> 1, y >> 2, 7) > 0.7 ? -1 : 0;
      raster.set(32 + x, y, lit(c.earth[2], (x < -1 ? 0 : x > 2 ? -2 : -1) + bark));
    }
  }
  return raster.draw(
    foliage(
      64,
      54,
      [
        [32, 40, 13],
        [50, 34, 13],
        [14, 35, 13],
        [46, 18, 15],
        [19, 18, 16],
        [33, 13, 13],
        [32, 27, 14],
      ],
      greens,
    ),
  );
});

const greatFir = once(() => doubled(fir));
const snowy = (tree: Raster) =>
  tree.copy().paint((x, y, old) => {
    if (!old) return 0;
    const open = [1, 2, 3].some((up) => !tree.at(x, y - up)) || !tree.at(x - 2, y - 1);
    return open && y < tree.height - 6 ? (randomAt(x, y, 5) > 0.3 ? white : c.blue[4]) : old;
  });

export const woods = once(() =>
  row(
    26,
    Array.from({ length: 44 }, (_, n): Place => {
      const chance = randomAt(n, 3, 11);
      return [chance < 0.4 ? oak : chance < 0.7 ? fir : birch, Math.round(n * 8.2 + chance * 5), n % 3];
    }),
  ),
);

export const thicket = once(() =>
  row(
    50,
    Array.from({ length: 18 }, (_, n): Place => {
      const chance = randomAt(n, 9, 2);
      return [chance < 0.6 ? greatFir() : doubled(oak), n * 20 + Math.round(chance * 9), n % 4];
    }),
  ),
);
export const firs = once(() =>
  row(
    44,
    [14, 60, 96, 151, 214, 238, 301, 340].map((x, n): Place => [snowy(greatFir()), x, n % 3]),
  ),
);
export const cacti = once(() =>
  row(24, [
    [doubled(cactus), 40],
    [cactus, 118],
    [doubled(cactus), 190],
    [cactus, 262, 3],
    [doubled(cactus), 322],
  ]),
);
export const marsh = once(() =>
  row(
    26,
    Array.from(
      { length: 16 },
      (_, n): Place => [n % 3 ? doubled(reeds) : doubled(bush), n * 23 + (n % 4) * 4, n % 3],
    ),
  ),
);

/** The ceiling of a cave, with stalactites. */
export const stalactites = once(() =>
  new Raster(length, 60).paint((x, y) => {
    const tip = 16 + 34 * smoothNoise(x, 0, 12, length, 6) ** 2 + 10 * smoothNoise(x, 0, 4, length, 8);
    return y > tip ? 0 : y > tip - 2 ? c.purple[1] : between(c.purple[0], c.stone[0]);
  }),
);
export const boulders = once(() =>
  new Raster(length, 40).paint((x, y) => {
    const top = 32 - 26 * smoothNoise(x, 0, 20, length, 3) ** 2 - 6 * smoothNoise(x, 0, 5, length, 4);
    return y < top ? 0 : y < top + 2 ? c.stone[2] : y < top + 6 ? c.stone[1] : c.stone[0];
  }),
);

/** Tall, dark grass right in front of the camera. */
export const blades = once(() => {
  const raster = new Raster(length, 16);
  for (let n = 0; n < 260; n++) {
    const x = Math.floor(randomAt(n, 1, 5) * length);
    const tall = 3 + 11 * smoothNoise(x, 0, 20, length, 5) ** 2 * (0.5 + randomAt(n, 2, 5));
    const lean = Math.round((randomAt(n, 3, 5) - 0.5) * tall * 0.8);
    const colour = n % 3 ? c.forest[0] : c.forest[1];
    for (const turn of [-length, 0, length])
      raster
        .line(x + turn, 15, x + turn + lean, Math.round(16 - tall), colour)
        .rect(x + turn, 13, 2, 3, colour);
  }
  return raster;
});

const trodden: Ground = (x, y) => (randomAt(x, y, 2) > 0.94 ? c.sand[1] : c.sand[2]);

/**
 * Adds a road to a ground, from the left edge to the right. `middle` is the row of its centre line, and `half` is
 * half its width.
 */
export const withRoad =
  (ground: Ground, middle: number, half: number, earth = trodden, rim = c.earth[3]): Ground =>
  (x, y) => {
    const turn = (x / length) * Math.PI * 2;
    const bend = 2.4 * Math.sin(turn * 2) + 1.2 * Math.sin(turn * 5);
    const rough = randomAt(x >> 1, y > middle ? 1 : 0, 6) > 0.6 ? 1 : 0;
    const away = Math.abs(y - middle - bend) - half - rough;
    return away < 0 ? earth(x, y) : away < 1 ? rim : ground(x, y);
  };

const snowfield: Ground = (x, y) =>
  randomAt(x, y, 3) > 0.985
    ? white
    : smoothNoise(x, y * 2, 16, length, 2) > 0.55
      ? c.stone[4]
      : between(c.stone[4], white);
export const grounds = { grass, sand, rock, mud, snow: snowfield };

/** Ground that begins below an uneven line, with light on its edge. */
export const below =
  (top: (x: number) => number, ground: Ground = grass): Ground =>
  (x, y) =>
    y < top(x) ? 0 : y < top(x) + 1.5 ? c.grass[4] : ground(x, y);
