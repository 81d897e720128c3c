import type { Colour } from "./palette";
import { Raster } from "./raster";

const looks = 4;

/**
 * Draws a picture from a function that returns the colour at any point, or 0 for none. Each pixel gets the colour
 * that fills most of it, so slanted and round shapes have clean edges.
 */
export function fine(width: number, height: number, colourAt: (x: number, y: number) => Colour): Raster {
  const votes = new Map<Colour, number>();
  return new Raster(width, height).paint((x, y) => {
    votes.clear();
    for (let n = 0; n < looks * looks; n++) {
      const vote = colourAt(x + ((n % looks) + 0.5) / looks, y + (Math.floor(n / looks) + 0.5) / looks);
      votes.set(vote, (votes.get(vote) ?? 0) + 1);
    }
    let [best, most] = [0, 0];
    for (const [colour, count] of votes) if (count > most) [best, most] = [colour, count];
    return best;
  });
}
