import type { Container } from "pixi.js";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { Hold } from "./hold";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  Hold.busy = () => false;
});

/** Presses an object for the given time. Returns what the press has caused: "help", "tap", or both. */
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

test("a long press opens help", () => {
  expect([stay(599), stay(600)]).toEqual([["tap"], ["help", "tap"]]);
});

test("if two fingers press, help opens only once, and not at all after one finger was lifted", () => {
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

test("a long press waits while something is playing, and never counts as a tap instead", () => {
  const end = Date.now() + 700;
  Hold.busy = () => Date.now() < end;
  expect(stay(650)).toEqual([]);
  vi.setSystemTime(end - 700);
  expect(stay(1300)).toEqual(["help", "tap"]);
});
