import { fine } from "../kit/fine";
import { outline } from "../kit/finish";
import { type Colour, c, white } from "../kit/palette";
import { pen } from "../kit/pen";
import { pixels, Raster } from "../kit/raster";
import { draw } from "../kit/recipe";

const side = 24;
const middle = side / 2;
const angles = ["N", "NE", "E", "SE", "S", "SW", "W", "NW"];

/**
 * Returns the colour at a point of a blow. `ahead` is the distance from the victim's middle along the line of the
 * blow, and `aside` the distance to the right of that line.
 */
type Blow = (ahead: number, aside: number, frame: number) => Colour;

/**
 * Returns a recipe that draws a blow in each direction. The state "NE2" is the second frame of a blow to the
 * north-east.
 */
const directed =
  (blow: Blow, edge = c.stone[1]) =>
  ({ state }: { state: string }) => {
    if (state === "empty") return new Raster(side);
    const turn = (angles.indexOf(state.slice(0, -1)) * Math.PI) / 4;
    const [fx, fy] = [Math.sin(turn), -Math.cos(turn)];
    const frame = Number(state.slice(-1));
    return outline(
      fine(side, side, (x, y) => {
        const [dx, dy] = [x - middle, y - middle];
        return blow(dx * fx + dy * fy, dy * fx - dx * fy, frame);
      }),
      edge,
    );
  };

/** Returns the colour at a point of the flash where a blow hits. */
const flash = (ahead: number, aside: number, size: number): Colour => {
  const away = Math.hypot(ahead, aside);
  const ray = size * (0.42 + 0.58 * Math.abs(Math.cos(2 * Math.atan2(aside, ahead))) ** 3);
  if (away > ray) return 0;
  return away < ray * 0.45 ? white : away < ray * 0.75 ? c.gold[4] : c.gold[3];
};

/**
 * A flash of steel that goes through the victim, and sparks where it hits. The sprite `attackAnimation_slash_simple`
 * shares some of these pictures.
 */
const pierce = directed((ahead, aside, frame) => {
  const [from, to] = [
    [-11.5, 0],
    [-11.5, 11.5],
    [1, 11.5],
    [0, 0],
  ][frame - 1];
  const along = (ahead - from) / (to - from);
  // The blade has a short point in front and a long, thin end.
  const thick = along > 0 && along < 1 ? 2.4 * Math.min(along, (1 - along) * 3) : 0;
  if (Math.abs(aside) < thick) return Math.abs(aside) < thick * 0.6 ? white : c.blue[4];
  if (frame === 4) {
    const spark = Math.abs(Math.abs(ahead) - 6) < 1.4 && Math.abs(Math.abs(aside) - 6) < 1.4;
    return spark ? c.gold[4] : 0;
  }
  return flash(ahead, aside, [0, 7, 10.5][frame - 1]);
}, c.earth[0]);
draw("attackAnimation_pierce", pierce);

/** Claws that scratch the victim and move towards the attacker. */
draw(
  "attackAnimation_claw_pull",
  directed((ahead, aside, frame) => {
    const track = Math.round(aside / 5);
    if (Math.abs(track) > 1) return 0;
    const bend = aside - track * 5 + 0.02 * ahead * ahead - 0.8;
    const reach = 10 - Math.abs(track) * 1.6;
    const way = -ahead;
    const [from, to] = [
      [-reach, -reach * 0.3],
      [-reach, reach * 0.5],
      [-reach * 0.5, reach],
      [reach * 0.35, reach],
    ][frame - 1];
    if (way < from || way > to) return 0;
    const thick = 1.15 * Math.min(1, (way - from) / 4 + 0.2, (to - way) / 2 + 0.45);
    if (Math.abs(bend) > thick) return 0;
    return way > to - 3.5 ? white : way > to - 8 ? c.red[4] : c.red[3];
  }, c.red[0]),
);

/** A small, fast projectile that bursts when it hits. */
draw(
  "attackAnimation_projectile",
  directed((ahead, aside, frame) => {
    if (frame > 2) return flash(ahead - 1, aside, frame === 3 ? 8 : 4.5);
    const head = frame === 1 ? -3 : 3;
    if (ahead > head || ahead < head - 11) return 0;
    const tip = head - ahead;
    if (tip < 3.4) return Math.abs(aside) < tip * 0.75 ? (aside < 0 ? c.stone[4] : c.stone[3]) : 0;
    if (tip > 7.5 && Math.abs(aside) < 2 && Math.abs(aside) > 0.8) return c.red[2];
    return Math.abs(aside) < 0.9 ? c.earth[3] : 0;
  }, c.earth[0]),
);

/** A bright crescent that sweeps over the victim. */
draw(
  "attackAnimation_projectile2",
  directed((ahead, aside, frame) => {
    const front = [-2, 3.5, 7, 9][frame - 1];
    const centre = front - 9;
    const away = Math.hypot(ahead - centre, aside);
    const turn = Math.atan2(aside, ahead - centre);
    const [first, last] = [
      [-1.25, -0.1],
      [-1.25, 0.9],
      [-0.7, 1.25],
      [0.35, 1.25],
    ][frame - 1];
    if (turn < first || turn > last || away > 9) return 0;
    const along = (turn - first) / (last - first);
    const thick = 4.6 * Math.sin(Math.PI * Math.min(0.97, 0.1 + along * 0.8));
    if (away < 9 - thick) return 0;
    return away > 9 - thick * 0.45 ? white : away > 9 - thick * 0.75 ? c.blue[4] : c.blue[3];
  }, c.blue[1]),
);

const jaw = `
rsssssssssssr
rsrrrrrrrrrsr
.##4.##4.##4.
.##4.##4.##4.
..4...4...4..`;

/** Two rows of teeth that snap shut. */
draw("attackAnimation_bite_simple", ({ state }) => {
  if (state === "empty") return undefined;
  const gap = [7, 4, 0, 2][Number(state.slice(-1)) - 1];
  const upper = pixels(jaw, pen);
  const cell = new Raster(side).draw(upper, 5, 7 - gap).draw(upper.flipVertically(), 5, 12 + gap);
  if (gap === 0)
    for (const x of [2, 20]) cell.line(x, 8, x + (x < 9 ? -1 : 1), 6, c.red[4]).set(x, 15, c.red[4]);
  return outline(cell);
});

/** A burst of light with splinters. */
draw("attackAnimation_impact_simple", ({ state }) => {
  if (state === "empty") return undefined;
  const frame = Number(state.slice(-1));
  const cell = fine(side, side, (x, y) => {
    const [dx, dy] = [x - middle, y - middle];
    const away = Math.hypot(dx, dy);
    const spike = 0.62 + 0.38 * Math.cos(8 * Math.atan2(dy, dx) + 0.4);
    const size = [5, 9.5, 10.5, 0][frame - 1];
    const hollow = [0, 0, 6.2, 0][frame - 1];
    if (away > size * spike ** 0.5 || away < hollow) return 0;
    return away < size * 0.4
      ? white
      : away < size * 0.62
        ? c.gold[4]
        : away < size * 0.8
          ? c.gold[3]
          : c.gold[2];
  });
  for (let n = 0; n < 6 && frame > 1; n++) {
    const turn = (n * Math.PI) / 3 + 0.5;
    const away = 3.5 + 2.1 * frame;
    cell.rect(
      Math.round(middle + away * Math.cos(turn)) - 1,
      Math.round(middle + away * Math.sin(turn)) - 1,
      2,
      frame === 4 ? 1 : 2,
      c.stone[n % 2 ? 3 : 2],
    );
  }
  return outline(cell, c.earth[0]);
});
