import { Text } from "pixi.js";
import { portraitState } from "./kit";
import { Menu } from "./screen";

/** Distance from one portrait to the next, and left edge of the first one, in menu units. */
const [step, left] = [13, 5];

/** Base class of the screens that compare all heroes. They show the portraits of the best heroes. */
export abstract class HeroComparison extends Menu {
  protected words(text: string, y: number, x = left): void {
    const style = this.template("small");
    this.root.addChild(new Text({ text, style, x: x * this.unit, y: y * this.unit }));
  }

  /**
   * Adds a line of text after the portraits of the best heroes. Each portrait has a frame of the given metal, and is
   * left out if its hero is undefined.
   */
  protected addLeaders(y: number, heroes: (string | undefined)[], metals: string[], text: string): void {
    metals.forEach((metal, index) => {
      const hero = heroes[index];
      if (!hero) return;
      const place = { x: left + step * index, y: y + 3, scale: 0.9 };
      this.picture("hero_portrait", portraitState(hero), place);
      this.picture("portrait_frame", metal, place);
    });
    this.words(text, y, left + step * metals.length + 2);
  }

  override pressBack(): void {
    this.leave("back", "activateShowStatus");
  }
}
