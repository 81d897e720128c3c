import { type Colour, c, ink } from "../kit/palette";
import { pixels, Raster } from "../kit/raster";
import { draw } from "../kit/recipe";

const [width, height] = [168, 253];

/** The openings of the frame: health bar, map, inventory and level meter. */
const windows: [left: number, top: number, width: number, height: number][] = [
  [4, 3, 160, 19],
  [4, 26, 160, 160],
  [4, 190, 160, 22],
  [4, 215, 160, 35],
];
const inWindow = (x: number, y: number) =>
  windows.some(([left, top, w, h]) => x >= left && y >= top && x < left + w && y < top + h);
const free = (x: number, y: number) => x < 0 || y < 0 || x >= width || y >= height || inWindow(x, y);

interface Scheme {
  /** The colours of the bars, bright and dark. */
  bars: [light: Colour, dark: Colour];
  stud: [light: Colour, plain: Colour, dark: Colour];
  /** The colour of the lines between the inventory slots. */
  line: Colour;
}

const stud = `
.@@@@.
@jiih@
@iiih@
@iihh@
@hhhh@
.@@@@.`;

/** Draws the border of the game and the bars between its parts. */
function frame({ bars: [light, dark], stud: [shine, plain, dim], line }: Scheme): Raster {
  const raster = new Raster(width, height).paint((x, y) => {
    if (free(x, y)) return 0;
    const edge = free(x - 1, y) || free(x + 1, y) || free(x, y - 1) || free(x, y + 1);
    const corner = free(x - 1, y - 1) || free(x + 1, y - 1) || free(x - 1, y + 1) || free(x + 1, y + 1);
    if (edge || corner) return ink;
    return free(x, y - 2) || free(x - 2, y) ? light : dark;
  });
  for (let slot = 0; slot < 6; slot++) {
    const x = 26 + 23 * slot;
    raster.rect(x, 193, 1, 16, line);
  }
  const knob = pixels(stud, { "@": ink, j: shine, i: plain, h: dim });
  for (const y of [-1, 21, 185, 210, 248]) for (const x of [-1, width - 5]) raster.draw(knob, x, y);
  return raster;
}

const schemes: Record<string, Scheme> = {
  "1-bit_white": {
    bars: [c.stone[4], c.stone[2]],
    stud: [c.stone[4], c.stone[3], c.stone[1]],
    line: c.stone[0],
  },
  easter_yellow: {
    bars: [c.gold[4], c.gold[3]],
    stud: [c.purple[3], c.purple[2], c.purple[1]],
    line: c.gold[0],
  },
  aquaween_blue: { bars: [c.blue[3], c.blue[1]], stud: [c.gold[3], c.gold[2], c.gold[1]], line: c.blue[0] },
  menace_red: { bars: [c.red[2], c.red[1]], stud: [c.stone[3], c.stone[1], c.stone[0]], line: c.red[0] },
  pinkpunk_mix: { bars: [c.pink[3], c.pink[2]], stud: [c.teal[4], c.teal[3], c.teal[2]], line: c.purple[0] },
  crt_mix: { bars: [c.lime[3], c.lime[1]], stud: [c.lime[4], c.lime[2], c.lime[0]], line: c.lime[0] },
};
for (const [name, scheme] of Object.entries(schemes)) draw(`frame_${name}`, () => frame(scheme));
