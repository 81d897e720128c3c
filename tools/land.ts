// Draws the open land of some seeds and levels into one picture, with a row for each seed and a column for each level.
//   npx tsx tools/land.ts land.png [seeds, e.g. 1,2,3] [levels, e.g. 1,5,10]
import { writeFileSync } from "node:fs";
import { crc32, deflateSync } from "node:zlib";
import { Pos } from "../src/logic/core/pos";
import { wander } from "../src/logic/testing/land";

type Colour = [red: number, green: number, blue: number];

/** For each terrain: its ground colour, and the colour and shape of the mark on it. Each square is 6 by 6 pixels. */
const looks: Record<string, [ground: Colour, mark: Colour, shape: string]> = {
  grass: [[126, 184, 88], [112, 170, 78], "...... .#.... ...... ....#. ...... ......"],
  forest: [[96, 156, 72], [38, 92, 46], "..##.. .####. .####. ..##.. ..##.. ......"],
  hill: [[150, 178, 92], [116, 128, 66], "...... ..##.. .#..#. #....# ...... ......"],
  mountain: [[140, 140, 130], [92, 92, 96], "..#... .###.. .####. ###### ###### ......"],
  swamp: [[92, 122, 84], [58, 88, 74], "...... ##.... ...... ...##. ...... .##..."],
  desert: [[232, 208, 140], [214, 186, 116], "...... ..##.. ...... ...... ##...# ......"],
  water: [[70, 130, 196], [104, 160, 216], "...... .##... ...... ...... ...##. ......"],
  heaven: [[255, 255, 255], [240, 200, 60], "..##.. .####. ###### ###### .####. ..##.."],
};
const size = 6;
const gap = 8;
const radius = 30;

function png(width: number, height: number, pixels: Uint8Array): Buffer {
  const chunk = (type: string, data: Uint8Array) => {
    const body = Buffer.concat([Buffer.from(type, "latin1"), data]);
    const frame = Buffer.alloc(body.length + 8);
    frame.writeUInt32BE(data.length, 0);
    body.copy(frame, 4);
    frame.writeUInt32BE(crc32(body), body.length + 4);
    return frame;
  };
  const header = Buffer.alloc(13);
  header.writeUInt32BE(width, 0);
  header.writeUInt32BE(height, 4);
  header.set([8, 2], 8);
  const rows = Buffer.alloc(height * (width * 3 + 1));
  for (let y = 0; y < height; y++) {
    rows.set(pixels.subarray(y * width * 3, (y + 1) * width * 3), y * (width * 3 + 1) + 1);
  }
  const signature = Buffer.from([137, 80, 78, 71, 13, 10, 26, 10]);
  return Buffer.concat([
    signature,
    chunk("IHDR", header),
    chunk("IDAT", deflateSync(rows)),
    chunk("IEND", new Uint8Array()),
  ]);
}

const numbers = (list: string) => list.split(",").map(Number);
const [file = "land.png", seedList = "1,2,3", levelList = "1,5,10"] = process.argv.slice(2);
const seeds = numbers(seedList);
const levels = numbers(levelList);
const side = (2 * radius + 3) * size;
const width = levels.length * (side + gap) - gap;
const height = seeds.length * (side + gap) - gap;
const pixels = new Uint8Array(width * height * 3);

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
          pixels.set(lines[y][x] === "#" ? mark : ground, (top * width + left) * 3);
        }
      }
    }
    console.log(`seed ${seed}, level ${level}:`, counts);
  });
});
writeFileSync(file, png(width, height, pixels));
