import { creatures } from "../../../data/creatures";
import { herosub } from "../../../data/herosub";
import { stuff } from "../../../data/stuff";
import type { PageEvents, Roster } from "../../../events";
import { ucfirst } from "../../../logic/core/words";
import type { Demos } from "../../screen";
import { getMedalLevel, readAccount } from "../account";
import { Menu } from "../screen";

const pickers = { hero: "activateHeroes", beast: "activateBeasts", item: "activateItems" } as const;
const tables = { hero: herosub, beast: creatures, item: stuff };

/** Returns the page event that opens the picker of heroes, beasts or items. */
export function pickerEvent(roster: Roster): (typeof pickers)[Roster] & keyof PageEvents {
  return pickers[roster];
}

/** Fields of a hero, beast or item that the catalogue uses. */
interface Shown {
  desc?: string[];
  textDesc?: string;
  category?: string;
}

/** Returns the data table of all heroes, beasts or items. */
export function rosterData(roster: Roster): Record<string, Shown> {
  return tables[roster];
}

/** Base class of the catalogue's pages. Each shows one hero, beast or item. */
export abstract class CataloguePage extends Menu {
  protected roster: Roster = "hero";
  protected pick = "";

  initialize(roster: Roster, pick: string, canTap: Demos): void {
    this.roster = roster;
    this.pick = pick;
    this.fill(canTap);
  }

  /** Adds the page's content. `canTap` holds the demos that exist for each hero; only the first page uses it. */
  protected abstract fill(canTap: Demos): void;

  protected title(): void {
    this.text(1, ucfirst(this.pick), this.template("big", this.textWidth + 20));
  }

  /** Returns the player's medal level for this hero, beast or item. */
  protected level(): number {
    return getMedalLevel(readAccount().profile, this.roster, this.pick);
  }

  /** Shows a hint instead of content that the player can only see with a better medal. */
  protected showLockedHint(text: string): void {
    this.text(4, `${text}\n\nEarn medals with xp from win streaks!`);
  }

  /** Adds a bar that leads back to the picker. */
  protected doneBar(): void {
    this.bar(16, "done", () => this.leave("next", pickerEvent(this.roster)));
  }

  /** Opens another page about the same hero, beast or item. */
  protected turn(sound: "back" | "next3", page: number): void {
    const { roster, pick } = this;
    this.leave(sound, "activateShowpick", { roster, pick, page });
  }
}
