import "../beasts/birds";
import "../people/folk";
import { outline } from "../kit/finish";
import { c } from "../kit/palette";
import { written } from "../kit/pen";
import { Raster } from "../kit/raster";
import { draw, picture } from "../kit/recipe";

// Pictures for the links to other pages. None of them is a company's logo.
draw("twitter", ({ width, height }) => picture({ name: "bird", state: "fly_up", width, height }));
draw("reddit", ({ width, height }) =>
  picture({ name: "grey_humanoid", state: "south_still", width, height }),
);
draw("android", () =>
  written(
    `
.....ss..........ss.....
.....ss..........ss.....
.....22..........22.....
.....32..........32.....
...333333333333333332...
..34444444444444444332..
.3444444444444444443322.
.344@@@@@@44@@@@@@43322.
.344@zzyy@44@zzyy@43322.
h344@z#yy@44@z#yy@43322g
i344@yyyx@44@yyyx@43322g
i344@@@@@@44@@@@@@43322g
h3444444444444444433322g
.3444444444444444333322.
.344@@@@@@@@@@@@@@33322.
.344@j@j@j@j@j@j@@33322.
.344@@@@@@@@@@@@@@33322.
.3444444444444433333222.
..33333333333333332222..
...22222222222222221....`,
    24,
  ),
);
/** A piece of film with a play button. */
draw("youtube", ({ width }) =>
  outline(
    new Raster(width).paint((x, y) => {
      const [a, b] = [Math.min(x, width - 1 - x), y - 4];
      if (a < 1 || b < 0 || b > 15) return 0;
      if (a < 4) return b % 4 === 1 || b % 4 === 2 ? c.stone[4] : c.stone[0];
      if (b < 1 || b > 14) return c.stone[0];
      if (x > 8 && x < 17 && Math.abs(b - 7.5) * 2 < 17 - x) return c.stone[4];
      return b < 7 ? c.purple[2] : c.purple[1];
    }),
  ),
);
draw("discord", ({ width }) =>
  outline(
    new Raster(width).paint((x, y) => {
      const [a, b] = [Math.min(x - 1, width - 2 - x), Math.min(y - 2, 17 - y)];
      if (y > 17) return y < 22 && x > 5 && x < 12 - (y - 17) ? c.blue[3] : 0;
      if (a < 0 || b < 0 || a + b < 3) return 0;
      if ((y === 9 || y === 10) && x > 4 && x < 19 && (x + 1) % 5 < 2) return c.blue[0];
      return y > 14 ? c.blue[3] : c.blue[4];
    }),
  ),
);
draw("googlePlayGames", () =>
  written(
    `
....2222......1111....
..22333322222222221...
.2333333333333332221..
.2334433333333333s221.
233344333333333y33n211
2344444433113333ii3211
2344444433113333ii2211
233344333333333x33m211
2333443333333333r22211
2333333333333333222111
2333333222222222222211
2333332.......12222211
233332.........1222211
.2332...........12221.
..22.............111..`,
    24,
  ),
);
