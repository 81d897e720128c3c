import { randomAt, smoothNoise } from "../kit/noise";
import { type Colour, c, lit, white } from "../kit/palette";
import { Raster } from "../kit/raster";
import { mix, multiplied, once, type Stage } from "./stage";

/** Draws a disc in the sky, such as the sun or the moon, with a ring of light around it. */
export function orb(stage: Stage, x: number, y: number, radius: number, colour: Colour, ring: Colour): void {
  stage.sky.paint((px, py, old) => {
    const away = Math.hypot(px + 0.5 - x, py + 0.5 - y);
    return away < radius ? colour : away < radius * 1.35 ? ring : old;
  });
}

/** Draws sunbeams that turn slowly. */
export function beams(stage: Stage, x: number, y: number, time: number): void {
  stage.sky.paint((px, py, old) => {
    const turn = (Math.atan2(py - y, px - x) / Math.PI) * 8 + time * 0.5;
    return turn - Math.floor(turn) < 0.4 ? multiplied(old, 0xfffff0d8) : old;
  });
}

/** Draws twinkling stars. `amount` is the share of them that is visible, from 0 to 1. */
export function stars(stage: Stage, amount: number, time: number): void {
  for (let n = 0; n < 46; n++) {
    if (randomAt(n, 1, 8) > amount) continue;
    const x = Math.floor(randomAt(n, 2, 8) * stage.side);
    const y = Math.floor(randomAt(n, 3, 8) * (stage.horizon - 10));
    const bright = randomAt(n, Math.floor(time * 3 + n), 9) > 0.25;
    stage.sky.set(x, y, bright ? (n % 5 ? c.blue[4] : white) : c.blue[3]);
  }
}

/** Draws a falling star while `time` is between 0 and 0.5 seconds. */
export function fallingStar(stage: Stage, time: number, x: number, y: number): void {
  if (time < 0 || time > 0.5) return;
  for (let n = 0; n < 12; n++) {
    const [px, py] = [x - time * 90 + n, y + time * 40 - n * 0.45].map(Math.round);
    stage.sky.set(px, py, n < 4 ? white : c.blue[4]);
  }
}

const clouds = once(() =>
  [
    [34, 12, 5],
    [22, 8, 9],
    [46, 14, 13],
    [28, 9, 21],
  ].map(([width, height, seed]) => {
    const raster = new Raster(width, height);
    for (let n = 0; n < 7; n++) {
      const size = Math.round(height * (0.55 + 0.45 * randomAt(n, seed)));
      const wide = Math.round(size * 1.6);
      raster.oval(Math.round(((width - wide) * n) / 6), height - size, wide, size * 2, white);
    }
    return raster;
  }),
);

export function cloudsOver(stage: Stage, time: number, colour: Colour, count: number): void {
  const wide = stage.side + 60;
  for (let n = 0; n < count; n++) {
    const cloud = clouds()[n % 4];
    const x = (((n * 67 + time * (3 + (n % 3)) - stage.x * 0.06) % wide) + wide) % wide;
    const y = 8 + ((n * 23) % Math.max(12, stage.horizon - 50)) - stage.y * 0.3;
    const belly = cloud.height - 4;
    const tinted = cloud.copy().paint((_x, py, old) => old && (py > belly ? lit(colour, -1) : colour));
    stage.sky.draw(tinted, Math.round(x - 50), Math.round(y));
  }
}

/** Draws northern lights. */
export function northernLights(stage: Stage, time: number): void {
  stage.sky.paint((x, y, old) => {
    const low = 44 + 10 * Math.sin(x / 23 + time * 0.7) + 5 * Math.sin(x / 9 - time);
    const part = (low - y) / (26 + 12 * smoothNoise(x + Math.floor(time * 8), 3, 4, 360, 2));
    if (part < 0 || part > 1) return old;
    const strength = part < 0.12 ? 0.75 : part < 0.4 ? 0.5 : part < 0.7 ? 0.3 : 0.14;
    return mix(old, part < 0.5 ? c.teal[3] : c.purple[3], strength);
  });
}

export const raindrop = new Raster(2, 5).line(1, 0, 0, 4, c.blue[3]);
export const flake = new Raster(1).rect(0, 0, 1, 1, white);
export const largeFlake = new Raster(2).rect(0, 0, 2, 2, c.stone[4]);

/**
 * Draws rain or snow. `right` and `down` are its speed in pixels per second. Drops that leave the picture come back
 * on the other side.
 */
export function falling(
  stage: Stage,
  time: number,
  drop: Raster,
  count: number,
  right: number,
  down: number,
): void {
  const { side } = stage;
  for (let n = 0; n < count; n++) {
    const near = 0.7 + 0.6 * randomAt(n, 5, 3);
    const x = randomAt(n, 6, 3) * side + (time * right - stage.x * 0.6) * near;
    const y = randomAt(n, 7, 3) * side + time * down * near;
    const [px, py] = [x, y].map((place) => Math.floor(((place % side) + side) % side));
    stage.shine.draw(drop, px, py);
  }
}

/** Draws a trail of smoke with a burning head. It flies along a path between the moments `from` and `to`. */
export function wisp(
  stage: Stage,
  time: number,
  from: number,
  to: number,
  path: (part: number) => [x: number, y: number],
): void {
  for (let n = 18; n >= 0; n--) {
    const moment = time - n * 0.02;
    if (moment < from || moment > to) continue;
    const [x, y] = path((moment - from) / (to - from));
    const size = Math.max(1, Math.round(6 - n / 3));
    const colour = n < 2 ? c.gold[4] : n < 5 ? c.red[3] : n < 10 ? c.red[2] : c.purple[1];
    stage.shine.oval(Math.round(x - size / 2), Math.round(y - size / 2), size, size, colour);
  }
}

/** Draws a ring of sparks. */
export function burst(stage: Stage, x: number, y: number, radius: number): void {
  for (let n = 0; n < 12; n++) {
    const turn = (n / 6) * Math.PI;
    const [px, py] = [x + Math.cos(turn) * radius, y + Math.sin(turn) * radius].map(Math.round);
    stage.shine.oval(px, py, 3, 3, c.gold[4]);
  }
}
