import { expect, test } from "vitest";
import { cardinality, southyCardinality } from "./directions";
import { origin, Pos } from "./pos";

test.each([
  [0, 0, null, "N"],
  [-3, 0, "N", "N"],
  [-3, 1, "NNE", "E"],
  [-2, 2, "NE", "E"],
  [-1, 3, "ENE", "E"],
  [0, 3, "E", "E"],
  [1, 3, "ESE", "S"],
  [2, 2, "SE", "S"],
  [3, 1, "SSE", "S"],
  [3, 0, "S", "S"],
  [3, -1, "SSW", "S"],
  [2, -2, "SW", "S"],
  [1, -3, "WSW", "S"],
  [0, -3, "W", "W"],
  [-1, -3, "WNW", "W"],
  [-2, -2, "NW", "W"],
  [-3, -1, "NNW", "W"],
])(
  "the square (%d, %d) lies %s of the origin, and a soul that moves there faces %s",
  (x, y, name, facing) => {
    expect(cardinality(origin, new Pos(x, y))).toBe(name);
    expect(southyCardinality(origin, new Pos(x, y))).toBe(facing);
  },
);
