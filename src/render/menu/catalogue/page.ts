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

/** The page event that opens the picker of a roster. */
export function pickerEvent(roster: Roster): (typeof pickers)[Roster] & keyof PageEvents {
  return pickers[roster];
}

/** What the pages show of a row, whatever its roster. */
interface Shown {
  desc?: string[];
  textDesc?: string;
  category?: string;
}

/** The rules' table of a roster. */
export function rosterData(roster: Roster): Record<string, Shown> {
  return tables[roster];
}

/** One page about one hero, beast or item. */
export abstract class CataloguePage extends Menu {
  protected roster: Roster = "hero";
  protected pick = "";

  initialize(roster: Roster, pick: string, canTap: Demos): void {
    this.roster = roster;
    this.pick = pick;
    this.fill(canTap);
  }

  /** Only the first page cares for demos. */
  protected abstract fill(canTap: Demos): void;

  protected title(): void {
    this.text(1, ucfirst(this.pick), this.template("big", this.textWidth + 20));
  }

  /** The player's medals for it, as a number. */
  protected level(): number {
    return getMedalLevel(readAccount().profile, this.roster, this.pick);
  }

  /** In place of what a better medal would show. */
  protected invite(text: string): void {
    this.text(4, `${text}\n\nEarn medals with xp from win streaks!`);
  }

  /** Back to the picker. */
  protected doneBar(): void {
    this.bar(16, "done", () => this.leave("next", pickerEvent(this.roster)));
  }

  /** To another page about the same. */
  protected turn(sound: "back" | "next3", page: number): void {
    const { roster, pick } = this;
    this.leave(sound, "activateShowpick", { roster, pick, page });
  }
}
