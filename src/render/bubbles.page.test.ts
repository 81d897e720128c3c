import { Container } from "pixi.js";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { Bubbles } from "./bubbles";
import { touch, widgetParts } from "./testing/widget";

const tick = 50;
let chance = 0.5;

beforeEach(() => {
  vi.useFakeTimers();
  chance = 0.5;
  vi.spyOn(Math, "random").mockImplementation(() => chance);
});

afterEach(() => vi.restoreAllMocks());

function open(margin?: number): Bubbles {
  const bubbles = new Bubbles(...widgetParts(margin), new Container());
  bubbles.show();
  return bubbles;
}

test.each([
  ["no soap bubbles appear in a margin of only 84 units above the game", 84, []],
  ["in a margin of 85 units above the game, soap bubbles appear 2 units below the top", 85, [2]],
  ["in a margin of 100 units above the game, soap bubbles appear 5 units below the top", 100, [5]],
])("%s", (_, margin, expected) => {
  const bubbles = open(margin);
  bubbles.startBubbles();
  const tops = bubbles.bubbles.children.map(({ back }) => back.y / bubbles.dimensions.MULTIPLIER);
  expect(tops).toEqual(expected);
});

test("the two plain kinds of soap bubbles alternate in groups of five, and a rainbow bubble never follows another", () => {
  const bubbles = open();
  const kinds = (count: number) => {
    for (let n = 0; n < count; n++) bubbles.addBubble();
    return bubbles.bubbles.children.splice(0).map(({ kind }) => kind);
  };
  expect(kinds(11).join(" ")).toBe("2 2 2 2 2 1 1 1 1 1 2");
  chance = 0.05;
  expect(kinds(4)).toEqual(["rb", "2", "rb", "2"]);
});

test("gapGrabBag allows another soap bubble in four of every six calls", () => {
  vi.mocked(Math.random).mockRestore();
  const bubbles = open();
  for (let bag = 0; bag < 5; bag++) {
    expect([1, 2, 3, 4, 5, 6].filter(() => bubbles.gapGrabBag())).toHaveLength(4);
  }
});

test("soap bubbles drift to the right, and new ones appear only after the others have moved for a while", () => {
  const bubbles = open();
  const { MULTIPLIER } = bubbles.dimensions;
  bubbles.startBubbles();
  const [bubble] = bubbles.bubbles.children;
  vi.advanceTimersByTime(25 * tick);
  expect(bubble.x).toBe(4 * MULTIPLIER);
  bubbles.hide();
  vi.advanceTimersByTime(600_000);
  expect([bubble.x, bubbles.bubbles.children.length]).toEqual([4 * MULTIPLIER, 1]);
  bubbles.show();
  vi.advanceTimersByTime(60_000);
  expect(bubbles.bubbles.children).toHaveLength(4);
  vi.advanceTimersByTime(600_000);
  expect(bubbles.bubbles.children.length).toBeLessThan(8);
  bubbles.removeBubbles();
  expect([bubbles.bubbles.children.length, vi.getTimerCount()]).toEqual([0, 0]);
});

test.each([
  ["bird", "flies away", true],
  ["rat", "falls", false],
])("when a soap bubble pops, the %s in it hangs in the air for a moment, and then %s", (beast, _, flies) => {
  const bubbles = open();
  bubbles.setBeastPool([beast]);
  bubbles.addBubble();
  const [bubble] = bubbles.bubbles.children;
  const y = (ticks: number) => {
    for (let n = 0; n < ticks && !bubble.destroyed; n++) bubbles.animateBubbles();
    return bubble.destroyed ? "gone" : bubble.y;
  };
  bubbles.pauseUp();
  touch(bubble.back, "pointerup");
  expect(bubble.popped).toBe(0);
  bubbles.pauseDown();
  touch(bubble.back, "pointerdown");
  expect(y(12)).toBe(0);
  expect(y(29)).toBeGreaterThan(100);
  const lowest = y(1);
  expect(Number(y(10)) < Number(lowest)).toBe(flies);
  expect(y(1000)).toBe("gone");
});
