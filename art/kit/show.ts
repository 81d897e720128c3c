import { mkdirSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { type AtlasCell, atlas } from "../../src/assets";
import { png } from "./png";
import type { Raster } from "./raster";
import { drawPlace, loadRecipes, placesOf, sheetOf } from "./sheet";

/** Draws a sprite in a state, directly from its recipe. For a half icon it returns only that half. */
export async function look(name: string, state?: string): Promise<Raster | undefined> {
  const entry = atlas[name];
  if (!entry) throw new Error(`There is no sprite ${name}.`);
  const { imageWidth, imageHeight, states, defaultState } = entry;
  const sheet = sheetOf(entry);
  await loadRecipes(sheet);
  const shown = states[state ?? ""] ?? states[defaultState];
  const { x, y } = Array.isArray(shown) ? (states[shown[0]] as AtlasCell) : shown;
  const place = placesOf(sheet).find(
    (place) =>
      x >= place.x &&
      y >= place.y &&
      x + imageWidth <= place.x + place.width &&
      y + imageHeight <= place.y + place.height,
  );
  return place && drawPlace(place)?.crop(x - place.x, y - place.y, imageWidth, imageHeight);
}

/** Saves a picture in the temporary folder and prints its path, so that you can look at it. */
export function show(raster: Raster, file: string): void {
  const folder = join(tmpdir(), "farwander");
  mkdirSync(folder, { recursive: true });
  writeFileSync(join(folder, file), png(raster));
  console.log(join(folder, file));
}
