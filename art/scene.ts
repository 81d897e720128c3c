// Composes a part of the map as the game draws it, and says where the picture lies.
//   npx tsx art/scene.ts                                             the scene below
//   npx tsx art/scene.ts "grass hill/water grass" rat@0,1 hero@1,1    rows of ground; sprites by row and column
import { atlas } from "../src/assets";
import { ink } from "./kit/palette";
import { Raster } from "./kit/raster";
import { look, show } from "./kit/show";

const meadow = `mountain mountain forest castle forest/hill grass grass grass grass/forest forest grass grass grass/
hut grass grass water water/grass desert desert water water`;
const company = [
  "hero_samurai:south_still@2,2",
  "princess@1,3",
  "tiger@1,1",
  "owl@2,0",
  "rabbit@2,4",
  "pig@3,1",
  "apple@1,2",
  "scroll@4,1",
  "sword@3,2",
];

const [ground = meadow, ...others] = process.argv.slice(2);
const rows = ground.split("/").map((row) => row.trim().split(" "));
const things = ground === meadow ? company : others;

const sides = { N: [-1, 0], E: [0, 1], S: [1, 0], W: [0, -1] };
const scene = new Raster(32 * Math.max(...rows.map((row) => row.length)), 32 * rows.length).paint(() => ink);
const missing = new Set<string>();

async function place(name: string, state: string | undefined, row: number, column: number) {
  const raster = await look(name, state);
  if (!raster) missing.add(state ? `${name}:${state}` : name);
  else {
    // Items lie in the lower right quarter of their tile; everything else stands in the middle.
    const [dx, dy] = [raster.width, raster.height].map((side) => (side === 16 ? 16 : (32 - side) / 2));
    scene.draw(raster, column * 32 + dx, row * 32 + dy);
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
