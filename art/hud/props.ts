import { outline } from "../kit/finish";
import { type Colour, c, glass, white } from "../kit/palette";
import { pen } from "../kit/pen";
import { pixels, Raster } from "../kit/raster";
import { draw } from "../kit/recipe";

/** Returns how far a point is from the middle of the water around a wading figure. 1 is the edge of the water. */
const bowl = (x: number, y: number, swell: number) =>
  Math.hypot((x + 0.5 - 16) / (12 + swell), (y + 0.5 - 25) / (5.2 + swell / 2));

/** The colours of the water. Indoors and underground they are transparent, so that they fit the water of each map. */
const waters: Record<string, Colour[]> = {
  farwander: [0xff5090db, c.blue[3], c.blue[4]],
  underworld: [glass(c.blue[1], 0.62), glass(c.blue[3], 0.55), glass(c.blue[4], 0.7)],
};

/**
 * Draws the water around a wading figure. Behind the figure it is only half a ring; in front, the water covers the
 * legs.
 */
function wading(state: string, front: boolean): Raster {
  const [water, crest, foam] = waters[state.slice(0, -1)];
  const frame = Number(state.slice(-1));
  return new Raster(32).paint((x, y) => {
    const inner = bowl(x, y, -2.5 + frame * 0.8);
    const outer = bowl(x, y, frame);
    const near = y >= 24;
    if (near !== front) return 0;
    if (Math.abs(outer - 1) < 0.055 && (x + frame * 3) % 9 > 1) return crest;
    if (Math.abs(inner - 0.8) < 0.07) return (x + frame) % 7 < 5 ? foam : crest;
    if (!front) return 0;
    return inner < 0.8 ? water : 0;
  });
}
draw("half_water_bottom", ({ state }) => wading(state, false));
draw("half_water_top", ({ state }) => wading(state, true));

const breath = `
.##z.
#..zz
#...z
z..#z
.zzz.`;

/** A drowning figure: only rings in the water and air bubbles are visible. */
draw("submerged", ({ state, width }) => {
  const frame = Number(state.slice(-1));
  const cell = new Raster(width).paint((x, y) => {
    const away = Math.hypot((x + 0.5 - 12) / (7 + frame), (y + 0.5 - 17) / (3 + frame / 2));
    if (Math.abs(away - 1) < 0.12) return (x + 2 * frame) % 6 < 4 ? c.blue[4] : c.blue[3];
    return away < 0.6 ? glass(c.blue[0], 0.45) : 0;
  });
  const bubble = outline(new Raster(7).draw(pixels(breath, pen), 1, 1), c.blue[1]);
  for (const [x, y, phase] of [
    [4, 12, 0],
    [12, 13, 1],
    [8, 8, 2],
  ]) {
    cell.draw(bubble, x, y - 2 * ((frame + phase) % 3));
  }
  return cell;
});

/** The puffs of the cloud that carries the hero. `front` is true for puffs in front of the hero's feet. */
const puffs: [x: number, y: number, radius: number, front: boolean][] = [
  [9, 25, 4.5, false],
  [16, 24, 5, false],
  [23, 25, 4.5, false],
  [7, 26, 3.4, true],
  [12, 27, 3.6, true],
  [18, 26.5, 3.8, true],
  [24, 26, 3.4, true],
];
/** The side on which a small puff follows the cloud: 1 is right, -1 is left, and 0 is neither. */
const ways: Record<string, number> = { south: 0, north: 0, west: 1, east: -1 };

function cloud(state: string, front: boolean): Raster {
  const [way, pose] = state.split("_");
  const frame = pose === "still" ? 1 : Number(pose.slice(-1));
  const dx = ways[way];
  const sway = [0, 0, 1, -1][frame];
  const raster = new Raster(32);
  const shades: [number, Colour][] = [
    [0, c.blue[4]],
    [-1.2, white],
  ];
  // A cloud that flies to the east or west leaves a small puff behind.
  const trail: typeof puffs = front || !dx ? [] : [[16 + dx * (11.5 + sway / 2), 27, 2.4, false]];
  for (const [shift, colour] of shades) {
    for (const [n, [x, y, radius, before]] of [...puffs, ...trail].entries()) {
      if (before !== front) continue;
      const size = radius + (n % 2 ? sway : -sway) * 0.5;
      raster.paint((px, py) =>
        Math.hypot(px + 0.5 - x + dx - shift * 0.4, py + 0.5 - y - shift) <= size + shift / 2
          ? colour
          : undefined,
      );
    }
  }
  return outline(raster, c.blue[1]);
}
draw("cloud_bottom", ({ state }) => cloud(state, false));
draw("cloud_top", ({ state }) => cloud(state, true));
