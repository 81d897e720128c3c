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

// Games, servers and records of the tests are of this one, whichever the house has come to.
globals.global_version = "1.20";

/** What the screen was asked for since the list was last emptied. */
export const calls: Call[] = [];
/** With what it was asked for one thing, each time. */
export const asked = (name: keyof GameScreen) =>
  calls.flatMap((call) => (call.name === name ? [call.args] : []));

/** What opened last: "activate" is the board. */
export const shown = () =>
  calls.findLast(({ name }) => name.startsWith("activate") && name !== "activateLoading")?.name;

/** Shows nothing either, but takes its time when asked to: until `finish` it plays. */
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

/** What the device remembers: at first, that its player has chosen the colours. */
export const held = new Map([["colourIndex", "0"]]);
export const storage = new MyStorage({
  getItem: (key) => held.get(key) ?? null,
  setItem: (key, value) => void held.set(key, value),
  removeItem: (key) => void held.delete(key),
});

/** Has the device hold this, and nothing else. */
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
/** A finished game stays as it is, to be looked at. */
game.ending.conclude = () => {};

/** A new game, without the way through the menus. */
export function begin(start: Start): void {
  prepare(start);
  globals.currentPick = start.hero;
  game.replayOnly = game.interrupt = false;
  game.postPrngInit(start.seed);
  arm(start);
}

/** What a player does to enter the code. */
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
