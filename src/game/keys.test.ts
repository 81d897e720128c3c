import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { type Call, standIn } from "../logic/testing/stage";
import { blankScreen } from "../render/testing/screen";
import type { Game } from "./game";
import { Keys } from "./keys";
import type { Ring } from "./ring";

const calls: Call[] = [];
let ring = false;
let scene = false;
let hint = false;
const screen = blankScreen({ isActionActive: () => ring, tutorialUnread: () => hint });
const game = standIn<Game>({ isCutsceneActive: () => scene, ring: standIn<Ring>({}, calls) }, calls);

beforeEach(() => {
  vi.useFakeTimers();
  calls.length = 0;
  ring = scene = hint = false;
});
afterEach(() => {
  vi.useRealTimers();
});

/**
 * Runs a script with these steps: "press" a character, "wait" some milliseconds, "release" a key by its code, press
 * the next keys together with "ctrl", or open a "ring", a "scene" or a "hint".
 */
function type(script: string): void {
  const keys = new Keys(screen, () => game);
  for (const [, act, what] of script.matchAll(/(\w+)(?: (\S+))?(?:, |$)/g)) {
    if (act === "press") keys.keyCap({ charCode: what.charCodeAt(0) });
    if (act === "wait") vi.advanceTimersByTime(Number(what));
    if (act === "release") keys.keyRelease({ keyCode: Number(what) });
    if (act === "ctrl") keys.keyDown({ ctrlKey: true });
    ring ||= act === "ring";
    scene ||= act === "scene";
    hint ||= act === "hint";
  }
}

test.each([
  [
    "8 on the numeric keypad taps the square north of the hero when the key is released",
    "press 8, wait 500, release 104",
    ["interfaceClick -1 0"],
  ],
  [
    "holding + on the numeric keypad taps an inventory slot after a second, and again when the key is released",
    "press +, wait 1500, release 107",
    ["tapItem misc", "tapItem misc"],
  ],
  [
    "holding / on the main keyboard taps the weapon slot after a second",
    "press /, wait 1000, release 191",
    ["tapItem weapon"],
  ],
  [
    "8 on the main keyboard does nothing if it is pressed only briefly",
    "press 8, wait 500, release 56, wait 1000",
    [],
  ],
  [
    "holding a key for a second has no effect if another key is released in the meantime",
    "press 4, press 6, release 102, wait 2000",
    ["interfaceClick 0 1"],
  ],
  [
    "holding a key for a second still has its effect if Shift is released in the meantime",
    "press 4, release 16, wait 1000",
    ["interfaceClick 0 -1"],
  ],
  ["F5 does nothing in the game", "release 116", []],
  ["Ctrl and Z don't restart the game, even if Ctrl is released first", "ctrl, release 17, release 90", []],
  ["holding Ctrl and + doesn't tap an inventory slot", "ctrl, press +, wait 1000, release 107", []],
  [
    "Escape goes back, and the space bar opens the action ring",
    "release 27, release 32",
    ["backButton", "activateActionMenu"],
  ],
  ["Z starts a new game, and Q leaves the game", "release 90, release 81", ["resetKey", "qKey"]],
  [
    "while the action ring is open, 5 and 0 on the numeric keypad choose an action, and 7 does nothing",
    "ring, release 101, release 96, release 103",
    ["action rest", "action thread"],
  ],
  [
    "while the action ring is open, holding 5 has the same effect as a tap on the hero",
    "ring, press 5, wait 1000",
    ["interfaceClick 0 0 [object Object]"],
  ],
  [
    "holding a key for a second has no effect if a scene with text opens in the meantime",
    "press 8, scene, wait 1000",
    [],
  ],
  ["a key press that reveals the rest of a hint doesn't also close the hint", "hint, release 104", []],
])("%s", (_, script, expected) => {
  type(script);
  expect(calls.map(({ name, args }) => [name, ...args].join(" "))).toEqual(expected);
});
