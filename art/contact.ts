// Draws sprites side by side, enlarged and with their names, and prints where the pictures are saved.
//   npx tsx art/contact.ts                             all sprites, one picture for each sheet, as large as on a phone
//   npx tsx art/contact.ts rat apple hero:west_walk1   the named sprites, in the named state or the default one
//   npx tsx art/contact.ts hero_witch:                 all states of a sprite
//   npx tsx art/contact.ts /^scroll/ --scale=6         all sprites whose name matches, enlarged 6 times
//   npx tsx art/contact.ts --panel                     all portraits, next to the hero's head as in cutscenes
//   npx tsx art/contact.ts /icon/ --ground=dark        on black instead of grass, or on a terrain such as floor:cave
import { atlas } from "../src/assets";
import { groundTop, listenerCorner, speakerCorner, textTop } from "../src/render/portrait";
import { label } from "./kit/label";
import { ink } from "./kit/palette";
import { Raster } from "./kit/raster";
import { sheetNames, sheetOf } from "./kit/sheet";
import { look, show } from "./kit/show";
import { grass } from "./terrain/grass";

type Wanted = [name: string, state?: string];

const words = process.argv.slice(2).filter((word) => !word.startsWith("--"));
const options = Object.fromEntries(
  process.argv.flatMap((word) => (word.startsWith("--") ? [word.slice(2).split("=")] : [])),
);
const scale = Number(options.scale ?? (words.length ? 4 : 3));
const panel = "panel" in options;
const across = 1600;

const [ground, tileSet] = (options.ground ?? "").split(":");
const floor = atlas[ground] && (await look(ground, tileSet));
const below = (x: number, y: number) =>
  floor ? floor.at(x % 32, y % 32) : ground ? ink : grass(x % 32, y % 32);

const cellsOf = (name: string): Wanted[] =>
  Object.entries(atlas[name].states).flatMap(([state, cell]) => (Array.isArray(cell) ? [] : [[name, state]]));

const matching = (word: string): Wanted[] => {
  if (word.startsWith("/")) {
    const pattern = new RegExp(word.slice(1, -1));
    return Object.keys(atlas).flatMap((name) => (pattern.test(name) ? [[name]] : []));
  }
  const [name, state] = word.split(":");
  return state === "" ? cellsOf(name) : [[name, state]];
};

/** For a spell or another effect, returns its middle frame, because the first frames show little. */
function middleFrame(name: string): Wanted {
  const { type, states } = atlas[name];
  const frames = Object.values(states).find(Array.isArray);
  const show = type === "spell" || type === "effect" || name === "fireworks_show";
  return show && frames ? [name, frames[frames.length >> 1]] : [name];
}

function framed(raster: Raster): Raster {
  const picture = new Raster(Math.max(24, raster.width + 4), raster.height + 4).paint(below);
  return picture.draw(raster, Math.floor((picture.width - raster.width) / 2), 2);
}

/** Draws a sprite as the portrait in a cutscene, next to the hero's head. */
async function portrait(raster: Raster, name: string): Promise<Raster> {
  const hero = (await look("hero_lady", "north_still")) as Raster;
  return new Raster(32, textTop)
    .paint((x, y) => below(x, y - groundTop))
    .draw(raster, ...speakerCorner(name))
    .draw(hero, ...listenerCorner);
}

/** Draws one picture with its name below. A long name is split into several lines. */
async function captioned([name, state]: Wanted): Promise<Raster | undefined> {
  const raster = await look(name, state);
  if (!raster) {
    console.log(`Without a recipe: ${name} ${state ?? ""}`);
    return undefined;
  }
  const picture = panel ? await portrait(raster, name) : framed(raster);
  const { width, height } = picture;
  const title = state ? `${name}:${state}` : name;
  const room = Math.floor((width * scale) / 8) - 1;
  const lines = title.match(new RegExp(`.{1,${room}}`, "g")) ?? [];
  const card = new Raster(width * scale, height * scale + lines.length * 12 + 6).paint(() => ink);
  card.draw(picture.enlarge(scale));
  for (const [n, line] of lines.entries()) card.draw(label(line).enlarge(2), 2, height * scale + 3 + n * 12);
  return card;
}

async function page(wanted: Wanted[], file: string) {
  const cards = (await Promise.all(wanted.map(captioned))).flatMap((card) => card ?? []);
  const places: [card: Raster, x: number, y: number][] = [];
  let [x, y, tall] = [0, 0, 0];
  for (const card of cards) {
    if (x && x + card.width > across) [x, y, tall] = [0, y + tall, 0];
    places.push([card, x, y]);
    x += card.width;
    tall = Math.max(tall, card.height);
  }
  if (!cards.length) return;
  const sheet = new Raster(Math.max(...places.map(([card, left]) => left + card.width)), y + tall);
  sheet.paint(() => ink);
  for (const place of places) sheet.draw(...place);
  show(sheet, file);
}

if (words.length) await page(words.flatMap(matching), "contact.png");
else {
  for (const sheet of sheetNames) {
    const names = Object.keys(atlas).filter((name) => sheetOf(atlas[name]) === sheet);
    const talks = names.some((name) => atlas[name].type === "soul");
    if (!panel) await page(names.map(middleFrame), `contact-${sheet}.png`);
    else if (talks)
      await page(
        names.map((name) => [name]),
        `panel-${sheet}.png`,
      );
  }
}
