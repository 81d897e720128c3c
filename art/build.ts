// Draws the sprite sheets into src/assets/, each in a process of its own, and only those whose sprites or
// recipes have changed; and the icon of the browser's tab.
//   npx tsx art/build.ts            what has changed
//   npx tsx art/build.ts --missing  also names every picture that has no recipe yet
//   npx tsx art/build.ts SHEET ...  just these, changed or not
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

/** A file and all that it imports. The tables count by the places that they give. */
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

/** What a sheet is made from. */
function fingerprint(sheet: string): string {
  const texts = [
    ...sources(recipeFile(sheet)).values(),
    ...sources(new URL("kit/sheet.ts", import.meta.url)).values(),
  ];
  return sum(
    JSON.stringify([texts, placesOf(sheet), readFileSync(new URL("kit/png.ts", import.meta.url), "utf8")]),
  );
}

/** A sheet is fresh if it is the very file that was drawn from these sources, and not one from elsewhere. */
const marked = (sheet: string, mark: string) => `${mark} ${sum(readFileSync(fileOf(sheet)))}`;

/** What a process of its own does. */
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
