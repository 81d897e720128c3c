/*
 * Registers recipes for the indoor fixtures, three variants each of floor and wall, and the lit
 * torch, all of which give undefined for a state outside `moods`.
 */
import { draw } from "../kit/recipe";
import { fixtures, floor, type Interior, litTorch, moods, wall } from "./interiors";

const known = (state: string): state is Interior => state in moods;

// `floor` and `wall` are left out because outside.ts registers them, with these same fixtures for
// indoor states.
for (const [name, picture] of Object.entries(fixtures))
  if (name !== "floor" && name !== "wall" && name !== "sign" && name !== "stairs_down")
    draw(name, ({ state }) => (known(state) ? picture(state) : undefined));

for (const n of [1, 2, 3]) {
  draw(`floor_alt_${n}`, ({ state }) => (known(state) ? floor(state, n) : undefined));
  draw(`wall_alt_${n}`, ({ state }) => (known(state) ? wall(state, n) : undefined));
}

draw("lit_torch", ({ state }) => {
  const [set, frame] = state.split("_");
  return known(set) ? litTorch(set, Number(frame) - 1) : undefined;
});
