import { type Atlas, cells, grid, numbered, sprites } from "./entry";

const stage = sprites("castle_animations", 64, 32, "castle");
const at = grid(64, 32);
const frames = numbered("f", 0, 7);

/** The castle that grows with the player's medals. Each stage has its own row on the sheet. */
export const atlas_castle_anims: Atlas = Object.fromEntries(
  numbered("castle_stage_", 1, 50).map((name, row) => [
    name,
    stage({ idle: at(0, row), ...cells(frames, (column) => at(column, row)), animated: frames }),
  ]),
);
