import { type Colour, c, ink, type Ramp } from "../kit/palette";
import { Raster } from "../kit/raster";
import { draw } from "../kit/recipe";

const [width, height] = [160, 32];
/** The round plate for the level number. The bar begins behind it and ends behind the button of the world map. */
const plate = { x: 14.5, y: 13.5, radius: 13.5 };
const bar = { top: 7, bottom: 20, end: 146 };
/**
 * The column where the colour of a full bar ends. From there to the button of the world map, the bar is always grey.
 */
const full = 125;

/** Returns how far a pixel is from the edge of the meter's shape, or 0 if it is outside. */
function depth(x: number, y: number): number {
  const inPlate = plate.radius + 0.5 - Math.hypot(x - plate.x, y - plate.y);
  const inBar =
    x > plate.x && x <= bar.end ? Math.min(y - bar.top + 1, bar.bottom - y + 1, bar.end - x + 1) : 0;
  return Math.max(0, inPlate, inBar);
}

draw("levelmeter_base", () =>
  new Raster(width, height).paint((x, y) => {
    const deep = depth(x, y);
    if (deep <= 0) return 0;
    if (deep < 1.01) return ink;
    if (deep < 2.01) return y < 10 || x + y < 20 ? c.stone[3] : c.stone[2];
    if (x > full) return y > 16 ? c.stone[1] : c.stone[2];
    if (deep < 3.01 || x === full) return ink;
    return x > 34 && (x - 34) % 11 === 0 ? c.stone[1] : c.stone[0];
  }),
);

const tones: Record<string, [ramp: Ramp, lighter?: number]> = {
  red: ["red"],
  pink: ["pink"],
  gray: ["stone"],
  dark_blue: ["blue", -1],
  sky_blue: ["blue", 1],
  cyan: ["teal", 1],
  orange: ["gold"],
  purple: ["purple"],
  green: ["lime"],
};

/** The coloured part of the meter, which shines like a glass tube. */
draw("levelmeter", ({ state }) => {
  const [ramp, lighter = 0] = tones[state];
  const tone = (shade: number): Colour => c[ramp][Math.max(0, Math.min(4, shade + lighter))];
  return new Raster(width, height).paint((x, y) => {
    if (depth(x, y) < 3.01) return 0;
    const away = Math.hypot(x - plate.x, y - plate.y);
    if (away < plate.radius - 2) return x + y < 16 ? tone(2) : x + y > 38 ? tone(0) : tone(1);
    if ((x - 34) % 11 === 0) return tone(1);
    if (y < bar.top + 5) return tone(3);
    return y > bar.bottom - 5 ? tone(1) : tone(2);
  });
});
