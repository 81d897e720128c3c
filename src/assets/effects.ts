import { type Atlas, type AtlasCell, type AtlasEntry, cells, grid, numbered, sprites } from "./entry";

const effect = sprites("padded_effects", 24, 24, "effect");
const at = grid(24, 24, 1);
const empty = at(0, 0);

/**
 * A directed effect fills two rows of the sheet. For each direction: its row (0 or 1), and the column of the first of
 * its four frames.
 */
const order: Record<string, [row: number, column: number]> = {
  N: [0, 4],
  NE: [0, 8],
  E: [1, 0],
  SE: [1, 12],
  S: [1, 8],
  SW: [1, 4],
  W: [0, 12],
  NW: [0, 0],
};
const directions = Object.keys(order);
const opposite = (direction: string) => directions[(directions.indexOf(direction) + 4) % 8];

function directed(place: (direction: string, frame: number) => AtlasCell): AtlasEntry {
  const lists: Record<string, string[]> = {};
  const frames: Record<string, AtlasCell> = {};
  for (const direction of directions) {
    const names = numbered(direction, 1, 4);
    lists[direction] = ["empty", ...names, "empty"];
    Object.assign(
      frames,
      cells(names, (frame) => place(direction, frame)),
    );
  }
  return effect({ ...lists, empty, ...frames }, "N");
}

const standard =
  (top: number) =>
  (direction: string, frame: number): AtlasCell => {
    const [row, column] = order[direction];
    return at(column + frame, top + row);
  };

/** The sheet starts with an empty cell, so the first row of this effect lies one column further to the right. */
const pierce = (direction: string, frame: number) => {
  const [row, column] = order[direction];
  return at(column + frame + (row === 0 ? 1 : 0), row);
};

function simple(column: number, row: number): AtlasEntry {
  const names = numbered("f", 1, 4);
  return effect(
    {
      ...Object.fromEntries(directions.map((direction) => [direction, ["empty", ...names, "empty"]])),
      empty,
      ...cells(names, (frame) => at(column + frame, row)),
    },
    "N",
  );
}

/** The animations that are shown over the victim of an attack. Each has a state for every direction of the blow. */
export const atlas_padded_effects: Atlas = {
  attackAnimation_projectile: directed(standard(4)),
  attackAnimation_projectile2: directed(standard(6)),
  attackAnimation_pierce: directed(pierce),
  attackAnimation_claw: directed((direction, frame) => standard(2)(opposite(direction), frame)),
  attackAnimation_claw_pull: directed(standard(2)),
  attackAnimation_bite_simple: simple(0, 9),
  attackAnimation_impact_simple: simple(0, 8),
  attackAnimation_slash_simple: simple(4, 1),
};
