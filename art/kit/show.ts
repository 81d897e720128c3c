import { mkdirSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { atlas } from "../../src/assets";
import { png } from "./png";
import type { Raster } from "./raster";
import { picture } from "./recipe";
import { loadRecipes } from "./sheet";

/** The picture of a sprite in a state, straight from its recipe. */
export async function look(name: string, state?: string): Promise<Raster | undefined> {
  const entry = atlas[name];
  if (!entry) throw new Error(`There is no sprite ${name}.`);
  await loadRecipes(entry.imageURL.replace(/^assets\/|\.png$/g, ""));
  let shown = state && entry.states[state] ? state : entry.defaultState;
  const list = entry.states[shown];
  if (Array.isArray(list)) shown = list[0];
  return picture({ name, state: shown, width: entry.imageWidth, height: entry.imageHeight });
}

/** Writes a picture to look at into the temporary folder, and says where. */
export function show(raster: Raster, file: string): void {
  const folder = join(tmpdir(), "farwander");
  mkdirSync(folder, { recursive: true });
  writeFileSync(join(folder, file), png(raster));
  console.log(join(folder, file));
}
