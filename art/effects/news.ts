import "../beasts/crawlers";
import "../beasts/dogs";
import "../beasts/farm";
import "../beasts/sea";
import "../beasts/things";
import "../beasts/woods";
import { atlas } from "../../src/assets";
import "../items/clothes";
import { label } from "../kit/label";
import { c, ink } from "../kit/palette";
import { Raster } from "../kit/raster";
import { draw, picture } from "../kit/recipe";
import "../people/folk";
import { during, glint, settle } from "./air";

const [width, height] = [70, 88];

type Seen = [name: string, x: number, y: number];
/**
 * The five front pages of the newspaper: the headline, the line below the photo, and the sprites in the photo with
 * their positions.
 */
const pages: [headline: string, more: string, ...seen: Seen[]][] = [
  ["RAT BITES MAN", "MAN BITES BACK", ["unanimated_rat", 6, 7], ["npc_male_1", 32, 6]],
  ["KING MISLAID", "CROWN FOUND", ["throne", 8, 7], ["crown", 36, 14]],
  ["SHEEP WAS A DOG", "WOLF CONFUSED", ["unanimated_dog_sheep", 6, 7], ["wolf", 32, 7]],
  ["BIG FISH SEEN", "THIS BIG", ["fishmonger", 4, 6], ["whale", 32, 6]],
  ["GOAT IS MAYOR", "ATE THE BALLOTS", ["goat", 6, 7], ["mayor", 33, 6]],
];

/** Turns a picture grey, like a photo in a newspaper. */
const printed = (raster: Raster) =>
  raster.paint((_x, _y, old) => {
    if (!old || old === ink) return old;
    const light = ((old >>> 16) & 255) * 0.3 + ((old >>> 8) & 255) * 0.6 + (old & 255) * 0.1;
    return c.stone[Math.min(4, Math.floor(light / 48))];
  });

function front([headline, more, ...seen]: (typeof pages)[number]): Raster {
  const page = new Raster(width, height).paint((x, y) => {
    if (Math.min(x, y, width - 1 - x, height - 1 - y) === 0) return ink;
    return x > width - 4 || y > height - 4 ? c.sand[3] : c.sand[4];
  });
  const line = (text: string, top: number, colour = ink) => {
    const words = label(text, colour);
    page.draw(words, Math.round((width - words.width + 1) / 2), top);
  };
  page.rect(4, 4, width - 8, 11, c.red[1]);
  const title = label("EXTRA", c.sand[4]);
  page.draw(title, 26, 7);
  line(headline, 19);
  page.rect(4, 27, width - 8, 1, ink);
  page.rect(4, 30, width - 8, 34, c.stone[3]).rect(5, 31, width - 10, 32, c.stone[4]);
  page.rect(5, 55, width - 10, 8, c.stone[3]);
  for (const [name, x, y] of seen) {
    const { imageWidth, imageHeight, defaultState: state } = atlas[name];
    const who = picture({ name, state, width: imageWidth, height: imageHeight }) as Raster;
    page.draw(printed(who.copy()), 5 + x, 31 + y);
  }
  line(more, 67, c.red[1]);
  for (const left of [5, 37]) {
    for (let row = 0; row < 4; row++) page.rect(left, 75 + 3 * row, row === 3 ? 15 : 28, 1, c.stone[2]);
  }
  return page;
}

/** The page flies in, stays long enough to be read, and flies away. */
for (const [n, page] of pages.entries()) {
  const name = `newspaper_spell_${n + 1}`;
  let sheet: Raster | undefined;
  draw(name, ({ state, width: w, height: h }) => {
    sheet ??= front(page);
    const paper = sheet;
    const frame = state === "idle" ? 0 : Number(state.slice(1));
    const come = settle(during(frame, -1, 17));
    const gone = during(frame, 28, 36) ** 2;
    const [cx, cy] = [w / 2 + 42 * gone, h / 2 - 46 * gone];
    if (gone === 1) return glint(new Raster(w, h), cx, cy, 1, c.sand[4]);
    const size = (0.06 + 0.94 * come) * (1 - 0.9 * gone);
    const turn = (1 - come) * 14 * (n % 2 ? 1 : -1) + gone * 5;
    const [cos, sin] = [Math.cos(turn) / size, Math.sin(turn) / size];
    return new Raster(w, h).paint((x, y) => {
      const [dx, dy] = [x + 0.5 - cx, y + 0.5 - cy];
      return paper.at(
        Math.floor(dx * cos + dy * sin + width / 2),
        Math.floor(dy * cos - dx * sin + height / 2),
      );
    });
  });
}
