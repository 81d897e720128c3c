/*
 * Draws single frames of five spells, each on a new square raster of `side` pixels. Nothing is
 * remembered between calls: an effect works out its whole picture from `time`, which runs from 0
 * to 1, and fire also takes a frame number for the flicker. `during` gives waves, flames, shards
 * and petals their own short span within that time, and particles whose span has not begun or is
 * over are skipped. Their places come from `randomAt` with fixed numbers, so a particle keeps its
 * path from frame to frame. Later drawing covers earlier drawing.
 */
import { outline } from "../kit/finish";
import { randomAt } from "../kit/noise";
import { c, glass, white } from "../kit/palette";
import { pen, written } from "../kit/pen";
import { pixels, Raster } from "../kit/raster";
import { flame } from "../terrain/fire";
import { dot, during, glint, middle, put, settle, side, vanish } from "./air";

/**
 * Gives the angle in radians of number `n` out of `count` even steps; `turned` shifts it by a part
 * of a step. `n` may exceed `count`, as the angle just wraps round: 60 drops with `n * 7` still
 * use 60 different directions, because 7 and 60 share no factor.
 */
const around = (count: number, n: number, turned = 0) => ((n + turned) / count) * 2 * Math.PI;

const drops = written(".z..\n.zy.\nz#yx\nzyyx\n.xx.", 6, 7);
const spray = written("#z\nzy", 4);

/** A spring breaks out of the ground and sends waves in all directions. */
export function water(time: number): Raster {
  // The last wave ends at 0.52 + 0.46 = 0.98, and a radius of at most 47 keeps the waves inside
  // the half side of 48.
  const waves = [0.12, 0.32, 0.52].map((start) => {
    const part = during(time, start, start + 0.46);
    return { part, radius: 4 + 43 * settle(part) };
  });
  const raster = new Raster(side).paint((x, y) => {
    const [dx, dy] = [x + 0.5 - middle, y + 0.5 - middle];
    // The wobble has a whole number of bumps, 7, so that the ring closes where `atan2` jumps from
    // π to -π.
    const away = Math.hypot(dx, dy) + 1.4 * Math.sin(7 * Math.atan2(dy, dx) + time * 9);
    for (const { part, radius } of waves) {
      if (part <= 0 || part >= 1) continue;
      // Distance inside the wave's front. At `part` 0.5 the crest is 5.5 pixels deep: white to
      // 1.4, light blue to 3, darker to 5.5, then a glassy trail to 9. The first wave that covers
      // a pixel decides its colour.
      const behind = radius - away;
      const crest = 8 * (1 - part) + 1.5;
      if (behind < 0 || behind > crest + 7 * (1 - part)) continue;
      if (behind < crest * 0.25) return white;
      if (behind < crest * 0.55) return c.blue[4];
      return behind < crest ? c.blue[3] : glass(c.blue[2], 0.55);
    }
    return 0;
  });
  // Drops that the spring throws up.
  for (let n = 0; n < 60; n++) {
    const start = 0.62 * randomAt(n, 1);
    const part = during(time, start, start + 0.28);
    if (part <= 0 || part >= 1) continue;
    const turn = around(60, n * 7);
    const away = (6 + 34 * randomAt(n, 2)) * part;
    // A throw's arc: `part * (1 - part)` is 0 at both ends and 0.25 halfway, so the highest
    // possible drop rises 42.5 pixels.
    const height = 170 * part * (1 - part) * (0.4 + 0.6 * randomAt(n, 3));
    const drop = n % 3 ? drops : spray;
    put(raster, drop, middle + away * Math.cos(turn), middle + away * Math.sin(turn) - height);
  }
  return raster;
}

/** Flames shoot up in rings and leave embers. */
export function fire(time: number, frame: number): Raster {
  const raster = new Raster(side);
  const burning: [x: number, y: number, size: number, beat: number][] = [];
  for (const [ring, count] of [1, 7, 12, 17].entries()) {
    for (let n = 0; n < count; n++) {
      // Outer rings start later, 0.11 for each ring, so the fire spreads from the middle.
      const start = 0.02 + ring * 0.11 + 0.07 * randomAt(n, ring, 4);
      const part = during(time, start, start + 0.5);
      if (part <= 0 || part >= 1) continue;
      const turn = around(count, n, ring / 2);
      const away = ring * 12.5 + 2 * randomAt(n, ring);
      // The power 0.6 moves the peak to about a third of the flame's life: it shoots up fast and
      // dies slowly.
      const size = Math.sin(Math.PI * part ** 0.6) * (ring ? 0.75 + 0.6 * randomAt(n, ring, 9) : 1.7);
      burning.push([middle + away * Math.cos(turn), middle + 6 + away * 0.9 * Math.sin(turn), size, n]);
    }
  }
  // Flames that stand lower in the picture are drawn last, so they cover those behind them.
  burning.sort((a, b) => a[1] - b[1]);
  for (const [x, y, size, beat] of burning) {
    const height = Math.round(20 * size);
    if (height < 4) continue;
    // Adding `beat` puts neighbouring flames out of step in the cycle of four pictures.
    const one = flame(Math.max(4, Math.round(13 * size)), height, (frame + beat) % 4);
    // The margin of one pixel leaves room for the outline.
    const edged = outline(new Raster(one.width + 2, one.height + 2).draw(one, 1, 1), c.red[1]);
    raster.draw(edged, Math.round(x - edged.width / 2), Math.round(y - edged.height));
  }
  for (let n = 0; n < 30; n++) {
    const start = 0.1 + 0.55 * randomAt(n, 5);
    const part = during(time, start, start + 0.36);
    if (part <= 0 || part >= 1) continue;
    const x = 8 + 80 * randomAt(n, 6) + 3 * Math.sin(part * 8 + n);
    const y = 82 - 50 * randomAt(n, 7) - 34 * part;
    raster.rect(
      Math.round(x),
      Math.round(y),
      part < 0.5 ? 2 : 1,
      part < 0.5 ? 2 : 1,
      c.gold[part < 0.6 ? 4 : 2],
    );
  }
  return raster;
}

/** A star of ice grows, shines and breaks into pieces. */
export function ice(time: number): Raster {
  const grown = settle(during(time, 0, 0.4));
  const burst = during(time, 0.66, 1);
  const raster = new Raster(side);
  // The sheet of ice is gone when `burst` reaches 0.5, at time 0.83, while the shards still fly.
  if (burst < 0.5) {
    raster.paint((x, y) => {
      const [dx, dy] = [x + 0.5 - middle, y + 0.5 - middle];
      const away = Math.hypot(dx, dy);
      // 1 along the eight arms and 0 halfway between them, so the full-grown edge lies at 46 and
      // 28.5 pixels. Adding 4π keeps the angle positive, since `%` would keep a minus sign.
      const turn = Math.abs((((Math.atan2(dy, dx) + Math.PI * 4) / (Math.PI / 4)) % 1) - 0.5) * 2;
      const edge = 46 * grown * (0.62 + 0.38 * turn ** 1.5);
      if (away > edge) return 0;
      if (away > edge - 2) return c.blue[4];
      const crack = Math.sin(dx * 0.35 + dy * 0.12) + Math.sin(dy * 0.4 - dx * 0.2);
      return glass(crack > 1.35 ? white : c.blue[4], crack > 1.35 ? 0.8 : 0.4);
    });
    vanish(raster, burst * 2);
  }
  for (let arm = 0; arm < 8; arm++) {
    const turn = around(8, arm);
    const length = (arm % 2 ? 34 : 45) * grown;
    const [fx, fy] = [Math.cos(turn), Math.sin(turn)];
    if (burst > 0) {
      for (let piece = 0; piece < 4; piece++) {
        const away = 8 + piece * 10 + 26 * settle(burst);
        // Outer pieces disappear first: piece 3 at a burst of 0.56, piece 0 at 0.92.
        if (burst > 0.92 - piece * 0.12) continue;
        const spin = turn + (piece % 2 ? 0.2 : -0.15) * (1 + burst);
        const size = (1 - burst) * (arm % 2 ? 3 : 4.5);
        const shard = new Raster(12).shape(
          [
            [6 - size, 7],
            [6, 6 - size * 1.2],
            [6 + size, 5],
            [6, 7 + size],
          ],
          c.blue[4],
        );
        shard.paint((x, y, old) => (old ? (x + y < 11 ? white : x > 7 ? c.blue[3] : old) : 0));
        put(
          raster,
          outline(shard, c.blue[1]),
          middle + away * Math.cos(spin),
          middle + away * Math.sin(spin),
        );
      }
      continue;
    }
    const crystal = new Raster(side).paint((x, y) => {
      const [dx, dy] = [x + 0.5 - middle, y + 0.5 - middle];
      const ahead = dx * fx + dy * fy;
      const aside = dy * fx - dx * fy;
      if (ahead < 0 || ahead > length) return 0;
      // A crystal widens over 70% of its length, then narrows to a point.
      const thick = ahead < length * 0.7 ? 1.5 + (3.5 * ahead) / 45 : ((length - ahead) / (length * 0.3)) * 4;
      if (Math.abs(aside) > thick) return 0;
      return aside * (fx + fy > 0 ? 1 : -1) > 0.6 ? c.blue[3] : aside > -0.8 ? c.blue[4] : white;
    });
    raster.draw(outline(crystal, c.blue[1]));
  }
  for (let n = 0; n < 10; n++) {
    const part = during(time, 0.2 + 0.05 * n, 0.36 + 0.05 * n);
    if (part > 0 && part < 1)
      glint(
        raster,
        12 + 72 * randomAt(n, 8),
        12 + 72 * randomAt(n, 9),
        Math.round(3 * Math.sin(Math.PI * part)),
        white,
      );
  }
  return raster;
}

const leafShape = pixels(".oon\nonnm\nnmm.", pen);

/** A whirlwind that carries leaves outwards. */
export function wind(time: number): Raster {
  const raster = new Raster(side);
  const strength = Math.sin(Math.PI * time);
  const gusts = new Raster(side).paint((x, y) => {
    const [dx, dy] = [x + 0.5 - middle, y + 0.5 - middle];
    const away = Math.hypot(dx, dy);
    if (away > 46 * Math.min(1, strength * 1.4) || away < 5) return 0;
    // The 4 outweighs the turning of 3.2, so `turn` stays positive for the remainder below. Whole
    // multiples of it, 2 or 3 per lane, let the streaks close without a seam.
    const turn = Math.atan2(dy, dx) / (2 * Math.PI) + 4 - time * 3.2;
    const lane = Math.floor(away / 5.5);
    const inside = away / 5.5 - lane;
    if (inside > 0.5) return 0;
    const along = (turn * (lane % 2 ? 3 : 2) + randomAt(lane, 1) * 5 - away / 60) % 1;
    const longest = 0.62 * strength;
    if (along > longest) return 0;
    // Streaks are thickest in their middle and thin at both ends.
    if (inside > 0.15 + 0.35 * Math.sin((Math.PI * along) / longest)) return 0;
    return along > longest * 0.7 ? white : along > longest * 0.35 ? c.teal[4] : c.teal[3];
  });
  raster.draw(outline(gusts, c.teal[1]));
  for (let n = 0; n < 12; n++) {
    const part = during(time, 0.04 + 0.03 * n, 0.62 + 0.03 * n);
    if (part <= 0 || part >= 1) continue;
    // Besides its own direction, a leaf circles by 16 radians per unit of time, about one and a
    // half turns in its life.
    const turn = around(12, n * 5) + time * 16;
    const away = 8 + 40 * part;
    const leaf = Math.floor(time * 30 + n) % 2 ? leafShape : leafShape.turn();
    const edged = outline(new Raster(leaf.width + 2, leaf.height + 2).draw(leaf, 1, 1), c.lime[0]);
    put(raster, edged, middle + away * Math.cos(turn), middle + away * Math.sin(turn));
  }
  if (strength < 0.1) glint(raster, middle, middle, 1, c.teal[4]);
  return raster;
}

const blossom = written(
  `
..HI.IH..
.HIIHIIH.
HIIIHIIIH
.IIHjHII.
.HHjijHH.
.IIHjHII.
HIIIHIIIH
.HIIHIIH.
..HI.IH..`,
  11,
);

/** Vines grow from the middle, bloom and wither. */
export function nature(time: number): Raster {
  const raster = new Raster(side);
  const vines = new Raster(side);
  const grown = settle(during(time, 0.02, 0.5));
  const withered = during(time, 0.74, 1);
  const buds: [x: number, y: number, when: number, n: number][] = [];
  for (let arm = 0; arm < 7; arm++) {
    const reach = 44 * grown;
    for (let away = 2; away < reach; away += 0.7) {
      const turn = around(7, arm) + 0.38 * Math.sin(away / 7 + arm * 2) + away / 70;
      const [x, y] = [middle + away * Math.cos(turn), middle + away * Math.sin(turn)];
      dot(vines, x, y, away < reach - 8 ? 1.8 : 1.2, c.earth[away % 4 < 2 ? 2 : 3]);
      // Counts the steps along the vine. Leaves and buds hang on fixed counts, so they stay in
      // place while the vine grows. Leaves come at 6, 19, 32 and so on, on alternating sides; buds
      // at 16, 36 and 56.
      const knot = Math.round(away / 0.7);
      if (knot % 13 === 6) {
        const flip = (knot / 13) & 1 ? 1 : -1;
        dot(vines, x + 3 * flip * Math.sin(turn), y - 3 * flip * Math.cos(turn), 2.8, c.lime[4]);
        dot(vines, x + 4 * flip * Math.sin(turn), y - 4 * flip * Math.cos(turn), 1.5, c.lime[3]);
      }
      if (knot % 20 === 16) buds.push([x, y, away / 44, arm]);
    }
  }
  raster.draw(vanish(outline(vines), withered * 1.2));
  for (const [x, y, when, n] of buds) {
    // Buds near the middle open first: one at 11 pixels starts at about 0.25, one at 39 pixels at
    // about 0.46.
    const open = during(time, 0.16 + when * 0.34, 0.3 + when * 0.34);
    if (open <= 0 || withered > 0.7) continue;
    // `n` is the vine's number, so the flowers of one vine share a colour. `paint` changes a
    // raster in place, hence the copy: without it the shared blossom would turn purple for good.
    const flower =
      n % 2
        ? blossom
        : blossom.copy().paint((_x, _y, old) => (c.pink.includes(old) ? c.purple[c.pink.indexOf(old)] : old));
    if (open < 0.5) dot(raster, x, y, 2, c.pink[2]);
    else put(raster, flower, x, y + 10 * withered);
  }
  for (let n = 0; n < 14; n++) {
    const part = during(time, 0.5 + 0.02 * n, 0.78 + 0.015 * n);
    if (part <= 0 || part >= 1) continue;
    const x = 10 + 76 * randomAt(n, 3) + 5 * Math.sin(part * 9 + n);
    raster.rect(Math.round(x), Math.round(6 + 70 * randomAt(n, 4) + 18 * part), 2, 2, c.pink[n % 2 ? 3 : 4]);
  }
  if (time < 0.04) glint(raster, middle, middle, 1, c.lime[4]);
  return raster;
}
