import { expect, test } from "vitest";
import { bounceStep, hostessCorner, textCorner, tighten } from "./tutorialLayout";

test("a hint becomes narrower only as long as its text needs no additional line, and only down to a limit", () => {
  const linesOf = (letters: number) => (wrap: number) => Math.ceil(letters / wrap);
  expect(tighten(300, 2, linesOf(570))).toBe(285);
  expect(tighten(300, 2, linesOf(10))).toBe(210);
});

test.each([
  ["topRight", "in the upper right corner of the game", 100, 40, { x: 208.5, y: 7.5 }],
  ["health", "directly below the health row", 100, 40, { x: 13.5, y: 40 }],
  ["bottom", "at the lower edge of the map", 300, 40, { x: 14, y: 320 }],
  ["inventory", "a little above the lower edge of the map", 300, 40, { x: 14, y: 294 }],
  ["seenBottom", "directly below the inventory", 300, 40, { x: 14, y: 424 }],
  ["center", "in the middle of the map", 200, 116, { x: 64, y: 146 }],
  ["speech", "directly below the map", 200, 40, { x: 10, y: 372 }],
])('a hint with the position "%s" has its text %s', (position, _, width, height, corner) => {
  expect(textCorner(position, width, height)).toEqual(corner);
});

test("the fairy appears where there is room beside a hint", () => {
  const at = (x: number, y: number, width: number) => hostessCorner({ x, y, width, height: 40 }, 48, 48);
  expect(at(208.5, 7.5, 100).x).toBeCloseTo(208.5 - 28.8);
  expect(at(208.5, 7.5, 100).y).toBeCloseTo(42.7);
  expect(at(13.5, 100, 100).x).toBeCloseTo(13.5 + 100 - 33.6);
  // This box is nearly as wide as the frame, so the fairy appears above its left end.
  expect(at(14, 320, 300).x).toBe(30);
  expect(at(14, 320, 300).y).toBeCloseTo(320 - 57.6);
});

test("a hint's pointer first moves in its tenth tick, and always returns to its place", () => {
  const steps = Array.from({ length: 150 }, (_, tick) => bounceStep(21 + tick));
  expect(steps.findIndex((step) => step !== 0)).toBe(9);
  expect(steps.slice(9, 14)).toEqual([2, 2, 2, 2, 2]);
  expect(steps.slice(0, 50).reduce((sum, step) => sum + step)).toBe(0);
});
