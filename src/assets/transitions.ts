import { type Atlas, cells, grid, numbered, sprites } from "./entry";

const land = ["grass", "hill", "forest", "mountain", "swamp", "desert"];
const sides = ["S", "N", "W", "E"];
const frames = numbered("w_f", 1, 3);
const edge = sprites("padded_transitions", 32, 32, "transition");
const at = grid(32, 32, 1);

/** The borders between two kinds of ground on the open map. Each side of a tile has its own picture. */
export const atlas_padded_transitions: Atlas = Object.fromEntries(
  [...land, "water"].flatMap((terrain, row) =>
    sides.map((side, column) => [
      `${terrain}_${side}`,
      {
        ...edge(
          {
            ...(terrain !== "water" && cells(land, (n) => at(4 * n + column, 2 * row))),
            water: ["w_f1", "w_f2", "w_f3", "w_f2"],
            ...cells(frames, (n) => at(4 * n + column, 2 * row + 1)),
          },
          terrain,
        ),
        synchronizeAnimation: true,
      },
    ]),
  ),
);
