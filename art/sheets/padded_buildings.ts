import { draw } from "../kit/recipe";
import { buildings } from "../terrain/buildings";

for (const [type, raster] of Object.entries(buildings)) {
  const [name, alternate] = type.split("_alt_");
  if (type !== "sign") draw(`${name}_decoration${alternate ? `_alt_${alternate}` : ""}`, () => raster);
}
