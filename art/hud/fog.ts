import { randomAt, smoothNoise } from "../kit/noise";
import { glass, ink } from "../kit/palette";
import { Raster } from "../kit/raster";
import { draw } from "../kit/recipe";

const side = 32;
/** How many pixels the fog reaches into a tile. */
const reach = 13;

/** For each piece of fog, the sides of the tile that it darkens. */
const pieces: Record<string, string> = {
  empty: "",
  fade_side1: "N",
  fade_side2: "W",
  fade_side3: "S",
  fade_side4: "E",
  fade_corner1: "NW",
  fade_corner2: "NE",
  fade_corner3: "SW",
  fade_corner4: "SE",
  fade_ii: "NS",
  "fade_=": "WE",
  fade_u1: "NSE",
  fade_u2: "WES",
  fade_u3: "NSW",
  fade_u4: "WEN",
  fade_o: "NSWE",
};

const near: Record<string, (x: number, y: number) => number> = {
  N: (_x, y) => y,
  S: (_x, y) => side - 1 - y,
  W: (x) => x,
  E: (x) => side - 1 - x,
};

/**
 * Draws dark fog. `away` returns how far a pixel is from the unexplored land. The fog of neighbouring tiles fits
 * together.
 */
function fog(away: (x: number, y: number) => number): Raster {
  return new Raster(side).paint((x, y) => {
    const depth = away(x, y) + 6 * (smoothNoise(x, y, 8, 32, 5) - 0.5) + 1.5 * (randomAt(x, y, 3) - 0.5);
    const dark = 1 - depth / reach;
    if (dark <= 0.08) return 0;
    return dark > 0.72 ? ink : glass(ink, dark > 0.5 ? 0.8 : dark > 0.28 ? 0.5 : 0.22);
  });
}

draw("fade", ({ state }) => {
  if (state.startsWith("fade_stub_")) {
    const [v, h] = state.slice(-2).toUpperCase();
    return fog((x, y) => Math.hypot(near[v](x, y), near[h](x, y)));
  }
  const sides = [...pieces[state]];
  return fog((x, y) => {
    const ways = sides.map((which) => near[which](x, y)).sort((a, b) => a - b);
    if (!ways.length) return side;
    // Two dark sides meet in a round corner.
    const [first, second = side] = ways;
    return second < reach ? reach - Math.hypot(reach - first, reach - second) : first;
  });
});
