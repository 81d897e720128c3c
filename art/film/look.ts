// Draws frames of the film side by side, and prints where the picture is saved.
//   npx tsx art/film/look.ts                 one frame for each second
//   npx tsx art/film/look.ts 9.6 14.4 0.2    start, end and step, in seconds
import { label } from "../kit/label";
import { ink } from "../kit/palette";
import { Raster } from "../kit/raster";
import { show } from "../kit/show";
import { frameAt, seconds } from "./film";

const [from = 0, to = seconds, step = 1] = process.argv.slice(2).map(Number);
const times = Array.from({ length: Math.ceil((to - from) / step - 1e-6) }, (_, n) => from + n * step);
const columns = Math.min(times.length, 8);
const sheet = new Raster(columns * 184, Math.ceil(times.length / columns) * 190).paint(() => ink);
times.forEach((time, n) => {
  const [left, top] = [(n % columns) * 184, Math.floor(n / columns) * 190];
  sheet.draw(frameAt(time), left, top).draw(label(time.toFixed(2)), left, top + 182);
});
show(sheet.enlarge(Math.max(1, Math.floor(1500 / sheet.width))), "film.png");
