import { expect, test } from "vitest";
import { cardinality, southyCardinality } from "./directions";
import { origin, Pos } from "./pos";

test.each([
  ["stays on its square has no direction of movement, and faces north", 0, 0, null, "N"],
  ["moves north faces north", -3, 0, "N", "N"],
  ["moves north-northeast faces east", -3, 1, "NNE", "E"],
  ["moves northeast faces east", -2, 2, "NE", "E"],
  ["moves east-northeast faces east", -1, 3, "ENE", "E"],
  ["moves east faces east", 0, 3, "E", "E"],
  ["moves east-southeast faces south", 1, 3, "ESE", "S"],
  ["moves southeast faces south", 2, 2, "SE", "S"],
  ["moves south-southeast faces south", 3, 1, "SSE", "S"],
  ["moves south faces south", 3, 0, "S", "S"],
  ["moves south-southwest faces south", 3, -1, "SSW", "S"],
  ["moves southwest faces south", 2, -2, "SW", "S"],
  ["moves west-southwest faces south", 1, -3, "WSW", "S"],
  ["moves west faces west", 0, -3, "W", "W"],
  ["moves west-northwest faces west", -1, -3, "WNW", "W"],
  ["moves northwest faces west", -2, -2, "NW", "W"],
  ["moves north-northwest faces west", -3, -1, "NNW", "W"],
])("a soul that %s", (_, x, y, name, facing) => {
  expect(cardinality(origin, new Pos(x, y))).toBe(name);
  expect(southyCardinality(origin, new Pos(x, y))).toBe(facing);
});
