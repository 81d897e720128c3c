import { type Colour, lit } from "../kit/palette";
import { Raster } from "../kit/raster";

/** The frame of a motion, from 0 on; a beast at rest is in the first one, of none. */
export function frameOf(state: string): [motion: string, frame: number] {
  const [, motion = "", frame = "1"] = /^(\w+)_(\d+)$/.exec(state) ?? [];
  return [motion, Number(frame) - 1];
}

/** A limb or a tail, two pixels thick, through points that are given as x, y, x, y ... Its end may differ. */
export function limb(points: number[], colour: Colour, end = colour): Raster {
  const raster = new Raster(24);
  const last = points.length - 2;
  for (let n = 0; n < last; n += 2) {
    const [x, y, x2, y2] = points.slice(n);
    for (const [dx, dy] of [[1], [0, 1], [1, 1]])
      raster.line(x + dx, y + (dy ?? 0), x2 + dx, y2 + (dy ?? 0), colour);
    raster.line(x, y, x2, y2, lit(colour, 1));
  }
  return raster.rect(points[last], points[last + 1], 2, 2, end);
}
