import { fine } from "../kit/fine";
import { outline } from "../kit/finish";
import { randomAt, smoothNoise } from "../kit/noise";
import { c, glass, ink, type Ramp, white } from "../kit/palette";
import { written } from "../kit/pen";
import { Raster } from "../kit/raster";
import { dot, during, glint, middle, put, settle, side, vanish } from "./air";

const cross = written(
  `
..###..
..#pp..
###pppp
#pppppo
pppppoo
..ppo..
..ooo..`,
  9,
);
const heart = written(
  `
.HH.HH.
HIIHHHG
HIHHHHG
HHHHHHG
.HHHHG.
..HHG..
...G...`,
  9,
);

/** A circle of light in which hearts and crosses rise. */
export function heal(time: number): Raster {
  const strength = Math.min(1, Math.sin(Math.PI * time) * 1.8);
  const raster = new Raster(side).paint((x, y) => {
    const [dx, dy] = [x + 0.5 - middle, y + 0.5 - middle - 4];
    const away = Math.hypot(dx, dy * 1.15);
    const pulse = 38 * strength + 2 * Math.sin(time * 40);
    if (away > pulse) return 0;
    if (away > pulse - 1.6) return c.lime[4];
    const ring = (away - time * 130 + 400) % 13;
    if (ring < 1.8) return glass(white, 0.7 * strength);
    return glass(c.lime[4], 0.26 + 0.2 * (1 - away / pulse));
  });
  const things: [x: number, y: number, n: number][] = [];
  for (let n = 0; n < 22; n++) {
    const start = 0.06 + 0.6 * (n / 22);
    const part = during(time, start, start + 0.3);
    if (part <= 0 || part >= 1) continue;
    const turn = n * 2.4 + part * 3.4;
    const away = 8 + 28 * randomAt(n, 1);
    things.push([middle + away * Math.cos(turn), 66 + away * 0.35 * Math.sin(turn) - 56 * part, n]);
  }
  for (const [x, y, n] of things) put(raster, n % 2 ? cross : heart, x, y);
  for (let n = 0; n < 16; n++) {
    const part = during(time, 0.05 * n, 0.05 * n + 0.16);
    if (part > 0 && part < 1)
      glint(
        raster,
        12 + 72 * randomAt(n, 3),
        10 + 76 * randomAt(n, 4),
        Math.round(2.4 * Math.sin(Math.PI * part)),
      );
  }
  if (strength < 0.12) glint(raster, middle, middle, 1, c.lime[4]);
  return raster;
}

const star = written(
  `
...i...
..jji..
jjjiiii
.jiiih.
.ji.ih.
.i...h.`,
  9,
);
const query = written(
  `
.###.
##.##
...##
..##.
.....
..##.`,
  9,
);

/** A turning spiral with stars and question marks around it. */
export function confuse(time: number): Raster {
  const strength = Math.min(1, Math.sin(Math.PI * time) * 1.5);
  const spiral = new Raster(side).paint((x, y) => {
    const [dx, dy] = [x + 0.5 - middle, y + 0.5 - middle];
    const away = Math.hypot(dx, dy);
    if (away > 40 * strength) return 0;
    const turn = (Math.atan2(dy, dx) / (2 * Math.PI) + away / 17 - time * 4 + 8) % 1;
    const band = Math.floor(turn * 4);
    return [c.purple[1], c.purple[2], c.purple[3], c.pink[3]][band];
  });
  const raster = new Raster(side).draw(outline(spiral, c.purple[0]));
  for (let n = 0; n < 8; n++) {
    const turn = (n / 8) * 2 * Math.PI + time * 9;
    const away = 41 * strength;
    if (strength > 0.25)
      put(raster, n % 2 ? star : query, middle + away * Math.cos(turn), middle + away * Math.sin(turn));
  }
  if (strength < 0.1) glint(raster, middle, middle, 1, c.purple[4]);
  return raster;
}

/** A clock whose hands turn backwards until it fades. */
export function clock(time: number): Raster {
  const radius = 42 * settle(during(time, 0, 0.2));
  const gone = during(time, 0.76, 0.98);
  const face = new Raster(side).paint((x, y) => {
    const [dx, dy] = [x + 0.5 - middle, y + 0.5 - middle];
    const away = Math.hypot(dx, dy);
    if (away > radius) return 0;
    if (away > radius - 4) return dx + dy < 0 ? c.gold[3] : c.gold[1];
    if (away > radius - 5.2) return c.earth[1];
    const hour = ((Math.atan2(dy, dx) / (2 * Math.PI)) * 12 + 24.5) % 3;
    const mark = Math.abs((((Math.atan2(dy, dx) / (2 * Math.PI)) * 12 + 24.5) % 1) - 0.5) * away;
    if (away > radius - 12 && mark < (hour < 1 ? 3 : 1.2)) return c.earth[hour < 1 ? 0 : 1];
    return glass(c.sand[4], 0.85);
  });
  const hand = (turn: number, length: number, thick: number, ramp: Ramp) => {
    const [fx, fy] = [Math.sin(turn), -Math.cos(turn)];
    face.paint((x, y) => {
      const [dx, dy] = [x + 0.5 - middle, y + 0.5 - middle];
      const ahead = dx * fx + dy * fy;
      const aside = Math.abs(dx * fy - dy * fx);
      return ahead > -4 && ahead < length && aside < thick * (1 - ahead / length / 2)
        ? c[ramp][1]
        : undefined;
    });
  };
  const spun = -30 * settle(during(time, 0.1, 0.75));
  if (radius > 20) {
    hand(spun / 12 + 1, radius * 0.5, 3.2, "blue");
    hand(spun, radius * 0.78, 2.4, "red");
    dot(face, middle, middle, 3, c.gold[3]);
  }
  const raster = vanish(outline(face, c.earth[0]), gone);
  for (let n = 0; n < 14; n++) {
    const part = during(time, 0.3 + 0.04 * n, 0.46 + 0.04 * n);
    if (part <= 0 || part >= 1) continue;
    const turn = n * 2.1 - time * 8;
    glint(
      raster,
      middle + 44 * Math.cos(turn),
      middle + 44 * Math.sin(turn),
      Math.round(2.5 * Math.sin(Math.PI * part)),
    );
  }
  if (gone >= 1) glint(raster, middle, middle, 1);
  return raster;
}

const z = (size: number) => {
  const letter = new Raster(size + 2);
  const thick = size > 6 ? 2 : 1;
  for (let n = 0; n < thick; n++) {
    letter.line(1, 1 + n, size, 1 + n, white).line(1, size - n, size, size - n, c.blue[4]);
    letter.line(size - n, 1 + thick, 1, size - thick - n, c.blue[4]);
  }
  return outline(letter, c.blue[0]);
};

/** Night falls: a moon and stars appear, and letters "z" rise. */
export function sleep(time: number): Raster {
  const dusk = Math.min(1, Math.sin(Math.PI * time) * 1.7);
  const raster = new Raster(side).paint((x, y) => {
    const [dx, dy] = [x + 0.5 - middle, y + 0.5 - middle];
    const away = Math.hypot(dx, dy) + 10 * (smoothNoise(x, y, 12, side, 2) - 0.5);
    const edge = 46 * dusk;
    if (away > edge) return 0;
    return glass(c.blue[0], away > edge - 5 ? 0.35 : away > edge - 11 ? 0.55 : 0.74);
  });
  if (dusk > 0.4) {
    for (let n = 0; n < 14; n++) {
      const blink = (time * 7 + randomAt(n, 1)) % 1;
      const turn = randomAt(n, 2) * 7;
      const away = 34 * Math.sqrt(randomAt(n, 3));
      const size = blink < 0.25 ? 2 : blink < 0.6 ? 1 : 0;
      glint(raster, middle + away * Math.cos(turn), middle + away * Math.sin(turn), size, c.gold[4]);
    }
    const moon = new Raster(32).paint((x, y) => {
      const inside = Math.hypot(x + 0.5 - 15, y + 0.5 - 16) < 12;
      const bitten = Math.hypot(x + 0.5 - 20, y + 0.5 - 12) < 10.5;
      return inside && !bitten ? (x + y > 32 ? c.gold[3] : c.gold[4]) : 0;
    });
    put(raster, outline(moon, c.blue[0]), middle, middle + 26 * (1 - settle(during(time, 0.1, 0.35))) - 2);
  }
  for (let n = 0; n < 9; n++) {
    const part = during(time, 0.16 + 0.065 * n, 0.46 + 0.065 * n);
    if (part <= 0 || part >= 1) continue;
    const x = 20 + 56 * randomAt(n, 5) + 5 * Math.sin(part * 6);
    put(raster, z(4 + Math.round(6 * part)), x, 72 - 20 * randomAt(n, 6) - 46 * part);
  }
  if (dusk < 0.1) glint(raster, middle, middle, 1, c.blue[4]);
  return raster;
}

const skulls = new Map<number, Raster>();
function skull(size: number): Raster {
  const half = size / 2 - 1;
  const inside = (dx: number, dy: number, width: number, height: number) =>
    (dx / width) ** 2 + (dy / height) ** 2 < 1;
  const known =
    skulls.get(size) ??
    outline(
      fine(size, size, (x, y) => {
        const [dx, dy] = [(x - size / 2) / half, (y - size / 2) / half];
        const side = Math.abs(dx);
        const jaw = side < 0.52 && dy > 0.2 && dy < 0.96 - 0.3 * side ** 2;
        if (!jaw && !inside(dx, dy + 0.24, 0.88, 0.76)) return 0;
        if (inside(side - 0.37, dy + 0.06 - 0.12 * side, 0.25, 0.25)) return ink;
        if (dy > 0.2 && dy < 0.44 && side < (dy - 0.2) * 0.6) return ink;
        if (dy > 0.62 && (side < 0.04 || Math.abs(side - 0.27) < 0.04)) return ink;
        const light = dx + dy;
        return light < -0.5 ? white : light < 0.55 ? c.stone[4] : c.stone[3];
      }),
    );
  skulls.set(size, known);
  return known;
}

/** Smoke spreads, and a skull appears in it. */
export function death(time: number, frame: number): Raster {
  const smoke = new Raster(side);
  const puffs: [x: number, y: number, size: number, shade: number][] = [];
  for (let n = 0; n < 46; n++) {
    const start = 0.45 * randomAt(n, 1);
    const part = during(time, start, start + 0.5);
    if (part <= 0 || part >= 1) continue;
    const turn = n * 2.4 + time * 1.5;
    const away = 6 + 34 * settle(part) * (0.5 + 0.5 * randomAt(n, 2));
    const size = 9 * Math.sin(Math.PI * part ** 0.7) * (0.6 + 0.6 * randomAt(n, 3));
    puffs.push([middle + away * Math.cos(turn), middle + 5 + away * Math.sin(turn) - 8 * part, size, n % 3]);
  }
  for (const [x, y, size] of puffs) dot(smoke, x, y, size, c.purple[0]);
  for (const [x, y, size, shade] of puffs) dot(smoke, x - 1, y - 1.5, size * 0.7, c.purple[shade ? 1 : 0]);
  for (const [x, y, size, shade] of puffs) if (!shade) dot(smoke, x - 2, y - 2.5, size * 0.34, c.purple[2]);
  const raster = outline(smoke);
  const risen = settle(during(time, 0.12, 0.42));
  const gone = during(time, 0.72, 0.96);
  if (risen > 0.1 && gone < 1) {
    const size = Math.round(12 + 42 * risen);
    const shiver = time > 0.42 && time < 0.72 ? (frame % 2 ? 1 : -1) : 0;
    put(raster, vanish(skull(size).copy(), gone), middle + shiver, middle + 10 * (1 - risen) - 8 * gone);
  }
  if (gone >= 1) dot(raster, middle, middle, 1, c.purple[1]);
  return raster;
}
