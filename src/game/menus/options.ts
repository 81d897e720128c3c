import { playerGuide } from "../../data/texts/playerGuide";
import { idPressedPopup, notLoggedInPopup } from "../../data/texts/popups";
import type { Handlers } from "../../events";
import { globals } from "../../globals";
import { note } from "../../logic/core/console";
import type { Game } from "../game";

/** Links of the guide's second page to what only an account has. */
const onlineLinks = ["rewind", "medals", "challenges", "streaks"];

/** The options, the player's guide, and the account. */
export class OptionMenus {
  /** Whoever signs out is told once a run of the page what that means. */
  private notLoggedInPopup = false;
  private pressIdCount = 0;

  constructor(private readonly game: Game) {}

  readonly handlers = {
    activateOptions: () => this.game.pixiRender.activateOptions(),
    activateOptions2: () => {
      // A new colour scheme paints the margins too.
      this.game.pixiRender.fillTopGraphic();
      this.game.pixiRender.activateOptions2();
    },
    activateNestedInfo: () => this.activateNestedInfo(),
    activateLogin: () => this.activateLogin(),
    appLogout: () => this.appLogout(),
    pressId: () => this.pressId(),
  } satisfies Handlers;

  private activateNestedInfo(): void {
    const { links } = playerGuide.content[1];
    if (globals.global_web && links) for (const link of onlineLinks) delete links[link];
    this.game.pixiRender.activateNestedInfo(playerGuide);
  }

  private activateLogin(): void {
    const { pixiRender, storage, signIn } = this.game;
    if (globals.global_web) return;
    if (storage.checkBrowser()) {
      pixiRender.cull(true);
      location.assign("login");
    } else signIn.doLogin(true);
  }

  private appLogout(): void {
    const { storage, pixiRender, platform } = this.game;
    storage.logout();
    globals.currentPick = "human";
    if (!storage.checkBrowser()) attempt("the games account", () => platform.signIn?.signOut());
    pixiRender.activateOptions();
    if (this.notLoggedInPopup) return;
    this.notLoggedInPopup = true;
    pixiRender.showPopup(notLoggedInPopup.title, notLoggedInPopup.text);
  }

  /** Copies the player's id or, on the fifth press, the saved game. */
  private pressId(): void {
    const { storage, platform, pixiRender } = this.game;
    const id = storage.get("userId");
    if (!id) return;
    this.pressIdCount++;
    const history = storage.get("storageHistory");
    const start = (["storageSeed", "storagePlaymode", "storagePick"] as const).map((key) => storage.get(key));
    const text = this.pressIdCount === 5 && history ? [history, ...start].join(" ") : id;
    attempt("the clipboard", () => platform.clipboard?.write(text));
    pixiRender.showPopup(idPressedPopup.title, idPressedPopup.text);
  }
}

/** For a service of the phone whose answer nobody waits for. */
async function attempt(name: string, act: () => unknown): Promise<void> {
  try {
    await act();
  } catch (error) {
    note(`${name} failed:`, String(error));
  }
}
