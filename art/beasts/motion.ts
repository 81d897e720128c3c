import { type Colour, ink, lit } from "../kit/palette";
import { Raster } from "../kit/raster";

/**
 * Returns the motion that a state belongs to, and its frame, counted from 0. For a beast at rest, the motion is empty
 * and the frame is 0.
 */
export function frameOf(state: string): [motion: string, frame: number] {
  const [, motion = "", frame = "1"] = /^(\w+)_(\d+)$/.exec(state) ?? [];
  return [motion, Number(frame) - 1];
}

/**
 * Draws a limb or a tail that is two pixels thick. The numbers in `points` are alternately x and y. `end` is the
 * colour of the last point.
 */
export function limb(points: number[], colour: Colour, end = colour): Raster {
  const raster = new Raster(24);
  const last = points.length - 2;
  for (let n = 0; n < last; n += 2) {
    const [x, y, x2, y2] = points.slice(n);
    for (const [dx, dy] of [[1], [0, 1], [1, 1]])
      raster.line(x + dx, y + (dy ?? 0), x2 + dx, y2 + (dy ?? 0), colour);
    raster.line(x, y, x2, y2, lit(colour, 1));
  }
  return raster.rect(points[last], points[last + 1], 2, 2, end);
}

/**
 * Draws a body without legs, such as a snake, from the tail to the head. The numbers in `points` are alternately x
 * and y. Where the body crosses itself, the later part lies on top. `thickness` gets the position along the body,
 * from 0 to 1. `hide` returns the colour of the skin at a distance from the tail, in pixels.
 */
export function serpent(
  points: number[],
  thickness: (part: number) => number,
  hide: (along: number) => Colour,
): Raster {
  const raster = new Raster(24);
  const age = new Int32Array(24 * 24).fill(-1);
  const path = curve(points);
  path.forEach(([px, py], now) => {
    const radius = thickness(now / path.length) / 2;
    const reach = Math.ceil(radius) + 1;
    for (let y = Math.floor(py) - reach; y <= py + reach; y++) {
      for (let x = Math.floor(px) - reach; x <= px + reach; x++) {
        const [dx, dy] = [x + 0.5 - px, y + 0.5 - py];
        const away = Math.hypot(dx, dy);
        const before = age[y * 24 + x];
        const underneath = raster.at(x, y) !== 0 && now - before > 16 * radius;
        if (away < radius) {
          const light = (-0.5 * dx - dy) / radius;
          raster.set(x, y, lit(hide(now / 4), light > 0.45 ? 1 : light < -0.5 ? -1 : 0));
        } else if (away < radius + 1 && underneath) raster.set(x, y, ink);
        else continue;
        age[y * 24 + x] = now;
      }
    }
  });
  return raster;
}

/** Returns a smooth line through the points, with four positions for each pixel. */
function curve(points: number[]): [x: number, y: number][] {
  const at = (n: number) => {
    const k = 2 * Math.max(0, Math.min(points.length / 2 - 1, n));
    return [points[k], points[k + 1]];
  };
  const path: [number, number][] = [];
  for (let n = 0; n < points.length / 2 - 1; n++) {
    const [a, b, d, e] = [n - 1, n, n + 1, n + 2].map(at);
    const steps = Math.ceil(Math.hypot(d[0] - b[0], d[1] - b[1]) * 4);
    for (let step = 0; step < steps; step++) {
      const t = step / steps;
      const along = (k: 0 | 1) =>
        0.5 *
        (2 * b[k] +
          (d[k] - a[k]) * t +
          (2 * a[k] - 5 * b[k] + 4 * d[k] - e[k]) * t * t +
          (3 * b[k] - a[k] - 3 * d[k] + e[k]) * t * t * t);
      path.push([along(0), along(1)]);
    }
  }
  return path;
}
