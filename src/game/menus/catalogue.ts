import { getTypeList } from "../../award/medals";
import type { Handlers } from "../../events";
import type { Game } from "../game";

/** Handles the events of the lists of heroes, items and beasts, and of the pages about the player's progress. */
export class CatalogueMenus {
  constructor(private readonly game: Game) {}

  readonly handlers = {
    activateHeroes: () => {
      this.game.pixiRender.fillTopGraphic();
      this.game.pixiRender.activateHeroes(getTypeList("hero"));
      this.game.menus.welcome.onetimeTutorials("hero");
    },
    activateItems: () => {
      this.game.pixiRender.activateItems(getTypeList("item"));
      this.game.menus.welcome.onetimeTutorials("item");
    },
    activateBeasts: () => {
      this.game.pixiRender.activateBeasts(getTypeList("beast"));
      this.game.menus.welcome.onetimeTutorials("beast");
    },
    activateShowpick: ({ roster, pick, page }) =>
      this.game.pixiRender.activateShowpick(roster, pick, page, this.game.storage.getValidDemos(pick)),
    activateShowStatus: () => this.game.pixiRender.activateShowStatus(this.game.progress.medalProgress()),
    activateShowStats: () => this.game.pixiRender.activateShowStats(),
    activateShowRecords: () => this.game.pixiRender.activateShowRecords(),
  } satisfies Handlers;
}
