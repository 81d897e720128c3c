import { type Handlers, hearAll, type PageEvents } from "../../events";
import type { Game } from "../game";
import { BoardMenus } from "./board";
import { CatalogueMenus } from "./catalogue";
import { EndMenus } from "./end";
import { OptionMenus } from "./options";
import { ReplayMenus } from "./replays";
import { StartMenus } from "./start";
import { WelcomeMenus } from "./welcome";

/** The running turn hears these itself, each time it waits for one. */
type TurnEvent = "inputReady" | "animationDone" | "tutorialDone" | "fullfadeDone";
/** Posted by a screen that nothing opens. */
type Unheard = "activateLeaderboards";
type Heard = Exclude<keyof PageEvents, TurnEvent | Unheard>;

/**
 * What each page event of the menus, the HUD and their dialogs does: one handler an event, for the life of the
 * page. Each part has the events of one corner of the game, and remembers what only they need to know. A handler
 * decides from the present state whether it applies. It drives the screen and the controller; requests to the
 * server are the business of `SignIn` and `Ending`.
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
    // Every event that is to be heard has its handler, or this doesn't compile.
    const handlers: Required<Pick<Handlers, Heard>> = {
      ...this.board.handlers,
      ...this.welcome.handlers,
      ...this.start.handlers,
      ...this.replays.handlers,
      ...this.catalogue.handlers,
      ...this.options.handlers,
      ...this.end.handlers,
    };
    hearAll(handlers);
  }
}
