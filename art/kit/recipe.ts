import type { Raster } from "./raster";

/** One picture to draw: a cell of a sheet, and the sprite and state that it stands for. */
export interface Cell {
  name: string;
  state: string;
  width: number;
  height: number;
}

/** Draws a cell in its own size; nothing when it doesn't know the state. */
export type Recipe = (cell: Cell) => Raster | undefined;

export const recipes = new Map<string, Recipe>();

/** Says how sprites are drawn: all the named ones by the same recipe. */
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
