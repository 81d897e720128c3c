import type { Raster } from "./raster";

/** One picture to draw: the name and state of its sprite, and its size in pixels. */
export interface Cell {
  name: string;
  state: string;
  width: number;
  height: number;
}

/** Draws a cell in its own size. Returns undefined if it doesn't know the state. */
export type Recipe = (cell: Cell) => Raster | undefined;

export const recipes = new Map<string, Recipe>();

/** Registers the recipe that draws the named sprites. */
export function draw(names: string | string[], recipe: Recipe): void {
  for (const name of [names].flat()) {
    if (recipes.has(name)) throw new Error(`Two recipes draw ${name}.`);
    recipes.set(name, recipe);
  }
}

export function picture(cell: Cell): Raster | undefined {
  const raster = recipes.get(cell.name)?.(cell);
  if (raster && (raster.width !== cell.width || raster.height !== cell.height)) {
    const sizes = `${raster.width} by ${raster.height}, not ${cell.width} by ${cell.height}`;
    throw new Error(`${cell.name} ${cell.state} is ${sizes}.`);
  }
  return raster;
}
