import { outline } from "../kit/finish";
import { type Colour, c, glass, ink, type Ramp } from "../kit/palette";
import { pen, written } from "../kit/pen";
import { pixels, Raster } from "../kit/raster";
import { draw, picture } from "../kit/recipe";
import "../icons/signs";

/** The coloured frames that mark an inventory slot. They are mostly transparent, so that the item stays visible. */
const lights: Record<string, Ramp> = { highlight: "lime", highlight_drop: "red", highlight_swap: "teal" };
for (const [name, ramp] of Object.entries(lights)) {
  draw(name, ({ width }) =>
    new Raster(width).paint((x, y) => {
      const deep = Math.min(x, y, width - 1 - x, width - 1 - y);
      const corner = Math.min(x, width - 1 - x) + Math.min(y, width - 1 - y);
      if (corner < 1) return 0;
      if (deep === 0 || corner === 2) return c[ramp][x + y < width ? 3 : 2];
      return deep === 1 ? glass(c[ramp][3], 0.35) : glass(c[ramp][2], 0.12);
    }),
  );
}

/** This arrow uses only the upper rows, because text begins below them. */
draw("arrow", ({ width }) =>
  outline(
    new Raster(width).draw(
      pixels(
        `
........#.....
........##....
#########j#...
#jjjjjjjjjj#..
#iiiiiiiiiii#.
#iiiiiiiiiih..
hhhhhhhhiih...
........ih....`,
        pen,
      ),
      1,
      1,
    ),
  ),
);
draw("drop", ({ width, height }) => picture({ name: "drop_action", state: "idle", width, height }));

const down = () =>
  written(`
....jjjjii....
....jjiiih....
....jjiiih....
....jjiiih....
....jjiiih....
....jjiiih....
jjjjjjiiihhhhh
.jjjjiiiiihhh.
..jjjiiiihhh..
...jjiiihhh...
....jiiihh....
.....iihh.....
......ih......`);
draw("pointer_down", down);
draw("pointer_up", () => down().flipVertically());
draw("pointer_left", () => down().turn());
draw("pointer_right", () => down().turn().flip());

const disc = (side: number, fill: Colour, rim: Colour) =>
  new Raster(side).paint((x, y) => {
    const away = Math.hypot(x - (side - 1) / 2, y - (side - 1) / 2);
    if (away > side / 2) return 0;
    return away > side / 2 - 1 ? ink : away > side / 2 - 2.2 ? rim : fill;
  });
draw("dialogue_circle", ({ width }) => disc(width, c.sand[4], c.sand[2]));
draw("dialogue_circle_black", ({ width }) => disc(width, ink, c.stone[3]));
draw("dialogue_square2", ({ width }) =>
  new Raster(width).paint((x, y) => {
    const deep = Math.min(x, y, width - 1 - x, width - 1 - y);
    return deep === 0 ? ink : c.sand[4];
  }),
);
draw("question_naked", ({ width, height }) =>
  written(
    `
..4444....
.443333...
443..332..
43....32..
.....332..
....332...
...332....
...32.....
..........
...43.....
...32.....`,
    width,
    height,
  ),
);
