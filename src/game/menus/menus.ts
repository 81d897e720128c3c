import { type Handlers, listenAll, type PageEvents } from "../../events";
import type { Game } from "../game";
import { BoardMenus } from "./board";
import { CatalogueMenus } from "./catalogue";
import { EndMenus } from "./end";
import { OptionMenus } from "./options";
import { ReplayMenus } from "./replays";
import { StartMenus } from "./start";
import { WelcomeMenus } from "./welcome";

/** Events without a handler here. The controller listens to them itself, because they belong to the running turn. */
type TurnEvent = "inputReady" | "animationDone" | "tutorialDone" | "fullfadeDone" | "screensClosed";
/** This event is never posted, because its screen can't be opened. */
type NeverPosted = "activateLeaderboards";
type Heard = Exclude<keyof PageEvents, TurnEvent | NeverPosted>;

/**
 * Handles the page events of the menus, the dialogs and the widgets around the board. Each event has one handler for
 * as long as the page is open. The handlers are grouped by the part of the game that they belong to. They call the
 * screen and the controller.
 */
export class Menus {
  readonly board: BoardMenus;
  readonly welcome: WelcomeMenus;
  readonly start: StartMenus;
  readonly replays: ReplayMenus;
  readonly catalogue: CatalogueMenus;
  readonly options: OptionMenus;
  readonly end: EndMenus;

  constructor(game: Game) {
    this.board = new BoardMenus(game);
    this.welcome = new WelcomeMenus(game);
    this.start = new StartMenus(game);
    this.replays = new ReplayMenus(game);
    this.catalogue = new CatalogueMenus(game);
    this.options = new OptionMenus(game);
    this.end = new EndMenus(game);
    // This doesn't compile if an event has no handler.
    const handlers: Required<Pick<Handlers, Heard>> = {
      ...this.board.handlers,
      ...this.welcome.handlers,
      ...this.start.handlers,
      ...this.replays.handlers,
      ...this.catalogue.handlers,
      ...this.options.handlers,
      ...this.end.handlers,
    };
    listenAll(handlers);
  }
}
