import { existsSync } from "node:fs";
import { type AtlasEntry, atlas } from "../../src/assets";
import { silhouette } from "./finish";
import { Raster } from "./raster";
import { type Cell, picture, recipes } from "./recipe";

/** Sheets of silhouettes, each with the sheet whose sprites it shows. */
const silhouetteSheets: Record<string, string> = {
  formatted_items_outline: "formatted_items",
  padded_critters_outline: "padded_critters",
};

export const sheetOf = ({ imageURL }: AtlasEntry): string => imageURL.replace(/^assets\/|\.png$/g, "");

export const sheetNames = [...new Set(Object.values(atlas).map(sheetOf)), ...Object.keys(silhouetteSheets)];

/** Returns the path of the file that has the recipes of a sheet. */
export const recipeFile = (sheet: string) =>
  new URL(`../sheets/${silhouetteSheets[sheet] ?? sheet}.ts`, import.meta.url);

export interface Place {
  x: number;
  y: number;
  width: number;
  height: number;
  /** The sprites and states that show this picture. Several can share it. */
  cells: Cell[];
}

/** Returns all pictures of a sheet. Half icons are left out, because they are part of the whole icon. */
export function placesOf(sheet: string): Place[] {
  const places = new Map<string, Place>();
  for (const [name, entry] of Object.entries(atlas)) {
    if (sheetOf(entry) !== (silhouetteSheets[sheet] ?? sheet)) continue;
    const { imageWidth: width, imageHeight: height, states } = entry;
    for (const [state, cell] of Object.entries(states)) {
      if (Array.isArray(cell)) continue;
      const key = `${cell.x} ${cell.y} ${width} ${height}`;
      const place = places.get(key) ?? { ...cell, width, height, cells: [] };
      place.cells.push({ name, state, width, height });
      places.set(key, place);
    }
  }
  return [...places.values()].filter(
    ({ cells: [{ name }] }) => !/_(left|right)$/.test(name) || !atlas[name.replace(/_(left|right)$/, "")],
  );
}

export async function loadRecipes(sheet: string): Promise<void> {
  const file = recipeFile(sheet);
  if (existsSync(file)) await import(file.href);
  const unknown = [...recipes.keys()].filter((name) => !atlas[name]);
  if (unknown.length) throw new Error(`Recipes for sprites that don't exist: ${unknown.join(", ")}`);
}

/** Draws the picture for one place on a sheet. If several sprites share it, the first one with a recipe is drawn. */
export function drawPlace({ cells }: Place): Raster | undefined {
  for (const cell of cells) {
    const raster = picture(cell);
    if (raster) return raster;
  }
  return undefined;
}

/** Draws a whole sheet. `missing` lists the pictures that have no recipe yet. */
export async function drawSheet(sheet: string): Promise<{ raster: Raster; missing: string[] }> {
  await loadRecipes(sheet);
  const places = placesOf(sheet);
  const gutter = Math.min(1, ...places.map(({ x }) => x));
  const raster = new Raster(
    Math.max(...places.map(({ x, width }) => x + width)) + gutter,
    Math.max(...places.map(({ y, height }) => y + height)) + gutter,
  );
  const missing: string[] = [];
  for (const place of places) {
    const drawn = drawPlace(place);
    if (drawn) raster.draw(sheet in silhouetteSheets ? silhouette(drawn) : drawn, place.x, place.y);
    else missing.push(`${place.cells[0].name} ${place.cells[0].state}`);
  }
  return { raster, missing };
}
