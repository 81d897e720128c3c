// Draws the open land of some seeds and levels into one picture, with a row for each seed and a column for each level.
//   npx tsx tools/land.ts land.png [seeds, e.g. 1,2,3] [levels, e.g. 1,5,10]
import { writeFileSync } from "node:fs";
import type { Colour } from "../art/kit/palette";
import { png } from "../art/kit/png";
import { Raster } from "../art/kit/raster";
import { Pos } from "../src/logic/core/pos";
import { wander } from "../src/logic/testing/land";

/** For each terrain: its ground colour, and the colour and shape of the mark on it. Each square is 6 by 6 pixels. */
const looks: Record<string, [ground: Colour, mark: Colour, shape: string]> = {
  grass: [0xff7eb858, 0xff70aa4e, "...... .#.... ...... ....#. ...... ......"],
  forest: [0xff609c48, 0xff265c2e, "..##.. .####. .####. ..##.. ..##.. ......"],
  hill: [0xff96b25c, 0xff748042, "...... ..##.. .#..#. #....# ...... ......"],
  mountain: [0xff8c8c82, 0xff5c5c60, "..#... .###.. .####. ###### ###### ......"],
  swamp: [0xff5c7a54, 0xff3a584a, "...... ##.... ...... ...##. ...... .##..."],
  desert: [0xffe8d08c, 0xffd6ba74, "...... ..##.. ...... ...... ##...# ......"],
  water: [0xff4682c4, 0xff68a0d8, "...... .##... ...... ...... ...##. ......"],
  heaven: [0xffffffff, 0xfff0c83c, "..##.. .####. ###### ###### .####. ..##.."],
};
const size = 6;
const gap = 8;
const radius = 30;

const numbers = (list: string) => list.split(",").map(Number);
const [file = "land.png", seedList = "1,2,3", levelList = "1,5,10"] = process.argv.slice(2);
const seeds = numbers(seedList);
const levels = numbers(levelList);
const side = (2 * radius + 3) * size;
const picture = new Raster(levels.length * (side + gap) - gap, seeds.length * (side + gap) - gap);

seeds.forEach((seed, row) => {
  levels.forEach((level, column) => {
    const { map } = wander(seed, level, radius);
    const counts: Record<string, number> = {};
    for (const pos of map.getAllPos()) {
      const type = map.getTile(pos)?.type;
      const look = type && looks[type];
      if (!look) continue;
      counts[type] = (counts[type] ?? 0) + 1;
      const [ground, mark, shape] = look;
      const corner = pos.add(new Pos(radius + 1, radius + 1));
      const lines = shape.split(" ");
      for (let y = 0; y < size; y++) {
        for (let x = 0; x < size; x++) {
          const top = row * (side + gap) + corner.x * size + y;
          const left = column * (side + gap) + corner.y * size + x;
          picture.set(left, top, lines[y][x] === "#" ? mark : ground);
        }
      }
    }
    console.log(`seed ${seed}, level ${level}:`, counts);
  });
});
writeFileSync(file, png(picture));
