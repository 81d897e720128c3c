import { icon } from "../kit/icon";
import { draw } from "../kit/recipe";

/** Beasts that a package draws well enough as they are. */
const icons: Record<string, string> = {
  unanimated_rat: "twemoji:rat",
  owl: "twemoji:owl",
  pig: "twemoji:pig",
  rabbit: "twemoji:rabbit",
  tiger: "twemoji:tiger",
  skunk: "noto:skunk",
  snail: "twemoji:snail",
};
for (const [name, id] of Object.entries(icons))
  draw(name, ({ width }) => icon(id, width, { stand: "ground" }));
