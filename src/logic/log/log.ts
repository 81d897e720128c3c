import type { CutsceneRow } from "../../data/texts/rows";
import { unbuilt } from "../core/result";
import type { Item } from "../item/item";
import type { Soul } from "../soul/soul";
import type { Tile } from "../world/tile";
import { LogHud } from "./hud";

export interface SoulTutorial {
  cutscene: CutsceneRow;
  traits?: string[] | null;
  traitDesc?: Record<string, string[]> | null;
}

/**
 * Everything the rules report: events, scenes, hints, views and, here, the press-and-hold help.
 * It never draws from the game's chance.
 */
export class Log extends LogHud {
  /** Explains a held square: its soul, item, trap or terrain. */
  tutorialPrep(tile?: Tile | null, forceTop?: boolean): void {
    unbuilt("Log.tutorialPrep");
  }

  getSoulTutorial(tile: Tile, soul: Soul): SoulTutorial {
    return unbuilt("Log.getSoulTutorial");
  }

  getTerrainTutorial(
    tile: Tile,
    decoration?: string | null,
    noHero?: boolean,
    boring?: boolean,
  ): CutsceneRow {
    return unbuilt("Log.getTerrainTutorial");
  }

  tutorialPrepItem(
    item: Item,
    background: string,
    decoration?: string | null,
    fromInventory?: boolean,
  ): void {
    unbuilt("Log.tutorialPrepItem");
  }
}
