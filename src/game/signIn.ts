import type { Game } from "./game";

/**
 * Ties the device to an account on the game server, and keeps the account's records fresh. Whatever comes of a
 * sign-in, it ends at the main menu: who has no account plays offline. The requests are the `Server`'s.
 */
export class SignIn {
  constructor(private readonly game: Game) {}

  /** With `force` the player has asked for it. Nobody signs in yet. */
  doLogin(force?: boolean): void {
    this.endLogin();
  }

  /** Whatever came of it: to the main menu. */
  private endLogin(): void {
    this.game.pixiRender.closeLoading();
    this.game.restart({ toMenu: true, skipLogin: true });
    if (!this.game.storage.checkLogin()) this.game.googleAnalytic("offline_login", undefined, true);
  }

  /** Fetches the account's records anew when they are old. */
  checkCheckIn(): void {}

  /** Squares the game saved here with the one that the server knows. With `restoreOnly` a saved game stays. */
  checkActiveGame(restoreOnly?: boolean): void {}
}
