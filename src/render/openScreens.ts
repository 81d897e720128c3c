import { post } from "../events";

/** A menu, dialog, popup or map that can lie over the game. */
export interface OpenScreen {
  /**
   * Whether the player may still ask for help or restart the game while this screen is open. That is true for the
   * menus and the world map. All other screens must be answered or closed first.
   */
  readonly allowsHelp?: boolean;
  /** Whether this screen blocks the start of a game and the end screen. */
  readonly blocksBoard?: boolean;
  /** Closes the screen without a sound. */
  hide(): void;
}

/**
 * Taps are ignored for this many milliseconds after a screen has opened or closed. The second tap of a double tap was
 * probably meant for the previous screen.
 */
const ignoreTapsFor = 250;

/**
 * The screens that are open over the game. A screen adds itself when it is shown, and removes itself when it is hidden.
 * Adding or removing a screen twice is harmless. There is no other list of open screens.
 */
class OpenScreens extends Set<OpenScreen> {
  private changedAt = Number.NEGATIVE_INFINITY;

  override add(screen: OpenScreen): this {
    if (!this.has(screen)) this.changedAt = performance.now();
    return super.add(screen);
  }

  override delete(screen: OpenScreen): boolean {
    if (!super.delete(screen)) return false;
    this.changedAt = performance.now();
    // Wait for the caller, because it often opens the next screen immediately.
    queueMicrotask(() => {
      if (!this.size) post("screensClosed");
    });
    return true;
  }

  /** Whether a screen has just opened or closed, so that a tap may have been meant for the previous one. */
  get hasJustChanged(): boolean {
    return performance.now() - this.changedAt < ignoreTapsFor;
  }

  /** Whether the player can't act in the game, because a screen is open over it. */
  get blocksMoves(): boolean {
    return this.size > 0;
  }

  /** Whether an open screen stops the player from asking for help and from restarting the game. */
  get blocksEverything(): boolean {
    return [...this].some(({ allowsHelp }) => !allowsHelp);
  }

  /** Closes all open screens, for example because a game ends or begins. */
  hideAll(): void {
    for (const screen of [...this]) screen.hide();
    this.clear();
  }
}

export const openScreens = new OpenScreens();
