import { type ActionName, moveMap, type TapSlot } from "../logic/engine/codes";
import type { GameScreen } from "../render/screen";
import type { Game } from "./game";

const hold = 1000;

/** Inventory slots by the character of their key. The digits 1 to 9 stand for steps, as in the history. */
const slots: Record<string, TapSlot> = {
  "+": "misc",
  "/": "weapon",
  "*": "armour",
  ".": "accessory",
  "-": "scroll",
  "0": "coin",
};

/** Actions of the keys that have a special meaning while the action ring is open. */
const ringActions: Record<string, ActionName> = { "+": "misc", "-": "scroll", "0": "thread" };

/** Characters of the keypad's operator keys, by key code. */
const operators: Record<number, string> = { 106: "*", 107: "+", 109: "-", 110: ".", 111: "/" };

const escapeKey = 27;
const spaceKey = 32;
const qKey = 81;
const zKey = 90;

/** Codes of Tab, Pause, Escape, and the modifier and lock keys. */
const ignored = new Set([9, 16, 17, 18, 19, 20, 27, 91, 93, 144, 145]);

/**
 * Returns false for keys that never act on the board: those in `ignored`, the arrow keys and their neighbours, and F1
 * to F12. `number` is the character code of a pressed key, or the key code of a released one.
 */
export function checkKeyValidity(number: number): boolean {
  return !ignored.has(number) && !(number >= 33 && number <= 40) && !(number >= 112 && number <= 123);
}

/**
 * Handles the keyboard. The digits of the numeric keypad tap the squares around the hero. A key of the keypad acts
 * when it is released, and also when it is held for a second. The same characters on the main keyboard only act when
 * they are held.
 */
export class Keys {
  private keyboardHoldEvent?: ReturnType<typeof setTimeout>;
  /**
   * Whether the last key was pressed together with Ctrl, Alt or the system key. Such shortcuts belong to the browser.
   * For example, Ctrl and Z must not restart the game, even if Ctrl is released first.
   */
  private shortcut = false;

  /** `game` returns undefined until the controller exists. The player may press a key before that. */
  constructor(
    private readonly screen: GameScreen,
    private readonly game: () => Game | undefined,
  ) {}

  keyDown({ repeat, ctrlKey, altKey, metaKey }: Partial<KeyboardEvent>): void {
    if (!repeat) this.shortcut = !!(ctrlKey || altKey || metaKey);
  }

  keyCap({ charCode }: Pick<KeyboardEvent, "charCode">): void {
    this.screen.userSignalPress();
    const game = this.game();
    if (!game || this.shortcut || !checkKeyValidity(charCode) || this.keyboardHoldEvent !== undefined) return;
    this.keyboardHoldEvent = setTimeout(() => this.held(game, String.fromCharCode(charCode)), hold);
  }

  private held(game: Game, character: string): void {
    if (game.isCutsceneActive()) return;
    if (!this.screen.isActionActive()) act(game, character);
    else if (character === "5") game.interfaceClick(0, 0, { override: true });
    else this.ringAction(game, ringActions[character]);
  }

  keyRelease({ keyCode }: Pick<KeyboardEvent, "keyCode">): void {
    const showsRest = this.screen.tutorialUnread();
    this.screen.userSignalRelease();
    const game = this.game();
    if (!game) return;
    if (keyCode === escapeKey) game.backButton();
    if (keyCode === spaceKey) game.ring.activateActionMenu();
    if (!checkKeyValidity(keyCode)) return;
    clearTimeout(this.keyboardHoldEvent);
    this.keyboardHoldEvent = undefined;
    if (this.shortcut) return;
    if (keyCode === zKey) game.resetKey();
    if (keyCode === qKey) game.qKey();
    const character = keyCode >= 96 && keyCode <= 105 ? String(keyCode - 96) : operators[keyCode];
    if (this.screen.isActionActive()) {
      this.ringAction(game, character === "5" ? "rest" : ringActions[character]);
    } else if (!(showsRest && moveMap[character])) {
      // If this key has just shown the rest of a hint, don't take a step, because a step would also close the hint.
      act(game, character);
    }
  }

  private ringAction(game: Game, action?: ActionName): void {
    if (!action) return;
    this.screen.closeTutorial();
    this.screen.closeAction();
    game.action(action);
  }
}

function act(game: Game, character?: string): void {
  if (!character) return;
  const step = moveMap[character];
  if (step) game.interfaceClick(step[0], step[1]);
  else if (slots[character]) game.tapItem(slots[character]);
}
