// Draws the sprite sheets and the icon of the browser tab, and saves them in src/assets/.
//   npx tsx art/build.ts            draws only sheets whose sprites or recipes have changed
//   npx tsx art/build.ts --missing  draws all sheets, and lists every picture that has no recipe yet
//   npx tsx art/build.ts SHEET ...  draws the named sheets, even if nothing has changed
import { spawn } from "node:child_process";
import { createHash } from "node:crypto";
import { existsSync, mkdirSync, readFileSync, writeFileSync } from "node:fs";
import { availableParallelism } from "node:os";
import { fileURLToPath } from "node:url";
import { png } from "./kit/png";
import { drawSheet, placesOf, recipeFile, sheetNames } from "./kit/sheet";

const root = new URL("../", import.meta.url);
const folder = new URL("src/assets/", root);
const marks = new URL("node_modules/.cache/farwander/sheets/", root);
const fileOf = (sheet: string) => new URL(`${sheet}.png`, folder);
const markOf = (sheet: string) => new URL(sheet, marks);

/**
 * Returns the source code of a file and of everything that it imports. The tables of src/assets are left out, because
 * `fingerprint` covers them with `placesOf`.
 */
function sources(file: URL, found = new Map<string, string>()): Map<string, string> {
  if (found.has(file.href) || !existsSync(file) || file.href.includes("/src/assets")) return found;
  const text = readFileSync(file, "utf8");
  found.set(file.href, text);
  for (const [, path] of text.matchAll(/(?:from|import) "(\.[^"]+)"/g)) {
    const plain = new URL(`${path}.ts`, file);
    sources(existsSync(plain) ? plain : new URL(`${path}/index.ts`, file), found);
  }
  return found;
}

const sum = (data: string | Buffer) => createHash("sha1").update(data).digest("hex");

/** Returns a checksum of everything that a sheet is made from. */
function fingerprint(sheet: string): string {
  const texts = [
    ...sources(recipeFile(sheet)).values(),
    ...sources(new URL("kit/sheet.ts", import.meta.url)).values(),
  ];
  return sum(
    JSON.stringify([texts, placesOf(sheet), readFileSync(new URL("kit/png.ts", import.meta.url), "utf8")]),
  );
}

/**
 * Returns the text that is stored for a finished sheet: the fingerprint of its sources and a checksum of the file. If
 * either has changed, the sheet is drawn again.
 */
const marked = (sheet: string, mark: string) => `${mark} ${sum(readFileSync(fileOf(sheet)))}`;

/** Draws and saves one sheet. Each sheet is built in its own process, which runs only this function. */
async function build(sheet: string, all: boolean): Promise<void> {
  const start = performance.now();
  const { raster, missing } = await drawSheet(sheet);
  const file = png(raster);
  writeFileSync(fileOf(sheet), file);
  const time = `${((performance.now() - start) / 1000).toFixed(1)} s`;
  console.log(`${sheet}: ${raster.width} by ${raster.height}, ${Math.ceil(file.length / 1024)} KB, ${time}`);
  if (missing.length) {
    const names = all ? missing : missing.slice(0, 5);
    console.log(`  ${missing.length} without a recipe: ${names.join(", ")}${all ? "" : ", ..."}`);
  }
}

const inProcess = (sheet: string, flags: string[]) =>
  new Promise<boolean>((resolve) => {
    const self = fileURLToPath(import.meta.url);
    spawn(process.execPath, [...process.execArgv, self, "--one", sheet, ...flags], { stdio: "inherit" }).on(
      "close",
      (code) => resolve(code === 0),
    );
  });

const flags = process.argv.slice(2).filter((word) => word.startsWith("--"));
const wanted = process.argv.slice(2).filter((word) => !word.startsWith("--"));

if (flags.includes("--one")) {
  await build(wanted[0], flags.includes("--missing"));
} else {
  mkdirSync(folder, { recursive: true });
  mkdirSync(marks, { recursive: true });
  const waiting = (wanted.length ? wanted : sheetNames).flatMap((sheet) => {
    const mark = fingerprint(sheet);
    const fresh =
      existsSync(fileOf(sheet)) &&
      existsSync(markOf(sheet)) &&
      readFileSync(markOf(sheet), "utf8") === marked(sheet, mark);
    return fresh && !wanted.length && !flags.includes("--missing") ? [] : [{ sheet, mark }];
  });
  let failed = false;
  const work = async () => {
    for (let next = waiting.shift(); next; next = waiting.shift()) {
      if (await inProcess(next.sheet, flags))
        writeFileSync(markOf(next.sheet), marked(next.sheet, next.mark));
      else failed = true;
    }
  };
  await Promise.all(Array.from({ length: Math.min(waiting.length, availableParallelism()) }, work));
  if (failed) process.exit(1);
  const { icon } = await import("./icon");
  writeFileSync(fileOf("icon"), png(icon.enlarge(2)));
}
