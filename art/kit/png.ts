import { crc32, deflateSync } from "node:zlib";
import type { Raster } from "./raster";

function chunk(type: string, data: Uint8Array): Buffer {
  const body = Buffer.concat([Buffer.from(type, "latin1"), data]);
  const frame = Buffer.alloc(body.length + 8);
  frame.writeUInt32BE(data.length, 0);
  frame.set(body, 4);
  frame.writeUInt32BE(crc32(body), body.length + 4);
  return frame;
}

const bytes = (colours: number[], from: number, to: number) =>
  Uint8Array.from(
    colours.flatMap((colour) => [colour >>> 16, colour >>> 8, colour, colour >>> 24].slice(from, to)),
  );

/** Encodes a picture as a PNG file: with one byte per pixel if it has at most 256 colours, otherwise with four. */
export function png({ width, height, pixels }: Raster): Buffer {
  const colours = new Map<number, number>();
  for (const colour of pixels) if (!colours.has(colour)) colours.set(colour, colours.size);
  const indexed = colours.size <= 256;
  const size = indexed ? 1 : 4;
  const rows = Buffer.alloc(height * (width * size + 1));
  let at = 0;
  for (let n = 0; n < pixels.length; n++) {
    if (n % width === 0) at++;
    if (indexed) rows[at++] = colours.get(pixels[n]) as number;
    else at = rows.writeUInt32BE(((pixels[n] << 8) | (pixels[n] >>> 24)) >>> 0, at);
  }
  const header = Buffer.alloc(13);
  header.writeUInt32BE(width, 0);
  header.writeUInt32BE(height, 4);
  header.set([8, indexed ? 3 : 6], 8);
  const list = [...colours.keys()];
  return Buffer.concat([
    Buffer.from([137, 80, 78, 71, 13, 10, 26, 10]),
    chunk("IHDR", header),
    ...(indexed ? [chunk("PLTE", bytes(list, 0, 3)), chunk("tRNS", bytes(list, 3, 4))] : []),
    // A small `memLevel` makes zlib start new Huffman tables more often. This compresses sheets of very different
    // pictures better.
    chunk("IDAT", deflateSync(rows, { level: 9, memLevel: 5 })),
    chunk("IEND", new Uint8Array()),
  ]);
}
