import { type Colour, c, glass, white } from "../kit/palette";
import { Raster } from "../kit/raster";
import { draw } from "../kit/recipe";

const side = 38;
const middle = side / 2;

/** The colours of the rainbow bubble. */
const rainbow = [c.red[3], c.gold[3], c.lime[3], c.teal[3], c.blue[3], c.purple[3], c.pink[3]];
const films: Record<string, Colour[]> = {
  "1": [c.blue[3], c.blue[4], c.teal[4], c.blue[4]],
  "2": [c.purple[3], c.purple[4], c.pink[4], c.purple[4]],
  rb: rainbow,
};

/**
 * Draws a soap bubble whose colours move around it from frame to frame. The back half tints what is behind it. The
 * front half only adds its edge and some bright spots.
 */
function bubble(kind: string, front: boolean, frame: number): Raster {
  const film = films[kind];
  return new Raster(side).paint((x, y) => {
    const [dx, dy] = [x + 0.5 - middle, y + 0.5 - middle];
    const away = Math.hypot(dx, dy);
    const radius = 17.6 + 0.5 * Math.cos(2 * Math.atan2(dy, dx) + (frame * 2 * Math.PI) / 5);
    if (away > radius) return 0;
    const turn = Math.atan2(dy, dx) / (2 * Math.PI) + 1 + frame / 5 / film.length;
    const shade = film[Math.floor(turn * 2 * film.length) % film.length];
    if (!front) return away > radius - 1.1 ? shade : glass(shade, away > radius - 4 ? 0.4 : 0.16);
    if (Math.hypot(dx + 8.5, dy + 9) < 2.6 || Math.hypot(dx + 11.5, dy + 4.5) < 1.2) return white;
    if (Math.hypot(dx - 9.5, dy - 10) < 1.4) return glass(white, 0.7);
    if (away > radius - 1.1) return shade;
    return away > radius - 2.4 ? glass(white, dx + dy < -6 ? 0.55 : 0.2) : 0;
  });
}

for (const kind of Object.keys(films)) {
  for (const part of ["back", "front"]) {
    draw(`bubble_${kind}_${part}`, ({ state }) =>
      bubble(kind, part === "front", state === "idle" ? 0 : Number(state.slice(1))),
    );
  }
}
