import { fine } from "../kit/fine";
import { outline } from "../kit/finish";
import { type Colour, c, ink, type Ramp, white } from "../kit/palette";
import { Raster } from "../kit/raster";
import { draw } from "../kit/recipe";

const points = "N NNE NE ENE E ESE SE SSE S SSW SW WSW W WNW NW NNW".split(" ");

interface Size {
  /** The radius of the round part. */
  radius: number;
  /** The distance from the centre of the round part to the end of the tip. */
  tip: number;
}
const big: Size = { radius: 7.1, tip: 13 };
const mid: Size = { radius: 5.7, tip: 10.8 };

/** Draws a metal ring with a tip that points to the target. The colour below shows through the open middle. */
function drop(side: number, point: string, { radius, tip }: Size): Raster {
  const angle = (points.indexOf(point) / points.length) * 2 * Math.PI;
  const [fx, fy] = [Math.sin(angle), -Math.cos(angle)];
  const middle = side / 2;
  const hole = radius - 2.4;
  // With this slope, the sides of the tip meet the round part without a corner.
  const slope = radius / tip;
  return outline(
    fine(side, side, (px, py) => {
      const [dx, dy] = [px - middle, py - middle];
      const ahead = dx * fx + dy * fy;
      const aside = Math.abs(dx * fy - dy * fx);
      const away = Math.hypot(dx, dy);
      if (away < hole) return 0;
      const nose = ahead > radius * slope && aside < (tip - ahead) * (slope / Math.sqrt(1 - slope * slope));
      if (away > radius && !nose) return 0;
      if (ahead > radius - 0.8) return white;
      return dx + dy < 0 ? c.sand[4] : c.sand[2];
    }),
  );
}
draw("compass_big", ({ state, width }) => drop(width, state, big));
draw("compass_mid", ({ state, width }) => drop(width, state, mid));

/** Draws the coloured disc that shows through the ring. */
function bit(side: number, ramp: Ramp, shade: number, { radius }: Size): Raster {
  return new Raster(side).paint((x, y) => {
    const [dx, dy] = [x + 0.5 - side / 2, y + 0.5 - side / 2];
    if (Math.hypot(dx, dy) > radius - 1.2) return 0;
    if (Math.hypot(dx + 2, dy + 2) < 1.3) return c[ramp][4];
    return c[ramp][dx + dy < -3 ? shade + 1 : dx + dy > 4 ? shade - 1 : shade];
  });
}
const tones: Record<string, [ramp: Ramp, shade: number]> = {
  red: ["red", 2],
  "#FF8080": ["pink", 3],
  "#800080": ["purple", 2],
  dark_grey: ["stone", 1],
};
draw("colour_bit_big", ({ state, width }) => bit(width, ...(tones[state] ?? tones.red), big));
draw("colour_bit_small", ({ state, width }) => bit(width, ...tones[state], mid));

draw("quest_compass_sample", ({ state, width }) =>
  bit(width, "red", 2, big).draw(drop(width, state, { ...big, tip: 12 })),
);

/** Four corner marks around a square, joined by a thin dashed line. */
draw("compass_here", ({ state, width }) => {
  const [ramp, shade] = tones[state] ?? tones.red;
  const last = width - 1;
  const shape = (x: number, y: number): Colour => {
    const [a, b] = [Math.min(x, last - x), Math.min(y, last - y)];
    const [near, far] = [Math.min(a, b), Math.max(a, b)];
    if (near < 0 || near > 3) return 0;
    if (far < 10)
      return near === 0 || near === 3 || far === 9 ? ink : near === 1 ? c[ramp][shade + 1] : c[ramp][shade];
    return near === 1 && far % 4 < 2 ? c[ramp][shade] : 0;
  };
  return new Raster(width).paint(shape);
});
