import { Graphics } from "pixi.js";
import { beforeEach, expect, test, vi } from "vitest";
import { Boxes } from "./boxes";
import { fakeBoard } from "./testing/board";
import { collect, widgetParts } from "./testing/widget";

const cell = { x: 0, y: 1 };
const pos = { x: 10, y: 20 };
let fake: ReturnType<typeof fakeBoard>;
let boxes: Boxes;
let cover: Graphics;

beforeEach(() => {
  fake = fakeBoard();
  cover = new Graphics();
  boxes = new Boxes(fake.board, widgetParts()[0], cover);
});

const hearts = () =>
  [...fake.board.views.values()].map(
    ({ assetID, state, sprite }) => `${assetID} ${state} ${sprite.x - 20 * 64}`,
  );

test.each([
  [2.5, 1, ["fade_heart heart01 0", "fade_heart fade 24", "fade_half_heart fade 48"]],
  [1, 0.5, ["fade_heart_half fade 24"]],
  [2, 0, ["fade_heart fade 8", "fade_heart fade 32"]],
  [3.5, 1, []],
  [1, 2, []],
])("when a creature's hearts change from %f to %f, the pictures %o are shown", (from, to, expected) => {
  boxes.setStatusBox(cell.x, cell.y, pos, "zzz");
  boxes.setHeartBox(cell, pos, 3, 2);
  boxes.setHeartBox(cell, pos, from, to);
  expect(hearts()).toEqual(expected);
  expect(boxes.statusBoxes[cell.x][cell.y].visible).toBe(false);
});

test("clearing hearts that were already removed doesn't remove the view that uses their sprite now", () => {
  boxes.setHeartBox(cell, pos, 1, 0);
  fake.board.cull(true);
  const cat = fake.board.makeView("soul", "cat", 5, "cat", 1);
  boxes.clearHeartBoxes();
  expect(cat.inUse).toBe(true);
});

test("a cell shows either its moving or its still icon, and hiding one doesn't hide the other", () => {
  const seen = () => [boxes.statusBoxes, boxes.staticStatusBoxes].map((kind) => kind[0][1].visible);
  boxes.setStatusBox(0, 1, pos, "zzz");
  boxes.setStatusBox(0, 1, pos, "angry", -2, true);
  expect(seen()).toEqual([false, true]);
  expect(boxes.staticStatusBoxes[0][1].x).toBe(62);
  boxes.setStatusBox(0, 1, pos, null);
  expect(seen()).toEqual([false, true]);
});

test.each([
  [false, 450],
  [true, 3150],
])("if a fade (white: %s) is restarted, it posts one event, %i ms after the last start", (white, time) => {
  vi.useFakeTimers();
  const posted = collect("fullfadeDone");
  boxes.doFullfade(white);
  vi.advanceTimersByTime(time - 100);
  boxes.doFullfade(white);
  vi.advanceTimersByTime(time - 1);
  expect([posted.length, cover.alpha]).toEqual([0, 1]);
  vi.advanceTimersByTime(1);
  expect([posted.length, vi.getTimerCount()]).toEqual([1, 0]);
});
