import { readFileSync } from "node:fs";
import { inflateSync } from "node:zlib";
import { expect, it } from "vitest";
import { atlas } from "../src/assets";
import { sheetNames, sheetOf } from "./kit/sheet";

/**
 * Reads a finished sheet and returns a function for the opacity of its pixels, from 0 to 255. It is 0 outside the
 * sheet.
 */
function solidity(sheet: string): (x: number, y: number) => number {
  const file = readFileSync(new URL(`../src/assets/${sheet}.png`, import.meta.url));
  const chunks: Record<string, Buffer> = {};
  for (let at = 8; at < file.length; ) {
    const size = file.readUInt32BE(at);
    chunks[file.toString("latin1", at + 4, at + 8)] = file.subarray(at + 8, at + 8 + size);
    at += size + 12;
  }
  const { IHDR, IDAT, tRNS } = chunks;
  const [width, height] = [IHDR.readUInt32BE(0), IHDR.readUInt32BE(4)];
  const rows = inflateSync(IDAT);
  const size = IHDR[9] === 3 ? 1 : 4;
  return (x, y) => {
    if (x >= width || y >= height) return 0;
    const at = y * (width * size + 1) + 1 + x * size;
    return size === 1 ? tRNS[rows[at]] : rows[at + 3];
  };
}

/** Pictures that are empty on purpose. */
const blank = /^(fade|attackAnimation_\w+) empty$/;

/** `npm test` builds the sheets first. */
it("every state of every sprite has a picture on the finished sprite sheets", () => {
  const sheets = Object.fromEntries(sheetNames.map((sheet) => [sheet, solidity(sheet)]));
  const empty: string[] = [];
  let count = 0;
  for (const [name, entry] of Object.entries(atlas)) {
    const { imageWidth: width, imageHeight: height, states } = entry;
    const sheet = sheetOf(entry);
    for (const [state, cell] of Object.entries(states)) {
      if (Array.isArray(cell) || blank.test(`${name} ${state}`)) continue;
      count++;
      for (const drawn of [sheet, `${sheet}_outline`].filter((one) => sheets[one])) {
        const solid = sheets[drawn];
        let at = 0;
        while (at < width * height && !solid(cell.x + (at % width), cell.y + Math.floor(at / width))) at++;
        if (at === width * height) empty.push(`${drawn}: ${name} ${state}`);
      }
    }
  }
  expect(count).toBeGreaterThan(3000);
  expect(empty).toEqual([]);
});
