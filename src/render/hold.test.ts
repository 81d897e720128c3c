import type { Container } from "pixi.js";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { Hold } from "./hold";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  Hold.busy = () => false;
});

/** Presses an object for the given time. Returns what the press has caused: "help", "tap", both or nothing. */
function stay(milliseconds: number): string[] {
  const heard: string[] = [];
  const listeners: Record<string, () => void> = {};
  const on = (name: string, listener: () => void) => {
    listeners[name] = listener;
  };
  const hold = new Hold();
  const released = () => {
    hold.cancel();
    heard.push("tap");
  };
  hold.watch({ on } as unknown as Container, () => hold.press(() => heard.push("help")), released);
  listeners.pointerdown();
  vi.advanceTimersByTime(milliseconds);
  listeners.pointerup();
  vi.advanceTimersByTime(5000);
  return heard;
}

test("a press opens help after 600 ms, but not earlier", () => {
  expect([stay(599), stay(600)]).toEqual([["tap"], ["help", "tap"]]);
});

test("if two fingers press at once, help opens only once, and not at all if one finger is lifted early", () => {
  const help = vi.fn();
  const hold = new Hold();
  for (const _ of ["left", "right"]) hold.press(help);
  hold.cancel();
  vi.advanceTimersByTime(5000);
  expect(help).not.toHaveBeenCalled();
  for (const _ of ["left", "right"]) hold.press(help);
  vi.advanceTimersByTime(5000);
  expect(help).toHaveBeenCalledOnce();
});

test("a long press during an animation opens help only after the animation, and doesn't count as a tap if it ends earlier", () => {
  const end = Date.now() + 700;
  Hold.busy = () => Date.now() < end;
  expect(stay(650)).toEqual([]);
  vi.setSystemTime(end - 700);
  expect(stay(1300)).toEqual(["help", "tap"]);
});
