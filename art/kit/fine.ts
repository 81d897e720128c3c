import type { Colour } from "./palette";
import { Raster } from "./raster";

const looks = 4;

/**
 * A picture from a rule that tells the colour of any point, 0 for none: each pixel takes what fills most of it.
 * Slanted and round shapes keep clean steps.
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
