// Draws sprites side by side, each with its name, on grass and enlarged, and says where the picture lies.
//   npx tsx art/contact.ts rat apple hero:west_walk1   sprites, in a state or their own
//   npx tsx art/contact.ts hero_witch:                 all states of a sprite
//   npx tsx art/contact.ts /^scroll/ --scale=6         all sprites whose name fits, larger
import { atlas } from "../src/assets";
import { label } from "./kit/label";
import { ink } from "./kit/palette";
import { Raster } from "./kit/raster";
import { look, show } from "./kit/show";
import { grass } from "./terrain/grass";

const words = process.argv.slice(2);
const option = (name: string, normal: number) =>
  Number(words.find((word) => word.startsWith(`--${name}=`))?.split("=")[1] ?? normal);
const scale = option("scale", 4);

const wanted = words.flatMap((word): [name: string, state?: string][] => {
  if (word.startsWith("--")) return [];
  if (word.startsWith("/")) {
    const pattern = new RegExp(word.slice(1, -1));
    return Object.keys(atlas).flatMap((name) => (pattern.test(name) ? [[name]] : []));
  }
  const [name, state] = word.split(":");
  if (state !== "") return [[name, state]];
  const states = Object.entries(atlas[name].states);
  return states.flatMap(([key, cell]) => (Array.isArray(cell) ? [] : [[name, key]]));
});

const shown: [title: string, raster: Raster][] = [];
const missing: string[] = [];
for (const [name, state] of wanted) {
  const title = state ? `${name}:${state}` : name;
  const raster = await look(name, state);
  if (raster) shown.push([title, raster]);
  else missing.push(title);
}
if (missing.length) console.log(`Without a recipe: ${missing.join(", ")}`);
if (!shown.length) process.exit();

const width = Math.max(32, ...shown.map(([, raster]) => raster.width)) * scale;
const height = Math.max(32, ...shown.map(([, raster]) => raster.height)) * scale;
const perRow = Math.max(1, Math.min(shown.length, option("columns", Math.floor(1600 / width))));
const lines = Math.ceil((Math.max(...shown.map(([title]) => title.length)) * 8) / width);
const pitch = height + lines * 12 + 4;

const sheet = new Raster(perRow * width, Math.ceil(shown.length / perRow) * pitch).paint(() => ink);
shown.forEach(([title, raster], n) => {
  const [left, top] = [(n % perRow) * width, Math.floor(n / perRow) * pitch];
  const ground = new Raster(width / scale, height / scale).paint((x, y) => grass(x % 32, y % 32));
  const [x, y] = [ground.width - raster.width, ground.height - raster.height].map((free) =>
    Math.floor(free / 2),
  );
  sheet.draw(ground.draw(raster, x, y).enlarge(scale), left, top);
  const letters = Math.floor(width / 8);
  for (let line = 0; line < lines; line++) {
    const part = title.slice(line * letters, (line + 1) * letters);
    if (part) sheet.draw(label(part).enlarge(2), left + 2, top + height + 3 + line * 12);
  }
});
show(sheet, "contact.png");
