import { Raster } from "../kit/raster";
import { draw } from "../kit/recipe";
import { type Side, sides } from "../terrain/edges";
import { water } from "../terrain/ground";
import { lands, piece } from "../terrain/land";

const frameOf = (state: string) => Number(state.match(/^w_f(\d)$/)?.[1] ?? 0) - 1;

for (const side of sides) {
  draw(`water_${side}`, ({ state }) => new Raster(32).paint(water("light", frameOf(state))));
  for (const type of Object.keys(lands)) {
    draw(`${type}_${side}`, ({ name, state }) => {
      const frame = frameOf(state);
      return piece(type, name.at(-1) as Side, frame < 0 ? state : "water", Math.max(0, frame));
    });
  }
}
