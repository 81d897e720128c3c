import { randomAt } from "../kit/noise";
import { c, type Ramp, white } from "../kit/palette";
import { Raster } from "../kit/raster";
import { draw } from "../kit/recipe";
import { settle } from "./air";

const frames = 35;

/** The rockets: where they burst, in which frame, how wide, and in which colours. */
const rockets: [x: number, y: number, when: number, size: number, ramps: [Ramp, Ramp]][] = [
  [20, 15, 5, 13, ["red", "gold"]],
  [46, 12, 11, 11, ["blue", "teal"]],
  [32, 19, 17, 16, ["gold", "pink"]],
  [12, 24, 23, 10, ["lime", "lime"]],
  [50, 22, 27, 13, ["purple", "pink"]],
];

/** The show repeats without a break: rockets that still burn in the last frame continue in the first. */
draw("fireworks_show", ({ state, width, height }) => {
  const now = state === "idle" ? 0 : Number(state.split("_")[1]) - 1;
  const raster = new Raster(width, height);
  for (const [n, [x, y, when, size, [outer, inner]]] of rockets.entries()) {
    const age = ((now - when + 5 + frames) % frames) - 5;
    if (age < 0) {
      const rise = y + (height - y) * (-age / 5);
      raster.rect(x, Math.round(rise), 1, 2, c.gold[4]).rect(x, Math.round(rise) + 2, 1, 3, c.gold[1]);
      continue;
    }
    const life = age / 15;
    if (life >= 1) continue;
    if (age < 2) raster.oval(x - 2 - age, y - 2 - age, 5 + 2 * age, 5 + 2 * age, age ? c[inner][4] : white);
    for (let ray = 0; ray < 22; ray++) {
      const ring = ray % 2 ? 1 : 0.58;
      const turn = (ray / 22) * 2 * Math.PI + n;
      const ramp = ray % 2 ? outer : inner;
      // Each spark has a tail, and all sparks fall at the end.
      for (let tail = 0; tail < 5; tail++) {
        const then = Math.max(0, life - tail * 0.045);
        const away = size * ring * settle(then);
        const shade = Math.round(4.4 - life * 2.2 - tail * 0.8);
        if (shade < 0 || (life > 0.7 && randomAt(ray, age, n) < 0.35)) continue;
        raster.set(
          Math.round(x + away * Math.cos(turn)),
          Math.round(y + away * Math.sin(turn) + 9 * then * then),
          c[ramp][Math.min(4, shade)],
        );
      }
    }
  }
  return raster;
});
