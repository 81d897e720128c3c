import { creatures } from "../../../data/creatures";
import { herosub } from "../../../data/herosub";
import { stuff } from "../../../data/stuff";
import { helpMedalGeneric } from "../../../data/texts/popups";
import { timeString, ucfirst } from "../../../logic/core/words";
import { framesOf } from "../../assetManager";
import { getMenuAsset } from "../kit";
import { render_medalLevels } from "../medals";
import type { Place } from "../screen";
import { render_difficultyValues } from "../streaks";
import { Encounters } from "./encounters";
import { EndPage } from "./page";
import { sliderTick } from "./slider";

/** Explanations of a new medal, by medal level. */
const beastMedals = ["", "Make a kill", "Killed by beast", "Kill one and win game"];
const itemMedals = ["", "Pick up item", "Die with item", "Win with item"];
const heroMedals = ["", "", "Bio unlocked", "Records unlocked", "Legendary hero"];

/** The end screen's pages about the game's result and new medals. */
export abstract class ResultPages extends EndPage {
  /** The slot machines of the "Encounters" page. They are kept while another page is shown, and then continue. */
  protected encounters?: Encounters;

  protected renderMessagePage(): void {
    this.main(this.state.message ?? "");
  }

  protected renderFailPage(): void {
    this.main(this.state.failMsg ?? "");
  }

  protected renderStatsPage(): void {
    const { win, story, score, turns, time, mode = 0, deathDesc = "" } = this.state;
    const played = `Turns taken: ${turns}\nTime: ${timeString(time)}`;
    if (!win) {
      this.title("Game over");
      this.main(`\n\n${ucfirst(deathDesc)}\n\nScore: ${score}\n${played}`);
    } else if (story) {
      this.title("Welcome!");
      this.main("\n\nFantastic first game!\n\nNow you get medals and unlock heroes!");
    } else {
      this.title("You win!");
      const [, difficulty] = render_difficultyValues[mode];
      this.main(`\n\nScore: ${score}\n\n${played}\nDifficulty: ${ucfirst(difficulty)}`);
    }
  }

  protected renderEligiblePage(): void {
    this.title("Encounters");
    this.encounters ??= new Encounters(this.assetManager, this.unit, this.state);
    const { encounters } = this;
    this.root.addChild(encounters);
    this.timers.every(sliderTick, () => encounters.tick());
  }

  protected renderMedalPage(): void {
    const { newMedal } = this.state;
    if (!newMedal) return;
    const { type, thing, level } = newMedal;
    if (type === "beast") {
      this.medal(thing, level, getMenuAsset("beast", thing, creatures, true));
      this.lower(beastMedals[level] ?? "");
    } else {
      this.medal(thing, level, getMenuAsset("item", thing, stuff, true), { x: 120, y: 75, side: 80 });
      this.lower(itemMedals[level] ?? "");
    }
  }

  protected renderHeroPage(hero: string): void {
    const level = this.state.newHeroes?.[hero] ?? 0;
    this.medal(hero, level, getMenuAsset("hero", hero, herosub, true));
    this.lower(heroMedals[level] || ucfirst(herosub[hero]?.unlock?.desc ?? ""));
  }

  /** Adds a shining medal, with its hero, beast or item in front of it. */
  private medal(
    owner: string,
    level: number,
    [entry, frames, start, frameTime = 0]: ReturnType<typeof getMenuAsset>,
    place: Place = { x: 100, y: 50, side: 120 },
  ): void {
    const metal = render_medalLevels[level] ?? "none";
    this.title(`${ucfirst(metal)} ${owner}`);
    const medal = this.picture("medal_small", `${metal}_idle`, { x: 100, y: 50, side: 125 });
    const figure = this.picture(entry, null, place);
    this.animate(medal, "medal_small", framesOf("medal_small", `${metal}_sheen`), 75);
    if (frames) this.animate(figure, entry, frames, frameTime, start);
    this.explain(helpMedalGeneric, medal, figure);
  }
}
