import { readdirSync, readFileSync } from "node:fs";
import { expect, test } from "vitest";

const folder = "src/logic/";
const read = (file: string) => readFileSync(folder + file, "utf8");

/** Matches the line with which a module registers a kind, such as `Quest.kinds.rats = Rats`. */
const entry = /^[A-Z]\w+\.(kinds|cast|logic|dynamicSouls)\b.* = /m;

test("kinds.ts imports every module that registers a kind of spell, item, map plan, quest or soul", () => {
  const files = readdirSync(folder, { recursive: true, encoding: "utf8" });
  const kinds = files.filter((file) => /(?<!\.test)\.ts$/.test(file) && entry.test(read(file)));
  const imported = [...read("kinds.ts").matchAll(/^import "\.\/(.+)";$/gm)].map(([, file]) => `${file}.ts`);
  expect(imported.sort()).toEqual(kinds.sort());
});
