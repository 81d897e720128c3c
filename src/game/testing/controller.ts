import "../../data/frozen";
import { post } from "../../events";
import { globals } from "../../globals";
import { actionMap, moveMap, specialMoveMap, tapMap } from "../../logic/engine/codes";
import { player } from "../../logic/run";
import { arm, playerOf, prepare, type Start } from "../../logic/testing/play";
import type { Call } from "../../logic/testing/stage";
import type { StorageKey } from "../../platform/storage";
import type { GameScreen } from "../../render/screen";
import { blankScreen } from "../../render/testing/screen";
import { Game } from "../game";
import { MyStorage } from "../storage";

// All data in the tests belongs to this version, whatever the current version is.
globals.global_version = "1.20";

/** Calls to the screen since the list was last emptied. */
export const calls: Call[] = [];
/** Returns the arguments of each call to this method of the screen. */
export const asked = (name: keyof GameScreen) =>
  calls.flatMap((call) => (call.name === name ? [call.args] : []));

/** Returns the method that has opened the current screen. "activate" opens the board. */
export const shown = () =>
  calls.findLast(({ name }) => name.startsWith("activate") && name !== "activateLoading")?.name;

/** A screen that shows nothing. If `slow` is set, each animation lasts until `finish` is called. */
export const screen = blankScreen(
  {
    busy: false as boolean,
    slow: false,
    shown: 0,
    isBusyOrEnding: () => screen.busy,
    updatePixi(): boolean {
      if (screen.busy) throw new Error("still playing");
      screen.shown++;
      screen.busy = screen.slow;
      return screen.slow;
    },
    stopAnimating: () => screen.finish(),
    finish(): void {
      screen.busy = false;
      post("animationDone");
    },
  },
  calls,
);

/** The values that are stored on the device. At first, the player has only chosen the colours. */
export const held = new Map([["colourIndex", "0"]]);
export const storage = new MyStorage({
  getItem: (key) => held.get(key) ?? null,
  setItem: (key, value) => void held.set(key, value),
  removeItem: (key) => void held.delete(key),
});

/** Replaces everything that is stored on the device. */
export function remember(stored: { [Key in StorageKey]?: unknown }): void {
  held.clear();
  for (const [key, value] of Object.entries(stored)) {
    held.set(key, typeof value === "object" ? JSON.stringify(value) : String(value));
  }
}
export const game = new Game(screen, storage, {
  native: false,
  opener: { open() {} },
  hideSplash() {},
  fullScreen() {},
});
/** A finished game stays as it is, so that the tests can check it. */
game.ending.conclude = () => {};

/** Start time of the test games. It is fixed, because games that begin on 31 October are different. */
export const startTime = Date.UTC(2027, 0, 1);

/** Starts a game without going through the menus. */
export function begin(start: Start): void {
  prepare(start);
  globals.currentPick = start.hero;
  game.renew();
  game.postPrngInit(start.seed, undefined, startTime);
  arm(start);
}

/** Enters the input with this history code, as a player would. */
export function tap(code: string): void {
  const step = moveMap[code] ?? specialMoveMap[code];
  if (step) game.interfaceClick(step[0], step[1], { special: code in specialMoveMap, override: true });
  else if (tapMap[code]) game.tapItem(tapMap[code]);
  else game.action(actionMap[code]);
}

export function play(start: Start, taps: number): void {
  begin(start);
  const next = playerOf(start);
  for (let i = 0; i < taps && !player.dead(); i++) tap(next());
}
