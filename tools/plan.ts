// Prints the floor plans of a building or cave for some seeds and levels.
//   npx tsx tools/plan.ts cave [seeds, e.g. 1,2,3] [levels, e.g. 1,5,10] [depth=2] [waterWorld=1] [monster=medusa]
// `depth` and `aquaticAbove` are options of the map, `waterWorld` and `size` are stats of the hero. All other settings
// are fields of the quest for which the place is built.
import type { MapName } from "../src/data/maps";
import "../src/logic/kinds";
import { hasKey } from "../src/logic/core/names";
import { Plan } from "../src/logic/plan/plan";
import { draw, layOut } from "../src/logic/testing/blueprint";

const [kind = "", ...rest] = process.argv.slice(2);
const type = `map_${kind}`;
if (!hasKey(Plan.kinds as Record<MapName, unknown>, type)) {
  console.error(
    `Name one of these buildings or caves: ${Object.keys(Plan.kinds).join(" ").replaceAll("map_", "")}`,
  );
  process.exit(1);
}
const lists = rest.filter((word) => !word.includes("=")).map((list) => list.split(",").map(Number));
const settings = rest.filter((word) => word.includes("=")).map((word) => word.split("="));
const take = (wanted: (key: string) => boolean) =>
  Object.fromEntries(
    settings
      .filter(([key]) => wanted(key))
      .map(([key, value]) => [key, Number.isNaN(Number(value)) ? value : Number(value)]),
  );
const place = ["depth", "aquaticAbove"];
const hero = ["waterWorld", "size"];
const [seeds = [1, 2, 3], levels = [5]] = lists;

for (const seed of seeds) {
  for (const level of levels) {
    const { plan, draws } = layOut(type, {
      seed,
      level,
      options: take((key) => place.includes(key)),
      stats: take((key) => hero.includes(key)),
      quest: take((key) => ![...place, ...hero].includes(key)),
    });
    console.log(`${kind}, seed ${seed}, level ${level}, ${draws.length} random numbers\n${draw(plan)}\n`);
  }
}
