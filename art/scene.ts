// Draws a part of the open map as the game shows it, and prints where the picture is saved.
//   npx tsx art/scene.ts                                             the scene in this file, also saved as docs/scene.png
//   npx tsx art/scene.ts "grass hill/water grass" rat@0,1 hero@1,1    rows of ground, then sprites with row and column
import { writeFileSync } from "node:fs";
import { atlas } from "../src/assets";
import { ink } from "./kit/palette";
import { png } from "./kit/png";
import { Raster } from "./kit/raster";
import { look, show } from "./kit/show";

const meadow = `forest forest hill mountain mountain/forest inn grass cave mountain/
grass grass grass grass forest/hill grass grass water water/desert desert grass water water`;
const company = [
  "hero_paladin:east_attack2@2,2",
  "minotaur@2,3",
  "innkeeper@1,2",
  "owl@0.1,2",
  "eagle:fly_up@0.1,3.8",
  "dog@3,1",
  "tame@2.3,0.85",
  "mushroom@1.9,-0.3",
  "scroll@3,1.8",
  "chest@4,1",
  "crab@4,0",
  "duck@4,3.6",
];

const [ground = meadow, ...others] = process.argv.slice(2);
const forAll = ground === meadow;
const rows = ground.split("/").map((row) => row.trim().split(" "));
const things = forAll ? company : others;

const sides = { N: [-1, 0], E: [0, 1], S: [1, 0], W: [0, -1] };
const scene = new Raster(32 * Math.max(...rows.map((row) => row.length)), 32 * rows.length).paint(() => ink);
const missing = new Set<string>();

async function place(name: string, state: string | undefined, row: number, column: number) {
  const raster = await look(name, state);
  if (!raster) missing.add(state ? `${name}:${state}` : name);
  else {
    // Items lie in the lower right quarter of their tile. Everything else stands in the middle.
    const [dx, dy] = [raster.width, raster.height].map((side) => (side === 16 ? 16 : (32 - side) / 2));
    scene.draw(raster, Math.round(column * 32 + dx), Math.round(row * 32 + dy));
  }
}

for (const [row, types] of rows.entries()) {
  for (const [column, type] of types.entries()) {
    const building = `${type}_decoration`;
    const base = atlas[building] ? "grass" : type;
    if (!atlas[`${base}_N`]) await place(type, "over", row, column);
    else {
      for (const [side, [down, right]] of Object.entries(sides)) {
        const next = rows[row + down]?.[column + right] ?? type;
        const name = `${base}_${side}`;
        await place(name, base === "water" ? base : atlas[name].states[next] ? next : "grass", row, column);
      }
    }
    if (atlas[building]) await place(building, undefined, row, column);
  }
}
for (const thing of things) {
  const [sprite, spot] = thing.split("@");
  const [name, state] = sprite.split(":");
  const [row, column] = spot.split(",").map(Number);
  await place(name, state, row, column);
}
if (missing.size) console.log(`Without a recipe: ${[...missing].join(", ")}`);
show(scene.enlarge(6), "scene.png");
if (forAll) writeFileSync(new URL("../docs/scene.png", import.meta.url), png(scene.enlarge(4)));
