import { outline } from "../kit/finish";
import { icon } from "../kit/icon";
import { c } from "../kit/palette";
import { pixels, Raster } from "../kit/raster";
import { draw } from "../kit/recipe";

/** Things that a package draws well enough as they are. */
const icons: Record<string, string> = {
  apple: "twemoji:red-apple",
  balloon: "twemoji:balloon",
  banana: "twemoji:banana",
  bone: "twemoji:bone",
  book: "twemoji:closed-book",
  boots: "twemoji:hiking-boot",
  bow: "twemoji:bow-and-arrow",
  bread: "twemoji:bread",
  broom: "twemoji:broom",
  cake: "twemoji:shortcake",
  camera: "twemoji:camera",
  carrot: "twemoji:carrot",
  crown: "twemoji:crown",
  dagger: "twemoji:dagger",
  diamond: "twemoji:gem-stone",
  drum: "twemoji:drum",
  egg: "twemoji:egg",
  grapes: "twemoji:grapes",
  guitar: "twemoji:guitar",
  meat: "twemoji:meat-on-bone",
  mushroom: "twemoji:mushroom",
  ring: "twemoji:ring",
  scroll: "twemoji:scroll",
  trumpet: "twemoji:trumpet",
  tulip: "twemoji:tulip",
  umbrella: "twemoji:umbrella",
};
for (const [name, id] of Object.entries(icons)) draw(name, ({ width }) => icon(id, width));

/** Thin and slanted things come out better by hand. */
const sword = pixels(
  `
...........mm.
..........mlM.
.........mlM..
........mlM...
.......mlM....
......mlM.....
.....mlM......
.g..mlM.......
.ggmlM........
..ggM.........
..hgg.........
.hH.gg........
hH............
g.............`,
  { m: c.stone[3], l: c.stone[4], M: c.stone[2], g: c.gold[3], h: c.earth[2], H: c.earth[1] },
);
draw("sword", ({ width }) => outline(new Raster(width).draw(sword, 1, 1)));
