import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { listen } from "../events";
import { setSound, silence } from "../logic/core/sound";
import { Narration, type SceneText } from "./narration";

const text = "a".repeat(100);
let closed = 0;
let stop: () => void;

beforeEach(() => {
  vi.useFakeTimers();
  closed = 0;
  stop = listen("closeCutscene", () => closed++);
});
afterEach(() => {
  stop();
  setSound(silence);
  vi.useRealTimers();
});

function start(telling: Partial<SceneText>): Narration {
  const narration = new Narration();
  narration.start({ text, type: "quest", ...telling });
  return narration;
}

/** Lets the given time pass, in frames of 10 ms. */
function pass(narration: Narration, time: number): void {
  for (let t = 0; t < time; t += 10) {
    narration.advance(10);
    vi.advanceTimersByTime(10);
  }
}

function tap(narration: Narration): number {
  narration.press(false);
  narration.release();
  return closed;
}

test("a tap closes a help text, but not in the first moment after it has appeared", () => {
  const narration = start({ type: "help" });
  expect(narration.shown).toBe(100);
  pass(narration, 200);
  expect(tap(narration)).toBe(0);
  pass(narration, 200);
  // Here the key was already pressed before the scene began.
  narration.start({ text, type: "help" });
  pass(narration, 400);
  narration.release();
  expect(closed).toBe(0);
  expect(tap(narration)).toBe(1);
});

test("a cutscene's text appears at 30 ms per letter, and a tap closes the cutscene only when the text is complete", () => {
  const narration = start({});
  pass(narration, 2900);
  expect([narration.shown, tap(narration)]).toEqual([96, 0]);
  pass(narration, 110);
  expect([narration.shown, tap(narration)]).toEqual([100, 1]);
});

test("a long press speeds up a cutscene's text, and its release doesn't close the cutscene", () => {
  const narration = start({});
  narration.press(false);
  pass(narration, 270);
  expect(narration.shown).toBe(99);
  pass(narration, 10);
  narration.release();
  expect([narration.shown, closed]).toEqual([100, 0]);
  expect(tap(narration)).toBe(1);
});

test("in a replay, a cutscene's text appears fast, the cutscene closes by itself, and taps are ignored", () => {
  const narration = start({ auto: true });
  pass(narration, 280);
  expect([narration.shown, tap(narration)]).toEqual([100, 0]);
  pass(narration, 990);
  expect(closed).toBe(0);
  pass(narration, 20);
  expect(closed).toBe(1);
});

test("a cutscene that was stopped posts no more events", () => {
  const narration = start({ auto: true, type: "help" });
  pass(narration, 500);
  narration.stop();
  vi.advanceTimersByTime(5000);
  expect(closed).toBe(0);
});

test("a tap closes a cutscene without text", () => {
  const narration = start({ text: "" });
  pass(narration, 400);
  expect(tap(narration)).toBe(1);
});
