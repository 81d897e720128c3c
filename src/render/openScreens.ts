/** A menu, dialog, popup or map that can lie over the game. */
export interface OpenScreen {
  /**
   * The player can't play on below, but still ask for help or begin anew: so under the world map and the menus.
   * Everything else must be answered first.
   */
  readonly holdsPlayOnly?: boolean;
  /** No game can begin below, and the board hears no taps. */
  readonly clogs?: boolean;
  /** Closes it without a sound or an event. */
  hide(): void;
}

/** In milliseconds: who taps twice means what was there before. */
const settling = 250;

/**
 * All that lies over the game just now. A screen adds itself when it shows and deletes itself when it hides;
 * either may happen twice. No other list says what is open, so whoever asks hears of every screen.
 */
class OpenScreens extends Set<OpenScreen> {
  private changedAt = Number.NEGATIVE_INFINITY;

  override add(screen: OpenScreen): this {
    if (!this.has(screen)) this.changedAt = performance.now();
    return super.add(screen);
  }

  override delete(screen: OpenScreen): boolean {
    if (this.has(screen)) this.changedAt = performance.now();
    return super.delete(screen);
  }

  /** The player hasn't seen yet what lies on top now. */
  get changing(): boolean {
    return performance.now() - this.changedAt < settling;
  }

  /** The player can't act on the game below. */
  get holdPlay(): boolean {
    return this.size > 0;
  }

  /** Nor can it be asked, left or restarted. */
  get holdAll(): boolean {
    return [...this].some(({ holdsPlayOnly }) => !holdsPlayOnly);
  }

  /** For a game that ends or begins: nothing stays open from before. */
  hideAll(): void {
    for (const screen of [...this]) screen.hide();
    this.clear();
  }
}

export const openScreens = new OpenScreens();
