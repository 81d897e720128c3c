import { Container, Text } from "pixi.js";
import { beforeEach, expect, test, vi } from "vitest";
import { infoSlotPopups } from "../data/texts/popups";
import { Infobar } from "./infobar";
import { collect, touch, widgetParts } from "./testing/widget";

const start = 1_000_000;
let infobar: Infobar;

beforeEach(() => {
  vi.useFakeTimers({ now: start });
  infobar = new Infobar(...widgetParts(), new Container());
  infobar.setStartTime(start);
  infobar.show();
});

const texts = () => infobar.bar.children.filter((child) => child instanceof Text && child.visible) as Text[];
const shown = () => texts().map(({ text }) => text);

test.each([
  [0, "0:00"],
  [125, "2:05"],
  [599, "9:59"],
  [600, "10m"],
  [3599, "59m"],
  [3600, "1h"],
  [86399, "23h"],
  [86400, "A day"],
  [172800, "Days"],
])('the info bar shows a playing time of %i seconds as "%s"', (seconds, text) => {
  expect(infobar.getDisplayText(2, start + 1000 * seconds)).toBe(text);
});

test("the info bar shows the first score immediately, a new score slides in, and a pause stops the slide", () => {
  infobar.setInfo(0, 0);
  expect(shown()).toEqual(["0"]);
  infobar.setInfo(0, 7);
  vi.advanceTimersByTime(100);
  const [resting, incoming] = texts();
  expect([resting.text, incoming.text]).toEqual(["0", "7"]);
  expect(resting.y - incoming.y).toBeCloseTo(incoming.height);

  const posted = collect("showPopup");
  infobar.pauseUp();
  const { y } = incoming;
  vi.advanceTimersByTime(1000);
  expect(incoming.y).toBe(y);
  touch(incoming, "pointerup");
  expect(posted).toEqual([]);
  touch(resting, "pointerup");
  expect(posted).toEqual([["showPopup", infoSlotPopups[0]]]);

  infobar.pauseDown();
  infobar.setInfo(0, 8);
  vi.advanceTimersByTime(1000);
  expect(shown()).toEqual(["8"]);
});

test("the clock in the info bar is updated every five seconds, and stops when the bar is hidden", () => {
  infobar.setInfo(2, start);
  vi.advanceTimersByTime(4900);
  expect(shown()).toEqual(["0:00"]);
  vi.advanceTimersByTime(1500);
  expect(shown()).toEqual(["0:05"]);
  infobar.hide();
  expect([shown(), vi.getTimerCount()]).toEqual([[], 0]);
});

test("a score that was set while the window had no room for the info bar is shown after the window has grown", () => {
  infobar = new Infobar(...widgetParts(50), new Container());
  infobar.show();
  infobar.setInfo(0, 3);
  infobar.dimensions.WINDOW_TOP = -50 * infobar.dimensions.MULTIPLIER;
  infobar.fit();
  expect(shown()).toEqual(["3"]);
});

test.each([
  ["isn't shown if the margin above the game is only 84 units high", 84, []],
  ["is shown if the margin above the game is 85 units high", 85, ["3"]],
])("the info bar %s", (_, margin, expected) => {
  infobar = new Infobar(...widgetParts(margin), new Container());
  infobar.show();
  infobar.setInfo(0, 3);
  expect(shown()).toEqual(expected);
});
