import { type ActionName, moveMap, type TapSlot } from "../logic/engine/codes";
import type { GameScreen } from "../render/screen";
import type { Game } from "./game";

const hold = 1000;

/** Inventory slots by the character on the key. The digits 1 to 9 are steps, as in the history. */
const slots: Record<string, TapSlot> = {
  "+": "misc",
  "/": "weapon",
  "*": "armour",
  ".": "accessory",
  "-": "scroll",
  "0": "coin",
};

/** What some keys do while the ring of actions is open. */
const ringActions: Record<string, ActionName> = { "+": "misc", "-": "scroll", "0": "thread" };

/** The keypad's operators by the number of their key. */
const operators: Record<number, string> = { 106: "*", 107: "+", 109: "-", 110: ".", 111: "/" };

const escapeKey = 27;
const spaceKey = 32;
const qKey = 81;
const zKey = 90;

/** The numbers of keys that do nothing: tab, the modifiers, the arrows and their neighbours, F1 to F12, the locks. */
const ignored = new Set([9, 16, 17, 18, 19, 20, 27, 91, 93, 144, 145]);

/** A press tells the character typed, a release the key: the test is the same for both numbers. */
export function checkKeyValidity(number: number): boolean {
  return !ignored.has(number) && !(number >= 33 && number <= 40) && !(number >= 112 && number <= 123);
}

/**
 * The numeric keypad plays the game: its digits tap the squares around the hero. A key of it acts when released
 * and also when held for a second; one of the main keyboard only when held.
 */
export class Keys {
  private keyboardHoldEvent?: ReturnType<typeof setTimeout>;

  /** The controller comes later than the first keys. */
  constructor(
    private readonly screen: GameScreen,
    private readonly game: () => Game | undefined,
  ) {}

  keyCap({ charCode }: Pick<KeyboardEvent, "charCode">): void {
    this.screen.userSignalPress();
    const game = this.game();
    if (!game || !checkKeyValidity(charCode) || this.keyboardHoldEvent !== undefined) return;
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
    if (keyCode === spaceKey) game.activateActionMenu();
    if (!checkKeyValidity(keyCode)) return;
    clearTimeout(this.keyboardHoldEvent);
    this.keyboardHoldEvent = undefined;
    if (keyCode === zKey) game.resetKey();
    if (keyCode === qKey) game.qKey();
    const character = keyCode >= 96 && keyCode <= 105 ? String(keyCode - 96) : operators[keyCode];
    if (this.screen.isActionActive()) {
      this.ringAction(game, character === "5" ? "rest" : ringActions[character]);
    } else if (!(showsRest && moveMap[character])) {
      // A release that has shown the rest of a hint would close it as well.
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
