import { playerGuide } from "../../data/texts/playerGuide";
import type { Handlers } from "../../events";
import type { Game } from "../game";

/** The options, the player's guide, and the account. */
export class OptionMenus {
  constructor(private readonly game: Game) {}

  readonly handlers = {
    activateOptions: () => this.game.pixiRender.activateOptions(),
    activateOptions2: () => {
      // A new colour scheme paints the margins too.
      this.game.pixiRender.fillTopGraphic();
      this.game.pixiRender.activateOptions2();
    },
    activateNestedInfo: () => this.game.pixiRender.activateNestedInfo(playerGuide),
    activateLogin: () => this.game.signIn.doLogin(true),
    appLogout: () => this.appLogout(),
    pressId: () => this.pressId(),
  } satisfies Handlers;

  private appLogout(): void {}

  /** Copies the player's id or, on the fifth press, the saved game. */
  private pressId(): void {}
}
